using System;
using System.Linq;
using proto;

namespace Paperlight;

/// <summary>
/// The large formation for dungeons: slots of pairs, and the order in which they step up. The first six in the order fight, the others
/// wait. Slots and places in the order are counted from 0; how many there are to see depends on what the legion is for.
/// </summary>
public static partial class UserLegionInfoEx
{
    private const int SlotCount = 25;
    private const int OrderCount = 30;
    private const int ShownCount = 15;
    private const int MainCount = 3;
    private const int TeamCount = 6;
    private const int Nobody = -1;
    private const long FullHp = -1;

    public static long[] GetBattleCardUniqIDsFull(UserLegionInfo legion) =>
        Read(SlotCount, slot => legion.legion_pair_battle_card_uniqid(slot));

    public static long[] GetAssistCardUniqIDsFull(UserLegionInfo legion) =>
        Read(SlotCount, slot => legion.legion_pair_assist_card_uniqid(slot));

    /// <summary>What is left of each pair: 0 for a defeated one, -1 for one that has not fought yet.</summary>
    public static long[] GetHpsFull(UserLegionInfo legion) => Read(SlotCount, slot => legion.legion_pair_hp(slot));

    /// <summary>The slot at each place in the order, -1 for none.</summary>
    public static sbyte[] GetOrderIndexsFull(UserLegionInfo legion) => Read(OrderCount, place => legion.order_pair_idx(place));

    public static long[] GetBattleCardUniqIDs(UserLegionInfo legion) => GetBattleCardUniqIDsFull(legion)[..GetSlotCount(legion)];

    public static long[] GetAssistCardUniqIDs(UserLegionInfo legion) => GetAssistCardUniqIDsFull(legion)[..GetSlotCount(legion)];

    /// <inheritdoc cref="GetHpsFull"/>
    public static long[] GetHps(UserLegionInfo legion) => GetHpsFull(legion)[..GetSlotCount(legion)];

    /// <inheritdoc cref="GetOrderIndexsFull"/>
    public static sbyte[] GetOrderIndexs(UserLegionInfo legion) => GetOrderIndexsFull(legion)[..GetOrderCount(legion)];

    public static long GetBattleCardUniqID(UserLegionInfo legion, int index) =>
        IsSlot(legion, index) ? legion.legion_pair_battle_card_uniqid(index) : 0;

    public static long GetAssistCardUniqID(UserLegionInfo legion, int index) =>
        IsSlot(legion, index) ? legion.legion_pair_assist_card_uniqid(index) : 0;

    /// <inheritdoc cref="GetHpsFull"/>
    public static long GetHp(UserLegionInfo legion, int index) => IsSlot(legion, index) ? legion.legion_pair_hp(index) : FullHp;

    /// <inheritdoc cref="GetOrderIndexsFull"/>
    public static int GetOrderIndex(UserLegionInfo legion, int index) =>
        (uint)index < GetOrderCount(legion) ? legion.order_pair_idx(index) : Nobody;

    /// <summary>The last slot of those that wait and are taken; 5 when nobody waits.</summary>
    public static int GetLastIndex(UserLegionInfo legion)
    {
        sbyte[] order = GetOrderIndexs(legion);
        for (int slot = GetSlotCount(legion) - 1; slot >= TeamCount; slot--)
        {
            for (int place = 0; place < order.Length; place++)
            {
                if (order[place] == slot && GetBattleCardUniqID(legion, place) != 0)
                    return slot;
            }
        }

        return TeamCount - 1;
    }

    /// <summary>The player's cards, null where a slot is empty; null before the game has the player's data.</summary>
    public static UserBattleCardInfo?[]? GetBattleCardInfos(UserLegionInfo legion) =>
        CardManager.instance.GetCards(GetBattleCardUniqIDs(legion));

    /// <inheritdoc cref="GetBattleCardInfos"/>
    public static UserAssistCardInfo?[]? GetAssistCardInfos(UserLegionInfo legion) =>
        CardManager.instance.GetAssistCards(GetAssistCardUniqIDs(legion));

    public static UserBattleCardInfo? GetBattleCardInfo(UserLegionInfo legion, int index) =>
        CardManager.instance.GetCard(GetBattleCardUniqID(legion, index));

    public static UserAssistCardInfo? GetAssistCardInfo(UserLegionInfo legion, int index) =>
        CardManager.instance.GetAssistCard(GetAssistCardUniqID(legion, index));

    /// <summary>The rows of those cards.</summary>
    public static BattleCardContainer.Item?[]? GetBattleCardItems(UserLegionInfo legion) =>
        GetBattleCardInfos(legion) is { } cards ? Array.ConvertAll(cards, UserDeckTrinityInfoEx.GetRow) : null;

