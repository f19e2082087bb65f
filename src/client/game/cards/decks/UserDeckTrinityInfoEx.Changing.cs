using System;
using System.Linq;
using cache;
using proto;

namespace Paperlight;

/// <summary>Changes a deck in place. What is no team or pair of it is left alone. An assist card never stands alone.</summary>
public static partial class UserDeckTrinityInfoEx
{
    public static UserDeckTrinityInfo Clone(UserDeckTrinityInfo deck)
    {
        var copy = new UserDeckTrinityInfo();
        Copy(copy, deck);
        return copy;
    }

    /// <summary>The selected decks are shared, what is kept of battles is not.</summary>
    public static void Copy(UserDeckTrinityInfo target, UserDeckTrinityInfo source)
    {
        (target.deck_trinity_type, target.deckid, target.name) = (source.deck_trinity_type, source.deckid, source.name);
        target.select_deck_idx = source.select_deck_idx;
        for (int team = 0; team < TeamCount; team++)
            SetCardUniqIDs(target, team, GetBattleCardUniqIDs(source, team), GetAssistCardUniqIDs(source, team));
        target.keeps = IsExistKeep(source, AnyTeam)
            ? Array.ConvertAll(source.keeps, static kept => new BattleKeepPlayerDeckCache { keep = Copy(kept) }) : null;
    }

    /// <summary>What is kept of its battles stays.</summary>
    public static void Clear(UserDeckTrinityInfo deck)
    {
        (deck.deck_trinity_type, deck.deckid, deck.name) = (DeckTrinityType.None, 0, "");
        ClearCardUniqIDs(deck);
    }

    public static void ClearCardUniqIDs(UserDeckTrinityInfo deck)
    {
        for (int team = 0; team < TeamCount; team++)
            ClearCardUniqIDs(deck, team);
    }

    public static void ClearCardUniqIDs(UserDeckTrinityInfo deck, int deck_number) => SetBattleCardUniqIDs(deck, deck_number, []);

    public static void SetCardUniqIDs(UserDeckTrinityInfo deck, int deck_number, long[]? battle_ids, long[]? assist_ids)
    {
        SetBattleCardUniqIDs(deck, deck_number, battle_ids);
        SetAssistCardUniqIDs(deck, deck_number, assist_ids);
    }

    /// <summary>One for each pair in turn; pairs beyond the array get none.</summary>
    public static void SetBattleCardUniqIDs(UserDeckTrinityInfo deck, int deck_number, long[]? uniq_ids)
    {
        for (int i = 0; i < PairCount && uniq_ids is not null; i++)
            SetBattleCardUniqID(deck, deck_number, i, uniq_ids.ElementAtOrDefault(i));
    }

    /// <inheritdoc cref="SetBattleCardUniqIDs"/>
    public static void SetAssistCardUniqIDs(UserDeckTrinityInfo deck, int deck_number, long[]? uniq_ids)
    {
        for (int i = 0; i < PairCount && uniq_ids is not null; i++)
            SetAssistCardUniqID(deck, deck_number, i, uniq_ids.ElementAtOrDefault(i));
    }

    public static void SetBattleCardUniqID(UserDeckTrinityInfo deck, int deck_number, int index, long uniq_id)
    {
        if (!IsTeam(deck_number) || (uint)index >= PairCount)
            return;
        BattleCard(deck, deck_number, index) = uniq_id;
        if (uniq_id <= 0)
            AssistCard(deck, deck_number, index) = 0;
    }

    /// <summary>Beside nobody the place stays empty.</summary>
    public static void SetAssistCardUniqID(UserDeckTrinityInfo deck, int deck_number, int index, long uniq_id)
    {
        if (IsTeam(deck_number) && (uint)index < PairCount)
            AssistCard(deck, deck_number, index) = BattleCard(deck, deck_number, index) > 0 ? uniq_id : 0;
    }

    /// <summary>Makes a team out of an ordinary deck. What is kept of that deck's battles is not taken over.</summary>
    public static void SetDeckInfo(UserDeckTrinityInfo deck, int deck_number, UserDeckInfo info) =>
        SetCardUniqIDs(deck, deck_number, UserDeckInfoEx.GetBattleCardUniqIDs(info), UserDeckInfoEx.GetAssistCardUniqIDs(info));

    /// <summary>Sends away assist cards that stand alone.</summary>
    public static void CheckAssistCardSetCond(UserDeckTrinityInfo deck, int deck_number) =>
        SetAssistCardUniqIDs(deck, deck_number, GetAssistCardUniqIDs(deck, deck_number));

    /// <summary>Two pairs change places, and what is left of their HP goes with them.</summary>
    public static void SwapPair(UserDeckTrinityInfo deck, int deck_number, int src, int dest)
    {
        if (GetDeckInfo(deck, deck_number) is not { } team)
            return;
        UserDeckInfoEx.SwapPair(team, src, dest);
        SetDeckInfo(deck, deck_number, team);
    }

    /// <summary>
    /// Moves pairs that are defeated behind those that are not, both in the order in which they were; empty pairs keep their places. True
    /// when somebody has moved.
    /// </summary>
    public static bool Sort(UserDeckTrinityInfo deck, int deck_number)
    {
        if (GetKeep(deck, deck_number)?.hp_cards is not { } hps)
            return false;
        int[] places = [.. Enumerable.Range(0, PairCount).Where(pair => GetBattleCardUniqID(deck, deck_number, pair) != 0)];
        int[] order = [.. places.OrderBy(pair => hps.ElementAtOrDefault(pair) == 0)];
        if (order.SequenceEqual(places))
            return false;
        var pairs = Array.ConvertAll(order, pair => (
            Battle: BattleCard(deck, deck_number, pair), Assist: AssistCard(deck, deck_number, pair), Hp: hps.ElementAtOrDefault(pair)));
        for (int i = 0; i < places.Length; i++)
        {
            BattleCard(deck, deck_number, places[i]) = pairs[i].Battle;
            AssistCard(deck, deck_number, places[i]) = pairs[i].Assist;
            if (places[i] < hps.Length)
                hps[places[i]] = pairs[i].Hp;
        }

        return true;
    }

    private static BattleKeepPlayerCache[]? Copy(BattleKeepPlayerDeckCache? kept) => kept?.keep is not [{ } first, ..] ? null :
    [
        new()
        {
            turn_count = first.turn_count,
            sp_gauge = first.sp_gauge,
            battle_count = first.battle_count,
            cant_use_reason = first.cant_use_reason,
            hp_cards = [.. first.hp_cards ?? []],
        },
    ];
}
