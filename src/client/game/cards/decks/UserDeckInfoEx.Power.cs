using cache;
using proto;

namespace Paperlight;

/// <summary>
/// How strong a deck is, by the entries of the card inventory: 0 until that has made its lists. Two cards of one element are worth
/// what they are in a pair.
/// </summary>
public static partial class UserDeckInfoEx
{
    /// <summary>The power of one pair.</summary>
    public static int GetTotalPair(UserDeckInfo deck, int index) =>
        GetPower(GetBattleCardUniqID(deck, index), GetAssistCardUniqID(deck, index));

    public static int GetTotal(UserDeckInfo deck)
    {
        int sum = 0;
        for (int i = 0; i < PairCount; i++)
            sum += GetTotalPair(deck, i);
        return sum;
    }

    /// <summary>The HP of one pair: what is left of them in a deck that is in the midst of several battles.</summary>
    public static long GetHp(UserDeckInfo deck, int index)
    {
        if (GetKeep(deck) is { } keep)
            return keep.hp_cards is { } hps && (uint)index < (uint)hps.Length ? hps[index] : 0;
        return GetHp(GetBattleCardUniqID(deck, index), GetAssistCardUniqID(deck, index));
    }

    public static long[] GetHps(UserDeckInfo deck)
    {
        long[] hps = new long[PairCount];
        for (int i = 0; i < hps.Length; i++)
            hps[i] = GetHp(deck, i);
        return hps;
    }

    /// <summary>The deck is in the midst of several battles.</summary>
    public static bool IsExistKeep(UserDeckInfo deck) => GetKeep(deck) is not null;

    /// <summary>They have ended, and the deck can fight no more.</summary>
    public static bool IsUsed(UserDeckInfo deck) => GetKeep(deck) is { cant_use_reason: not DeckTrinityCantUseReason.None };

    /// <summary>The power of any two cards of the player as a pair.</summary>
    internal static int GetPower(long battleUniqId, long assistUniqId)
    {
        var (battle, assist) = GetPair(battleUniqId, assistUniqId);
        return battle.power + assist.power;
    }

    /// <summary>Their HP.</summary>
    internal static long GetHp(long battleUniqId, long assistUniqId)
    {
        var (battle, assist) = GetPair(battleUniqId, assistUniqId);
        return battle.hp + assist.hp;
    }

    private static (CardData.Status Battle, CardData.Status Assist) GetPair(long battleUniqId, long assistUniqId)
    {
        if (!CardInventoryManager.isValid || CardInventoryManager.instance.GetBattleCardData(battleUniqId) is not { } battle)
            return default;
        if (CardInventoryManager.instance.GetAssistCardData(assistUniqId) is not { } assist)
            return (battle.status, default);
        return CardUtility.IsElementMatch(battle.item.element, assist.item.element)
            ? (battle.bonusStatus, assist.bonusStatus)
            : (battle.status, assist.status);
    }

    private static BattleKeepPlayerCache? GetKeep(UserDeckInfo deck) => deck.keep is [{ } keep, ..] ? keep : null;
}
