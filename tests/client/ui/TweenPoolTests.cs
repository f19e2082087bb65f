/*
 * Lends tweens from TweenPool and fades a material through the simulated frames of TestHost. The
 * flag given to Get decides whether a tween goes back to the pool by itself or is kept until
 * Release. Values move only while the host steps, so each test steps first and then compares.
 */
using System;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.UI;

public sealed class TweenPoolTests : IDisposable
{
    private readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void LentTweensComeBackByThemselvesOrWhenReleased()
    {
        new SceneObject("Pool").Add<TweenPool>();
        float seen = 0f;
        var own = TweenPool.Get(Tween.ValueType.Float, true);
        own.Play(0f, 1f, 0.1f, 0f, Curves.linear, null, () => seen = Tween.current.value);
        var kept = TweenPool.Get(Tween.ValueType.Float, false);
        kept.Play(0f, 1f, 0.1f);
        host.Step(2);
        // Two steps of 1/30 second in a tween of 0.1 second give 0.0667 / 0.1 = 2/3.
        Assert.Equal(2f / 3f, seen, 3);
        host.Step(3);
        Assert.Equal((1f, 1f), (seen, kept.value.x));

        // It comes as it was left.
        var next = TweenPool.Get(Tween.ValueType.Float, true);
        Assert.Same(own, next);
        Assert.Same(Curves.linear, next.animationCurve);
        TweenPool.Release(kept);
        host.Step();
        // next was lent again but never played, and one step still brings it back, behind kept,
        // which was released before that step.
        Assert.Equal([kept, next], [TweenPool.Get(Tween.ValueType.Float, true), TweenPool.Get(Tween.ValueType.Float, true)]);
        host.Step();
    }

    [Theory]
    [InlineData(true, 0.5f, 1f)]
    [InlineData(false, 0f, 0.5f)]
    public void AFadeUsesTheMaterialsOwnAlphaWhereThereIsOne(bool hasAlpha, float alpha, float colorAlpha)
    {
        var renderer = new SceneObject("Box").Add<MeshRenderer>();
        var material = new Material(Shader.Find("Canvas")) { Color = Color.White };
        if (hasAlpha)
            material.SetFloat("_Alpha", 1f);
        renderer.SharedMaterial = material;
        renderer.SceneObject.Add<TweenRendererAlphaPyx>();
        host.Step(15);
        // Fifteen steps are half a second, so the fade is at 0.5. Without the property the float
        // reads 0 and the colour's alpha falls instead.
        Assert.Equal(alpha, renderer.Material!.GetFloat("_Alpha"), 3);
        Assert.Equal(colorAlpha, renderer.Material.Color.A, 3);
    }
}