    /// <inheritdoc cref="GetBattleCardItems"/>
    public static AssistCardContainer.Item?[]? GetAssistCardItems(UserLegionInfo legion) =>
        GetAssistCardInfos(legion) is { } cards ? Array.ConvertAll(cards, UserDeckTrinityInfoEx.GetRow) : null;

    public static BattleCardContainer.Item? GetBattleCardItem(UserLegionInfo legion, int index) =>
        UserDeckTrinityInfoEx.GetRow(GetBattleCardInfo(legion, index));

    public static AssistCardContainer.Item? GetAssistCardItem(UserLegionInfo legion, int index) =>
        UserDeckTrinityInfoEx.GetRow(GetAssistCardInfo(legion, index));

    /// <inheritdoc cref="UserDeckInfoEx.GetTotalPair"/>
    public static int GetTotalPair(UserLegionInfo legion, int index) =>
        (uint)index < ShownCount ? UserDeckInfoEx.GetPower(GetBattleCardUniqID(legion, index), GetAssistCardUniqID(legion, index)) : 0;

    /// <summary>Of the first six slots.</summary>
    public static int GetTotalBattleMember(UserLegionInfo legion) => Enumerable.Range(0, TeamCount).Sum(slot => GetTotalPair(legion, slot));

    public static int GetTotal(UserLegionInfo legion) => Enumerable.Range(0, ShownCount).Sum(slot => GetTotalPair(legion, slot));

    /// <summary>Nobody leads.</summary>
    public static bool IsBlankTop(UserLegionInfo legion) => GetBattleCardUniqID(legion, GetOrderIndex(legion, 0)) <= 0;

    public static bool IsEmptyFullMember(UserLegionInfo legion) => !HasMember(legion, 0, OrderCount);

    public static bool IsFullMainMember(UserLegionInfo legion) => Enumerable.Range(0, MainCount).All(place => IsMember(legion, place));

    public static bool IsFullTeamMember(UserLegionInfo legion) => Enumerable.Range(0, TeamCount).All(place => IsMember(legion, place));

    /// <summary>Somebody fights besides the first three.</summary>
    public static bool IsExistSubMember(UserLegionInfo legion) => HasMember(legion, MainCount, TeamCount);

    /// <summary>Somebody waits.</summary>
    public static bool IsExistAheadMember(UserLegionInfo legion) => HasMember(legion, TeamCount, OrderCount);

    /// <summary>None of the player's cards can fight any more.</summary>
    public static bool IsAllDead(UserLegionInfo legion) => Enumerable.Range(0, GetSlotCount(legion))
        .All(slot => GetHp(legion, slot) == 0 || GetBattleCardInfo(legion, slot) is not { battle_cardid: > 0 });

    /// <summary>The first place in the order where that card stands, or -1. A number of 0 finds the first empty one.</summary>
    public static int FindBattleCard(UserLegionInfo legion, long uniq_id) =>
        Find(legion, slot => GetBattleCardUniqID(legion, slot) == uniq_id);

    /// <inheritdoc cref="FindBattleCard"/>
    public static int FindAssistCard(UserLegionInfo legion, long uniq_id) =>
        Find(legion, slot => GetAssistCardUniqID(legion, slot) == uniq_id);

    /// <inheritdoc cref="FindBattleCard"/>
    public static int FindCard(UserLegionInfo legion, CardManager.CharacterType character_type, long uniq_id) => character_type switch
    {
        CardManager.CharacterType.Battle => FindBattleCard(legion, uniq_id),
        CardManager.CharacterType.Assist => FindAssistCard(legion, uniq_id),
        _ => Nobody,
    };

    private static int GetSlotCount(UserLegionInfo legion) => IsLimited(legion) ? ShownCount : SlotCount;

    private static int GetOrderCount(UserLegionInfo legion) => IsLimited(legion) ? ShownCount : OrderCount;

    private static bool IsLimited(UserLegionInfo legion) => legion.legion_type is >= LegionType.Dungeon and <= LegionType.EventGuildBattle;

    private static bool IsSlot(UserLegionInfo legion, int index) => (uint)index < GetSlotCount(legion);

    private static bool IsMember(UserLegionInfo legion, int place) => GetBattleCardUniqID(legion, GetOrderIndex(legion, place)) != 0;

    private static bool HasMember(UserLegionInfo legion, int from, int to) =>
        Enumerable.Range(from, to - from).Any(place => IsMember(legion, place));

    private static int Find(UserLegionInfo legion, Func<int, bool> isWanted)
    {
        for (int place = 0; place < GetSlotCount(legion); place++)
        {
            if (GetOrderIndex(legion, place) is var slot && IsSlot(legion, slot) && isWanted(slot))
                return place;
        }

        return Nobody;
    }

    private static T[] Read<T>(int count, Func<int, T> get)
    {
        var values = new T[count];
        for (int i = 0; i < count; i++)
            values[i] = get(i);
        return values;
    }
}
