/*
 * Checks how an input area turns finger movements into presses, drags, long presses, flicks and
 * pinches. Tests send reports to the host, run frames, and collect what the area tells its
 * receivers or read its list of records. Timing is part of the input: the same reports spread over
 * other frames can mean another gesture.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using Xunit;
using static Quarn.InputArea;

namespace Quarn.Tests.UI;

public sealed class InputAreaTests : UITests
{
    private readonly InputArea area;

    public InputAreaTests()
    {
        var screen = Open("Screen", 1).GetUI()!.SceneObject;
        screen.RectTransform.Stretch();
        screen.Add<ImageEx>();
        area = screen.Add<InputArea>();
        host.Step();
    }

    /// <summary>
    /// Steps are "finger:x,y" to put one down or move it, "finger:up", "clear", or a number of frames to wait; each takes a frame at
    /// least. What is expected are the conditions that began, in order.
    /// </summary>
    [Theory]
    [InlineData("1:500,500 3 1:up 2", "1 Down, 1 Up")]
    [InlineData("1:500,500 30 1:up 2", "1 Down, 1 Long, 1 Up")]
    [InlineData("1:500,500 2 1:505,500 1:530,500 30 1:up", "1 Down, 1 Drag, 1 Up")]
    [InlineData("1:500,500 26 1:550,500 5 1:up", "1 Down, 1 Long, 1 Drag, 1 Up")]
    [InlineData("1:500,500 1:540,500 1:580,500 1:620,500 1:660,500 1:up", "1 Down, 1 Drag, 1 Flick, 1 Up")]
    [InlineData("1:500,500 1:540,500 1:580,500 20 1:up", "1 Down, 1 Drag, 1 Up")]
    [InlineData("1:500,500 5 2:700,500 2 2:740,500 3 1:up 3 2:up", "1 Down, 2 Down, 2 Drag, 2 Pinch, 1 Up, 2 Up")]
    [InlineData("1:500,500 16 2:700,500 2 2:740,500 2 1:up 2:up", "1 Down, 2 Down, 2 Drag, 1 Up, 2 Up")]
    [InlineData("1:100,500 2:200,500 3:300,500 4:400,500 5:500,500 3", "1 Down, 2 Down, 3 Down, 4 Down")]
    [InlineData("1:500,500 clear 1:up 2 1:500,500 3 1:up 1", "1 Down, 1 Clear, 1 Down, 1 Up")]
    public void GesturesAreToldApart(string script, string expected)
    {
        // In the scripts a wait of 3 frames is no long press but one of 30 is, unless a drag has
        // begun. A second finger after a wait of 5 can pinch, after 16 it cannot. A drag that
        // rests for 20 frames before the release is no flick.
        var seen = new List<string>();
        // Conditions that begin in the same call are noted in the order of this array, so the
        // order bears on the expected text.
        var flags = new[] { Conditions.DownBegin, Conditions.DragBegin, Conditions.LongBegin, Conditions.PinchBegin, Conditions.Flick,
            Conditions.Up, Conditions.Clear };
        var receivers = new[]
        {
            new EventReceiver<EventData> { action = Note },
            new EventReceiver<EventData> { action = Note },
        };
        // The plus itself registers the receiver; its result is not needed.
        _ = area.onInputUpdate + receivers[0];
        _ = area.onInputEnd + receivers[1];
        // The last place of each finger that is down. It tells a move from a press, gives the
        // release its place and is counted at the end.
        var down = new Dictionary<int, float>();
        foreach (string step in script.Split(' '))
        {
            // "1:500,500" falls into three parts and "30" into one. The last number is not read:
            // reports always use 500 for the height.
            var parts = step.Split(':', ',');
            int number = step == "clear" ? 0 : int.Parse(parts[0]);
            if (step == "clear")
            {
                area.Clear();
            }
            else if (parts.Length == 1)
            {
                // One frame fewer, as the step at the end of the loop adds the last one.
                host.Step(number - 1);
            }
            else if (parts[1] == "up")
            {
                host.Release(down[number], 500f, number);
                down.Remove(number);
            }
            else
            {
                float x = float.Parse(parts[1], CultureInfo.InvariantCulture);
                if (down.ContainsKey(number))
                    host.Move(x, 500f, number);
                else
                    host.Press(x, 500f, number);
                down[number] = x;
            }

            host.Step();
        }

        Assert.Equal(expected, string.Join(", ", seen).Replace("Begin", ""));
        // The script with five fingers is the one that starts with "1:100". The area keeps records
        // for four, so one finger that is down has none.
        Assert.Equal(down.Count, area.eventDataList.Count + (script.StartsWith("1:100") ? 1 : 0));

        void Note(EventData data)
        {
            // The partner of a pinch begins it too; it is told of once.
            foreach (var flag in flags)
            {
                if (data.IsConditions(flag) && !(flag == Conditions.PinchBegin && data.IsConditions(Conditions.GroupSub)))
                    seen.Add($"{data.pointerEventData!.Id} {flag}");
            }
        }
    }

    /// <summary>A slow frame, after some of the reports, is as long as the stroke. The clock has run for a month.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("1")]
    [InlineData("2")]
    [InlineData("3")]
    [InlineData("1 2 3")]
    public void AQuickStrokeIsAFlickInHoweverFewFrames(string framesAfter)
    {
        // A second area on the same object gets the same reports, and both must see the flick,
        // hence the expected count of 2.
        var other = area.SceneObject.Add<InputAreaEx>();
        int flicks = 0;
        // Counts only flicks that point almost straight to the right, the way the stroke goes.
        var receiver = new EventReceiver<EventData> { action = data => flicks += data.flickVector.X > 0.99f ? 1 : 0 };
        _ = area.onInputFlick + receiver;
        _ = other.onInputFlick + receiver;
        // After 2,592,000 seconds a single-precision clock moves in steps of a quarter second, too
        // coarse for frames of 0.15. Time kept that way would lose the stroke's speed.
        host.StepBy(30 * 86400.0);
        Action[] reports = [() => host.Press(500f, 500f), () => host.Move(560f, 500f), () => host.Move(640f, 500f),
            () => host.Release(640f, 500f)];
        for (int i = 0; i < reports.Length; i++)
        {
            // The digits are positions in the list above, so "1" puts a slow frame after the first
            // move. With no digits the whole stroke from press to release falls into one frame.
            if (framesAfter.Contains((char)('0' + i)))
                host.StepBy(0.15);
            reports[i]();
        }

        host.StepBy(0.15);
        host.Step(2);
        Assert.Equal((2, 0, 0), (flicks, area.eventDataList.Count, other.eventDataList.Count));
    }

    /// <summary>Records are used again.</summary>
    [Fact]
    public void FingersHaveRecordsOfTheirOwnAfterAClearInsideAnother()
    {
        // Clearing ends the input, which calls this receiver, which clears again while the first
        // clear is still running.
        var receiver = new EventReceiver<EventData> { action = _ => area.Clear() };
        _ = area.onInputEnd + receiver;
        host.Press(500f, 500f, 1);
        host.Step();
        area.Clear();
        host.Step(2);
        host.Press(600f, 500f, 2);
        host.Press(700f, 500f, 3);
        host.Step();
        // If the nested clear gave the same record back twice, both new fingers would be handed
        // that one.
        Assert.NotSame(area.eventDataList.datas[0], area.eventDataList.datas[1]);
    }

    [Fact]
    public void APinchKnowsHowMuchFartherApartTheFingersAre()
    {
        host.Press(500f, 500f, 1);
        host.Press(600f, 500f, 2);
        host.Step(2);
        host.Move(620f, 500f, 2);
        host.Step();
        host.Move(700f, 500f, 2);
        float delta = 0f;
        // The receiver is added only after the move to 620 was handled, so it sees the last move
        // alone.
        var receiver = new EventReceiver<EventData> { action = data => delta = data.pinchWidthScaleDelta };
        _ = area.onInputPinchUpdate + receiver;
        host.Step();
        var pinch = area.GetEventDataByConditions(Conditions.GroupOwner | Conditions.MainPinch, true)!;
        // The distance grew from 100 to 200, so the scale is 2, and the second finger owns the
        // pinch. The frame before it was 120 apart, or 1.2, which leaves a change of 0.8.
        Assert.Equal((2, 2f), (pinch.pointerEventData!.Id, pinch.pinchWidthScale));
        Assert.Equal(0.8f, delta, 3);
    }
}
