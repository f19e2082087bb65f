using proto;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>The decks that the player has, those being edited, and the cards in them. Null, 0 and -1 stand for none.</summary>
public partial class DeckManager
{
    public UserDeckTypeInfo? GetDeckTypeInfo(DeckType deck_type) =>
        PlayerData.Store?.user_deck_type.Find(static (row, type) => row.deck_type == type, deck_type);

    public UserDeckInfo? GetDeckInfo(DeckType deck_type, int deck_id) =>
        PlayerData.Store?.user_deck.Find(static (deck, wanted) => (deck.deck_type, deck.deckid) == wanted, (deck_type, deck_id));

    /// <summary>One of the kind that the screens work with.</summary>
    public UserDeckInfo? GetDeckInfo(int deck_id) => GetDeckInfo(deckType, deck_id);

    /// <summary>The selected one.</summary>
    public UserDeckInfo? GetDeckInfo() => GetDeckInfo(deckType, selectDeckID);

    public UserDeckTrinityInfo? GetDeckTrinityInfo(DeckTrinityType deck_trinity_type) =>
        PlayerData.Store?.user_deck_trinity.Find(static (deck, type) => deck.deck_trinity_type == type, deck_trinity_type);

    public UserDeckTrinityInfo? GetDeckTrinityInfo() => GetDeckTrinityInfo(deckTrinityType);

    public UserDeckInfo? GetEditDeckInfo(int deck_index) => Get(editDecks, deck_index);

    public UserDeckTrinityInfo? GetEditDeckTrinityInfo() => Get(editDeckTrinitys, 0);

    /// <summary>The player's card in a pair of a deck.</summary>
    public long GetUniqueId(int deck_index, CharacterType character_type, int index) =>
        UserDeckInfoEx.GetUniqID(GetDeckInfo(DeckUtility.ConvDeckIndex2DeckID(deck_index)), character_type, index);

    /// <summary>The player's card in a pair of a team.</summary>
    public long GetUniqueIdDeckTrinity(int deck_number, CharacterType character_type, int index) =>
        UserDeckTrinityInfoEx.GetUniqID(GetDeckTrinityInfo(), deck_number, character_type, index);

    public long GetEditUniqueId(int deck_index, CharacterType character_type, int index) =>
        UserDeckInfoEx.GetUniqID(GetEditDeckInfo(deck_index), character_type, index);

    public long GetEditUniqueIdDeckTrinity(int deck_number, CharacterType character_type, int index) =>
        UserDeckTrinityInfoEx.GetUniqID(GetEditDeckTrinityInfo(), deck_number, character_type, index);

    /// <summary>What card that is.</summary>
    public int GetCardId(int deck_index, CharacterType character_type, int index) =>
        GetCardId(character_type, GetUniqueId(deck_index, character_type, index));

    /// <inheritdoc cref="GetCardId(int, CharacterType, int)"/>
    public int GetCardIdDeckTrinity(int deck_number, CharacterType character_type, int index) =>
        GetCardId(character_type, GetUniqueIdDeckTrinity(deck_number, character_type, index));

    private static int GetCardId(CharacterType type, long uniqueId) => CardManager.instance.GetOwned(type, uniqueId).cardid;

    private static T? Get<T>(T?[]? copies, int index) where T : class =>
        copies is not null && (uint)index < (uint)copies.Length ? copies[index] : null;
}
