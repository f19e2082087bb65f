using System.Collections.Generic;
using System.Linq;

namespace Engine;

/// <summary>
/// States that many animators can play, with what leads from one to another. The first state of a layer is where it begins.
/// </summary>
public class AnimationController : DataAsset
{
    public AnimationParameter[] Parameters = [];
    public AnimationLayer[] Layers = [];

    private ControllerPlan? plan;
    private AnimationClip[]? clips;

    /// <summary>Every clip of its states, once each.</summary>
    public virtual IReadOnlyList<AnimationClip> Clips =>
        clips ??= Layers.SelectMany(static layer => layer.States).Select(static state => state.Clip).OfType<AnimationClip>().Distinct()
            .ToArray();

    /// <summary>Grows when clips are swapped.</summary>
    internal virtual int Version => 0;

    internal virtual ControllerPlan Plan => plan ??= new ControllerPlan(this);

    /// <summary>What is played in place of a clip of the states.</summary>
    internal virtual AnimationClip? Resolve(AnimationClip? clip) => clip;
}
