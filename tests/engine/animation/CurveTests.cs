/*
 * Checks how a curve is evaluated outside its keys and past an infinite slope, and how it is read
 * from a template. The first two tests build curves directly. The last compiles XML, loads the
 * packed bytes and looks at the component's field, so it covers compiler and loader together.
 */
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Animation;

public class CurveTests
{
    [Theory]
    [InlineData(CurveWrap.Clamp, -1f, 2f)]
    [InlineData(CurveWrap.Clamp, 9f, 6f)]
    [InlineData(CurveWrap.Repeat, -0.5f, 3f)]
    [InlineData(CurveWrap.Repeat, 5.5f, 3f)]
    [InlineData(CurveWrap.Swing, 3.5f, 5f)]
    [InlineData(CurveWrap.Swing, 5.5f, 3f)]
    [InlineData(CurveWrap.Swing, 0.5f, 3f)]
    [InlineData(CurveWrap.Repeat, 3f, 6f)]
    public void OutsideOfItsKeysACurveGoesOnAsAsked(CurveWrap wrap, float time, float expected)
    {
        // The keys lie on the line value = 2 × time, two seconds apart. At 5.5, Repeat and Swing
        // both land on 1.5 and give 3; at 3.5, Swing runs backwards to 2.5 and gives 5.
        var curve = new Curve(new CurveKey(1f, 2f, 2f, 2f), new CurveKey(3f, 6f, 2f, 2f)) { Before = wrap, After = wrap };
        Assert.Equal(expected, curve.Evaluate(time), 1e-5f);
    }

    [Fact]
    public void AnInfiniteSlopeHoldsTheValue()
    {
        var curve = new Curve(new CurveKey(0f, 1f, 0f, float.PositiveInfinity), new CurveKey(1f, 5f));
        Assert.Equal((1f, 5f), (curve.Evaluate(0.99f), curve.Evaluate(1f)));
    }

    [Fact]
    public void KeysAreWrittenAsElements()
    {
        using var host = new TestHost();
        TypeRegistry.Add<Mover>();
        var packed = new TemplateCompiler(static _ => null, static (_, _) => false).Compile(TemplateSource.Parse("t.xml", """
            <Object><Mover><path after="Repeat"><Key time="0" value="1" /><Key time="2" value="3" in="1" /></path></Mover></Object>
            """));
        var path = ((SceneObject)TemplateLoader.Load("t", packed.Bytes, static _ => null)).Get<Mover>()!.path;

        Assert.Equal([new CurveKey(0f, 1f), new CurveKey(2f, 3f, 1f)], path.Key);
        Assert.Equal(CurveWrap.Repeat, path.After);
    }

    public class Mover : Component
    {
        public Curve path = new();
    }
}
