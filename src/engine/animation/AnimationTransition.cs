namespace Engine;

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
