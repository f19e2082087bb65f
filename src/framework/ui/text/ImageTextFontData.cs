using Engine;

namespace Quarn;

/// <summary>The pictures of characters for <see cref="ImageText"/>, all out of one texture.</summary>
public class ImageTextFontData : IntKeyContainerBase
{
    /// <summary>In ascending order of their keys.</summary>
    public Data[] fonts = [];

    public Data? Get(char c) => ContainerFinder.GetItem(fonts, c);

    /// <summary>A picture. Its key is the code of the character.</summary>
    [Authored]
    public class Data : ItemBase
    {
        public Sprite? sprite;

        /// <summary>The share of a fixed step that it takes.</summary>
        public float fixedStepWidthRate = 1f;
    }
}
