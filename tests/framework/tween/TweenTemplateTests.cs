/*
 * Compiles an XML template to bytes, loads and instantiates it, and lets its movements run, which
 * checks the way from authored text to playing tweens in one go.
 */
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Tweens;

public class TweenTemplateTests
{
    [Fact]
    public void MovementsCanBeAuthored()
    {
        using var host = new TestHost();
        // Has to come before Load, so that the types of the Tween assembly are registered when the
        // template names them.
        TypeRegistry.AddAssembly(typeof(Tween).Assembly);
        var screen = EngineObject.Instantiate(Load("""
            <Object name="Screen" size="100,100">
              <TweenGroup groupName="Open" playOnCreate="true">
                <tweenArray actionType="LocalScale" from="0,0,1" to="1,1,1" duration="0.5" targetObject="Panel">
                  <animationCurve Key="0,0,0,2;1,1" />
                </tweenArray>
                <tweenEvents>
                  <events isActive="true" eventTime="0.2"><data strings="OneShotSE;80" /></events>
                </tweenEvents>
              </TweenGroup>
              <Object name="Panel">
                <ImageEx />
                <TweenUIGraphicAlpha><tween duration="2" /></TweenUIGraphicAlpha>
              </Object>
            </Object>
            """));
        var panel = screen.Transform.Find("Panel")!;
        // Eight frames are 0.267 s. The scale is then 0.533 of the way through its 0.5 s, where
        // the curve with its start slope of 2 gives 0.782; the alpha has lost 0.267 / 2, which
        // leaves 0.867.
        host.Step(8);
        Assert.Equal(0.782f, panel.LocalScale.X, 2);
        Assert.Equal(0.867f, panel.Get<ImageEx>()!.Color.A, 2);
        Assert.Equal(80, screen.Get<TweenGroup>()!.tweenEvents.events![0].data.GetInt(1));
        // Sixteen frames are 0.533 s, past the group's 0.5 s. The panel's own fade of 2 s is not
        // part of the group.
        host.Step(8);
        Assert.False(screen.Get<TweenGroup>()!.isPlaying);
    }

    private static SceneObject Load(string xml)
    {
        var packed = new TemplateCompiler(static _ => null, static (_, _) => false).Compile(TemplateSource.Parse("screen", xml));
        return (SceneObject)TemplateLoader.Load("screen", packed.Bytes, static _ => null);
    }
}
