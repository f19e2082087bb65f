/*
 * Holds a group's timed events in one array and passes each call on to them in array order. The
 * loops go by reference, so even the readonly methods change the elements themselves, and copies
 * of the struct share them. A null array counts as empty: nothing happens and isPlaying is false.
 */
using Engine;

namespace Quarn;

/// <summary>The events of a group.</summary>
public struct TweenEvents
{
    public TweenEvent[]? events;

    public readonly bool isPlaying
    {
        get
        {
            foreach (ref readonly var ev in All)
            {
                if (ev.isPlaying)
                    return true;
            }

            return false;
        }
    }

    private readonly System.Span<TweenEvent> All => events;

    public readonly void Play()
    {
        foreach (ref var ev in All)
            ev.Play();
    }

    public readonly void Stop()
    {
        foreach (ref var ev in All)
            ev.Stop();
    }

    public readonly void Reset()
    {
        foreach (ref var ev in All)
            ev.Reset();
    }

    public readonly void ClearReference()
    {
        foreach (ref var ev in All)
            ev.ClearReference();
    }

    public readonly void SetData(object? data)
    {
        foreach (ref var ev in All)
            ev.data.data = data;
    }

    /// <summary>Events that have a handler keep it unless forced.</summary>
    public readonly void SetHandler(TweenEvent.IHandler? handler, bool is_force)
    {
        foreach (ref var ev in All)
        {
            // A handler whose object no longer exists is replaced even without force, so
            // TweenGroup can offer itself on each play and still leave living handlers alone.
            if (is_force || !EngineObject.Exists(ev.data.handler))
                ev.data.handler = handler;
        }
    }

    public readonly void SetSpeed(float speed)
    {
        foreach (ref var ev in All)
            ev.speed = speed;
    }

    public readonly void Update()
    {
        foreach (ref var ev in All)
            ev.Update();
    }

    /// <summary>What has not happened yet happens now.</summary>
    public readonly void FinishImmediate()
    {
        // Each event gets its own eventTime, so one call serves events with different times.
        foreach (ref var ev in All)
            ev.Update(ev.eventTime);
    }
}
