using proto;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>Answers about decks, whatever kind of them is being edited: plain ones, those of three teams, or legions.</summary>
public static partial class DeckUtility
{
    /// <summary>The places from which a fight begins; those behind them step in.</summary>
    private const int FirstPlaces = 6;

    private static DeckManager Decks => DeckManager.instance;

    public static UserDeckTypeInfo? GetDeckTypeInfo(DeckType deck_type) => Decks.GetDeckTypeInfo(deck_type);

    /// <summary>The deck that the player has selected among those of a kind; -1 for none.</summary>
    public static sbyte GetDeckTypeSelectDeckID(DeckType deck_type) => GetDeckTypeInfo(deck_type)?.select_deckid ?? -1;

    public static sbyte GetDeckTypeSelectDeckID() => GetDeckTypeSelectDeckID(Decks.deckType);

    /// <summary>The card in a pair of a deck, or of a team while decks with three teams are edited; 0 for none.</summary>
    public static int GetCardID(int deck_index, CharacterType character_type, int index) => Decks switch
    {
        { isEditDeckTrinity: true } => Decks.GetCardIdDeckTrinity(deck_index, character_type, index),
        { isEditLegion: true } => Decks.GetCardIdLegion(deck_index, character_type, index),
        _ => Decks.GetCardId(deck_index, character_type, index),
    };

    public static long GetEditUniqID(int deck_index, CharacterType character_type, int index) => Decks switch
    {
        { isEditDeckTrinity: true } => Decks.GetEditUniqueIdDeckTrinity(deck_index, character_type, index),
        { isEditLegion: true } => Decks.GetEditUniqueIdLegion(deck_index, character_type, index),
        _ => Decks.GetEditUniqueId(deck_index, character_type, index),
    };

    public static bool IsUseDeck(CharacterType character_type, long uniq_id, int deck_index) =>
        IndexOfUseDeck(out _, character_type, uniq_id, deck_index) != -1;

    /// <inheritdoc cref="DeckManager.IndexOfUseDeck"/>
    /// <param name="deck_number">The team in a deck of three; -1 otherwise.</param>
    /// <param name="character_type"></param>
    /// <param name="uniq_id"></param>
    /// <param name="deck_index"></param>
    public static int IndexOfUseDeck(out int deck_number, CharacterType character_type, long uniq_id, int deck_index)
    {
        deck_number = -1;
        return Decks switch
        {
            { isEditDeckTrinity: true } => Decks.IndexOfUseDeckTrinity(out deck_number, character_type, uniq_id),
            { isEditLegion: true } => Decks.IndexOfUseLegion(character_type, uniq_id, deck_index),
            _ => Decks.IndexOfUseDeck(character_type, uniq_id, deck_index),
        };
    }

    /// <param name="character_type">The kind of the card.</param>
    /// <param name="uniq_id">The player's card.</param>
    /// <param name="is_all">Not only in the deck that is being edited.</param>
    public static bool IsEditUseDeck(CharacterType character_type, long uniq_id, bool is_all) =>
        IndexOfEditUseDeck(out _, character_type, uniq_id, is_all) >= 0;

    /// <inheritdoc cref="IsEditUseDeck"/>
    public static int IndexOfEditUseDeck(out int deck_number, CharacterType character_type, long uniq_id, bool is_all)
    {
        int deck = is_all ? -1 : Decks.editDeckIndex;
        return Decks switch
        {
            { isEditDeckTrinity: true } => Decks.IndexOfEditUseDeckTrinity(out deck_number, character_type, uniq_id),
            { isEditLegion: true } => Decks.IndexOfEditUseLegion(out deck_number, character_type, uniq_id, deck),
            _ => Decks.IndexOfEditUseDeck(out deck_number, character_type, uniq_id, deck),
        };
    }

    public static bool IsCanSelect(long uniq_id) => Decks switch
    {
        { isEditDeckTrinity: true } => Decks.IsCanSelectDeckTrinity(uniq_id),
        { isEditLegion: true } => Decks.IsCanSelectLegion(uniq_id),
        _ => Decks.IsCanSelect(uniq_id),
    };

    public static bool IsEditMode() => Decks.isEditMode;

    /// <summary>Who leads the deck that is being edited.</summary>
    public static long GetEditTopBattleCardUniqID() => GetEditUniqID(Decks.editDeckIndex, CharacterType.Battle, 0);

    public static bool IsEditTopBattleCard(long uniq_id) => uniq_id == GetEditTopBattleCardUniqID();

    /// <summary>The card stands at the place that is being edited.</summary>
    public static bool IsEditSelectCard(CharacterType character_type, long uniq_id) =>
        uniq_id == GetEditUniqID(Decks.editDeckIndex, character_type, Decks.editCardIndex);

    /// <summary>0 for a card in the deck that is being edited, 1 for one that waits behind the others, -1 for any other.</summary>
    public static int GetPositionEditUseDeck(CharacterType character_type, long uniq_id) =>
        IndexOfEditUseDeck(out _, character_type, uniq_id, false) switch
        {
            < 0 => -1,
            < FirstPlaces => 0,
            _ => 1,
        };

    public static int ConvDeckID2DeckIndex(int deck_id) => int.Max(deck_id - 1, 0);

    public static sbyte ConvDeckIndex2DeckID(int deck_index) => (sbyte)(int.Max(deck_index, 0) + 1);
}
