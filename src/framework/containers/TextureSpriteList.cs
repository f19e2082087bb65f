using Engine;

namespace Quarn;

/// <summary>The sprites of one texture by their names.</summary>
public class TextureSpriteList : NotValueKeyContainerBase<string>
{
    public Item[] items = [];

    public Sprite? Get(string key) => GetItem(items, key)?.sprite;

    protected override void OnLoaded() => SortByHash(items);

    public sealed class Item : ItemBase
    {
        public Sprite? sprite;
    }
}
