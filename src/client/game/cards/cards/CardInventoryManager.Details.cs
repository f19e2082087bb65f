using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>Opens the page that shows everything about a card of the lists.</summary>
public partial class CardInventoryManager
{
    /// <summary>The player's card in that place.</summary>
    public void OpenCharacterCardDetail(int index)
    {
        var card = GetInventoryData(index)?.card;
        var type = card is AssistCardData ? CharacterType.Assist : CharacterType.Battle;
        if (card is not null)
            CardManager.instance.OpenCharacterCardDetail(type, uniq_id: card.owned.uniqid, "");
    }

    /// <param name="card_data">Any card.</param>
    /// <param name="is_get">The player has it.</param>
    public void OpenCharacterListDetail(CardData card_data, bool is_get) => CardManager.instance.OpenCharacterDetail(
        CardManager.instance.currentCharacterType, "", true, card_data, 0, false, [is_get ? 1 : 0]);
}
