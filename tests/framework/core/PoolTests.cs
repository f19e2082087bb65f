/*
 * Checks the pools for plain objects, for poolable records and for records counted by reference.
 * The pools are static and outlive a test, so the tests of ObjectPool and of DeleteAllPools empty
 * what they filled. Release takes its variable by reference and sets it to null, which is why the
 * tests keep a second reference to compare with.
 */
using Engine;
using Xunit;

namespace Quarn.Tests.Core;

public class PoolTests
{
    private sealed class Plain;

    private sealed class Record : PoolableObject<Record>
    {
        public string text = "";

        public override void OnPool() => text = "";
    }

    private sealed class Shared : RefCountPoolableObject<Shared>
    {
        public override void OnPool()
        {
        }
    }

    private sealed class Picture : EngineObject;

    [Fact]
    public void TheLastReleasedIsGivenOutFirst()
    {
        Plain? a = ObjectPool<Plain>.Get(), b = ObjectPool<Plain>.Get();
        var (first, second) = (a, b);
        ObjectPool<Plain>.Release(ref a);
        ObjectPool<Plain>.Release(ref b);
        // b is null by now, so this release must change nothing; the count of two free objects
        // below shows it.
        ObjectPool<Plain>.Release(ref b);

        Assert.Null(a);
        Assert.Equal((0, 2), Counts(ObjectPool<Plain>.GetInfo()));
        Assert.Same(second, ObjectPool<Plain>.Get());
        Assert.Same(first, ObjectPool<Plain>.Get());
        ObjectPool<Plain>.DeleteAllObjects();
    }

    [Fact]
    public void EmptyingAllPoolsStartsThemAnew()
    {
        Record? record = Record.Get();
        record.text = "used";
        Record.Release(ref record);
        Picture? picture = ObjectPool<Picture>.Get();
        var destroyed = picture;
        ObjectPool<Picture>.Release(ref picture);
        Record? inUse = Record.Get();
        // The same pool gave out this record with "used" in it; OnPool has emptied the text by
        // now.
        Assert.Equal("", inUse.text);

        ObjectPoolBase.DeleteAllPools();

        // The pool destroys engine objects it drops. The reference itself is still set, so the
        // test needs the == of EngineObject rather than Assert.Null.
        Assert.True(destroyed == null);
        Assert.Equal(0, ObjectPoolBase.registry.getInfoFuncList.Count);
        Assert.Equal((0, 0), Counts(Record.GetInfo()));
        // A record taken before the emptying may still come back; its pool then registers itself
        // again.
        Record.Release(ref inUse);
        Assert.Equal(1, ObjectPoolBase.registry.getInfoFuncList.Count);
        ObjectPoolBase.DeleteAllPools();
    }

    [Fact]
    public void ASharedRecordReturnsWithItsLastOwner()
    {
        Shared? first = Shared.Get(), second = first;
        var record = first;
        // Get counts one owner and this adds the second, so the first release below only lowers
        // the count to 1.
        record.IncRefCount();

        Shared.Release(ref first);
        Assert.NotSame(record, Shared.Get());
        Shared.Release(ref second);
        Assert.Same(record, Shared.Get());
        Assert.Equal(1, record.GetRefCount());
    }

    [Fact]
    public void AHolderOwnsWhatItHolds()
    {
        var holder = new Shared.Var();
        holder.Create();
        var held = holder.obj!;

        // Assigning the object already held must not count it twice, nor let it go in between.
        holder.obj = held;
        Assert.Equal(1, held.GetRefCount());
        // Get runs before the setter lets go of held, so it yields another object. That one counts
        // 2, one for Get and one for the holder, while held drops to 0 and is free again.
        holder.obj = Shared.Get();
        Assert.Same(held, Shared.Get());
        Assert.Equal(2, holder.obj!.GetRefCount());
    }

    private static (int Used, int Free) Counts(PoolRegistry.Info info) => (info.useCount, info.poolCount);
}
