/*
 * Checks characters on the stage of a Fight: fading and darkening of their effects, choice of
 * shaders, and what hiding and showing them resets. Most tests let Enter wait until the character
 * is loaded, then change something, step the host by frames and read the values from renderers and
 * materials. One test creates the character itself, because it has to act while loading still
 * runs. GetEffects finds the effects that count as alive, and for a fresh character that is just
 * her lantern.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Stage;

/// <summary>How performers look, what shines on them, and how they come and go.</summary>
public sealed class PerformerTests : IDisposable
{
    private const int Suzu = 1000101;

    private readonly Fight fight = new();

    public void Dispose() => fight.Dispose();

    /// <summary>The lantern that she always carries goes out and on with her. Her shadow stays.</summary>
    [Theory]
    [InlineData(true, 0f, 0f, 0.5f, 1f)]
    [InlineData(false, 0f, 1f, 0.5f, 0f)]
    [InlineData(false, 1.5f, 1f, 0.75f, 0f)]
    public void AFadeOfEffectsLeavesTheShadow(bool appears, float speed, float first, float soon, float last)
    {
        // At speed 0 the fade still takes time: half is done after 5 frames, which is 3 per
        // second. At 1.5 the same 5 frames take away 5 / 30 * 1.5 = 0.25 and leave 0.75.
        var suzu = fight.Enter(Suzu);
        var shadow = suzu.shadowRenderer = new SceneObject("Shadow").Add<MeshRenderer>();
        shadow.Material = new Material(Shader.Find("PaperFigure")!);
        int told = 0;
        suzu.SetEffectFade(appears, speed, "", () => told++);
        AssertSeen(first);
        fight.Assets.Host.Step(5);
        AssertSeen(soon);
        // The callback must wait for the end of the fade and then come once, though many more
        // frames pass than the fade needs.
        Assert.Equal(0, told);
        fight.Assets.Host.Step(30);
        AssertSeen(last);
        Assert.Equal(1, told);
        suzu.ResetEffectFade();
        AssertSeen(1f);

        void AssertSeen(float share)
        {
            // Single also fails if the lantern has ended or another effect has joined it. The
            // figure's share is read from the renderer's properties, the lantern's from its own
            // material.
            var lantern = GetEffects(suzu).Single().GetRenderers().Front!;
            Assert.Equal(share, suzu._renderers[0].Properties!.GetFloat("_BaseAlpha"), 0.01f);
            Assert.Equal(share, lantern.Material!.GetFloat("_BaseAlpha"), 0.01f);
            Assert.Equal(1f, shadow.Material!.Color.A);
        }
    }

    [Fact]
    public void EffectsGrowDarkInTheirTime()
    {
        var suzu = fight.Enter(Suzu);
        var lantern = GetEffects(suzu).Single().GetRenderers().Front!;
        // From 1 to 0.5 in ten frames, so five frames give 0.75.
        suzu.SetEffectBrightness(0.5f, 10f / 30f);
        fight.Assets.Host.Step(5);
        Assert.Equal(0.75f, lantern.Material!.GetFloat("_Brightness"), 0.01f);
        fight.Assets.Host.Step(10);
        Assert.Equal(0.5f, lantern.Material.GetFloat("_Brightness"));
        // The reset comes while a second change is due to run for 30 frames. Five frames later the
        // value must still be 1, so the reset has to stop the change and not just overwrite its
        // value once.
        suzu.SetEffectBrightness(0f, 1f);
        suzu.ResetEffectBrightness();
        fight.Assets.Host.Step(5);
        Assert.Equal(1f, lantern.Material.GetFloat("_Brightness"));
    }

    /// <summary>Whoever comes looks like the others, and can be changed later. What is not drawn like a figure stays as it is.</summary>
    [Theory]
    [InlineData(true, true, "PaperFigure")]
    [InlineData(true, false, "PaperFigureNoZshift")]
    [InlineData(false, true, "PaperFigureNoOutline")]
    [InlineData(false, false, "PaperFigureNoOutlineNoZshift")]
    public void FiguresAreDrawnAsTheFightWantsThem(bool hasOutline, bool isBefore, string expected)
    {
        InGameLinkResources.Create(fight.Assets.Root.Add<AssetLoader>());
        fight.Assets.StepUntil(() => InGameLinkResources.isValid);
        // The names are taken before the settings change and serve as the pattern: "PaperFigure"
        // alone is replaced by the expected shader, and other names must match in the same order.
        string usual = Describe(fight.Enter(Suzu));
        Assert.Contains("PaperFigure", usual.Split(' '));
        (InGameManager.instance.enableOutline, InGameManager.instance.enableZShift) = (hasOutline, isBefore);
        var suzu = fight.Enter(Suzu);
        Assert.Equal(usual.Split(' ').Select(shader => shader == "PaperFigure" ? expected : shader), Describe(suzu).Split(' '));
        // Asking for both outline and shift brings an existing figure back to the usual shaders,
        // whatever the fight's settings say.
        suzu.SwitchShader(true, true);
        Assert.Equal(usual, Describe(suzu));

        static string Describe(InGameCharacterObject figure) =>
            string.Join(' ', figure._renderers.SelectMany(static part => part.Materials).Select(static material => material!.Shader!.Name));
    }

    [Fact]
    public void WhoIsSentAwayBeforeTheyCameIsNotSeenUntilTheyAreWanted()
    {
        InGameCharacterLoader? loaded = null;
        var suzu = StageObjectManager.instance.CreateInGameCharacter(
            "Suzu", Suzu, Suzu, Suzu, Suzu, "", true, null, loader => loaded = loader, false);
        // Nothing has been stepped yet, so the wish to hide her comes before the loader reports.
        // The end of loading must not switch her on again.
        suzu.SetModelActive(false);
        fight.Assets.StepUntil(() => loaded != null);
        Assert.False(suzu.SceneObject.Active);
        suzu.SetModelActive(true);
        fight.Assets.Host.Step();
        Assert.True(suzu.SceneObject.Active && suzu.IsPlayingMotion("wait"));
    }

    /// <summary>Whatever she did and whatever was left on her is over. What she carries stays.</summary>
    [Fact]
    public void WhoComesBackWaitsAsIfNothingHadBeen()
    {
        var effects = fight.Assets.Root.Add<EffectManagerEx>();
        effects.LoadAhead("", SceneObject.CreateTemplate("ef_star"));
        var camera = fight.OpenPicture();
        var suzu = fight.Enter(Suzu);
        var lantern = GetEffects(suzu).Single();
        suzu.ActSpecial(0);
        effects.Create("ef_star", suzu.model);
        // The lantern and the star. This makes sure that there is something to clear away before
        // she is hidden.
        Assert.Equal(2, GetEffects(suzu).Count());
        var change = new ProceduralEventData.EventInfo { name = nameof(ProceduralEventFormat.ID.SET_CAMERA_NEAR), floatParams = [2f] };
        change.Initialize();
        suzu.OnProceduralEvent(new ProceduralEventProcessor(), change);
        suzu.alpha = 0.5f;

        // Hiding alone must restore the near plane and end the direction, so both are checked
        // before she is shown again. Her alpha and motion are checked one frame after her return.
        suzu.SetModelActive(false);
        Assert.Equal((0.3f, true), (camera.Near, suzu.IsEndDirection()));
        suzu.SetModelActive(true);
        fight.Assets.Host.Step();
        Assert.Equal((1f, true, true), (suzu.alpha, suzu.IsEndAction(), suzu.IsPlayingMotion("wait")));
        Assert.Equal([lantern], GetEffects(suzu));
    }

    private static IEnumerable<EffectCtrl> GetEffects(StageObject figure)
    {
        var found = new List<EffectCtrl>();
        figure.SceneObject.GetAllInChildren(found, true);
        // Effects that have ended are left out even if their objects still hang below the figure.
        return found.Where(static effect => !effect.isEnd);
    }
}
