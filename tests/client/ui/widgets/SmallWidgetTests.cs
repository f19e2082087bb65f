/*
 * Puts small components on scene objects and checks what they do to their neighbours: toggle
 * changers that follow a toggle on a parent, a sorter that orders children by depth, and a
 * director that plays tween groups by name. Wake adds a component to a sleeping object and
 * prepares it before it starts. The sorter and the director are looked at after host steps, the
 * toggle changers at once.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.UI.Widgets;

/// <summary>Components that do one thing for the object on which they are.</summary>
public sealed class SmallWidgetTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SceneObject root = new("Root", null, true);

    public void Dispose() => host.Dispose();

    [Fact]
    public void PicturesAndWordsFollowTheToggleAboveThem()
    {
        var toggle = root.Add<ToggleEx>();
        toggle.IsOn = true;
        var (on, off, alpha) = (new Sprite(new Texture(8, 8)), new Sprite(new Texture(8, 8)), new Texture(8, 8));
        var picture = new SceneObject("Picture", root.Transform, true).Add<SplitAlphaImage>();
        var words = new SceneObject("Words", root.Transform, true).Add<TextEx>();
        Wake<ToggleImageChanger>(
            picture.SceneObject, changer => (changer.onSprite, changer.onAlphaTexture, changer.offSprite) = (on, alpha, off));
        // Only the colour for off is given; white for on is what the component brings itself.
        Wake<ToggleTextColorChanger>(words.SceneObject, static changer => changer.textColor.OffColor = Color.Black);
        Assert.Equal((on, alpha, Color.White), (picture.Sprite, picture.alphaTexture, words.Color));
        toggle.IsOn = false;
        // No alpha texture was set for off, so the one for on has to be taken away, or the new
        // sprite would be drawn with the wrong mask.
        Assert.Equal((off, null, Color.Black), (picture.Sprite, picture.alphaTexture, words.Color));
        Assert.Equal((Color.FromBytes(0, 0, 0, 200), Color.White), (words.shadowColor, words.outlineColor));
    }

    [Fact]
    public void WhatIsFartherIsDrawnFirst()
    {
        root.Add<UISorter>();
        foreach (float z in new[] { 5f, 1f, 3f })
            new SceneObject($"{z}", root.Transform).Transform.LocalPosition = new Vector3(0f, 0f, z);
        host.Step();
        // Children are drawn in their order, so the largest z has to come first.
        Assert.Equal("5 3 1", Order());
        // A child that comes later is sorted in by the next step, between 5 and 3.
        new SceneObject("4", root.Transform).Transform.LocalPosition = new Vector3(0f, 0f, 4f);
        host.Step();
        Assert.Equal("5 4 3 1", Order());

        string Order() => string.Join(' ', Enumerable.Range(0, root.Transform.ChildCount).Select(i => root.Transform.GetChild(i).Name));
    }

    [Fact]
    public void AMovementThatThereIsNotCallsNobody()
    {
        root.Add(new TweenGroup { groupName = "Start" });
        var director = root.Add<UITweenAnimDirector>();
        int calls = 0;
        director.PlayDirection(UITweenAnimDirector.DirectionType.End, () => calls++);
        director.PlayDirection(UITweenAnimDirector.DirectionType.Loop, () => calls++);
        host.Step(3);
        // Without a group of that name IsPlay gives null rather than false, and the callback is
        // not called even after some steps.
        Assert.Equal((0, null, null),
            (calls, director.IsPlay(UITweenAnimDirector.DirectionType.End), director.IsPlay(UITweenAnimDirector.DirectionType.Loop)));
        Assert.NotNull(director.IsPlay(UITweenAnimDirector.DirectionType.Start));
    }

    private static void Wake<T>(SceneObject on, Action<T> prepare) where T : Component, new()
    {
        // Adding to an active object would wake the component before prepare has set its fields.
        on.SetActive(false);
        prepare(on.Add<T>());
        on.SetActive(true);
    }
}
