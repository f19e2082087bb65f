/*
 * Checks which animation events are fired, and in which order, while an animator plays states of
 * one second. The class is itself the receiver: the processor calls OnProceduralEvent, which logs
 * the name and may run an answer stored for it. Scripts of words are carried out by Play, which
 * moves the animator, steps the host by one frame and then calls OnUpdate. The expected text is
 * the log of the whole script.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Effects;

public sealed class AnimEventProcessorTests : IDisposable, IProceduralEventProcessor
{
    /// <summary>
    /// The times for the events on entering and leaving a state, as opposed to those at a point
    /// within it.
    /// </summary>
    private const float First = ProceduralEventData.firstFrameTime;
    private const float Last = ProceduralEventData.lastFrameTime;

    private readonly TestHost host = new();
    private readonly AnimEventProcessor processor = new();
    private readonly Animator animator = new SceneObject("Figure").Add<Animator>();
    /// <summary>
    /// A loop of -1 fires in each round, while encore with 1 fires only in the second. States are
    /// named with or without their layer: "run" finds "Base Layer.run". There is no entry for bow,
    /// so that state has no events.
    /// </summary>
    private readonly AnimEventData data = new()
    {
        stateInfos =
        [
            Events("wait", ("enter", First, -1), ("start", 0f, -1), ("half", 0.5f, -1), ("encore", 0.6f, 1), ("full", 1f, -1),
                ("leave", Last, -1)),
            Events("Base Layer.run", ("go", First, -1), ("step", 0.25f, -1), ("stop", Last, -1)),
        ],
        clipInfos = [new() { name = "swim", eventInfos = [new() { name = "splash", time = 0.1f }] }],
    };

    /// <summary>
    /// What to do inside an event, by its name; empty unless a test fills it.
    /// </summary>
    private readonly Dictionary<string, Action> answers = new();
    private string log = "";

    public AnimEventProcessorTests()
    {
        var states = new[] { "wait", "run", "bow" }.Select(
            static name => new AnimationState { Name = name, Clip = CreateClip(name, name != "bow") });
        // The overrides wrap the controller so that a test can later put another clip in place of
        // bow's.
        animator.Controller = new AnimationOverrides(new AnimationController { Layers = [new() { States = [.. states] }] });
        // Switched off, so that the steps of the host do not move it and only the Advance calls in
        // Play do.
        animator.Enabled = false;
        host.StepBy(0.05);
        processor.Initialize(this, data, animator, null);
    }

    public void Dispose() => host.Dispose();

    void IProceduralEventProcessor.OnProceduralEvent(ProceduralEventProcessor sender, ProceduralEventData.EventInfo event_info)
    {
        // The data must already be in place whenever an event is told.
        Assert.Same(data, processor.currentAnimEventData);
        log += event_info.name + " ";
        if (answers.TryGetValue(event_info.name, out var answer))
            answer();
    }

    /// <summary>
    /// A number lets the state play on for so many seconds, in one frame of 0.05 s; a word has the owner change to a state, "STATE@1" from
    /// there on, and "!STATE" is a change that the animator makes by itself.
    /// </summary>
    [Theory]
    [InlineData("0.4", "enter start")]
    [InlineData("0.5 0.1", "enter start half")]
    [InlineData("0.1 0.8 0.1", "enter start half full")]
    [InlineData("0.1 2.5", "enter start half full start half encore full start half")]
    [InlineData("0.1 run 0.2 0.1", "enter start leave go step")]
    [InlineData("0.1 run@0.3 0.1", "enter start leave go")]
    [InlineData("0.3 0.16 !run 0.1", "enter start half leave go")]
    [InlineData("0.1 end 0.6 !run 0.3 wait 0.1", "enter start leave enter start")]
    [InlineData("0.1 bow 0.6 0.6", "enter start leave")]
    public void EventsFireAsTheStatePassesThem(string script, string expected)
    {
        // "0.1 2.5" ends at 2.6 s: half and full of round one, all four of round two with encore,
        // then start and half. In "0.3 0.16 !run 0.1" half fires though only 0.46 s were played,
        // as the frame of 0.05 s would have carried wait to 0.51. After "end" events stay silent,
        // even for the animator's own change to run, until the owner changes the state.
        foreach (string word in script.Split(' '))
            Play(word);
        Assert.Equal(expected, log.TrimEnd());
    }

    /// <summary>Inside the first event the owner does the second thing.</summary>
    [Theory]
    [InlineData("half", "run", "0.1 0.9 0.3", "enter start half leave go step")]
    [InlineData("leave", "run", "0.1 bow 0.3", "enter start leave go step")]
    [InlineData("half", "clear", "0.1 0.9 0.3", "enter start half")]
    [InlineData("start", "clear", "0.1 0.9 0.3", "enter start")]
    [InlineData("half", "fail", "0.1 0.9", "enter start half full")]
    public void WhoeverGetsAnEventMayDoAnything(string moment, string answer, string script, string expected)
    {
        host.ExpectsErrors = answer == "fail";
        answers[moment] = () =>
        {
            // Emptied first, so the answer is given once even if it brings about the same event
            // again.
            answers.Clear();
            if (answer == "clear")
                processor.Clear();
            else if (answer == "fail")
                throw new InvalidOperationException();
            else
                processor.ChangeMotion(answer, 0f, 0, 0f);
        };
        EventsFireAsTheStatePassesThem(script, expected);
    }

    [Fact]
    public void EventsOfAClipFireWhereItIsPlayed()
    {
        Play("bow");
        Play("0.2");
        // The clip played so far is called bow, and clip events go by the name of the clip, not of
        // the state.
        Assert.DoesNotContain("splash", log, StringComparison.Ordinal);

        ((AnimationOverrides)animator.Controller!)["bow"] = CreateClip("swim", true);
        // The processor has to be told of the swapped clip; the next 0.3 s then pass the splash at
        // 0.1.
        processor.OnChangeAnimatorOverrideClip();
        Play("bow");
        Play("0.3");
        Assert.Contains("splash", log, StringComparison.Ordinal);
    }

    private static AnimEventData.StateInfo Events(string state, params (string Name, float Time, int Loop)[] events) => new()
    {
        name = state,
        eventInfos =
            [.. events.Select(static each => new ProceduralEventData.EventInfo { name = each.Name, time = each.Time, loop = each.Loop })],
    };

    private static AnimationClip CreateClip(string name, bool loops) => new ClipBuilder(1f, loops).Build(name);

    private void Play(string word)
    {
        // Numbers are tried first, then the two special forms; whatever is left is the name of a
        // state.
        if (float.TryParse(word, CultureInfo.InvariantCulture, out float seconds))
        {
            animator.Advance(seconds);
        }
        else if (word == "end")
        {
            processor.ExecuteEndEvent(-1, true);
        }
        else if (word[0] == '!')
        {
            animator.Play(word[1..]);
            // No time passes here; the animator only takes up the new state before the processor
            // looks at it.
            animator.Advance(0f);
        }
        else
        {
            string[] parts = word.Split('@');
            processor.ChangeMotion(parts[0], 0f, 0, parts.Length > 1 ? float.Parse(parts[1], CultureInfo.InvariantCulture) : 0f);
            // The owner's change takes no frame of its own; the next word supplies it.
            return;
        }

        // The frame has this length whatever number was played, so the animator can run far ahead
        // of the host's time.
        host.StepBy(0.05);
        processor.OnUpdate();
    }
}
