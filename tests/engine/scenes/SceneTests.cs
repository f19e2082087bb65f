using Engine.Testing;
using Engine.Tests.Core;
using Xunit;

namespace Engine.Tests.SceneLoading;

public class SceneTests
{
    [Fact]
    public void AReplacingSceneDropsTheOldOneAndSparesWhatIsKept()
    {
        using var host = new TestHost();
        Scenes.FindTemplate = name => name == "Next" ? MakeTemplate() : null;
        var kept = Probe.Make("kept");
        kept.Quiet = true;
        kept.SceneObject.KeepAcrossScenes();
        Probe.Make("old");
        host.Step();
        Probe.Take();

        var load = Scenes.LoadOverFrames("Next");
        Assert.False(load.IsDone);
        host.Step();

        Assert.Equal("old.disabled old.destroyed a.created a.enabled b.created b.enabled a.started b.started", Probe.Take());
        Assert.True(load.IsDone);
        Assert.Same(Scenes.Current, load.Result);
        Assert.Equal(["a", "b"], new[] { Scenes.Current.GetRoot(0).Name, Scenes.Current.GetRoot(1).Name });
        Assert.Same(Scenes.Current.GetRoot(1), Scenes.Current.GetRoot(0).Get<Seeker>()!.Found);
    }

    [Fact]
    public void AnAddedSceneComesAndGoesAlone()
    {
        using var host = new TestHost { ExpectsErrors = true };
        Scenes.FindTemplate = name => name == "Next" ? MakeTemplate() : null;
        var first = Scenes.Current;
        Probe.Make("old").Quiet = true;
        Probe.Take();

        var added = Scenes.Load("Next", true)!;
        Assert.Null(Scenes.Load("Nowhere"));
        Assert.Contains("Nowhere", Assert.Single(host.Errors));
        Assert.Same(first, Scenes.Current);
        Assert.NotNull(SceneObject.Find("b"));

        Scenes.Unload(added);
        Assert.Null(SceneObject.Find("b"));
        Assert.NotNull(SceneObject.Find("old"));
        Assert.Equal("a.created a.enabled b.created b.enabled a.disabled a.destroyed b.disabled b.destroyed", Probe.Take());
    }

    private static SceneObject MakeTemplate()
    {
        var template = SceneObject.CreateTemplate("Next");
        foreach (string name in new[] { "a", "b" })
            new SceneObject(name, template.Transform).Add<Probe>().Quiet = true;
        template.Transform.GetChild(0).SceneObject.Add<Seeker>();
        return template;
    }

    /// <summary>Looks in its first hook for an object that comes after it.</summary>
    public class Seeker : Component
    {
        internal SceneObject? Found;

        protected internal override void OnCreated() => Found = SceneObject.Find("b");
    }
}
