using System;
using Engine;

namespace Quarn;

/// <summary>
/// Moves a value from a start to an end and hands each new one to a callback. Whoever owns it plays it and advances it once a frame.
/// </summary>
[Authored]
public partial class Tween
{
    public bool active = true;
    public Float4 from;

    /// <summary>Four packed colours, with <see cref="FromType.From2"/>.</summary>
    public Int4 from2;

    /// <summary>Where a four-key colour ramp has its colours.</summary>
    public FromType fromType;

    /// <summary>For a four-key colour ramp the times of the keys.</summary>
    public Float4 to;

    public float duration = 1f;

    /// <summary>Waited once, before the first pass.</summary>
    public float delay;

    public AnimType animType;

    /// <summary>Reshapes the way from 0 to 1.</summary>
    public Curve? animationCurve;

    /// <summary>Runs on while game time is stretched or stands still.</summary>
    public bool realTime;

    public Action? onUpdate;
    public Action? onComplete;

    [NotAuthored]
    public Float4 value;

    [NotAuthored]
    public float speed = 1f;

    /// <summary>The pass runs from <see cref="delay"/> to <see cref="delay"/> + <see cref="duration"/>.</summary>
    [NotAuthored]
    public float time;

    private ValueType kind;
    private Calculator? calculator;

    public Tween()
    {
    }

    public Tween(ValueType value_type)
    {
        valueType = value_type;
    }

    public Tween(ValueType value_type, Float4 _from, Float4 _to, float _duration, float _delay)
        : this(value_type)
    {
        Play(_from, _to, _duration, _delay);
    }

    public Tween(Tween src)
    {
        CopyParams(src);
    }

    private delegate void Calculator(Tween tween, float factor);

    public enum AnimType
    {
        Once = 0,
        Loop = 1,
        PingPong = 2,
    }

    public enum FromType
    {
        From1 = 0,
        From2 = 1,
    }

    /// <summary>The tween whose callback is running; null otherwise.</summary>
    public static Tween current { get; private set; } = null!;

    /// <summary>How the value is worked out. Setting another kind stops the tween.</summary>
    public ValueType valueType
    {
        get => kind;
        set
        {
            if (kind == value && calculator is not null)
                return;
            kind = value;
            Rewind();
        }
    }

    public bool isPlaying { get; private set; }

    public bool isForward { get; private set; }

    public bool isDelayTime => time < delay;

    public virtual void CopyParams(Tween src)
    {
        valueType = src.valueType;
        active = src.active;
        from = src.from;
        to = src.to;
        duration = src.duration;
        delay = src.delay;
        animType = src.animType;
        animationCurve = src.animationCurve;
        realTime = src.realTime;
    }

    /// <summary>Plays from the beginning.</summary>
    public virtual void Play()
    {
        Rewind();
        isPlaying = true;
    }

    /// <summary>A curve or callback that is not given stays as it was.</summary>
    public virtual void Play(
        Float4 _from, Float4 _to, float _duration, float _delay = 0f, Curve? _curve = null, Action? on_complete = null,
        Action? on_update = null)
    {
        from = _from;
        to = _to;
        duration = _duration;
        delay = _delay;
        animationCurve = _curve ?? animationCurve;
        onComplete = on_complete ?? onComplete;
        onUpdate = on_update ?? onUpdate;
        Play();
    }

    public virtual void Stop() => isPlaying = false;

    /// <summary>Stops, and hands out the start value. With <paramref name="is_apply_delayed"/> the callback sees no delay.</summary>
    public virtual void Reset(bool is_apply_delayed)
    {
        Rewind();
        ShowStart(is_apply_delayed);
    }

    /// <summary>Advances by the time of this frame.</summary>
    public void Update() => Update(realTime ? Time.UnscaledDelta : Time.Delta);

    public void Update(float dt)
    {
        if (calculator is null || !isPlaying || !active)
            return;
        if (duration <= 0f)
        {
            isPlaying = false;
            return;
        }

        float end = delay + duration;
        Advance(speed * dt, end);
        if (time < delay)
            return;
        float factor = (time - delay) / duration;
        if (animationCurve is { Key.Length: > 1 } curve)
            factor = curve.Evaluate(factor);
        calculator(this, factor);
        Call(onUpdate);
        if (animType != AnimType.Once || time != end)
            return;
        isPlaying = false;
        Call(onComplete);
    }

    public void ClearReference() => onComplete = null;

    public void Init()
    {
        value = GetStart();
        time = 0f;
        isPlaying = false;
        isForward = true;
    }

    /// <summary>Hands out the start value and leaves all else as it is.</summary>
    internal virtual void ShowStart(bool is_apply_delayed)
    {
        value = GetStart();
        float kept = delay;
        if (is_apply_delayed)
            delay = 0f;
        Call(onUpdate);
        delay = kept;
    }

    /// <summary>A callback that fails is logged, so that whoever waits for the end does not wait for ever.</summary>
    private void Call(Action? callback)
    {
        if (callback is null)
            return;
        var outer = current;
        current = this;
        try
        {
            callback();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
        finally
        {
            current = outer;
        }
    }

    private void Rewind()
    {
        TypeInit(kind);
        Init();
    }

    /// <summary>Takes one step. Where a repeating tween turns or begins anew, what was left of the frame before is dropped.</summary>
    private void Advance(float step, float end)
    {
        if (animType is AnimType.Loop or AnimType.PingPong)
        {
            if (!isForward && time <= delay)
            {
                isForward = true;
                time = delay;
            }
            else if (isForward && time >= end)
            {
                isForward = animType == AnimType.Loop;
                time = isForward ? delay : end;
                if (isForward)
                    value = GetStart();
            }
        }

        time = isForward ? MathF.Min(time + step, end) : MathF.Max(time - step, delay);
    }
}
