using System;
using Engine;

namespace Quarn;

/// <summary>
/// Plays one time line after the other and hands each event to its owner at its time. A handler may do anything, also end the line, start
/// another one or clear the processor.
/// </summary>
public class TimeEventProcessor : ProceduralEventProcessor
{
    private const int AnyLoop = -1;

    /// <summary>Called whenever a line has ended.</summary>
    public Action<TimeEventProcessor>? onEndTimelineCallback;

    private Ending ending;
    private int eventIndex;

    /// <summary>The round that the next event belongs to.</summary>
    private int eventLoopCount;

    /// <summary>In game time; none before the first step.</summary>
    private double? beforeTime;

    private enum Ending
    {
        None,
        Events,
        Callback,
    }

    public TimeEventData? timeEventData { get; private set; }

    /// <summary>The line that plays, or null.</summary>
    public TimeEventData.TimelineInfo? timelineInfo { get; private set; }

    public bool isPlay { get; private set; }

    public bool isLoop { get; private set; }

    public bool isPause { get; private set; }

    /// <summary>Seconds that the line has played, all its rounds together.</summary>
    public float progressTime { get; private set; }

    public float speed { get; set; } = 1f;

    public void Initialize(IProceduralEventProcessor owner, TimeEventData? data)
    {
        Clear();
        this.owner = owner;
        timeEventData = data;
        if (data != null)
            data.Initialize();
    }

    public override void Clear()
    {
        base.Clear();
        SuspendReflexive();
        owner = null;
        timeEventData = null;
        speed = 1f;
        Forget();
    }

    public override void OnUpdate()
    {
        if (timeEventData != null)
            ProgressTimelineEvent(true);
    }

    public override EngineObject? GetObject(string? name) => timeEventData != null ? timeEventData.GetObject(name) : null;

    /// <summary>Ends the line that plays, with its closing events or without, and starts the one of this name.</summary>
    public void StartTimeline(string name, bool loop = false, bool end_events = true)
    {
        if (!_EndTimeline(end_events) || timeEventData == null)
            return;
        timelineInfo = Array.Find(timeEventData.timelineInfos, line => line.name == name);
        if (timelineInfo is null)
            return;
        isLoop = loop && timelineInfo.timeLength > 0f;
        isPlay = true;
        beforeTime = Time.Now;
        if (ExecuteEvent(ProceduralEventData.firstFrameTime))
            ExecuteEvent(0f);
    }

    /// <summary>A line that is ending already goes on doing so.</summary>
    public void EndTimeline(bool end_events = true)
    {
        if (ending == Ending.None)
            _EndTimeline(end_events);
    }

    /// <summary>While it pauses, time stands still and nothing fires.</summary>
    public void SetPause(bool pause)
    {
        if (isPause == pause)
            return;
        isPause = pause;
        if (timelineInfo is null)
            return;
        if (pause)
            ProgressTime();
        else
            beforeTime = Time.Now;
    }

    /// <summary>Does what is left to do of the end. False when something else was begun on the way.</summary>
    private bool _EndTimeline(bool end_events)
    {
        SuspendReflexive();
        if (timeEventData == null || timelineInfo is null)
            return true;
        if (ending == Ending.None && end_events)
        {
            ending = Ending.Events;
            if (!ProgressTimelineEvent(false) || !ExecuteEvent(ProceduralEventData.lastFrameTime))
                return false;
        }

        if (ending != Ending.Callback && onEndTimelineCallback is not null)
        {
            ending = Ending.Callback;
            if (CallOutside(static (TimeEventProcessor self, Action<TimeEventProcessor> callback) => callback(self), onEndTimelineCallback))
                return false;
        }

        Forget();
        return true;
    }

    private void Forget()
    {
        ending = Ending.None;
        timelineInfo = null;
        isPlay = isLoop = isPause = false;
        progressTime = 0f;
        eventIndex = eventLoopCount = 0;
        beforeTime = null;
    }

    private bool ProgressTimelineEvent(bool update)
    {
        if (timelineInfo is not { } line || isPause)
            return true;
        ProgressTime();
        if (!ExecuteEvent(progressTime))
            return false;
        if (update && !isLoop && !isPause && progressTime >= line.timeLength)
            EndTimeline();
        return true;
    }

    private void ProgressTime()
    {
        double now = Time.Now;
        progressTime += speed * (float)double.Max(now - (beforeTime ?? now), 0.0);
        beforeTime = now;
    }

    /// <summary>Fires what is due after so many seconds of play. False when a handler has changed what plays.</summary>
    private bool ExecuteEvent(float time)
    {
        if (timelineInfo is not { } line || isPause)
            return true;
        bool isEdge = time is ProceduralEventData.firstFrameTime or ProceduralEventData.lastFrameTime;
        int loop = AnyLoop;
        if (isEdge)
        {
            eventIndex = eventLoopCount = 0;
        }
        else
        {
            if (isLoop)
            {
                loop = (int)MathF.Floor(time / line.timeLength);
                time -= line.timeLength * loop;
            }

            time = MathF.Min(time, line.timeLength);
        }

        while (true)
        {
            // Whatever is left of a round that is over fires, also what lies behind its end.
            bool isOver = eventLoopCount < loop;
            if (!ExecuteRound(line.eventInfos, isOver ? float.PositiveInfinity : time))
                return false;
            if (!isOver || isPause)
                return true;
            eventLoopCount++;
            eventIndex = 0;
        }
    }

    private bool ExecuteRound(ProceduralEventData.EventInfo?[] events, float time)
    {
        while (eventIndex < events.Length && !isPause)
        {
            var info = events[eventIndex];
            if (info?.time > time && info.time != ProceduralEventData.lastFrameTime)
                return true;
            eventIndex++;
            if (info is not null && IsMeant(info, time) && EngineObject.Exists(owner) && HandOver(info))
                return false;
        }

        return true;
    }

    private bool IsMeant(ProceduralEventData.EventInfo info, float time) =>
        (time == ProceduralEventData.lastFrameTime) == (info.time == ProceduralEventData.lastFrameTime)
        && (time == ProceduralEventData.firstFrameTime || info.time != ProceduralEventData.firstFrameTime)
        && (info.loop == AnyLoop || info.loop == eventLoopCount);
}
