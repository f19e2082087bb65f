using System;
using Engine;

namespace Paperlight;

/// <summary>Plays the clip for an occasion, after which the object may go back to what it did before.</summary>
public class AnimationTrigger : Component
{
    public AnimationTriggerData[] clips = [];

    private AnimationRepeater? repeater;
    private AnimationClip? oldClip;
    private bool restartRepeaterAfterPlaying;

    public enum TriggerType
    {
        Result = 0,
    }

    public SimpleAnimation targetAnimation { get; private set; } = null!;

    public bool isPlaying { get; private set; }

    /// <summary>Does nothing where there is no clip for it.</summary>
    public void Play(TriggerType type)
    {
        var found = Array.Find(clips, data => data.type == type);
        if (found.clip == null)
            return;
        if (repeater != null)
            repeater.enable = false;
        if (!isPlaying)
            oldClip = targetAnimation.Clip;
        restartRepeaterAfterPlaying = found.restartRepeaterAfterPlaying;
        targetAnimation.Clip = found.clip;
        targetAnimation.Play();
        isPlaying = true;
    }

    protected override void OnCreated()
    {
        targetAnimation = SceneObject.Get<SimpleAnimation>()!;
        repeater = SceneObject.Get<AnimationRepeater>();
    }

    protected override void OnFrame()
    {
        if (!isPlaying || !restartRepeaterAfterPlaying || targetAnimation.IsPlaying)
            return;
        isPlaying = false;
        if (repeater == null)
            return;
        targetAnimation.Clip = oldClip;
        repeater.enable = true;
    }

    [Authored]
    public struct AnimationTriggerData
    {
        public TriggerType type;
        public AnimationClip? clip;

        /// <summary>Otherwise the object stays as the clip has left it.</summary>
        public bool restartRepeaterAfterPlaying;
    }
}
