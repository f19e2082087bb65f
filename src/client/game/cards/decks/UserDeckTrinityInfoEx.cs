/*
 * Reads the card numbers of a three-team deck and turns them into the player's cards, their table
 * rows or a position. Lookups by team and index go through Read, which copies numbers into a fresh
 * array using BattleCard or AssistCard to reach the right team's storage. Those numbers are then
 * handed to CardManager, and the cards it returns to GetRow. GetDeckInfo takes a different path
 * and builds a separate UserDeckInfo, so that code written for a single deck can work on one team.
 */
using System;
using System.Linq;
using cache;
using proto;

namespace Paperlight;

/// <summary>
/// A deck of three teams, counted from 0, each with six pairs like a deck of its own: <see cref="GetDeckInfo"/> cuts one out. What only
/// reads takes any other team number for all three, one behind the other.
/// </summary>
public static partial class UserDeckTrinityInfoEx
{
    /// <summary>
    /// Sets both the range IsTeam accepts and the length of an all-team read. BattleCard and
    /// AssistCard have one branch per team, so a higher count would make the added teams read the
    /// third one's cards.
    /// </summary>
    private const int TeamCount = 3;
    private const int PairCount = UserDeckInfoEx.PairCount;

    /// <summary>The card of a kind in a pair; 0 for none.</summary>
    public static long GetUniqID(UserDeckTrinityInfo? deck, int deck_number, CardManager.CharacterType type, int index) => type switch
    {
        _ when deck is null => 0,
        CardManager.CharacterType.Battle => GetBattleCardUniqID(deck, deck_number, index),
        CardManager.CharacterType.Assist => GetAssistCardUniqID(deck, deck_number, index),
        _ => 0,
    };

    public static long[] GetBattleCardUniqIDs(UserDeckTrinityInfo deck, int deck_number) =>
        Read(deck_number, (team, pair) => BattleCard(deck, team, pair));

    public static long[] GetAssistCardUniqIDs(UserDeckTrinityInfo deck, int deck_number) =>
        Read(deck_number, (team, pair) => AssistCard(deck, team, pair));

    /// <summary>
    /// The index follows the array Read returns: 0 to 5 within one team, 0 to 17 across all three.
    /// With team -1, index 8 is pair 2 of team 1; with team 1, index 8 is past the end and gives 0.
    /// </summary>
    public static long GetBattleCardUniqID(UserDeckTrinityInfo deck, int deck_number, int index) =>
        GetBattleCardUniqIDs(deck, deck_number).ElementAtOrDefault(index);

    public static long GetAssistCardUniqID(UserDeckTrinityInfo deck, int deck_number, int index) =>
        GetAssistCardUniqIDs(deck, deck_number).ElementAtOrDefault(index);

    /// <summary>The player's cards, null where a pair is empty; null before the game has the player's data.</summary>
    public static UserBattleCardInfo?[]? GetBattleCardInfos(UserDeckTrinityInfo deck, int deck_number) =>
        CardManager.instance.GetCards(GetBattleCardUniqIDs(deck, deck_number));

    /// <inheritdoc cref="GetBattleCardInfos"/>
    public static UserAssistCardInfo?[]? GetAssistCardInfos(UserDeckTrinityInfo deck, int deck_number) =>
        CardManager.instance.GetAssistCards(GetAssistCardUniqIDs(deck, deck_number));

    /// <summary>
    /// An index out of range ends up as a lookup of number 0, the same as an empty pair.
    /// </summary>
    public static UserBattleCardInfo? GetBattleCardInfo(UserDeckTrinityInfo deck, int deck_number, int index) =>
        CardManager.instance.GetCard(GetBattleCardUniqID(deck, deck_number, index));

    public static UserAssistCardInfo? GetAssistCardInfo(UserDeckTrinityInfo deck, int deck_number, int index) =>
        CardManager.instance.GetAssistCard(GetAssistCardUniqID(deck, deck_number, index));

    /// <summary>The rows of those cards.</summary>
    public static BattleCardContainer.Item?[]? GetBattleCardItems(UserDeckTrinityInfo deck, int deck_number) =>
        GetBattleCardInfos(deck, deck_number) is { } cards ? Array.ConvertAll(cards, GetRow) : null;

    /// <inheritdoc cref="GetBattleCardItems"/>
    public static AssistCardContainer.Item?[]? GetAssistCardItems(UserDeckTrinityInfo deck, int deck_number) =>
        GetAssistCardInfos(deck, deck_number) is { } cards ? Array.ConvertAll(cards, GetRow) : null;

    public static BattleCardContainer.Item? GetBattleCardItem(UserDeckTrinityInfo deck, int deck_number, int index) =>
        GetRow(GetBattleCardInfo(deck, deck_number, index));

    public static AssistCardContainer.Item? GetAssistCardItem(UserDeckTrinityInfo deck, int deck_number, int index) =>
        GetRow(GetAssistCardInfo(deck, deck_number, index));

