using proto;
using Quarn;

namespace Paperlight;

/// <summary>
/// Which of the player's decks the screens work with, and what is in it. A deck's id counts from 1, its index from 0; each deck has
/// six pairs of cards.
/// </summary>
public partial class DeckManager : SceneSingleton<DeckManager>
{
    /// <summary>0 until one is selected.</summary>
    public sbyte selectDeckID;

    private DeckType _deckType;

    public int selectDeckIndex
    {
        get => DeckUtility.ConvDeckID2DeckIndex(selectDeckID);
        set => selectDeckID = DeckUtility.ConvDeckIndex2DeckID(value);
    }

    /// <summary>Events and quests do with the decks of stories until the player has made some for them.</summary>
    public DeckType deckType
    {
        get => _deckType;
        set => _deckType = value is DeckType.EventStory or DeckType.Quest && IsWithoutDecks(value) ? DeckType.Story : value;
    }

    /// <summary>Of decks with three teams.</summary>
    public DeckTrinityType deckTrinityType { get; set; }

    public UserDeckInfo? GetDeckInfo(DeckType deck_type, int deck_id)
    {
        foreach (var deck in PlayerData.Store?.user_deck ?? [])
        {
            if (deck.deck_type == deck_type && deck.deckid == deck_id)
                return deck;
        }

        return null;
    }

    public UserDeckTrinityInfo? GetDeckTrinityInfo(DeckTrinityType deck_trinity_type)
    {
        foreach (var deck in PlayerData.Store?.user_deck_trinity ?? [])
        {
            if (deck.deck_trinity_type == deck_trinity_type)
                return deck;
        }

        return null;
    }

    /// <summary>What card the player has in a pair of a deck; 0 for none.</summary>
    public int GetCardId(int deck_index, CardManager.CharacterType character_type, int index) =>
        GetCardId(character_type, UserDeckInfoEx.GetUniqID(GetDeckInfo(deckType, DeckUtility.ConvDeckIndex2DeckID(deck_index)), character_type, index));

    /// <summary>What card the player has in a pair of one of three teams; 0 for none.</summary>
    public int GetCardIdDeckTrinity(int deck_number, CardManager.CharacterType character_type, int index) =>
        GetCardId(character_type, UserDeckTrinityInfoEx.GetUniqID(GetDeckTrinityInfo(deckTrinityType), deck_number, character_type, index));

    private static int GetCardId(CardManager.CharacterType type, long uniqueId) => type == CardManager.CharacterType.Assist
        ? CardManager.instance.GetAssistCard(uniqueId)?.assist_cardid ?? 0
        : CardManager.instance.GetCard(uniqueId)?.battle_cardid ?? 0;

    private static bool IsWithoutDecks(DeckType type)
    {
        if (PlayerData.Store?.user_deck is not { } decks)
            return false;
        foreach (var deck in decks)
        {
            if (deck.deck_type == type)
                return false;
        }

        return true;
    }
}
