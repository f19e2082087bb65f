using Engine;

namespace Quarn;

/// <summary>Plays timed events without any movement.</summary>
public class TweenEventSender : Component, TweenEvent.IHandler
{
    public TweenEvents tweenEvents;

    /// <summary>
    /// Each time the object is hidden the events are set to play again. Otherwise the component is only on while they play.
    /// </summary>
    public bool resetOnDisable = true;

    private LoopSoundWork loopSoundWork;

    public bool isPlaying => tweenEvents.isPlaying;

    public void PlayEvents()
    {
        if (!resetOnDisable)
            Enabled = true;
        tweenEvents.SetData(this);
        tweenEvents.SetHandler(this, true);
        tweenEvents.Reset();
        tweenEvents.Play();
    }

    public void ResetEvents()
    {
        if (!resetOnDisable)
            Enabled = false;
        tweenEvents.Reset();
        loopSoundWork.Clear();
    }

    public virtual void OnTweenEvent(TweenEvent ev)
    {
        if (!loopSoundWork.OnTweenEvent(ev))
            TweenEvent.handler?.OnTweenEvent(ev);
    }

    protected override void OnCreated() => tweenEvents.SetSpeed(1f);

    protected override void OnStarted() => PlayEvents();

    protected override void OnFrame()
    {
        if (!isPlaying)
            return;
        tweenEvents.Update();
        if (!isPlaying && !resetOnDisable)
            Enabled = false;
    }

    protected override void OnDisabled()
    {
        if (resetOnDisable)
            PlayEvents();
        loopSoundWork.Clear();
    }
}
