/*
 * Builds a small figure by hand, with three animation states and two events, and follows one act
 * from its start back to waiting. The constructor puts model, animator and event data into the
 * loader, reports the loading as complete and steps a few frames, so each test begins with a
 * figure that waits. Events find their state by name: "bow" has to be spelt alike in the
 * controller and in the event data. Times are in seconds, while the host steps in frames of a
 * thirtieth.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Stage;

/// <summary>Figures with motions: an act plays, its events do their part, and then the figure waits again where it was.</summary>
public sealed class ActTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly CharacterObject figure;
    private readonly Animator animator;

    public ActTests()
    {
        ProceduralEventFormat.InitializeID();
        var body = new SceneObject("Figure");
        figure = body.Add<CharacterObject>();
        var loader = body.Add<CharacterLoader>();
        animator = new SceneObject("Model", body.Transform).Add<Animator>();
        animator.Controller = BuildActs();
        (loader.model, loader.animator, loader.animEventData) = (animator.Transform, animator, BuildEvents());
        figure.SetLoader(loader);
        // Nothing is really loaded, as the loader's fields were filled by hand, so the figure has
        // to be told that its model is there.
        figure.OnLoadCompleteBase();
        host.Step(6);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void AnActPlaysItsEventsAndLeadsBackToWaiting()
    {
        Assert.True(figure.IsPlayingMotion("wait"));
        Assert.Equal((int)ActionObject.ActionID.Idle, figure.actionID);

        figure.ActGeneral("bow");
        Assert.True(figure.IsPlayingMotion("bow"));
        // Seven frames are about 0.23 s: past the turn at 0.1 s, but before the bow ends at 0.4 s.
        host.Step(7);
        Assert.Equal(90f, Euler.FromRotation(figure._rotationOrigin).Y, 0.01f);
        Assert.True(animator.GetBool("deep"));

        // Nineteen frames in all are about 0.63 s. The bow is over, and the 1 s of "end" are not
        // played out before the figure waits again.
        host.Step(12);
        Assert.Equal((int)ActionObject.ActionID.Idle, figure.actionID);
        Assert.Equal(0f, Euler.FromRotation(figure._rotationOrigin).Y, 0.01f);
        Assert.False(animator.GetBool("deep"));
        Assert.True(figure.IsPlayingMotion("wait"));
    }

    [Fact]
    public void WhoeverWaitsAlreadyGoesOnWaiting()
    {
        // The clip has been running since the constructor. Had ActIdle started it anew, its time
        // would be smaller after one frame, and 10 s are too long for it to wrap round here.
        float time = animator.GetState().Time;
        figure.ActIdle(0f);
        host.Step();
        Assert.True(animator.GetState().Time > time);
    }

    private static AnimationController BuildActs() => new()
    {
        Parameters = [new AnimationParameter { Name = "deep" }],
        Layers =
        [
            new AnimationLayer
            {
                Name = "Base Layer",
                States =
                [
                    new AnimationState { Name = "wait", Clip = BuildClip(10f) },
                    new AnimationState { Name = "bow", Clip = BuildClip(0.4f), Transitions = [new() { To = "end", After = 1f }] },
                    new AnimationState { Name = "end", Clip = BuildClip(1f) },
                ],
            },
        ],
    };

    private static AnimationClip BuildClip(float length)
    {
        var clip = new ClipBuilder(length, true);
        // The clip holds its root still, so the turn that the test sees can only come from the
        // event.
        clip.Move("", static _ => Vector3.Zero);
        return clip.Build("clip");
    }

    private static AnimEventData BuildEvents()
    {
        var data = new AnimEventData
        {
            stateInfos =
            [
                new AnimEventData.StateInfo
                {
                    name = "bow",
                    eventInfos =
                    [
                        new() { name = "SET_ANIMATOR_BOOL", time = 0f, stringParams = ["deep"], intParams = [1] },
                        new() { name = "ROTATE_ANGLE_START", time = 0.1f, floatParams = [90f, 0f] },
                    ],
                },
            ],
        };
        data.Initialize();
        return data;
    }
}
