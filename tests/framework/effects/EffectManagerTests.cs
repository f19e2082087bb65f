/*
 * Checks how the effect manager creates, updates, recycles and drops effects. The constructor
 * authors two templates: ef_short, which waits for nothing and ends in its first update, and
 * ef_long, a loop that outlasts the tests. Steps of the host drive the manager, which calls OnEnd
 * and takes ended effects back for the next Create. Checks with == null use the comparison of
 * engine objects, which also holds for destroyed ones.
 */
using System;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Effects;

public sealed class EffectManagerTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly TestEffects effects = TestEffects.Start();

    public EffectManagerTests()
    {
        effects.Author("ef_short").flags = 0;
        var lasting = effects.Author("ef_long");
        (lasting.flags, lasting.time) = (EffectCtrl.Flag.IsLoop, 10f);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void AnEffectThatHasEndedIsUsedAgain()
    {
        var first = effects.Create("ef_short")!;
        first.speed = 3f;
        host.Step();
        // The end alone switches the object off, before its owner deletes it.
        Assert.False(first.SceneObject.Active);

        first.Delete();
        var again = effects.Create("ef_short")!;
        Assert.Same(first, again);
        // The speed of 3 and the ended state must not carry over to the next user.
        Assert.Equal((1f, false, true), (again.speed, again.isEnd, again.SceneObject.ActiveInScene));
        // The first is in use again; ending and Delete together must have freed it only once.
        Assert.NotSame(first, effects.Create("ef_short"));
    }

    /// <summary>What its owner does with an effect while that tells of its end.</summary>
    [Theory]
    [InlineData("delete it and take it again, asleep")]
    [InlineData("delete the others")]
    [InlineData("clear")]
    [InlineData("fail")]
    public void WhoeverIsToldOfAnEndMayDoAnything(string what)
    {
        // Created before the one that ends, so the manager has other effects in its care while the
        // callback changes things.
        var others = new[] { effects.Create("ef_long")!, effects.Create("ef_long")!, effects.Create("ef_long")! };
        var ending = effects.Create("ef_short")!;
        EffectCtrl? taken = null;
        int calls = 0;
        ending.OnEnd = effect =>
        {
            calls++;
            switch (what[..3])
            {
                // Two cases start with "del"; the guard picks the one that takes the effect again,
                // and the other falls to the next label.
                case "del" when what.Contains("again", StringComparison.Ordinal):
                    effect.Delete();
                    // Within its own end the effect is already free, so this Create gives the same
                    // object back.
                    taken = effects.Create("ef_short", default_deactive: true);
                    break;
                case "del":
                    Array.ForEach(others, static other => other.Delete());
                    break;
                case "cle":
                    effects.Clear();
                    break;
                default:
                    throw new InvalidOperationException();
            }
        };
        host.ExpectsErrors = what == "fail";
        host.Step(3);

        // Three steps are run so that a second report of the end would show.
        Assert.Equal(1, calls);
        switch (what)
        {
            case "clear":
                Assert.True(ending == null);
                // Clear drops the templates as well, so nothing can be created by this name.
                Assert.Null(effects.Create("ef_short"));
                break;
            case "delete the others":
                Assert.All(others, static other => Assert.False(other.SceneObject.Active));
                break;
            case "fail":
                // The exception did not keep the others from moving on: three steps of 1/30 s make
                // 0.1.
                Assert.Equal(0.1f, others[0].progressTime, 3);
                // Nobody deleted the effect, yet it is free, although its callback threw.
                Assert.Same(ending, effects.Create("ef_short"));
                break;
            default:
                Assert.Same(ending, taken);
                // The taken effect sleeps but belongs to its owner, so it is not given out twice.
                Assert.NotSame(taken, effects.Create("ef_short"));
                break;
        }
    }

    [Fact]
    public void EachEffectMovesWithTheFramesOrWithTheSteps()
    {
        var steps = effects.Create("ef_long", is_update_physics: true)!;
        var frames = effects.Create("ef_long")!;
        host.StepBy(0.05);
        // A frame of 0.05 s holds one physics step of 1/30 s; the rest of the frame is not counted
        // for the first effect.
        Assert.Equal((1f / 30f, 0.05f), (steps.progressTime, frames.progressTime));
    }

    [Fact]
    public void WithoutRecyclingNothingIsKept()
    {
        var ended = effects.Create("ef_short")!;
        host.Step();
        effects.SetDisableEffectRecycling(true);
        var next = effects.Create("ef_short")!;
        host.Step(2);
        // This one had ended before recycling was switched off, and must not stay behind either.
        Assert.True(ended == null);
        Assert.True(next == null);
    }

    [Theory]
    [InlineData(10, 0, true)]
    [InlineData(10, 10, false)]
    [InlineData(-1, 0, false)]
    public void WhatLiesAmongTheCanvasesIsBlurredWithThem(int order, int limit, bool expected)
    {
        var ui = new SceneObject("UI").Add<UISystemManager>();
        ui.CreateEffectScreen(64, 36, null, 8);
        effects.Author("ef_ui").SceneObject.Add<SpriteRenderer>();
        effects.limitUIEffectSortingOrder = limit;
        var effect = effects.Create("ef_ui", ui.Transform, UIUtility.uiLayer, -1, order)!;
        // An order of 10 is listed over a limit of 0 but not at a limit of 10, and -1 is not
        // listed over 0: the order has to exceed the limit.
        Assert.Equal(expected, IsListed());
        effect.Delete();
        Assert.False(IsListed());

        bool IsListed()
        {
            bool found = false;
            // Only the effect brings a sprite renderer, so finding any means that it is listed.
            for (int i = 0; i < ui.rendererList.count; i++)
                found |= ui.rendererList.Get(i) is SpriteRenderer;
            return found;
        }
    }
}
