/*
 * Adds up the power of a cached deck by handing each entry to BattleDeckCardCacheEx. The sums for
 * one kind of card apply the caller's match flags to every pair alike, while Total has each pair's
 * elements compared separately.
 */
using System;
using System.Linq;
using cache;

namespace Paperlight;

/// <summary>How strong a deck is that belongs to somebody else, or to the past.</summary>
public static class BattleDeckCacheEx
{
    public static int TotalBattleCard(BattleDeckCache deck_cache, bool is_match, bool is_ex_match) =>
        Sum(deck_cache, card => BattleDeckCardCacheEx.TotalBattleCard(card, is_match, false, is_ex_match));

    public static int TotalAssistCard(BattleDeckCache deck_cache, bool is_match, bool is_ex_match) =>
        Sum(deck_cache, card => BattleDeckCardCacheEx.TotalAssistCard(card, is_match, false, is_ex_match));

    public static int Total(BattleDeckCache deck_cache) => Sum(deck_cache, static card => BattleDeckCardCacheEx.Total(card, false));

    /// <summary>
    /// A deck without a card list counts as 0; a sum beyond int throws.
    /// </summary>
    private static int Sum(BattleDeckCache deck, Func<BattleDeckCardCache, int> power) => deck.cards?.Sum(power) ?? 0;
}
