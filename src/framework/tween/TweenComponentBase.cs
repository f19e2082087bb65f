using System;
using Engine;

namespace Quarn;

/// <summary>Moves one property of its own object, from the moment it is first shown.</summary>
public abstract class TweenComponentBase : Component
{
    public TweenAction tween;

    /// <summary>
    /// Each time the object is hidden the movement is set to begin anew. Otherwise the component is only on while it plays.
    /// </summary>
    public bool resetOnDisable = true;

    /// <summary>The start value shows also during the delay.</summary>
    public bool applyDelayed = true;

    private readonly TweenAction.ActionType type;
    private Tween.ValueType valueType;
    private Action? write;

    protected TweenComponentBase(TweenAction.ActionType type, Float4 from, Float4 to)
    {
        this.type = type;
        tween = new TweenAction(type) { from = from, to = to };
    }

    public bool isPlaying => tween.isPlaying;

    public void Play()
    {
        if (tween.targetObject == null)
            tween.SetupTargetObject(this);
        if (!resetOnDisable)
            Enabled = true;
        if (applyDelayed)
            tween.Reset(true);
        tween.Play();
    }

    public void ResetTween()
    {
        if (!resetOnDisable)
            Enabled = false;
        tween.Reset(applyDelayed);
    }

    /// <summary>Has the values written in another way than the built-in one.</summary>
    protected void SetWriter(Tween.ValueType valueType, Action write)
    {
        this.valueType = valueType;
        this.write = write;
        tween.SetCustomAction(valueType, write, type);
    }

    protected override void OnCreated()
    {
        // A template or copy has brought an action of its own, which knows only the built-in writers.
        if (write is not null)
            SetWriter(valueType, write);
    }

    protected override void OnStarted() => Play();

    protected override void OnFrame()
    {
        if (!tween.isPlaying)
            return;
        tween.Update();
        if (!tween.isPlaying && !resetOnDisable)
            Enabled = false;
    }

    protected override void OnDisabled()
    {
        if (!resetOnDisable)
            return;
        if (!applyDelayed || tween.delay <= 0f)
            ResetTween();
        Play();
    }
}
