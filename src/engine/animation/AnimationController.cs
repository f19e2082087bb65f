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
        clips ??= Layers.SelectMany(static layer => layer.States).Select(static state => state.Clip).OfType<AnimationClip>().Distinct().ToArray();

    /// <summary>Grows when clips are swapped.</summary>
    internal virtual int Version => 0;

    internal virtual ControllerPlan Plan => plan ??= new ControllerPlan(this);

    /// <summary>What is played in place of a clip of the states.</summary>
    internal virtual AnimationClip? Resolve(AnimationClip? clip) => clip;
}

public enum ParameterKind
{
    Float,
    Int,
    Bool,

    /// <summary>Switched off again by the transition that it causes.</summary>
    Trigger,
}

[Authored]
public sealed class AnimationParameter
{
    public string Name = "";
    public ParameterKind Kind;

    /// <summary>What it is at the start.</summary>
    public float Value;
}

/// <summary>One state machine. Later layers play over earlier ones, where their clips have something to say.</summary>
[Authored]
public sealed class AnimationLayer
{
    public string Name = "Base Layer";
    public float Weight = 1f;
    public AnimationState[] States = [];

    /// <summary>Lead out of every state but the one they lead to.</summary>
    public AnimationTransition[] FromAny = [];
}

[Authored]
public sealed class AnimationState
{
    public string Name = "";

    /// <summary>Without one the state takes a second and leaves everything as it is at rest.</summary>
    public AnimationClip? Clip;
    public float Speed = 1f;
    public AnimationTransition[] Transitions = [];

    /// <summary>Every animator gets copies of its own.</summary>
    public StateBehaviour[] Behaviours = [];
}

/// <summary>Leads to another state once all its conditions hold; the first one that can be taken is.</summary>
[Authored]
public sealed class AnimationTransition
{
    /// <summary>The name of a state of the same layer.</summary>
    public string To = "";
    public AnimationCondition[] Conditions = [];

    /// <summary>How much of the state has to be played first: 1 is all of it. Below 0 it can be left at any time.</summary>
    public float After = -1f;

    /// <summary>Seconds of blending.</summary>
    public float Blend;
}

public enum ParameterTest
{
    /// <summary>A bool or trigger that is on.</summary>
    On,
    Off,
    Equal,
    NotEqual,
    Greater,
    Less,
}

[Authored]
public sealed class AnimationCondition
{
    public string Parameter = "";
    public ParameterTest Test;
    public float Value;
}
