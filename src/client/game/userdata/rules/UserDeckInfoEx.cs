/*
 * Maps a place in the deck, counted from 0, to one of the numbered fields of the row. GetUniqID
 * picks the side: Assist reads the assist cards, and whatever other type is given reads the battle
 * cards.
 */
using proto;

namespace Paperlight;

/// <summary>The six pairs of a deck.</summary>
public static class UserDeckInfoEx
{
    /// <summary>The number of the player's own card in a pair; 0 for none.</summary>
    public static long GetUniqID(UserDeckInfo? deck, CardManager.CharacterType type, int index) =>
        type == CardManager.CharacterType.Assist ? GetAssistCardUniqID(deck, index) : GetBattleCardUniqID(deck, index);

    /// <summary>
    /// The null test stands first because the arms below read the deck. Index 0 gives
    /// battle_card_uniqid1 and index 5 gives battle_card_uniqid6; -1 or 6 gives 0.
    /// </summary>
    public static long GetBattleCardUniqID(UserDeckInfo? deck, int index) => index switch
    {
        _ when deck is null => 0,
        0 => deck.battle_card_uniqid1,
        1 => deck.battle_card_uniqid2,
        2 => deck.battle_card_uniqid3,
        3 => deck.battle_card_uniqid4,
        4 => deck.battle_card_uniqid5,
        5 => deck.battle_card_uniqid6,
        _ => 0,
    };

    public static long GetAssistCardUniqID(UserDeckInfo? deck, int index) => index switch
    {
        _ when deck is null => 0,
        0 => deck.assist_card_uniqid1,
        1 => deck.assist_card_uniqid2,
        2 => deck.assist_card_uniqid3,
        3 => deck.assist_card_uniqid4,
        4 => deck.assist_card_uniqid5,
        5 => deck.assist_card_uniqid6,
        _ => 0,
    };
}
