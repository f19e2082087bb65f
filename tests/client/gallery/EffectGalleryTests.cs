/*
 * Starts effects through an EffectManagerEx on the canvases of a Gallery and checks them by
 * picture, by position or by whether they are still there. Every effect is loaded ahead, then
 * created or triggered, and then the host is stepped by a fixed number of frames, which decides
 * its age in the picture. The first test lays out a grid of effects and ages; the others look at
 * sorting, at stopped time and at touches.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>Looks at effects on a canvas, at the start, in the middle and near the end of each.</summary>
public sealed class EffectGalleryTests : IDisposable
{
    /// <summary>
    /// One column for each age, so a row of words must hold a name, a scale and three ages.
    /// </summary>
    private const int Columns = 3;
    /// <summary>
    /// Canvas units, not pixels: the screen of 1704 by 960 is 1.5 times as large.
    /// </summary>
    private const float Width = 1136f;
    private const float Height = 640f;

    private readonly Gallery gallery = new("effects");
    private readonly EffectManagerEx effects = new SceneObject("Effects").Add<EffectManagerEx>();

    public void Dispose() => gallery.Dispose();

    /// <summary>Each effect three times beside one another, at a scale, begun so many seconds ago.</summary>
    [Theory]
    [InlineData("Touches", "ef_10000000 64 0.07 0.2 0.35", "ef_ui_00200_001_010_00 1 0.1 0.3 0.6",
        "ef_run_00000_000_001_00 110 0.1 0.25 0.45")]
    [InlineData("Scraps", "ef_ui_00900_001_000_00 1 0.1 0.4 0.9", "ef_btl_00000_001_003_00 70 0.07 0.2 0.4",
        "ef_ui_00001_002_000_00 0.22 0.1 0.4 0.9")]
    [InlineData("Lights", "ef_ui_00200_001_006_01 1 0.3 1 2", "ef_btl_00000_002_000_00 70 0.2 0.5 0.8",
        "ef_btl_00000_000_000_00 70 0.15 0.4 0.7")]
    [InlineData("Signs", "ef_emo_surprise 1 0.1 0.6 1.5", "ef_emo_idea 1 0.3 0.9 1.4", "ef_weather_petals 0.25 0.3 1 1.9")]
    public void EffectsBeginAndEndInStyle(string name, params string[] rows)
    {
        // Two seconds at 30 frames each, so an age above 2 would never be reached and its effect
        // never made.
        const int Frames = 60;
        var canvas = gallery.Root.SceneObject.GetInParents<Canvas>()!;
        string[][] shown = Array.ConvertAll(rows, static row => row.Split(' '));
        // All are loaded before the first frame is counted, so that loading takes nothing from an
        // effect's age.
        foreach (string[] words in shown)
            effects.LoadAhead("", gallery.Load<SceneObject>("off/one/effect/" + words[0]));
        // Counts down to the picture. An effect made when frame equals its age in frames goes
        // through just that many steps: 0.3 seconds give 9, so it is made at 9 and stepped nine
        // times. All thus reach their ages together.
        for (int frame = Frames; frame > 0; frame--)
        {
            for (int row = 0; row < rows.Length; row++)
            {
                for (int column = 0; column < Columns; column++)
                {
                    if ((int)MathF.Round(Number(shown[row][column + 2]) * 30f) != frame)
                        continue;
                    var effect = effects.Create(shown[row][0], canvas.Transform, UIUtility.uiLayer, -1, canvas.SortingOrder)!;
                    // The middle of a cell, measured from the middle of the canvas with y upwards.
                    // In a grid of three rows the first cell is at about -379, 213.
                    effect.Transform.LocalPosition =
                        new Vector3(((column + 0.5f) / Columns - 0.5f) * Width, (0.5f - (row + 0.5f) / rows.Length) * Height, 0f);
                    effect.Transform.LocalScale = new Vector3(Number(shown[row][1]));
                }
            }

            gallery.Host.Step();
        }

        StoredPictures.Compare(name, StoredPictures.Halve(gallery.Host.ReadScreen()));
    }

    /// <summary>One sheet lies behind the light, one before it.</summary>
    [Fact]
    public void AGlowLiesBetweenTwoCanvases()
    {
        AddSheet("Behind", -120f, "#2a9d8f");
        var front = AddSheet("Before", 120f, "#ebedf2");
        effects.LoadAhead("", gallery.Load<SceneObject>("off/one/effect/ef_ui_00200_001_006_01"));
        // The glow is a child of the front canvas but is sorted one below it, so order and not
        // parentage must put it behind that sheet.
        var effect = effects.Create("ef_ui_00200_001_006_01", front.Transform, UIUtility.uiLayer, -1, front.SortingOrder - 1)!;
        effect.Transform.LocalScale = new Vector3(2.5f);
        gallery.Host.Step(45);
        StoredPictures.Compare("Between", StoredPictures.Halve(gallery.Host.ReadScreen()));
    }

    [Fact]
    public void TheFeverIsCalledOutWhileTheRunWaits()
    {
        // PlayScreenEffect is given only a name, so the canvas has to be known to UIManager
        // beforehand.
        UIManager.instance.backEffectCanvas =
            UISystemManager.instance.canvasContainer.Get("Back", 21, true, false, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        string name = new RunGameSettings.Resouces().directionFeverEffectName;
        effects.LoadAhead("", gallery.Load<SceneObject>("off/one/effect/" + name));
        // With scaled time standing still, the effect can only come to its end below if it runs on
        // unscaled time.
        Time.Scale = 0f;
        var fever = RunGameMainManager.PlayScreenEffect(name)!;
        gallery.Host.Step(15);
        StoredPictures.Compare("Fever", StoredPictures.Halve(gallery.Host.ReadScreen()));
        gallery.Host.Step(60);
        Assert.False(fever.SceneObject.Active);
    }

    [Fact]
    public void EachPressIsAnsweredWhereItIs()
    {
        var canvas = UISystemManager.instance.canvasContainer.Get(
            "Front", 21, true, false, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        UIManager.instance.frontEffectCanvas = canvas;
        effects.LoadAhead("", gallery.Load<SceneObject>("off/one/effect/" + TouchEffect.name));
        var touches = new SceneObject("Touches").Add<TouchEffect>();
        var host = gallery.Host;
        // Presses are in pixels and places in units from the middle: (426 - 852) / 1.5 is -284 and
        // (240 - 480) / 1.5 is -160.
        host.Press(426f, 240f, 1);
        host.Press(1278f, 720f, 2);
        host.Step();
        // Moving a held finger must neither add an effect nor shift the one it made; the check
        // below wants exactly two, at the places pressed.
        host.Move(500f, 240f, 1);
        host.Step();

        var places = new List<Vector3>();
        for (int i = 0; i < canvas.transform.ChildCount; i++)
            places.Add(canvas.transform.GetChild(i).LocalPosition);
        Assert.Collection(
            places,
            static place => Assert.Equal((-284f, -160f), (place.X, place.Y)),
            static place => Assert.Equal((284f, 160f), (place.X, place.Y)));

        touches.isStop = true;
        // While stopped, a third press adds nothing, yet the two effects already there play to
        // their end and are gone after 15 more steps.
        host.Press(100f, 100f, 3);
        host.Step();
        Assert.Equal(2, canvas.transform.ChildCount);
        host.Step(15);
        Assert.Equal(0, canvas.transform.ChildCount);
    }

    private static Canvas AddSheet(string name, float x, string color)
    {
        var canvas = UISystemManager.instance.canvasContainer.Get(
            name, 6, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        var sheet = new SceneObject("Sheet", canvas.transform, true).Add<ImageEx>();
        sheet.Color = Color.TryParse(color, out var shade) ? shade : Color.White;
        sheet.RectTransform.SetSize(new Vector2(300f, 360f));
        // The sheets are 300 wide and their middles 240 apart, so they overlap by 60, and the glow
        // can be seen against both.
        sheet.RectTransform.AnchoredPosition = new Vector2(x, x * 0.3f);
        return canvas.canvas;
    }

    /// <summary>
    /// The invariant culture keeps the point a decimal point on machines that write a comma.
    /// </summary>
    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
