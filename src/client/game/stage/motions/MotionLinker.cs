using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Finds a character's own motions by the names of the states that they belong to.</summary>
public abstract class MotionLinker : AssetLinkData<AnimationClip>
{
    /// <summary>How the names of the files begin. A number and a "_" follow, and then the state.</summary>
    protected abstract string FilePrefix { get; }

    public override string GetFileExtension() => ".anim";

    public override bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already) =>
        MotionOf(file_name) == check_link_name;

    /// <summary>
    /// Puts the motions into the places that all characters have in common. What has no motion here keeps its present one.
    /// </summary>
    /// <param name="overrides">Holds all places afterwards, with what is played there.</param>
    public virtual void ApplyOverrideController(AnimationOverrides? controller, List<ClipOverride>? overrides = null)
    {
        if (controller == null)
            return;
        overrides ??= new();
        overrides.Clear();
        controller.GetAll(overrides);
        for (int i = 0; i < overrides.Count; i++)
        {
            string place = overrides[i].Clip.Name;
            if (place.Length > MotionDummyClipBehaviour.dummyClipKey.Length
                && GetLinkInfo(place[MotionDummyClipBehaviour.dummyClipKey.Length..])?.data is { } motion)
                overrides[i] = overrides[i] with { Replacement = motion };
        }

        controller.SetAll(overrides);
    }

    /// <summary>What the name of a motion's file says behind the character's number, or null when it is no such file.</summary>
    protected string? MotionOf(string fileName) => MotionFileName.MotionOf(FilePrefix, fileName);
}
