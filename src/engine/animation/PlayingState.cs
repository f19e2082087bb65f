namespace Engine;

/// <summary>A state that an animator plays.</summary>
/// <param name="PathHash">Of "LAYER.STATE"; 0 when there is no state.</param>
/// <param name="NameHash">Of the state's own name.</param>
/// <param name="Time">How often it has been played: 1 at the end of the first pass, and on from there.</param>
/// <param name="Length">Seconds that one pass takes at the present speed; infinite when it stands still.</param>
public readonly record struct PlayingState(int PathHash, int NameHash, float Time, float Length, float Speed, bool Loops)
{
    /// <summary>Whether it has this name, its own or with that of the layer before it.</summary>
    public bool Is(NameHash name) => NameHash == name.Value || PathHash == name.Value;
}

/// <summary>A blend from one state to the next.</summary>
/// <param name="NameHash">0 when there is none.</param>
/// <param name="Progress">From 0 to 1.</param>
public readonly record struct PlayingTransition(int NameHash, float Progress, float Duration);

/// <summary>A clip of a state, and how much of it is seen.</summary>
public readonly record struct PlayingClip(AnimationClip Clip, float Weight);
