/*
 * Checks tweens at two levels: a TweenAction moved by hand with Update, and components that the
 * host moves frame by frame. The constructor makes a parent and a child with known anchors and
 * position, so a test can see which values a tween changed and which it left alone. Expected
 * numbers are mostly taken at half time, where a value lies midway between from and to.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;
using static Quarn.TweenAction;

namespace Quarn.Tests.Tweens;

public sealed class TweenActionTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SceneObject parent = new("Parent", null, true);
    private readonly SceneObject shown;

    public TweenActionTests()
    {
        shown = new SceneObject("Shown", parent.Transform, true);
        // Moves the anchors off a single point, so the two kinds of position differ:
        // LocalPosition.X reads 30 where AnchoredPosition.X is 5.
        shown.RectTransform.AnchorMax = Vector2.One;
        shown.RectTransform.AnchoredPosition = new Vector2(5f, 6f);
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Halfway from zero to (1, 0.5, 0.25, 0) gives (0.5, 0.25, 0.125, 0). Types for a single
    /// number use the first component, so LocalPositionY puts 0.5 into y and leaves x at 30.
    /// UIGraphicColor keeps the alpha of 0.8, and UIAnchoredPosition also writes the third
    /// component to the local z.
    /// </summary>
    public static TheoryData<ActionType, Func<SceneObject, object>, object> Writes => new()
    {
        { ActionType.LocalPositionY, it => it.Transform.LocalPosition, new Vector3(30f, 0.5f, 0f) },
        { ActionType.LocalAngleZ, it => it.Transform.LocalEulerAngles.Z, 0.5f },
        { ActionType.LocalScale, it => it.Transform.LocalScale, new Vector3(0.5f, 0.25f, 0.125f) },
        { ActionType.UISize, it => it.RectTransform.Size, new Vector2(0.5f, 0.25f) },
        { ActionType.UISizeY, it => it.RectTransform.Size.Y, 0.5f },
        { ActionType.UIAnchoredPosition, it => (it.RectTransform.AnchoredPosition, it.Transform.LocalPosition.Z),
            (new Vector2(0.5f, 0.25f), 0.125f) },
        { ActionType.UIAnchoredPositionX, it => it.RectTransform.AnchoredPosition, new Vector2(0.5f, 6f) },
        { ActionType.UIGraphicColor, it => it.Get<Graphic>()!.Color, new Color(0.5f, 0.25f, 0.125f, 0.8f) },
        { ActionType.UIGraphicAlpha, it => it.Get<Graphic>()!.Color, new Color(1f, 1f, 1f, 0.5f) },
        { ActionType.UIImageFillAmount, it => it.Get<Image>()!.FillAmount, 0.5f },
        { ActionType.SceneObjectActive, it => it.Active, false },
    };

    [Theory]
    [MemberData(nameof(Writes))]
    public void AnActionFindsItsTargetAndWritesOnlyItsOwnPart(ActionType type, Func<SceneObject, object> read, object expected)
    {
        shown.Add<SplitAlphaImage>().Color = Color.White with { A = 0.8f };
        var action = new TweenAction(type, shown.Transform) { to = new Vector4(1f, 0.5f, 0.25f, 0f) };
        action.Play();
        action.Update(0.5f);
        // A single number such as the angle may pick up rounding on its way, so it is compared to
        // four places; the other values must match exactly.
        if (expected is float number)
            Assert.Equal(number, (float)read(shown), 4);
        else
            Assert.Equal(expected, read(shown));
    }

    [Fact]
    public void WithoutATargetNothingPlays()
    {
        var action = new TweenAction(ActionType.UICanvasGroupAlpha, shown.Transform);
        action.Play();
        Assert.False(action.isPlaying);

        // The group sits on the parent, so the search has to climb from shown to find it. The
        // target is looked up again here because the constructor of the action found none.
        parent.Add<CanvasGroup>();
        action.SetupTargetObject(shown.Transform);
        action.Play();
        Assert.True(action.isPlaying);

        EngineObject.Destroy(parent);
        // No frame has run since Destroy, yet the target already counts as gone, and the action no
        // longer plays.
        Assert.False(action.CheckTargetObject());
        Assert.False(action.isPlaying);
    }

    [Theory]
    [InlineData(0f, 1f, "0 0 1 2 3")]
    [InlineData(1f, 1f, "0 0 0 0 0")]
    public void AnAnimationShowsItsFramesInTurn(float from, float to, string expected)
    {
        var image = shown.Add<SplitAlphaImage>();
        // Each sprite is a separate object on the same texture, so IndexOf can tell the frames
        // apart.
        var sprites = Array.ConvertAll(new string[4], _ => new Sprite(Texture.White));
        var action = new TweenAction(ActionType.UISpriteAnimation, image)
        {
            from = from,
            to = to,
            images = Array.ConvertAll(sprites, sprite => new ImageAnimationData { sprite = sprite }),
        };
        action.Play();
        string shownFrames = "";
        foreach (float time in new[] { 0.1f, 0.1f, 0.1f, 0.3f, 0.4f })
        {
            // The times add up to 0.1, 0.2, 0.3, 0.6 and 1.0. Times four frames and rounded down
            // this gives 0, 0, 1, 2 and 4, the last held at frame 3. From 1 to 1 the picture stays
            // at frame 0.
            action.Update(time);
            shownFrames += $" {Array.IndexOf(sprites, image.Sprite)}";
        }

        Assert.Equal(expected, shownFrames.Trim());
    }

    [Fact]
    public void AMaterialPropertyIsMovedOnTheRendererAlone()
    {
        var shared = new Material(Shader.Find("Canvas"));
        var renderer = new SceneObject("Box").Add<MeshRenderer>();
        renderer.SharedMaterial = shared;
        var tween = new SceneObject("Glow").Add<TweenRendererGeneral>();
        // An object without a renderer gives the tween no target, and adding the component there
        // must not throw.
        Assert.Null(tween.tween.targetObject);
        EngineObject.Destroy(tween.SceneObject);

        // Adds a component whose property name and type are already set, so they are known when it
        // looks for its target.
        var own = (TweenRendererGeneral)renderer.SceneObject.Add(
            new TweenRendererGeneral { propertyName = "_Tint", propertyType = TweenRendererGeneral.PropertyType.Color });
        own.tween.to = new Vector4(2f, 1f, 0f, 1f);
        host.Step(15);
        // Fifteen frames are half the tween: (2, 1, 0, 1) * 0.5. The renderer works on its own
        // material, so the shared one keeps its default.
        Assert.Equal(new Color(1f, 0.5f, 0f, 0.5f), renderer.Material!.GetColor("_Tint"));
        Assert.Equal(default, shared.GetColor("_Tint"));
    }

    [Fact]
    public void AComponentSwitchesItselfOffAtTheEndAndCanBePlayedAgain()
    {
        var image = shown.Add<ImageEx>();
        var tween = shown.Add<TweenUIGraphicAlpha>();
        // Keeps the end value in place when the tween switches itself off; the alpha of 0 could
        // not be relied on otherwise.
        tween.resetOnDisable = false;
        host.Step(31);
        Assert.Equal((0f, false), (image.Color.A, tween.Enabled));
        tween.Play();
        // Play sets the start value at once, before any frame runs, and switches the component
        // back on.
        Assert.Equal((1f, true), (image.Color.A, tween.Enabled));

        var copy = EngineObject.Instantiate(shown).Get<TweenUIGraphicAlpha>()!;
        host.Step(15);
        // The copy has to fade its own image, not the one it was copied from, and reaches 0.5
        // after half the time.
        Assert.Equal(0.5f, copy.Get<ImageEx>()!.Color.A, 3);
    }
}
