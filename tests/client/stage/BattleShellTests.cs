/*
 * Checks what InGameManager keeps for a whole fight: who is still busy, the glow of the picture,
 * and the backdrop. Each test creates the manager anew and reaches it through its static instance.
 * What the tests need besides, such as the render manager or the stage's ground, is in place
 * before the first order that uses it. Durations are in seconds and are checked by counting frames
 * of a thirtieth.
 */
using System;
using Engine;
using Engine.Testing;
using Xunit;
using static Paperlight.InGameManager.DirectionType;

namespace Paperlight.Tests.Stage;

/// <summary>What all share who fight on a stage.</summary>
public sealed class BattleShellTests : IDisposable
{
    private readonly TestHost host = new(320, 180);

    public void Dispose() => host.Dispose();

    [Fact]
    public void OthersWaitUntilTheLastHasShownWhatItDoes()
    {
        InGameManager.Create(false, false);
        var battle = InGameManager.instance;
        battle.BusyDirection(CardActionAttack);
        battle.BusyDirection(CardActionAttack);
        // Busy calls are counted for each type: after two of them and one release the attack is
        // still busy. None asks whether anything is busy at all, so it is true here although
        // nobody heals.
        battle.UnbusyDirection(CardActionAttack);
        Assert.True(battle.IsBusyDirection(None) && battle.IsBusyDirection(CardActionAttack) && !battle.IsBusyDirection(CardActionHeal));

        battle.UnbusyDirection(CardActionAttack);
        // The count is back at zero, so only the timer holds now. 0.5 s are 15 frames: after 14 it
        // still runs, after 16 it is over.
        battle.BusyDirectionTimer(0.5f);
        host.Step(14);
        Assert.True(battle.IsBusyDirection(None));
        host.Step(2);
        Assert.False(battle.IsBusyDirection(None));

        InGameManager.Destroy();
        Assert.False(InGameManager.isValid);
    }

    [Fact]
    public void TheGlowChangesByWhatIsGivenAndComesBack()
    {
        var render = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!).Get<RenderManager>()!;
        render.InitializeRender(0);
        render.EnablePostProcess(true);
        InGameManager.Create(false, false);
        var battle = InGameManager.instance;
        var glow = render.screenPostProcessPipeline!.bloom!.settings;
        var (threshold, intensity) = (glow.threshold, glow.intensity);

        // A reset before anything was changed must leave the values alone.
        battle.ResetBloomParam(0f);
        Assert.Equal((threshold, intensity), (glow.threshold, glow.intensity));
        // The change takes 0.2 s, or six frames, so after three of them half of the 0.2 has been
        // added. The threshold is given as 0 and keeps its value.
        battle.SetBloomParam(0.2f, 0f, intensity + 0.2f, 0f);
        host.Step(3);
        Assert.Equal(intensity + 0.1f, glow.intensity, 0.001f);
        host.Step(4);
        Assert.Equal((threshold, intensity + 0.2f), (glow.threshold, glow.intensity));
        // With a time of 0 the old value is back at once, without a frame in between.
        battle.ResetBloomParam(0f);
        Assert.Equal(render.defaultParams!.bloom.intensity, glow.intensity);
    }

    /// <summary>
    /// The stage turns black for a moment before its backdrop changes. Somebody may colour it meanwhile, or change their mind.
    /// </summary>
    [Theory]
    [InlineData(false, 12, true, false)]
    [InlineData(true, 3, false, true)]
    [InlineData(true, 12, false, true)]
    public void TheBackdropIsTheOneThatWasAskedForLast(bool changesMind, int framesBetween, bool special, bool stage)
    {
        var settings = new SceneObject("Settings").Add<InGameSettings>();
        settings.inGameBattle.specialBackGroundEffect = "ef_space";
        new SceneObject("Effects").Add<EffectManagerEx>().LoadAhead("", SceneObject.CreateTemplate("ef_space"));
        _ = new SceneObject("Ground").Add<StageGroundManager>();
        var house = new SceneObject("House").Add<MeshRenderer>();
        house.SceneObject.Add<StageGroundSettings>();
        InGameManager.Create(false, false);

        // Turning black takes 0.2 s, or six frames. The theory's 3 frames fall into the middle of
        // it, and its 12 come after the change.
        InGameManager.instance.PlaySpecialBG(true, 0.2f);
        // This colours the ground while it is turning black, and must not keep the backdrop from
        // changing.
        StageGroundManager.instance.ResetColor(0.1f);
        host.Step(framesBetween);
        if (changesMind)
            InGameManager.instance.PlaySpecialBG(false, 0.2f);
        host.Step(20);
        Assert.Equal((special, stage), (InGameManager.instance.isSpecialBG, house.Enabled));
        // Whichever backdrop won, no black may be left on the ground.
        Assert.Equal(Color.White, StageGroundManager.instance.sceneSettings!.nowColor);
    }
}
