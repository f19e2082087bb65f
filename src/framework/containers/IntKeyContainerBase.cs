using Engine;

namespace Quarn;

/// <summary>A table whose rows are found by a number and stand in its ascending order.</summary>
public abstract class IntKeyContainerBase : DataAsset
{
    protected static T? GetItem<T>(T[] array, int key) where T : ItemBase => ContainerFinder.GetItem(array, key);

    [Authored]
    public abstract class ItemBase
    {
        public int key;
    }
}
