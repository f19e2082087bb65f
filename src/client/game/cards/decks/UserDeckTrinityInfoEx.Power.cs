using System;
using System.Linq;
using cache;
using proto;

namespace Paperlight;

/// <summary>How strong the teams of a deck are, who is in them, and who can still fight.</summary>
public static partial class UserDeckTrinityInfoEx
{
    private const int AnyTeam = -1;

    /// <inheritdoc cref="UserDeckInfoEx.GetTotalPair"/>
    public static int GetTotalPair(UserDeckTrinityInfo deck, int deck_number, int index) => (uint)index >= PairCount ? 0
        : UserDeckInfoEx.GetPower(GetBattleCardUniqID(deck, deck_number, index), GetAssistCardUniqID(deck, deck_number, index));

    public static int GetTotal(UserDeckTrinityInfo deck, int deck_number) =>
        Enumerable.Range(0, PairCount).Sum(pair => GetTotalPair(deck, deck_number, pair));

    /// <inheritdoc cref="UserDeckInfoEx.GetHp(UserDeckInfo, int)"/>
    public static long GetHp(UserDeckTrinityInfo deck, int deck_number, int index) =>
        GetDeckInfo(deck, deck_number) is { } team ? UserDeckInfoEx.GetHp(team, index) : 0;

    /// <summary>While the team is in the midst of several battles, these are the very numbers that are kept.</summary>
    public static long[]? GetHps(UserDeckTrinityInfo deck, int deck_number)
    {
        if (GetKeep(deck, deck_number) is { } keep)
            return keep.hp_cards;
        return GetDeckInfo(deck, deck_number) is { } team ? UserDeckInfoEx.GetHps(team) : null;
    }

    /// <summary>How many cards are of an element, be it strengthened or not.</summary>
    public static int GetElementBonusCount(UserDeckTrinityInfo deck, int deck_number, ElementType element)
    {
        if (GetBattleCardItems(deck, deck_number) is not { } battle || GetAssistCardItems(deck, deck_number) is not { } assist)
            return 0;
        return battle.Concat<ICardRow?>(assist).Count(card => card is not null && CardUtility.IsElementMatch(card.element, element));
    }

    /// <summary>The two cards of a pair are of one element.</summary>
    public static bool IsElementMatch(UserDeckTrinityInfo deck, int deck_number, int index) =>
        CardInventoryManager.instance.GetBattleCardData(GetBattleCardUniqID(deck, deck_number, index)) is { } battle
            && CardInventoryManager.instance.GetAssistCardData(GetAssistCardUniqID(deck, deck_number, index)) is { } assist
            && CardUtility.IsElementMatch(battle.item.element, assist.item.element);

    public static bool IsBlankTop(UserDeckTrinityInfo deck, int deck_number) =>
        GetDeckInfo(deck, deck_number) is not { } team || UserDeckInfoEx.IsBlankTop(team);

    public static bool IsEmptyTeamMember(UserDeckTrinityInfo deck, int deck_number) =>
        Array.TrueForAll(GetBattleCardUniqIDs(deck, deck_number)[..PairCount], static id => id <= 0);

    public static bool IsFullMainMember(UserDeckTrinityInfo deck, int deck_number) =>
        GetDeckInfo(deck, deck_number) is { } team && UserDeckInfoEx.IsFullMainMember(team);

    public static bool IsFullTeamMember(UserDeckTrinityInfo deck, int deck_number) =>
        IsTeam(deck_number) && Array.TrueForAll(GetBattleCardUniqIDs(deck, deck_number), static id => id > 0);

    public static bool IsExistSubMember(UserDeckTrinityInfo deck, int deck_number) =>
        GetDeckInfo(deck, deck_number) is { } team && UserDeckInfoEx.IsExistSubMember(team);

    /// <summary>The team is in the midst of several battles; for -1 any of them.</summary>
    public static bool IsExistKeep(UserDeckTrinityInfo deck, int deck_number) => deck_number == AnyTeam
        ? Enumerable.Range(0, deck.keeps?.Length ?? 0).Any(team => GetKeep(deck, team) is not null)
        : GetKeep(deck, deck_number) is not null;

    /// <summary>Nobody in the team can fight any more.</summary>
    public static bool IsAllDead(UserDeckTrinityInfo deck, int deck_number)
    {
        if (GetKeep(deck, deck_number)?.hp_cards is not { } hps)
            return false;
        for (int i = 0; i < PairCount && i < hps.Length; i++)
        {
            if (hps[i] != 0 && GetBattleCardUniqID(deck, deck_number, i) >= 1)
                return false;
        }

        return true;
    }

    /// <summary>Its battles have ended, and the team can fight no more.</summary>
    public static bool IsUsed(UserDeckTrinityInfo deck, int deck_number) =>
        GetKeep(deck, deck_number) is { cant_use_reason: not DeckTrinityCantUseReason.None };

    public static int UsedNum(UserDeckTrinityInfo? deck) =>
        deck is null ? 0 : Enumerable.Range(0, deck.keeps?.Length ?? 0).Count(team => IsUsed(deck, team));

    private static BattleKeepPlayerCache? GetKeep(UserDeckTrinityInfo deck, int team) =>
        deck.keeps?.ElementAtOrDefault(team)?.keep is [{ } keep, ..] ? keep : null;
}
