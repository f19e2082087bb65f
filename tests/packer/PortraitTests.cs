/*
 * Packs a one-row portrait table, shows the figure in a headless host and checks it by its pixels,
 * animator state and raycast hits. The steps build on each other: the figure must first be seen to
 * move and answer a touch, then its animator is stopped so that later changes can only come from
 * the eyes or the mouth. LookAt measures the eyes in screen columns, and AssertItsMouthOpens
 * compares whole frames. The game lives for one test, since xUnit makes a new instance for each.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Packer.Tests;

/// <summary>A puppet of the game, packed as a portrait and brought to life.</summary>
public sealed class PortraitTests : IDisposable
{
    private readonly PackedGame game = new(
        "suzu",
        800,
        800,
        ("pictures/one.portraits.csv", "number,puppet,pose,costume,face,tempo,spirit\n1000101,suzu,lantern,troupe,smile,1,1\n"));

    private TestHost Host => game.Host;

    public void Dispose() => game.Dispose();

    [Fact]
    public void APuppetBreathesLooksAndAnswersWhereItIsTouched()
    {
        var figure = game.Show("xor/dir/portrait2d/001000101/001000101");
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Orthographic, camera.OrthographicSize, camera.Background) = (true, 1.5f, Color.FromBytes(235, 237, 242));
        camera.Transform.Position = new Vector3(0f, 0f, -5f);
        Host.Step();
        var first = Host.ReadScreen();
        Host.Step(30);
        Assert.NotEqual(first.Pixels, Host.ReadScreen().Pixels);

        var animator = figure.Get<Animator>()!;
        animator.SetInt("touch", 1);
        animator.SetInt("face", 12);
        Host.Step(18);
        Assert.Equal((NameHash)"touch_1", animator.GetState().NameHash);

        var hits = new PortraitHit[4];
        // The ray starts at the camera's depth and runs along +z at height 0.9, where the head
        // must be the first hit.
        int count = figure.Get<PortraitRaycaster>()!.Raycast(new Ray(new Vector3(0f, 0.9f, -5f), Vector3.UnitZ), hits);
        Assert.Equal("D_REF_HEAD", hits.Take(count).First().Part.SceneObject.Name);
        Assert.Equal(figure, hits[0].Part.Transform.Parent!.Parent!.SceneObject);

        animator.SetInt("touch", 0);
        animator.SetInt("face", 0);
        var target = figure.Add<Lamp>();
        // With the animator stopped, a shift of the dark pixels comes from the gaze and not from
        // breathing.
        animator.Speed = 0f;
        float right = LookAt(target, 3f);
        float left = LookAt(target, -3f);
        // The gap is in pixels. It must be positive, so a target at greater x draws the eyes to
        // greater columns.
        Assert.InRange(right - left, 6f, 80f);
        AssertItsMouthOpens(figure);
    }

    private void AssertItsMouthOpens(SceneObject figure)
    {
        // Hair that still swings would pass for a mouth that moves.
        var sways = new List<PortraitSway>();
        figure.GetAll(sways);
        sways.ForEach(static sway => sway.Enabled = false);
        var mouth = figure.Get<PortraitMouth>()!;
        mouth.Enabled = true;
        Host.Step();
        var closed = Host.ReadScreen();
        Host.Step();
        // Two equal frames prove that the figure is at rest. Without them the difference below
        // would say nothing about the mouth.
        Assert.Equal(closed.Pixels, Host.ReadScreen().Pixels);
        mouth.Opening = 1f;
        Host.Step();
        Assert.NotEqual(closed.Pixels, Host.ReadScreen().Pixels);
    }

    /// <summary>The middle of the dark pixels where the eyes are, once they have come to rest.</summary>
    private float LookAt(Lamp target, float x)
    {
        target.Place = new Vector3(x, 0f, 0f);
        Host.Step(90);
        var picture = Host.ReadScreen();
        // A picture of 800 by 800 is searched in columns 300 to 499 and rows 384 to 495. Average
        // throws if no pixel there is dark enough.
        var dark = Enumerable.Range(picture.Width * 3 / 8, picture.Width / 4)
            .SelectMany(column => Enumerable.Range(picture.Height * 48 / 100, picture.Height * 14 / 100)
                .Select(row => (column, Pixel: picture[column, row])))
            .Where(static entry => entry.Pixel.R < 70 && entry.Pixel.G < 40 && entry.Pixel.B < 50);
        return (float)dark.Average(static entry => entry.column);
    }

    private sealed class Lamp : Component, ILookTarget
    {
        internal Vector3 Place { get; set; }

        public Vector3 GetPosition() => Place;

        public bool IsActive() => true;
    }
}
