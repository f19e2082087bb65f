/*
 * Builds the XML of an animation controller with two layers that both listen to "touch" and
 * "face". The base layer picks a motion, the other one a face, so a face can hold while the motion
 * changes. Write nests what State, Way and Parameter return, with element names taken from the
 * engine's own types by nameof.
 */
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;
using Engine;

namespace Paperlight.Packer;

/// <summary>
/// What all portraits can do: "touch" 1 and 2 are motions, "face" is the number of a face. With both at 0 they return to idle.
/// </summary>
internal static class PortraitStates
{
    /// <summary>
    /// The conditions in the base layer exclude one another: touch 0 with face 0 is idle, touch 0
    /// with face 3 is talk, and touch 1 is touch_1 whatever the face. Ways find their state by
    /// name, so a clip renamed in PortraitClips.Names needs its Way changed too.
    /// </summary>
    internal static XElement Write(string folder, IReadOnlyList<int> faces) => new(
        nameof(AnimationController),
        Parameter("touch"),
        Parameter("face"),
        new XElement(
            nameof(AnimationController.Layers),
            new XAttribute("Name", "Base Layer"),
            PortraitClips.Names.Select(name => State(name, $"{folder}/{name}")),
            Way("idle", .35f, ("touch", "Equal", 0), ("face", "Equal", 0)),
            Way("talk", .2f, ("touch", "Equal", 0), ("face", "NotEqual", 0)),
            Way("touch_1", .12f, ("touch", "Equal", 1)),
            Way("touch_2", .12f, ("touch", "Equal", 2))),
        new XElement(
            nameof(AnimationController.Layers),
            new XAttribute("Name", "Face"),
            State("own", null),
            faces.Select(number => State($"face_{number}", $"{folder}/face_{number}")),
            Way("own", 0f, ("face", "Equal", 0)),
            faces.Select(number => Way($"face_{number}", 0f, ("face", "Equal", number)))));

    private static XElement Parameter(string name) =>
        new(nameof(AnimationController.Parameters), new XAttribute("Name", name), new XAttribute("Kind", nameof(ParameterKind.Int)));

    /// <summary>
    /// XElement skips null content, so "own" simply has no Clip attribute.
    /// </summary>
    private static XElement State(string name, string? clip) =>
        new(nameof(AnimationLayer.States), new XAttribute("Name", name), clip is null ? null : new XAttribute("Clip", clip));

    /// <summary>
    /// XAttribute writes numbers independent of the system's language, so .35 has a point
    /// everywhere.
    /// </summary>
    private static XElement Way(string to, float blend, params IEnumerable<(string Parameter, string Test, int Value)> conditions) => new(
        nameof(AnimationLayer.FromAny),
        new XAttribute("To", to),
        new XAttribute("Blend", blend),
        conditions.Select(static condition => new XElement(
            nameof(AnimationTransition.Conditions),
            new XAttribute("Parameter", condition.Parameter),
            new XAttribute("Test", condition.Test),
            new XAttribute("Value", condition.Value))));
}
