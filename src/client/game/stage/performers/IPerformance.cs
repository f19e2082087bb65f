namespace Paperlight;

/// <summary>A fight or a run: what all its characters share, and may change for the length of an act.</summary>
public interface IPerformance
{
    /// <summary>Characters have an edge around them.</summary>
    bool enableOutline { get; }

    /// <summary>Characters are drawn a little nearer than they stand.</summary>
    bool enableZShift { get; }

    void SwitchCharacterObjectSheder(bool outline, bool zShift);

    void ResetCharacterObjectSheder();

    /// <summary>Values of 0 stay as they are.</summary>
    void SetBloomParam(float time, float threshold, float intensity, float fxDynamicRangeScale);

    void ResetBloomParam(float time);
}
