using System;
using proto;

namespace Paperlight;

/// <summary>
/// The six pairs of a deck, counted from 0: a battle card and the assist card beside it. An assist card never stands alone. The
/// numbers are those of the player's own cards, 0 for none.
/// </summary>
public static partial class UserDeckInfoEx
{
    public const int PairCount = 6;

    private const int MainPairs = 3;

    /// <summary>The card of a kind in a pair.</summary>
    public static long GetUniqID(UserDeckInfo? deck, CardManager.CharacterType type, int index) => type switch
    {
        CardManager.CharacterType.Battle => GetBattleCardUniqID(deck, index),
        CardManager.CharacterType.Assist => GetAssistCardUniqID(deck, index),
        _ => 0,
    };

    public static long GetBattleCardUniqID(UserDeckInfo? deck, int index) =>
        deck is not null && IsPair(index) ? deck.battle_card_uniqid(index) : 0;

    public static long GetAssistCardUniqID(UserDeckInfo? deck, int index) =>
        deck is not null && IsPair(index) ? deck.assist_card_uniqid(index) : 0;

    public static long[] GetBattleCardUniqIDs(UserDeckInfo deck) =>
    [
        deck.battle_card_uniqid1, deck.battle_card_uniqid2, deck.battle_card_uniqid3,
        deck.battle_card_uniqid4, deck.battle_card_uniqid5, deck.battle_card_uniqid6,
    ];

    public static long[] GetAssistCardUniqIDs(UserDeckInfo deck) =>
    [
        deck.assist_card_uniqid1, deck.assist_card_uniqid2, deck.assist_card_uniqid3,
        deck.assist_card_uniqid4, deck.assist_card_uniqid5, deck.assist_card_uniqid6,
    ];

    /// <summary>The player's cards, null where a pair is empty; null before the game has the player's data.</summary>
    public static UserBattleCardInfo?[]? GetBattleCardInfos(UserDeckInfo deck) => CardManager.instance.GetCards(GetBattleCardUniqIDs(deck));

    /// <inheritdoc cref="GetBattleCardInfos"/>
    public static UserAssistCardInfo?[]? GetAssistCardInfos(UserDeckInfo deck) =>
        CardManager.instance.GetAssistCards(GetAssistCardUniqIDs(deck));

    /// <summary>The rows of those cards.</summary>
    public static BattleCardContainer.Item?[]? GetBattleCardItems(UserDeckInfo deck) => GetBattleCardInfos(deck) is { } cards
        ? Array.ConvertAll(cards, static card => card is null ? null : BattleCardContainer.instance.Get(card.battle_cardid))
        : null;

    /// <inheritdoc cref="GetBattleCardItems"/>
    public static AssistCardContainer.Item?[]? GetAssistCardItems(UserDeckInfo deck) => GetAssistCardInfos(deck) is { } cards
        ? Array.ConvertAll(cards, static card => card is null ? null : AssistCardContainer.instance.Get(card.assist_cardid))
        : null;

    /// <summary>The first pair with that card, or -1. A number of 0 finds the first empty pair.</summary>
    public static int FindBattleCard(UserDeckInfo deck, long uniq_id) => Array.IndexOf(GetBattleCardUniqIDs(deck), uniq_id);

    /// <inheritdoc cref="FindBattleCard"/>
    public static int FindAssistCard(UserDeckInfo deck, long uniq_id) => Array.IndexOf(GetAssistCardUniqIDs(deck), uniq_id);

    /// <inheritdoc cref="FindBattleCard"/>
    public static int FindCard(UserDeckInfo deck, CardManager.CharacterType character_type, long uniq_id) => character_type switch
    {
        CardManager.CharacterType.Battle => FindBattleCard(deck, uniq_id),
        CardManager.CharacterType.Assist => FindAssistCard(deck, uniq_id),
        _ => -1,
    };

    /// <summary>Nobody leads the deck.</summary>
    public static bool IsBlankTop(UserDeckInfo deck) => deck.battle_card_uniqid1 <= 0;

    /// <summary>The three who begin the fight are there.</summary>
    public static bool IsFullMainMember(UserDeckInfo deck) => !Array.Exists(GetBattleCardUniqIDs(deck)[..MainPairs], static id => id <= 0);

    /// <summary>Somebody is there to step in for them.</summary>
    public static bool IsExistSubMember(UserDeckInfo deck) => Array.Exists(GetBattleCardUniqIDs(deck)[MainPairs..], static id => id > 0);

    public static bool IsExistChallenged(UserDeckInfo deck) => false;

    private static bool IsPair(int index) => (uint)index < PairCount;
}
