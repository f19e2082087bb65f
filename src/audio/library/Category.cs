/*
 * Applies volume, stopping and suspension to all sounds of the library that refer to this
 * category. The volume and the suspended state are stored here first and the sounds are told
 * afterwards, through ForEach, with only the fade time.
 */
using System;

namespace DWAL;

/// <summary>Sounds of one kind, which share a volume and are stopped and held together.</summary>
internal sealed class Category : INamed
{
    private readonly Library library;

    internal Category(Library library, string name)
    {
        this.library = library;
        Name = name;
        Handle = library.AddHandle(this);
    }

    public string Name { get; }

    public ulong Handle { get; }

    internal float Volume { get; private set; } = 1f;

    internal bool IsSuspended { get; private set; }

    internal Result SetVolume(float vol, float fadeTime)
    {
        // A negative volume becomes 0, but there is no upper limit: -0.5 gives 0 and 1.5 stays.
        Volume = Math.Max(vol, 0f);
        return ForEach(fadeTime, static (sound, fade) => sound.ApplyGain(fade));
    }

    internal Result Stop(float fadeOutTime) => ForEach(fadeOutTime, static (sound, fade) => sound.Stop(fade));

    internal Result Suspend(float fadeOutTime)
    {
        // Must be set before the walk, as FollowSuspension isn't told whether to hold or go on.
        IsSuspended = true;
        return ForEach(fadeOutTime, static (sound, fade) => sound.FollowSuspension(fade));
    }

    internal Result Resume(float fadeInTime)
    {
        IsSuspended = false;
        return ForEach(fadeInTime, static (sound, fade) => sound.FollowSuspension(fade));
    }

    /// <summary>
    /// The fade time is passed as an argument so that the lambdas can be static and capture
    /// nothing. A category without sounds also gives Done.
    /// </summary>
    private Result ForEach(float fadeTime, Action<Sound, float> action)
    {
        foreach (var sound in library.Sounds)
        {
            if (ReferenceEquals(sound.Category, this))
                action(sound, fadeTime);
        }

        return Result.Done;
    }
}
