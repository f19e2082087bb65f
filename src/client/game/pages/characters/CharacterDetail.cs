using Quarn.Collections;

namespace Paperlight;

/// <summary>Everything about a card. <see cref="CardManager"/> opens it.</summary>
public partial class CharacterDetail : Page
{
    /// <summary>The ids of the cards through which the player can turn.</summary>
    public static List<int> characterList = new();

    /// <summary>-1 for a card that is shown alone.</summary>
    public static int currentListIndex = -1;

    /// <summary>Cards are shown as strong as they can be.</summary>
    public static bool isMaxParam;

    /// <summary>Where the player comes from.</summary>
    public enum DisplayMode
    {
        Card,
        OtherCard,
        List,
        Gacha,
        CharaTrade,
    }
}
