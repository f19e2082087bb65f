using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Plays the movements with which a part of a screen comes and goes, and one that it repeats meanwhile.</summary>
public class UITweenAnimDirector : Component
{
    /// <summary>Begins in the state before it comes.</summary>
    public bool resetOnCreate;

    public UseGroupType useGroupType = UseGroupType.Start_End;

    /// <summary>By direction. The groups have its names.</summary>
    private TweenGroup?[] groups = [];

    public enum DirectionType
    {
        Start = 0,
        End = 1,
        Loop = 2,
    }

    /// <summary>The number says how many groups there are.</summary>
    public enum UseGroupType
    {
        Start_End = 2,
        Start_Loop_End = 3,
    }

    /// <summary>Finds the groups on the object.</summary>
    public void Initialize()
    {
        groups = new TweenGroup?[(int)useGroupType];
        for (int i = 0; i < groups.Length; i++)
            groups[i] = TweenGroup.Find(SceneObject, ((DirectionType)i).ToString());
    }

    public TweenGroup? GetTween(DirectionType type) => (uint)type < (uint)groups.Length ? groups[(int)type] : null;

    /// <summary>Without such a group nothing happens, and nobody is called.</summary>
    public void PlayDirection(DirectionType type, Action? onComplete = null)
    {
        if (GetTween(type) is { } group)
            group.PlayTweens(onComplete);
    }

    public void ResetDirection(DirectionType type)
    {
        if (GetTween(type) is { } group)
            group.ResetTweens();
    }

    public void ResetDirections()
    {
        for (int i = 0; i < groups.Length; i++)
            ResetDirection((DirectionType)i);
    }

    public void StopDirection(DirectionType type)
    {
        if (GetTween(type) is { } group)
            group.StopTweens();
    }

    /// <summary>Brings a movement to its end, without its sounds.</summary>
    public void FinishImmediateDirection(DirectionType type)
    {
        if (GetTween(type) is { } group)
            group.FinishImmediate(true);
    }

    /// <summary>Null when there is no such group.</summary>
    public bool? IsPlay(DirectionType type) => GetTween(type) is { } group ? group.isPlaying : null;

    public bool IsPlaySomething() => Array.Exists(groups, static group => group is { isPlaying: true });

    protected override void OnCreated()
    {
        Initialize();
        if (resetOnCreate)
            ResetDirection(DirectionType.Start);
    }
}
