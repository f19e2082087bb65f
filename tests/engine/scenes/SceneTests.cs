/*
 * Checks what loading a scene does to the objects already there, and in which order hooks run.
 * OpenNext registers the component types and opens a bundle with a scene of two objects, a and b.
 * Probe writes down the hooks, and Take hands over that record, so a test calls it once beforehand
 * to leave out its own preparations.
 */
using System.Threading;
using Engine.Testing;
using Engine.Tests.Assets;
using Engine.Tests.Core;
using Xunit;

namespace Engine.Tests.SceneLoading;

public class SceneTests
{
    [Fact]
    public void AReplacingSceneDropsTheOldOneAndSparesWhatIsKept()
    {
        using var host = new TestHost();
        OpenNext();
        var kept = Probe.Make("kept");
        kept.Quiet = true;
        kept.SceneObject.KeepAcrossScenes();
        Probe.Make("old").Quiet = true;
        host.Step();
        Probe.Take();

        var load = Scenes.LoadOverFrames("Next");
        Assert.False(load.IsDone);
        // The load needs frames to finish. The short sleep gives other threads time, and the bound
        // turns a load that never ends into a failure instead of a hang.
        for (int i = 0; i < 1000 && !load.IsDone; i++)
        {
            Thread.Sleep(1);
            host.Step();
        }

        // The old object goes first, then both new ones are created and enabled before either is
        // started. The kept one does not appear.
        Assert.Equal("old.disabled old.destroyed a.created a.enabled b.created b.enabled a.started b.started", Probe.Take());
        Assert.True(load.IsDone);
        Assert.Same(Scenes.Current, load.Result);
        Assert.Equal(["a", "b"], new[] { Scenes.Current.GetRoot(0).Name, Scenes.Current.GetRoot(1).Name });
        Assert.Same(Scenes.Current.GetRoot(1), Scenes.Current.GetRoot(0).Get<Seeker>()!.Found);
    }

    [Fact]
    public void AnAddedSceneLeavesTheOthersAlone()
    {
        using var host = new TestHost { ExpectsErrors = true };
        OpenNext();
        var first = Scenes.Current;
        Probe.Make("old").Quiet = true;
        Probe.Take();

        Assert.NotNull(Scenes.Load("Next", true));
        Assert.Null(Scenes.Load("Nowhere"));
        Assert.Contains("Nowhere", Assert.Single(host.Errors));
        Assert.Same(first, Scenes.Current);
        Assert.NotNull(SceneObject.Find("b"));
        Assert.NotNull(SceneObject.Find("old"));
        // No frame has run since the load, so nothing is started yet.
        Assert.Equal("a.created a.enabled b.created b.enabled", Probe.Take());
    }

    private static void OpenNext()
    {
        TypeRegistry.Add<Probe>();
        TypeRegistry.Add<Seeker>();
        Bundle.Open(new Packed("scenes").Template("scenes/Next", "Scene", """
            <Object>
              <Probe name="a" Quiet="true"><Seeker /></Probe>
              <Probe name="b" Quiet="true" />
            </Object>
            """).Bytes);
    }

    /// <summary>Looks in its first hook for an object that comes after it.</summary>
    public class Seeker : Component
    {
        internal SceneObject? Found;

        /// <summary>
        /// a is created before b, so finding b here shows that the whole tree exists before the
        /// first hook runs.
        /// </summary>
        protected internal override void OnCreated() => Found = SceneObject.Find("b");
    }
}
