/*
 * Plays timelines through a TimeEventProcessor and compares the order of everything it reports
 * with an expected line of words. The test class is itself the owner that receives the events, and
 * Note writes both events and timeline ends into one log. Do carries out one word of a script,
 * such as letting time pass, pausing or starting another line. The same words can be tied to an
 * event name, so the processor is also called from within its own callbacks.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Effects;

public sealed class TimeEventProcessorTests : IDisposable, IProceduralEventProcessor
{
    private readonly TestHost host = new();
    private readonly TimeEventProcessor processor = new();
    private readonly Dictionary<string, Action> answers = new();
    private string log = "";

    public TimeEventProcessorTests()
    {
        // "round" has events at both ends and two between, "next" is what the scripts switch to,
        // and "moment" is given no length, so it ends even when started as a loop.
        var data = new TimeEventData
        {
            timelineInfos =
            [
                new() { name = "round", timeLength = 2f,
                    eventInfos = [At("in", ProceduralEventData.firstFrameTime), At("a", 0.5f), At("b", 1.5f),
                        At("out", ProceduralEventData.lastFrameTime)] },
                new() { name = "next", timeLength = 1f, eventInfos = [At("n", 0f)] },
                new() { name = "moment", eventInfos = [At("m", 0f), At("gone", ProceduralEventData.lastFrameTime)] },
            ],
        };
        // Ends go into the same log as events, so their order relative to each other is checked
        // too.
        processor.onEndTimelineCallback = _ => Note("END");
        processor.Initialize(this, data);
    }

    public void Dispose() => host.Dispose();

    void IProceduralEventProcessor.OnProceduralEvent(ProceduralEventProcessor sender, ProceduralEventData.EventInfo event_info) =>
        Note(event_info.name);

    /// <summary>
    /// A number lets so many tenths of a second of the game pass before the next update; "x3" sets the speed. Inside the event of a name,
    /// or when the line has ended ("END"), the owner does what is written behind it.
    /// </summary>
    [Theory]
    [InlineData("round*", "36", "in a b a b")]
    [InlineData("round*", "36 8 1", "in a b a b a")]
    [InlineData("round", "50", "in a b out END")]
    [InlineData("round", "x3 2", "in a")]
    [InlineData("round", "6 pause 20 go 8 1", "in a b")]
    [InlineData("moment*", "1 1", "m gone END")]
    [InlineData("round", "6 next 1", "in a out END n")]
    [InlineData("round", "50 go 1", "in a b out END", "a:pause")]
    [InlineData("round", "20 1", "in a b out END n", "END:next")]
    [InlineData("round", "20 1", "in a b out END", "out:stop")]
    [InlineData("round", "20 1", "in a b out END n", "out:next")]
    [InlineData("round", "20 1", "in a", "a:clear")]
    public void ALinePlaysAndEnds(string line, string script, string expected, string? answer = null)
    {
        // "a:pause" splits into the moment to wait for and the word to carry out then. A null
        // answer doesn't match the pattern, and nothing is tied.
        if (answer?.Split(':') is [var moment, var what])
            answers[moment] = () => Do(what);
        // A trailing star asks for a loop. With "round*" and "36", 3.6 seconds pass: a at 0.5 and
        // b at 1.5 come again at 2.5 and 3.5, while "in" is not repeated and "out" doesn't come.
        processor.StartTimeline(line.TrimEnd('*'), line.EndsWith('*'));
        foreach (string word in script.Split(' '))
            Do(word);
        Assert.Equal(expected, log.TrimEnd());
    }

    private static ProceduralEventData.EventInfo At(string name, float time) => new() { name = name, time = time };

    private void Note(string what)
    {
        log += what + " ";
        // Removed before it runs, so an answer that brings up the same name again can't call
        // itself a second time.
        if (answers.Remove(what, out var answer))
            answer();
    }

    private void Do(string word)
    {
        if (int.TryParse(word, CultureInfo.InvariantCulture, out int tenths))
        {
            // However many tenths pass, one update follows them. "50" hence makes the processor
            // catch up on five seconds at once, and "36 8 1" reaches 4.5 in three updates.
            for (int i = 0; i < tenths; i++)
                host.StepBy(0.1);
            processor.OnUpdate();
            return;
        }

        switch (word)
        {
            case "pause" or "go":
                processor.SetPause(word == "pause");
                break;
            case "stop":
                processor.EndTimeline();
                break;
            case "clear":
                processor.Clear();
                break;
            case "next":
                processor.StartTimeline(word);
                break;
            default:
                // Takes the single digit behind the x: "x3 2" plays 0.2 * 3 = 0.6 seconds, enough
                // for a at 0.5 but not for b.
                processor.speed = word[1] - '0';
                break;
        }
    }
}
