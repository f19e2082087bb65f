using System;
using Engine;

namespace Paperlight;

/// <summary>Plays the object's clip again and again, with a random pause before each time.</summary>
public class AnimationRepeater : Component
{
    /// <summary>Off while a trigger plays something else.</summary>
    [NotAuthored]
    public bool enable = true;

    /// <summary>Whether the first play waits, too.</summary>
    public bool enableFirstDuration = true;

    // Bounds of the pause, in seconds.
    public float durationMinTime;
    public float durationMaxTime;

    private float pause;

    public SimpleAnimation targetAnimation { get; private set; } = null!;

    public bool isPlaying { get; private set; }

    public void Play()
    {
        isPlaying = true;
        pause = 0f;
        if (enableFirstDuration)
            targetAnimation.Stop();
        else
            targetAnimation.Play();
    }

    protected override void OnCreated()
    {
        targetAnimation = SceneObject.Get<SimpleAnimation>()!;
        if (targetAnimation.PlaysAutomatically)
            Play();
    }

    protected override void OnFrame()
    {
        if (!isPlaying || !enable || targetAnimation.IsPlaying)
            return;
        if (pause <= 0f)
            pause = durationMinTime + Random.Shared.NextSingle() * float.Max(durationMaxTime - durationMinTime, 0f);
        pause -= Time.Delta;
        if (pause <= 0f)
            targetAnimation.Play();
    }
}
