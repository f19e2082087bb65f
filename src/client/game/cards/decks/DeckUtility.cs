namespace Paperlight;

/// <summary>Answers about decks, whatever kind of them is being edited.</summary>
public static class DeckUtility
{
    /// <summary>The card in a pair of a deck, or of a team while decks with three teams are edited; 0 for none.</summary>
    public static int GetCardID(int deck_index, CardManager.CharacterType character_type, int index) =>
        CardInventoryManager.instance.inventoryType == CardInventoryManager.InventoryType.DeckTrinity
            ? DeckManager.instance.GetCardIdDeckTrinity(deck_index, character_type, index)
            : DeckManager.instance.GetCardId(deck_index, character_type, index);

    public static int ConvDeckID2DeckIndex(int deck_id) => int.Max(deck_id - 1, 0);

    public static sbyte ConvDeckIndex2DeckID(int deck_index) => (sbyte)(int.Max(deck_index, 0) + 1);
}
