using System.Collections.Generic;

namespace Engine;

/// <summary>A controller's clip and what is played in its place, if anything.</summary>
public record struct ClipOverride(AnimationClip Clip, AnimationClip? Replacement);

/// <summary>Plays the states of another controller with other clips. Animators notice a change at once and go on where they are.</summary>
public sealed class AnimationOverrides : AnimationController
{
    /// <summary>Whose states are played.</summary>
    public AnimationController? Controller;

    /// <summary>Found by the names of the clips that they replace.</summary>
    public ClipReplacement[] Replacements = [];

    private readonly Dictionary<string, AnimationClip> replacements = new();
    private int version;

    public AnimationOverrides()
    {
    }

    public AnimationOverrides(AnimationController? controller)
    {
        Controller = controller is AnimationOverrides { Controller: var deeper } ? deeper : controller;
    }

    public override IReadOnlyList<AnimationClip> Clips => Controller != null ? Controller.Clips : [];

    internal override int Version => version;

    internal override ControllerPlan Plan => Controller != null ? Controller.Plan : base.Plan;

    /// <summary>What is played in place of the clip of this name; null plays the clip itself.</summary>
    public AnimationClip? this[string clipName]
    {
        get => replacements.GetValueOrDefault(clipName);
        set
        {
            if (value == null)
                replacements.Remove(clipName);
            else
                replacements[clipName] = value;
            version++;
        }
    }

    /// <summary>Adds a pair for each clip of the controller.</summary>
    public void GetAll(List<ClipOverride> into)
    {
        foreach (var clip in Clips)
            into.Add(new ClipOverride(clip, this[clip.Name]));
    }

    /// <summary>Takes over these pairs; clips that are not among them keep what they have.</summary>
    public void SetAll(List<ClipOverride> pairs)
    {
        foreach (var (clip, replacement) in pairs)
            this[clip.Name] = replacement;
    }

    internal override AnimationClip? Resolve(AnimationClip? clip) =>
        clip != null && replacements.TryGetValue(clip.Name, out var replacement) && replacement != null ? replacement : clip;

    protected internal override void OnLoaded()
    {
        foreach (var replacement in Replacements)
            this[replacement.Clip] = replacement.With;
    }
}

[Authored]
public sealed class ClipReplacement
{
    /// <summary>The name of a clip of the controller.</summary>
    public string Clip = "";
    public AnimationClip? With;
}