    /// <summary>One team as a deck of its own, which shares what is kept of its battles; null for no team.</summary>
    public static UserDeckInfo? GetDeckInfo(UserDeckTrinityInfo deck, int deck_number)
    {
        // This check has to come first, because BattleCard and AssistCard would treat any other
        // number as the third team.
        if (!IsTeam(deck_number))
            return null;
        var team = new UserDeckInfo();
        for (int i = 0; i < PairCount; i++)
        {
            // The numbers are copied by value, so changing a card in the returned team leaves the
            // three-team deck as it was.
            team.battle_card_uniqid(i) = BattleCard(deck, deck_number, i);
            team.assist_card_uniqid(i) = AssistCard(deck, deck_number, i);
        }

        // Stays null when there are no keeps or the array is too short for this team.
        team.keep = deck.keeps?.ElementAtOrDefault(deck_number)?.keep;
        return team;
    }

    /// <summary>The first pair with that card, or -1. A number of 0 finds the first empty pair.</summary>
    public static int FindBattleCard(UserDeckTrinityInfo deck, int deck_number, long uniq_id) =>
        Array.IndexOf(GetBattleCardUniqIDs(deck, deck_number), uniq_id);

    /// <inheritdoc cref="FindBattleCard"/>
    public static int FindAssistCard(UserDeckTrinityInfo deck, int deck_number, long uniq_id) =>
        Array.IndexOf(GetAssistCardUniqIDs(deck, deck_number), uniq_id);

    /// <inheritdoc cref="FindBattleCard"/>
    public static int FindCard(
        UserDeckTrinityInfo deck, int deck_number, CardManager.CharacterType character_type, long uniq_id) => character_type switch
        {
            CardManager.CharacterType.Battle => FindBattleCard(deck, deck_number, uniq_id),
            CardManager.CharacterType.Assist => FindAssistCard(deck, deck_number, uniq_id),
            _ => -1,
        };

    /// <summary>The first pair with a card of that kind, or -1.</summary>
    public static int FindBattleCardFromCardID(UserDeckTrinityInfo deck, int deck_number, int card_id) =>
        GetBattleCardInfos(deck, deck_number) is { } cards ? Array.FindIndex(cards, card => card?.battle_cardid == card_id) : -1;

    /// <inheritdoc cref="FindBattleCardFromCardID"/>
    public static int FindAssistCardFromCardID(UserDeckTrinityInfo deck, int deck_number, int card_id) =>
        GetAssistCardInfos(deck, deck_number) is { } cards ? Array.FindIndex(cards, card => card?.assist_cardid == card_id) : -1;

    /// <inheritdoc cref="FindBattleCardFromCardID"/>
    public static int FindCardFromCardID(UserDeckTrinityInfo deck, int deck_number, int card_id)
    {
        // The kind is decided from the card id alone, so only one of the two searches runs. With a
        // team number outside 0 to 2 the result counts through all teams: 13 means pair 1 of team
        // 2.
        if (CardId.IsBattle(card_id))
            return FindBattleCardFromCardID(deck, deck_number, card_id);
        return CardId.IsAssist(card_id) ? FindAssistCardFromCardID(deck, deck_number, card_id) : -1;
    }

    /// <summary>
    /// A missing card is looked up as id 0. The legion code uses these two overloads as well.
    /// </summary>
    internal static BattleCardContainer.Item? GetRow(UserBattleCardInfo? card) =>
        BattleCardContainer.instance.Get(card?.battle_cardid ?? 0);

    internal static AssistCardContainer.Item? GetRow(UserAssistCardInfo? card) =>
        AssistCardContainer.instance.Get(card?.assist_cardid ?? 0);

    /// <summary>
    /// The cast turns a negative number into a huge one, so a single comparison rejects both -1 and
    /// 3.
    /// </summary>
    private static bool IsTeam(int number) => (uint)number < TeamCount;

    private static long[] Read(int team, Func<int, int, long> card)
    {
        long[] ids = new long[IsTeam(team) ? PairCount : TeamCount * PairCount];
        // For a single team the division has no effect, as i stays below PairCount. For all teams,
        // i = 8 gives team 8 / 6 = 1 and pair 8 % 6 = 2.
        for (int i = 0; i < ids.Length; i++)
            ids[i] = card(IsTeam(team) ? team : i / PairCount, i % PairCount);
        return ids;
    }

    /// <summary>
    /// Returns a reference into the deck itself, so assigning to the result would change the deck;
    /// the callers here only read it. Team must already be 0 to 2.
    /// </summary>
    private static ref long BattleCard(UserDeckTrinityInfo deck, int team, int pair)
    {
        // A switch statement is needed, since a switch expression cannot return a reference.
        switch (team)
        {
            case 0: return ref deck.battle_card_uniqids_1st(pair);
            case 1: return ref deck.battle_card_uniqids_2nd(pair);
            default: return ref deck.battle_card_uniqids_3rd(pair);
        }
    }

    private static ref long AssistCard(UserDeckTrinityInfo deck, int team, int pair)
    {
        switch (team)
        {
            case 0: return ref deck.assist_card_uniqids_1st(pair);
            case 1: return ref deck.assist_card_uniqids_2nd(pair);
            default: return ref deck.assist_card_uniqids_3rd(pair);
        }
    }
}
