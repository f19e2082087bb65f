/*
 * Maps a team and a place in it to one of the flat fields in which the row keeps its cards.
 * GetUniqID picks the side by card type and passes both numbers on unchanged. Unlike the rule for
 * a deck of one team, a type that is neither Battle nor Assist gives 0 here instead of a battle
 * card. Nothing throws for a missing deck or for numbers out of range; they give 0 as well.
 */
using proto;

namespace Paperlight;

/// <summary>The three teams of a deck, each of six pairs.</summary>
public static class UserDeckTrinityInfoEx
{
    /// <summary>The number of the player's own card in a pair of a team; 0 for none.</summary>
    public static long GetUniqID(UserDeckTrinityInfo? deck, int deck_number, CardManager.CharacterType type, int index) =>
        type switch
        {
            CardManager.CharacterType.Battle => GetBattleCardUniqID(deck, deck_number, index),
            CardManager.CharacterType.Assist => GetAssistCardUniqID(deck, deck_number, index),
            _ => 0,
        };

    /// <summary>
    /// Both numbers count from 0 while the field names count from 1, so team 1 and place 3 read
    /// battle_card_uniqids_2nd4. The null arm has to stay first, as the arms after it read the
    /// deck. Team 3 or place 6 falls through to 0.
    /// </summary>
    public static long GetBattleCardUniqID(UserDeckTrinityInfo? deck, int deck_number, int index) => (deck_number, index) switch
    {
        _ when deck is null => 0,
        (0, 0) => deck.battle_card_uniqids_1st1,
        (0, 1) => deck.battle_card_uniqids_1st2,
        (0, 2) => deck.battle_card_uniqids_1st3,
        (0, 3) => deck.battle_card_uniqids_1st4,
        (0, 4) => deck.battle_card_uniqids_1st5,
        (0, 5) => deck.battle_card_uniqids_1st6,
        (1, 0) => deck.battle_card_uniqids_2nd1,
        (1, 1) => deck.battle_card_uniqids_2nd2,
        (1, 2) => deck.battle_card_uniqids_2nd3,
        (1, 3) => deck.battle_card_uniqids_2nd4,
        (1, 4) => deck.battle_card_uniqids_2nd5,
        (1, 5) => deck.battle_card_uniqids_2nd6,
        (2, 0) => deck.battle_card_uniqids_3rd1,
        (2, 1) => deck.battle_card_uniqids_3rd2,
        (2, 2) => deck.battle_card_uniqids_3rd3,
        (2, 3) => deck.battle_card_uniqids_3rd4,
        (2, 4) => deck.battle_card_uniqids_3rd5,
        (2, 5) => deck.battle_card_uniqids_3rd6,
        _ => 0,
    };

    /// <summary>
    /// Has the same layout as the battle side, so equal numbers on both sides name the two cards of
    /// one pair: team 2 and place 0 give assist_card_uniqids_3rd1.
    /// </summary>
    public static long GetAssistCardUniqID(UserDeckTrinityInfo? deck, int deck_number, int index) => (deck_number, index) switch
    {
        _ when deck is null => 0,
        (0, 0) => deck.assist_card_uniqids_1st1,
        (0, 1) => deck.assist_card_uniqids_1st2,
        (0, 2) => deck.assist_card_uniqids_1st3,
        (0, 3) => deck.assist_card_uniqids_1st4,
        (0, 4) => deck.assist_card_uniqids_1st5,
        (0, 5) => deck.assist_card_uniqids_1st6,
        (1, 0) => deck.assist_card_uniqids_2nd1,
        (1, 1) => deck.assist_card_uniqids_2nd2,
        (1, 2) => deck.assist_card_uniqids_2nd3,
        (1, 3) => deck.assist_card_uniqids_2nd4,
        (1, 4) => deck.assist_card_uniqids_2nd5,
        (1, 5) => deck.assist_card_uniqids_2nd6,
        (2, 0) => deck.assist_card_uniqids_3rd1,
        (2, 1) => deck.assist_card_uniqids_3rd2,
        (2, 2) => deck.assist_card_uniqids_3rd3,
        (2, 3) => deck.assist_card_uniqids_3rd4,
        (2, 4) => deck.assist_card_uniqids_3rd5,
        (2, 5) => deck.assist_card_uniqids_3rd6,
        _ => 0,
    };
}
