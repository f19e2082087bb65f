/*
 * Clicks through the tuning panels and checks what that does to the sounds, effects and categories
 * behind them. The constructor builds a scene with an event system and a desk below a canvas, and
 * a test adds one panel to that desk. Two frames pass before the first click, so that the panel is
 * there to be hit. Click turns places on the virtual screen into those of the real one, while the
 * last two tests check plain calculations without any panel.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;

namespace DWAL.Tests;

/// <summary>Panels as somebody who tunes the mix uses them. Places are on the virtual screen, from the upper left.</summary>
public sealed class PanelTests : LibraryTest
{
    private readonly SceneObject desk;

    public PanelTests()
    {
        new SceneObject("Events").Add<EventSystem>();
        // A page of the game lies on a canvas, which must not move the panels.
        var page = new SceneObject("Canvas", new SceneObject("Pages").Transform, true);
        page.Add<Canvas>();
        desk = new SceneObject("Desk", page.Transform, true);
    }

    [Fact]
    public void TheMixerChangesOneCategoryAndHoldsIt()
    {
        ulong effect = Play(LoadSteady(40000, isLoop: true));
        desk.Add<DwalCategoryGUIController>();
        Host.Step(2);

        // Sixty to the right of 272 sets the volume to one half, so 0.5 is heard as 0.25.
        Click(272f + 60f, 12f + 16f);
        Listen(4800);
        Assert.Equal(0.25f, Listen(10)[0], 2);
        // The second row is another category.
        Click(400f + 48f, 48f + 16f);
        Assert.Equal(DWAL_SOUND_STATE.PLAYING, API.dwalSoundGetState(effect));
        Click(400f + 48f, 8f + 16f);
        Listen(4800);
        Assert.Equal(0f, Listen(10)[0]);
        // The level returns to 0.25 and not to 0.5: holding the category must not lose the volume
        // set before.
        Click(504f + 48f, 8f + 16f);
        Listen(4800);
        Assert.Equal(0.25f, Listen(10)[0], 2);
    }

    [Fact]
    public void ASoundIsStartedAdjustedAndStopped()
    {
        // 16384 is half of the 32768 that a 16-bit sample reaches, which makes a level of 0.5.
        byte[] bank = new BankImage(
            [new BankSound(new Playing("steady", Category: "effect"), true, [0])], [], [],
            [Material.Pack(new AudioClip(Enumerable.Repeat((short)16384, 4000).ToArray(), 1, Mixer.Rate))]).Write();
        var sound = (DwalSound)desk.Add(new DwalSound { DwalSoundFile = new TextAsset(bank) });
        desk.Add(new DwalSoundGUIController { UIPosition = new Vector2(100f, 50f) });
        Host.Step(2);

        Click(110f, 80f);
        Assert.True(sound.IsPlaying);
        Host.Step();
        Click(108f + 96f + 60f, 78f + 40f + 4f + 16f);
        Assert.Equal(0.5f, sound.Volume, 2);
        // The place that started the sound stops it now, as one button does both.
        Click(110f, 80f);
        Assert.False(sound.IsPlaying);
    }

    [Fact]
    public void APresetIsChosenAndTakenBack()
    {
        const DWAL_EFFECT_PARAMETER_TYPES Time = DWAL_EFFECT_PARAMETER_TYPES.REVERB_PARAM_REVERB_TIME;
        var effect = new DwalEffectController(1, 0);
        // Read before the panel exists, for this is the value that taking the preset back must
        // restore.
        float before = effect.GetEffectParam(Time);
        desk.Add<DwalEffectPresetGUIController>();
        Host.Step(2);

        Click(100f, 50f);
        Listen(100);
        Assert.Equal(4f, effect.GetEffectParam(Time), 3);
        Click(100f, 20f);
        Listen(100);
        Assert.Equal(before, effect.GetEffectParam(Time), 3);
    }

    [Fact]
    public void ASliderFollowsItsEffectAndChangesIt()
    {
        var effect = new DwalEffectController(1, 0);
        const DWAL_EFFECT_PARAMETER_TYPES Wet = DWAL_EFFECT_PARAMETER_TYPES.REVERB_PARAM_WET_VOLUME;
        desk.Add(new DwalEffectGUIController { BusNumber = 1, ParamType = Wet });
        Host.Step(2);
        effect.SetEffectParam(Wet, 0.75f);
        Host.Step(2);
        // The value was set past the panel, so the slider has to fetch it. It is looked for from
        // the root, because the panel need not build it below the desk.
        Assert.Equal(0.75f, desk.Transform.Root.GetInChildren<Slider>()!.Value, 2);
        Click(75f, 36f);
        Assert.Equal(0.25f, effect.GetEffectParam(Wet), 1);
    }

    /// <summary>
    /// The virtual screen is 1280 by 720 and takes the smaller of both scales. For 2400 by 1080
    /// these are 1.875 and 1.5; at 1.5 it is 1920 wide, and half of the remaining 480 gives x =
    /// 240.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1.5, 0, 0)]
    [InlineData(2400, 1080, 1.5, 240, 0)]
    [InlineData(1440, 1080, 1.125, 0, 135)]
    public void TheVirtualScreenFitsIntoTheMiddle(float width, float height, float scale, float x, float y)
    {
        var place = GUIScreenSizeFitter.FitInto(new Vector2(width, height));
        Assert.Equal((scale, x, y), (place.M11, place.M41, place.M42));
    }

    /// <summary>
    /// Steps wrap at both ends: 0 - 1 gives 3 of 4, and 3 + 1 gives 0. With a count of 0 there is
    /// no ring, and 1 + 1 stays 2.
    /// </summary>
    [Theory]
    [InlineData(0, 4, -1, 3)]
    [InlineData(3, 4, 1, 0)]
    [InlineData(1, 0, 1, 2)]
    public void SectionsAreChosenInARing(int index, int count, int direction, int next) =>
        Assert.Equal(next, DwalMusicGUIController.Step(index, count, direction));

    /// <summary>
    /// The host counts y from below, hence the subtraction. On 1920 by 1080, the virtual (100, 50)
    /// becomes (150, 75) and is clicked at (150, 1005). The step afterwards lets the click take
    /// effect.
    /// </summary>
    private void Click(float x, float y)
    {
        var place = Vector3.Transform(new Vector3(x, y, 0f), GUIScreenSizeFitter.FitInto(Screen.Size));
        Host.Click(place.X, Screen.Height - place.Y);
        Host.Step();
    }
}
