using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The movements of shows. One that a template lacks is over as soon as it begins, so that nobody waits for it for ever.</summary>
internal static class StagingTweens
{
    internal static TweenGroup? Find(SceneObject? go, string name)
    {
        var group = TweenGroup.Find(go, name);
        if (group == null)
            Log.Warning($"{(go == null ? "Nothing" : go.Name)} has no movement \"{name}\".");
        return group;
    }

    /// <summary>Back at its start.</summary>
    internal static TweenGroup? FindReset(SceneObject? go, string name)
    {
        var group = Find(go, name);
        Reset(group);
        return group;
    }

    /// <summary>It sleeps until <see cref="Wake"/>. One that there is not may be missing.</summary>
    internal static TweenGroup? FindAsleep(SceneObject go, string name)
    {
        var group = TweenGroup.Find(go, name);
        if (group != null)
            group.Enabled = false;
        return group;
    }

    internal static void Wake(TweenGroup? group, Action? onEnd = null)
    {
        if (group != null)
            group.Enabled = true;
        Reset(group);
        Play(group, onEnd);
    }

    internal static void Reset(TweenGroup? group)
    {
        if (group != null)
            group.ResetTweens();
    }

    internal static bool IsPlaying(params ReadOnlySpan<TweenGroup?> groups)
    {
        foreach (var group in groups)
        {
            if (group != null && group.isPlaying)
                return true;
        }

        return false;
    }

    /// <summary>Plays from the start. The end is told once, also where there is nothing that could play.</summary>
    internal static void Play(TweenGroup? group, Action? onEnd = null)
    {
        if (group == null)
        {
            onEnd?.Invoke();
            return;
        }

        group.PlayTweens(onEnd);
        if (onEnd is not null && !group.isPlaying)
            onEnd();
    }
}
