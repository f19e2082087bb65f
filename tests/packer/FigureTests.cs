/*
 * Tests a packed puppet as it stands on the stage: its animation states, its face, its back and
 * its stockings. The constructor packs and shows the figure through PackedGame and sets a camera
 * before it, and Dispose undoes both this and the static swinger setting. The animation test reads
 * transforms after exact time steps. The others render a frame, change one thing, render again and
 * compare pixels.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;
using SwingerRoot = Quarn.SwingerRoot;

namespace Paperlight.Packer.Tests;

/// <summary>A puppet of the game as a figure on the stage, with a clip and acts of its own.</summary>
public sealed class FigureTests : IDisposable
{
    /// <summary>
    /// The act "lift" plays its clip at speed 2, so a clip of length 1 lasts half a second. A row
    /// without a state adds another way out of the state above it: "lift" goes to "wait" when done
    /// with high on, and otherwise to "end".
    /// </summary>
    private readonly PackedGame game = new(
        "suzu",
        640,
        360,
        ("xor/one/model/suzu.model.xml", "<Model puppet=\"suzu\" height=\"1.5\" acts=\"xor/one/acts/main\" />"),
        ("xor/one/acts/lift.anim.json", """
            {
              "length": 1,
              "turn": { "ArmR": "0 10, .5 90 linear, 1 90" },
              "at": { "Body": "0 0 0 0, .5 0 .2 0 jump" },
              "scale": { "shadow": "0 1, 1 .5 linear" },
              "set": { "Head Active": "0 1, .8 0 jump" }
            }
            """),
        ("xor/one/acts/main.acts.csv", """
            state,clip,loop,speed,conditions,next,blend
            wait,,yes,,,stay
            lift,lift,no,2,done high=on,wait,0
            ,,,,done,end,0
            hold,,yes,,go,lift,0
            """));

    private readonly SceneObject figure;
    private readonly Animator animator;

    public FigureTests()
    {
        // Pictures differ only in what a test changes.
        SwingerRoot.SetAllDisable(true, 0);
        figure = game.Show("xor/one/model/suzu");
        animator = figure.Get<Animator>()!;
        // The camera looks level at height 1 from 3 units away. An angle of 12 covers only about
        // 0.63 units there, so the head is in view and the legs are not.
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.FieldOfView = 12f;
        camera.Transform.Position = new Vector3(0f, 1f, 3f);
        camera.Transform.LookAt(new Vector3(0f, 1f, 0f));
    }

    public void Dispose()
    {
        // The setting is static and would stay switched off for whatever runs next.
        SwingerRoot.SetAllDisable(false, 0);
        game.Dispose();
    }

    [Fact]
    public void AnActMovesTheBonesAndComesToItsEnd()
    {
        // "hold" loops and leaves only on "go", so three seconds change nothing.
        animator.Play("hold");
        animator.Advance(3f);
        Assert.Equal((NameHash)"hold", animator.GetState().NameHash);

        animator.SetTrigger("go");
        // A step of no time takes the transition by itself, so that the whole 0.125 below counts
        // for "lift". At speed 2 that is clip time 0.25, halfway to the key at .5: the arm is at
        // 10 + 80 / 2 = 50 and the shadow at 1 - 0.5 / 4 = 0.875. The body's key jumps, so it has
        // not moved yet.
        animator.Advance(0f);
        animator.Advance(0.125f);
        Assert.Equal((NameHash)"lift", animator.GetState().NameHash);
        var arm = figure.Transform.Find("Body/Spine/ArmR")!;
        Assert.Equal(50f, arm.LocalEulerAngles.Z, 1f);
        Assert.Equal(0f, figure.Transform.Find("Body")!.LocalPosition.Y, 0.01f);
        Assert.Equal(0.875f, figure.Transform.Find("shadow")!.LocalScale.X, 0.01f);

        // Now 0.45 seconds have passed, which is clip time 0.9: beyond the jumps at .5 and .8, but
        // before the end.
        animator.Advance(0.325f);
        Assert.Equal(90f, arm.LocalEulerAngles.Z, 1f);
        Assert.Equal(0.2f, figure.Transform.Find("Body")!.LocalPosition.Y, 0.01f);
        Assert.False(figure.Transform.Find("Body/Spine/Head")!.SceneObject.Active);

        // Clip time reaches 1.1 and the act is done; the step of no time then takes the way out.
        // Nobody has set "high", so the first row does not hold and the second leads to "end".
        animator.Advance(0.1f);
        animator.Advance(0f);
        Assert.Equal((NameHash)"end", animator.GetState().NameHash);
        // The state "wait" names no clip in the table and has one with this made-up name instead.
        Assert.Equal("DUMMY_wait", animator.Controller!.Clips[0].Name);
    }

    /// <summary>The second cell of every feature is a smile, the third a laugh.</summary>
    [Theory]
    [InlineData("mouth", 0.25f)]
    [InlineData("l_eye", 0.5f)]
    [InlineData("r_eye", 0.5f)]
    public void AFaceChangesFromCellToCell(string feature, float cell)
    {
        var face = figure.Transform.Find("Body/Spine/Head/face")!.SceneObject.Get<MeshRenderer>()!;
        var material = face.Materials.Single(material => material!.Name.Split(' ')[0].EndsWith(feature, StringComparison.Ordinal))!;
        game.Host.Step();
        var unmoved = game.Host.ReadScreen();
        // Setting the first cell must change nothing, which shows that the face starts there and
        // that two frames of an unchanged scene agree.
        material.SetTextureFrame("_MainTex", Vector2.One, new Vector2(0f, 1f));
        game.Host.Step();
        Assert.Empty(FindChangedColumns(unmoved, game.Host.ReadScreen()));

        material.SetTextureFrame("_MainTex", Vector2.One, new Vector2(cell, 1f));
        game.Host.Step();
        int[] columns = FindChangedColumns(unmoved, game.Host.ReadScreen());
        // The change must be visible, yet no wider than a third of the screen, so a whole face
        // that changed would fail.
        Assert.InRange(columns.Length, 10, unmoved.Width / 3);
        float middle = (float)columns.Average() - unmoved.Width / 2f;
        // Up to 10 pixels from the middle round to 0 and count as the centre, where the mouth
        // belongs. The figure faces the camera, so its left eye is on the right of the screen.
        Assert.Equal(feature switch { "l_eye" => 1, "r_eye" => -1, _ => 0 }, Math.Sign(MathF.Round(middle / 20f)));
    }

    [Fact]
    public void WhoeverStandsBehindSeesHairAndNoFace()
    {
        game.Host.Step();
        var front = game.Host.ReadScreen();
        figure.Transform.LocalEulerAngles = new Vector3(0f, 180f, 0f);
        game.Host.Step();
        var back = game.Host.ReadScreen();
        // The middle of the screen falls on the head. Green tells bright skin from darker hair.
        var (x, y) = (front.Width / 2, front.Height / 2);
        Assert.True(front[x, y].G > 180, "skin");
        Assert.InRange(back[x, y].G, 20, 100);
    }

    /// <summary>Where a thigh came through her stocking, it would hide the red band below the knee.</summary>
    [Fact]
    public void AStockingStaysOutsideTheKneeThatBends()
    {
        // Raises the figure so that its knees come into the camera's narrow view.
        figure.Transform.LocalPosition = new Vector3(0f, 0.87f, 0f);
        game.Host.Step();
        int straight = CountRed(game.Host.ReadScreen());
        foreach (string leg in (string[])["LegR/ShinR", "LegL/ShinL"])
            figure.Transform.Find($"Body/{leg}")!.LocalEulerAngles = new Vector3(25f, 0f, 0f);
        game.Host.Step();
        // Bending alters the view of the band a little, so a fifth more or less is allowed; a
        // hidden band would lose more.
        Assert.InRange(CountRed(game.Host.ReadScreen()), straight * 0.8f, straight * 1.2f);
    }

    /// <summary>
    /// One index runs through the picture row by row: at a width of 640, index 1000 is column 360
    /// of row 1.
    /// </summary>
    private static int CountRed(Picture picture) => Enumerable.Range(0, picture.Width * picture.Height)
        .Count(i => picture[i % picture.Width, i / picture.Width] is { R: > 150, G: < 120 });

    /// <summary>
    /// A column counts as changed if a single pixel's green differs by more than 8, so slight noise
    /// is ignored. Both pictures must have the same size.
    /// </summary>
    private static int[] FindChangedColumns(Picture before, Picture after) =>
        [.. Enumerable.Range(0, before.Width)
            .Where(x => Enumerable.Range(0, before.Height).Any(y => Math.Abs(before[x, y].G - after[x, y].G) > 8))];
}
