using Quarn;

namespace Paperlight;

/// <summary>The ground of an element behind a face, and the element's mark.</summary>
internal static class ElementGround
{
    private const string DeckAtlas = "deck";

    /// <param name="loader">Holds the ground of a large icon.</param>
    /// <param name="ground">Is shown with the ground.</param>
    /// <param name="mark">Gets the mark of a small icon.</param>
    /// <param name="isSmall">Small icons share their pictures; others take them from those of decks.</param>
    /// <param name="element">Which.</param>
    internal static void Load(AssetLoader loader, ImageEx ground, ImageEx? mark, bool isSmall, ElementType element)
    {
        if (!isSmall)
        {
            LoadSupportUtility.LoadSpriteFromAtlas(loader, ground, DeckAtlas, LoadSupportUtility.GetCardIconBGName(false, element));
            return;
        }

        LoadSupportUtility.LoadElementBG(ground, element);
        ground.SceneObject.SetActive(true);
        if (mark != null)
            LoadSupportUtility.LoadElementIcon(mark, element);
    }
}
