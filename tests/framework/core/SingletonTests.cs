/*
 * Checks singletons that are components in the scene and plain ones that are created by a static
 * call. The registrations are static, so each test ends with none left: Dispose destroys the root
 * with its managers, and the plain ones are deleted in their test. The log of First is shared by
 * both plain classes, which makes the order of their deletion visible.
 */
using System;
using Engine;
using Xunit;

namespace Quarn.Tests.Core;

public sealed class SingletonTests : IDisposable
{
    private readonly SceneObject root = new("root");

    private class Manager : SceneSingleton<Manager>;

    private sealed class BetterManager : Manager;

    private sealed class First : Singleton<First>
    {
        public static string log = "";

        protected override void OnSDelete() => log += "first ";
    }

    private sealed class Second : Singleton<Second>
    {
        protected override void OnSDelete() => First.log += "second ";
    }

    public void Dispose() => EngineObject.DestroyNow(root);

    [Fact]
    public void TheFirstComponentStaysRegisteredUntilItGoes()
    {
        // A subclass registers under Manager, the type argument of its base, and so keeps the
        // later plain Manager out.
        var first = root.Add<BetterManager>();
        var second = root.Add<Manager>();
        Assert.Same(first, Manager.instance);

        EngineObject.DestroyNow(second);
        Assert.True(Manager.isValid);

        second = root.Add<Manager>();
        first.DeleteThis();
        // The second manager is still alive but does not move up into the free place.
        Assert.False(Manager.isValid);
        Assert.True(first == null);
        Assert.True(second != null);
    }

    [Fact]
    public void AManagerOnADestroyedObjectMakesRoomAtOnce()
    {
        var old = new SceneObject("old");
        old.Add<Manager>();
        // Destroy is enough to free the place, before the object is really removed.
        EngineObject.Destroy(old);
        Assert.False(Manager.isValid);

        var successor = root.Add<Manager>();
        // The late removal of the old manager must not unregister its successor.
        EngineObject.DestroyNow(old);
        Assert.Same(successor, Manager.instance);
    }

    [Fact]
    public void PlainSingletonsAreDeletedTogetherInTheOrderOfCreation()
    {
        Second.Create();
        First.Create();
        First.Delete();
        // Drops what the single Delete has logged, so that only DeleteAll counts below.
        First.log = "";
        First.Create();
        First.Create();

        SingletonBase.DeleteAll();
        // Nothing is left for the second call; the repeated Create above adds no second entry
        // either.
        SingletonBase.DeleteAll();

        Assert.Equal("second first ", First.log);
        Assert.False(First.isValid || Second.isValid);
    }
}
