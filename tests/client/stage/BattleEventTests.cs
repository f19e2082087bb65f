using System;
using Engine;
using Quarn;
using Xunit;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight.Tests.Stage;

/// <summary>Which events of its motions a fighter carries out, and what becomes of their changes.</summary>
public sealed class BattleEventTests : IDisposable
{
    private readonly Fight fight = new();

    public void Dispose() => fight.Dispose();

    /// <summary>Every tag of an event has to hold. The one who acts is on the player's side, and plays a special skill.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(true, Tag.PlaySelf, Tag.PlaySpecial, Tag.PlayStepInvalid)]
    [InlineData(false, Tag.PlaySelf, Tag.PlayNotSpecial)]
    [InlineData(false, Tag.PlayEnemy)]
    [InlineData(false, Tag.PlayStepValid)]
    public void EventsComeOnlyWhereAllTheirTagsHold(bool plays, params Tag[] tags)
    {
        var suzu = fight.Enter(1000101);
        suzu.ActSpecial(0);
        int flags = 0;
        foreach (var tag in tags)
            flags |= 1 << (int)tag;
        Assert.Equal(plays, suzu.CheckEventPlayTag(new EventInfo { tagFlag = flags }));
    }

    /// <summary>
    /// The nearer plane of a pair: the second finds what the first has changed, and it comes back only when both are ready.
    /// </summary>
    [Fact]
    public void TwoWhoChangeTheCameraGiveItBackTogether()
    {
        var camera = fight.OpenPicture();
        var (first, second) = (fight.Enter(1000101), fight.Enter(4000101));
        foreach (var (who, near) in new[] { (first, 1f), (second, 2f), (second, 3f) })
        {
            if (who.IsEndAction())
                who.ActSpecial(0);
            var change = new EventInfo { name = nameof(ID.SET_CAMERA_NEAR), floatParams = [near] };
            change.Initialize();
            who.OnProceduralEvent(new ProceduralEventProcessor(), change);
        }

        first.EndAction();
        Assert.Equal(3f, camera.Near);
        second.EndAction();
        Assert.Equal(0.3f, camera.Near);
    }

    [Fact]
    public void WhoFadesInAnActIsSeenAfterIt()
    {
        var suzu = fight.Enter(1000101);
        suzu.ActSpecial(0);
        var fade = new EventInfo { name = nameof(ID.SET_ALPHA_FADE), intParams = [(int)SetAlphaFade_Type.Out] };
        fade.Initialize();
        suzu.OnProceduralEvent(new ProceduralEventProcessor(), fade);
        suzu.EndAction();
        fight.Assets.Host.Step(12);
        Assert.Equal(1f, suzu.alpha);
    }

    [Fact]
    public void AFadeEndsOnceAndTellsOnce()
    {
        var suzu = fight.Enter(1000101);
        int told = 0;
        suzu.SetFade(true, 0f, "", () => told++);
        Assert.Equal(0f, suzu.alpha);
        fight.Assets.Host.Step(5);
        Assert.Equal(0.5f, suzu.alpha, 0.01f);
        fight.Assets.Host.Step(30);
        Assert.Equal((1f, 1), (suzu.alpha, told));
    }
}
