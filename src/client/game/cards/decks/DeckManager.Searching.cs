using System;
using proto;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>Tells where one of the player's cards stands: the pair, counted from 0, or -1.</summary>
public partial class DeckManager
{
    private const int TeamCount = 3;

    /// <param name="character_type">The kind of the card.</param>
    /// <param name="unique_id">The player's card.</param>
    /// <param name="deck_index">A deck of the present kind; below 0 for all of them, or all there are while no kind is chosen.</param>
    public int IndexOfUseDeck(CharacterType character_type, long unique_id, int deck_index)
    {
        if (PlayerData.Store?.user_deck is not { } decks)
            return -1;
        if (deck_index >= 0)
            return deck_index < decks.Count ? Find(GetDeckInfo(deck_index + 1), character_type, unique_id) : -1;
        int place = -1;
        for (int id = 1; id <= GetDeckLength() && place < 0; id++)
            place = Find(GetDeckInfo(id), character_type, unique_id);
        for (int i = 0; deckType == DeckType.None && i < decks.Count && place < 0; i++)
            place = Find(decks.datas[i], character_type, unique_id);
        return place;
    }

    public bool IsUseDeck(CharacterType character_type, long unique_id, int deck_index) =>
        IndexOfUseDeck(character_type, unique_id, deck_index) != -1;

    /// <summary>Searches the three teams of the present kind of deck, or all while no kind is chosen.</summary>
    /// <param name="deck_number">The team, or -1.</param>
    /// <param name="character_type">The kind of the card.</param>
    /// <param name="unique_id">The player's card.</param>
    public int IndexOfUseDeckTrinity(out int deck_number, CharacterType character_type, long unique_id)
    {
        if (GetDeckTrinityLength() > 0)
            return Find(GetDeckTrinityInfo(), out deck_number, character_type, unique_id);
        deck_number = -1;
        var decks = PlayerData.Store?.user_deck_trinity;
        int place = -1;
        for (int i = 0; deckTrinityType == DeckTrinityType.None && i < (decks?.Count ?? 0) && place < 0; i++)
            place = Find(decks!.datas[i], out deck_number, character_type, unique_id);
        return place;
    }

    public bool IsUseDeckTrinity(CharacterType character_type, long unique_id) =>
        IndexOfUseDeckTrinity(out _, character_type, unique_id) != -1;

    /// <summary>Searches the copies that are being edited.</summary>
    /// <param name="deck_number">The deck, or -1.</param>
    /// <param name="character_type">The kind of the card.</param>
    /// <param name="unique_id">The player's card.</param>
    /// <param name="deck_index">One of them, or below 0 for all.</param>
    public int IndexOfEditUseDeck(out int deck_number, CharacterType character_type, long unique_id, int deck_index)
    {
        if (deck_index >= 0)
        {
            var deck = GetEditDeckInfo(deck_index);
            int place = Find(deck, character_type, unique_id);
            deck_number = place < 0 ? -1 : DeckUtility.ConvDeckID2DeckIndex(deck!.deckid);
            return place;
        }

        deck_number = Array.FindIndex(editDecks ?? [], deck => Find(deck, character_type, unique_id) >= 0);
        return Find(GetEditDeckInfo(deck_number), character_type, unique_id);
    }

    public bool IsEditUseDeck(CharacterType character_type, long unique_id, int deck_index) =>
        IndexOfEditUseDeck(out _, character_type, unique_id, deck_index) >= 0;

    public int IndexOfEditUseDeckTrinity(out int deck_number, CharacterType character_type, long unique_id) =>
        Find(GetEditDeckTrinityInfo(), out deck_number, character_type, unique_id);

    public bool IsEditUseDeckTrinity(CharacterType character_type, long unique_id) =>
        IndexOfEditUseDeckTrinity(out _, character_type, unique_id) >= 0;

    private static int Find(UserDeckInfo? deck, CharacterType type, long uniqueId) =>
        deck is null ? -1 : UserDeckInfoEx.FindCard(deck, type, uniqueId);

    private static int Find(UserDeckTrinityInfo? deck, out int team, CharacterType type, long uniqueId)
    {
        int place = -1;
        for (team = 0; team < TeamCount && deck is not null; team++)
        {
            place = UserDeckTrinityInfoEx.FindCard(deck, team, type, uniqueId);
            if (place >= 0)
                return place;
        }

        team = -1;
        return place;
    }
}
