/*
 * Checks the pool that hands out components on copies of a template scene object. Get takes an
 * owner, the template and optionally a parent transform; Release resets the component, switches
 * its object off and detaches it. xUnit makes a new instance of the class for each test, so the
 * constructor and Dispose frame each one. The pools are static, and Dispose therefore deletes them
 * before the host goes.
 */
using System;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Core;

public sealed class SceneObjectPoolTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SceneObject template = SceneObject.CreateTemplate("score");
    private readonly SceneObject parent = new("parent");

    private sealed class Score : Component, IPoolableSceneObject
    {
        public int points;

        public void OnPool() => points = 0;
    }

    public SceneObjectPoolTests()
    {
        // The pool finds its component on the copies, so the template must carry a Score before
        // the first Get.
        template.Add<Score>();
    }

    public void Dispose()
    {
        SceneObjectPoolBase.DeleteAllPools();
        host.Dispose();
    }

    [Fact]
    public void AReleasedObjectWaitsInactiveAtTheRoot()
    {
        var score = SceneObjectPool<Score>.Get(parent, template, parent.Transform);
        var first = score!;
        first.points = 5;
        SceneObjectPool<Score>.Release(ref score);

        Assert.Null(score);
        Assert.False(first.SceneObject.Active);
        // A waiting object hangs under no parent, so destroying the former parent does not take it
        // along.
        Assert.True(first.Transform.Parent == null);

        Assert.Same(first, SceneObjectPool<Score>.Get(parent, template, parent.Transform));
        Assert.True(first.SceneObject.ActiveInScene);
        // The 5 points set before the release are gone, and the object is under its parent again.
        Assert.Equal((0, "parent"), (first.points, first.Transform.Parent!.Name));
    }

    [Fact]
    public void ObjectsDestroyedWhileTheyWaitAreReplaced()
    {
        SceneObjectPool<Score>.Preload(parent, template, 3);
        Assert.Equal((0, 3), (SceneObjectPool<Score>.GetInfo().useCount, SceneObjectPool<Score>.GetInfo().poolCount));
        var score = SceneObjectPool<Score>.Get(parent, template);
        var destroyed = score!;
        SceneObjectPool<Score>.Release(ref score);
        // The object is destroyed behind the pool's back while it still stands among the three
        // that wait.
        EngineObject.Destroy(destroyed.SceneObject);

        score = SceneObjectPool<Score>.Get(parent, template);

        Assert.True(score != null);
        Assert.NotSame(destroyed, score);
        // Three waited: the destroyed one is dropped and another is given out, which leaves one.
        Assert.Equal(1, SceneObjectPool<Score>.GetInfo().poolCount);
    }

    [Fact]
    public void NothingIsMadeForAnOwnerThatIsGone()
    {
        // The owner is the first argument of Get; once destroyed, it yields null instead of a new
        // object.
        EngineObject.Destroy(parent);
        Assert.True(SceneObjectPool<Score>.Get(parent, template) == null);
    }
}
