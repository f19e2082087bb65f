using System;
using System.Globalization;
using Engine;

namespace Quarn;

/// <summary>
/// Something that happens at a moment of a group's movement: a sound, or whatever a handler makes of its name.
/// Groups hold their events by value and advance them in place.
/// </summary>
[Authored]
public struct TweenEvent
{
    /// <summary>An event that is not active never plays.</summary>
    public bool isActive;

    public float eventTime;

    /// <summary>Where an event that swings back turns forward again.</summary>
    public float loopTime;

    /// <summary>The length of one pass of a repeating event.</summary>
    public float totalTime;

    public Tween.AnimType animType;
    public bool realTime;
    public Data data;

    [NotAuthored]
    public float nowTime;

    [NotAuthored]
    public float speed;

    [NotAuthored]
    public bool isPlaying;

    /// <summary>It has happened in this pass.</summary>
    [NotAuthored]
    public bool isExecuted;

    [NotAuthored]
    public bool isTurnback;

    public Action? onComplete;

    public TweenEvent(bool is_active, bool is_play, object? data, float event_time, float _speed)
    {
        this.data.data = data;
        isActive = is_active;
        isPlaying = is_active && is_play;
        eventTime = event_time;
        speed = _speed;
    }

    public interface IHandler
    {
        void OnTweenEvent(TweenEvent ev);
    }

    /// <summary>Answers every event that has no handler of its own, or whose handler passes it on.</summary>
    public static IHandler? handler { get; set; }

    public readonly string name => data.strings is { Length: > 0 } strings ? strings[0] : "";

    /// <summary>Once, when the program starts.</summary>
    public static void Initialize() => handler ??= new BasicHandler();

    public void Play() => isPlaying |= isActive;

    public void Stop() => isPlaying = false;

    public void Reset()
    {
        nowTime = 0f;
        isPlaying = isExecuted = isTurnback = false;
    }

    public void ClearReference() => onComplete = null;

    public void Update() => Update(realTime ? Time.UnscaledDelta : Time.Delta);

    public void Update(float dt)
    {
        if (!isPlaying || !isActive)
            return;
        if (animType == Tween.AnimType.Once || eventTime > totalTime || totalTime <= 0f)
            UpdateOnce(speed * dt);
        else
            UpdateRepeating(speed * dt);
    }

    private void UpdateOnce(float step)
    {
        if (isExecuted)
            return;
        nowTime += step;
        if (nowTime < eventTime)
            return;
        Execute();
        isPlaying = false;
        onComplete?.Invoke();
    }

    /// <summary>A long frame may hold several passes.</summary>
    private void UpdateRepeating(float step)
    {
        // Two turning points in the wrong order would turn it back and forth for ever.
        bool swings = animType == Tween.AnimType.PingPong && loopTime < totalTime;
        do
        {
            nowTime += isTurnback ? -step : step;
            if (!isExecuted && (isTurnback ? nowTime <= eventTime : nowTime >= eventTime))
                Execute();
            if (isTurnback ? nowTime > loopTime : nowTime < totalTime)
                return;
            step = isTurnback ? loopTime - nowTime : nowTime - totalTime;
            isTurnback = swings && !isTurnback;
            nowTime = isTurnback ? totalTime : swings ? loopTime : 0f;
            isExecuted = false;
        }
        while (step > 0f);
    }

    private void Execute()
    {
        try
        {
            (EngineObject.Exists(data.handler) ? data.handler : handler)?.OnTweenEvent(this);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }

        isExecuted = true;
    }

    /// <summary>What the event says.</summary>
    [Authored]
    public struct Data
    {
        /// <summary>The name, and after it the numbers.</summary>
        public string[]? strings;

        public EngineObject?[]? objects;

        /// <summary>Whose event it is: a group, a sender, an effect.</summary>
        public object? data;

        public IHandler? handler;

        /// <summary>Numbers count from 1.</summary>
        public readonly int GetInt(int index, int def = 0) =>
            strings is not null && index >= 1 && index < strings.Length
                && int.TryParse(strings[index], NumberStyles.Integer, CultureInfo.InvariantCulture, out int number)
                ? number
                : def;

        /// <summary>Only the first one, with index 0, is ever given.</summary>
        public readonly EngineObject? GetObject(int index) => index == 0 && objects is { Length: > 0 } ? objects[0] : null;
    }

    /// <summary>Plays "OneShotSE": the sound is the event's object, its volume in percent the first number.</summary>
    public class BasicHandler : IHandler
    {
        public virtual void OnTweenEvent(TweenEvent ev)
        {
            if (ev.name != "OneShotSE" || !SoundManagerBase.isValid)
                return;
            if (GetSoundClip(ev.data.GetObject(0)) is { } clip)
                SoundManagerBase.instance.OneShot(clip, ev.data.GetInt(1) * 0.01f);
        }

        public virtual object? GetSoundClip(EngineObject? obj) => EngineObject.Exists(obj) ? obj : null;

        /// <summary>Where the owner of an event is.</summary>
        public virtual Transform? GetTransform(object? data) => data switch
        {
            Component component when component != null => component.Transform,
            SceneObject sceneObject when sceneObject != null => sceneObject.Transform,
            _ => null,
        };
    }
}
