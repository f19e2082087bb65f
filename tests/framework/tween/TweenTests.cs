/*
 * Steps single tweens by hand through Play, Reset and Update, without a host or frames, and
 * compares the values they give. The callbacks read their tween from the static Tween.current,
 * which is set while a callback runs and null again afterwards. Play takes the end callback before
 * the update callback, an order that matters when reading these calls.
 */
using System;
using System.Numerics;
using Engine;
using Xunit;
using static Quarn.Tween;

namespace Quarn.Tests.Tweens;

public class TweenTests
{
    [Theory]
    [InlineData(AnimType.Once, 0f, "2.5 5 7.5 10!")]
    [InlineData(AnimType.Once, 0.5f, "- 0 2.5 5 7.5 10!")]
    [InlineData(AnimType.Loop, 0.5f, "- 0 2.5 5 7.5 10 2.5 5")]
    [InlineData(AnimType.PingPong, 0.5f, "- 0 2.5 5 7.5 10 7.5 5 2.5 0 2.5 5")]
    public void StepsGiveTheseValues(AnimType type, float delay, string expected)
    {
        // One word of the log stands for one Update of 0.25 s: a number is a value told, "-" a
        // step that told nothing while still playing, and "!" the end. With a delay of 0.5 s the
        // first step is silent and the second gives the start value 0.
        string log = "";
        var tween = new Tween(Tween.ValueType.Float) { animType = type };
        tween.Play(0f, 10f, 1f, delay, null, () => log += "!", () => log += $" {current.value.x}");
        // A tween that plays once gets two steps more than there are words; being finished, it
        // must add nothing in them.
        for (int i = 0; i < expected.Split(' ').Length + (type == AnimType.Once ? 2 : 0); i++)
        {
            int before = log.Length;
            tween.Update(0.25f);
            if (log.Length == before && tween.isPlaying)
                log += " -";
        }

        Assert.Equal(expected, log.Trim());
        Assert.Equal(type != AnimType.Once, tween.isPlaying);
    }

    /// <summary>
    /// A kind changes the components it covers and keeps the others from the start value, as the 7s
    /// show. Angles take the short way: 350 to 10 is 20 degrees, so a quarter of it gives 355, and
    /// 0 to 190 goes by -170, so half gives -85. Slerp gives a quaternion: two thirds of 90 degrees
    /// is 60, with z = sin 30 and w = cos 30. A factor of 1.5 overshoots the end unless the kind
    /// clamps.
    /// </summary>
    public static TheoryData<Tween.ValueType, Vector4, Vector4, float, Vector4> Kinds => new()
    {
        { Tween.ValueType.Vector2, new(0f, 1f, 7f, 7f), new(10f, 3f, 9f, 9f), 0.5f, new(5f, 2f, 7f, 7f) },
        { Tween.ValueType.Vector3, new(0f, 1f, 2f, 7f), new(10f, 3f, 4f, 9f), 1.5f, new(15f, 4f, 5f, 7f) },
        { Tween.ValueType.Clamp01_3, new(0f, 1f, 0.5f, 7f), new(1f, 0f, 1f, 9f), 1.5f, new(1f, 0f, 1f, 7f) },
        { Tween.ValueType.Angle1, new(350f), new(10f), 0.25f, new(355f, 350f, 350f, 350f) },
        { Tween.ValueType.Angle3, new(10f, 0f, 0f, 0f), new(350f, 180f, 190f, 0f), 0.5f, new(0f, 90f, -85f, 0f) },
        { Tween.ValueType.EulerAnglesSlerp, default, new(0f, 0f, 90f, 0f), 2f / 3f, new(0f, 0f, 0.5f, MathF.Sqrt(0.75f)) },
    };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void EachKindHasItsOwnWay(Tween.ValueType kind, Vector4 from, Vector4 to, float factor, Vector4 expected)
    {
        var tween = new Tween(kind);
        // Both keys have the same value, so the curve yields the factor at any time and the length
        // of the step below does not matter.
        tween.Play(from, to, 1f, 0f, new Curve(new CurveKey(0f, factor), new CurveKey(1f, factor)));
        tween.Update(0.1f);
        Assert.True(Vector4.Distance(expected, tween.value) < 1e-5f, tween.value.ToString());
    }

    [Fact]
    public void ARampPassesItsFourColoursAtTheirTimes()
    {
        // The start value holds four packed colours with red in the lowest byte, and the end value
        // holds the four times at which they are reached.
        var tween = new Tween(Tween.ValueType.FourKeyColor32)
        { fromType = FromType.From2, from2 = new Int4(0xff, 0xff00, 0xff0000, 0xffffff) };
        Color? first = null;
        // Keeps the first value told and ignores later ones.
        tween.onUpdate = () => first ??= current.value;
        tween.to = new Vector4(0f, 0.33f, 0.66f, 1f);
        // Reset(true) calls onUpdate at once with the start colour, before any Play.
        tween.Reset(true);
        Assert.Equal(new Color(1f, 0f, 0f, 0f), first);

        tween.Play();
        // Time 0.5 lies 0.17 past the second key, and the third comes 0.33 after the second, so
        // green has faded by 0.17 / 0.33 and blue has risen by as much.
        tween.Update(0.5f);
        Assert.Equal(1f - 0.17f / 0.33f, tween.value.y, 5);
        Assert.Equal(0.17f / 0.33f, tween.value.z, 5);
    }

    [Fact]
    public void CallbacksSeeTheirOwnTweenAndAFailingOneStopsNobody()
    {
        var inner = new Tween(Tween.ValueType.Float);
        // This update callback throws, yet the tween has to reach its end and stop.
        inner.Play(0f, 1f, 1f, 0f, null, null, () => throw new InvalidOperationException("meant"));
        bool ended = false;
        var outer = new Tween(Tween.ValueType.Float);
        // The end callback already finds isPlaying false, so it could start the tween anew. The
        // update callback runs inner in the middle of outer's own update, after which current must
        // be outer again.
        outer.Play(0f, 1f, 1f, 0f, null, () => ended = !current.isPlaying, () =>
        {
            inner.Update(1f);
            Assert.Same(outer, current);
        });
        outer.Update(1f);

        Assert.True(ended);
        Assert.False(inner.isPlaying);
        Assert.Null(current);
    }

    [Fact]
    public void WithoutDurationItStopsAndTellsNobody()
    {
        var tween = new Tween(Tween.ValueType.Float);
        tween.Play(0f, 1f, 0f, 0f, null, () => Assert.Fail("called"), () => Assert.Fail("called"));
        // A duration of 0 ends the tween in the first Update with neither callback called.
        tween.Update(1f);
        Assert.False(tween.isPlaying);
    }
}
