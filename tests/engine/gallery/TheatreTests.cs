/*
 * Plays the stage that Theatre opens for about two seconds, dragging the lantern meanwhile, and
 * checks where its pieces are after each second.
 */
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Gallery;

public class TheatreTests
{
    [Fact]
    public void PicturesMoveAreDraggedGoAndComeBack()
    {
        using var host = new TestHost(Screen.Width, Screen.Height);
        var stage = Theatre.Open();
        var canvas = stage.Transform.Find("Canvas")!;
        var lantern = canvas.Find("Lantern")!.SceneObject.RectTransform;
        var cloud = canvas.Find("Near")!.SceneObject.RectTransform;
        host.Step();
        var start = cloud.AnchoredPosition;

        host.Press(852f, 280f);
        host.Step();
        host.Move(952f, 330f);
        host.Step();
        host.Release(1000f, 380f);
        // With the two steps above this makes thirty frames, one second: the cloud has gone 240.
        // The lantern moved by 1000 - 852 = 148 and 380 - 280 = 100.
        host.Step(28);
        Assert.Equal(new Vector2(148f, -100f), lantern.AnchoredPosition);
        Assert.Equal(start.X + 240f, cloud.AnchoredPosition.X, 2);
        Assert.Null(canvas.Find("Leaf"));
        Assert.False(canvas.Find("Star")!.SceneObject.ActiveInScene);
        host.Step(30);
        Assert.True(canvas.Find("Star")!.SceneObject.ActiveInScene);
    }
}
