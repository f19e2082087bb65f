using System.Collections.Generic;
using System.Linq;

namespace Paperlight.Packer;

/// <summary>
/// The bones that every figure has, so that every clip fits every figure. What stands on the ground moves with "Body", which rests at
/// the figure's own place; the legs hang on it and not on the spine, so that feet stay where they are while the figure sways.
/// </summary>
internal static class FigureBones
{
    internal const string Body = "Body";
    internal const string Spine = "Spine";
    internal const string Head = "Head";
    internal const string LegR = "LegR";
    internal const string LegL = "LegL";
    internal const string ShinR = "ShinR";
    internal const string ShinL = "ShinL";

    /// <summary>Stays on the ground.</summary>
    internal const string Shadow = "shadow";

    private static readonly string[] paths =
    [
        Body,
        Shadow,
        "Body/Spine",
        "Body/Spine/Head",
        "Body/Spine/ArmR",
        "Body/Spine/ArmR/ForearmR",
        "Body/Spine/ArmR/ForearmR/HandR",
        "Body/Spine/ArmL",
        "Body/Spine/ArmL/ForearmL",
        "Body/Spine/ArmL/ForearmL/HandL",
        "Body/LegR",
        "Body/LegR/ShinR",
        "Body/LegL",
        "Body/LegL/ShinL",
    ];

    private static readonly Dictionary<string, string> byName = paths.ToDictionary(static path => path[(path.LastIndexOf('/') + 1)..]);

    /// <summary>Where a bone is below the figure, or null.</summary>
    internal static string? PathOf(string name) => byName.GetValueOrDefault(name);

    /// <summary>The bones for which a puppet has no joint.</summary>
    internal static string[] FindMissing(Puppet puppet) =>
        [.. byName.Keys.Where(name => name is not (Body or Shadow) && !puppet.Joints.ContainsKey(name))];

    internal static bool IsLeg(string? name) => name is LegR or LegL or ShinR or ShinL;

    /// <summary>What a joint of a puppet hangs on: the common tree decides, and a joint of the puppet's own stays where it was.</summary>
    internal static string ParentOf(Joint joint) =>
        PathOf(joint.Name) is { } path && path.Split('/') is [.., var parent, _] ? parent : joint.Parent?.Name ?? Body;
}
