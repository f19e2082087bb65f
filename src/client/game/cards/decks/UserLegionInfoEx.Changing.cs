using System;
using System.Linq;
using proto;

namespace Paperlight;

/// <summary>Changes a legion in place. What is no slot or place of it is left alone. An assist card never stands alone.</summary>
public static partial class UserLegionInfoEx
{
    public static UserLegionInfo Clone(UserLegionInfo legion)
    {
        var copy = new UserLegionInfo();
        Copy(copy, legion, true);
        return copy;
    }

    /// <param name="target">Changed.</param>
    /// <param name="source">Copied slot by slot, gaps and all.</param>
    /// <param name="is_copy_id">Also takes over what the legion is for.</param>
    public static void Copy(UserLegionInfo target, UserLegionInfo source, bool is_copy_id)
    {
        if (is_copy_id)
            (target.legion_type, target.param, target.idx) = (source.legion_type, source.param, source.idx);
        SetPairs(target, GetBattleCardUniqIDsFull(source), GetAssistCardUniqIDsFull(source));
        SetOrderIndexs(target, GetOrderIndexsFull(source));
        SetHps(target, GetHpsFull(source));
        target.sp_gauge = source.sp_gauge;
    }

    public static void Clear(UserLegionInfo legion)
    {
        ClearCardUniqIDs(legion);
        (legion.sp_gauge, legion.legion_type, legion.param, legion.idx) = (0, LegionType.None, 0, 0);
        ClearHps(legion);
        ClearOrderIndexs(legion);
    }

    public static void ClearCardUniqIDs(UserLegionInfo legion) => SetBattleCardUniqIDs(legion, []);

    public static void ClearHps(UserLegionInfo legion)
    {
        for (int slot = 0; slot < SlotCount; slot++)
            legion.legion_pair_hp(slot) = FullHp;
    }

    /// <summary>Everybody steps up in the order of the slots.</summary>
    public static void ClearOrderIndexs(UserLegionInfo legion)
    {
        for (int place = 0; place < OrderCount; place++)
            legion.order_pair_idx(place) = (sbyte)place;
    }

    public static void SetCardUniqIDs(UserLegionInfo legion, long[]? battle_ids, long[]? assist_ids)
    {
        SetBattleCardUniqIDs(legion, battle_ids);
        SetAssistCardUniqIDs(legion, assist_ids);
    }

    /// <summary>One for each slot in turn; slots beyond the array get none.</summary>
    public static void SetBattleCardUniqIDs(UserLegionInfo legion, long[]? uniq_ids)
    {
        for (int slot = 0; slot < SlotCount && uniq_ids is not null; slot++)
            SetBattleCardUniqID(legion, slot, uniq_ids.ElementAtOrDefault(slot));
    }

    /// <summary>One for each battle card in turn: empty slots take none.</summary>
    public static void SetAssistCardUniqIDs(UserLegionInfo legion, long[]? uniq_ids)
    {
        int next = 0;
        for (int slot = 0; slot < SlotCount && uniq_ids is not null; slot++)
            SetAssistCardUniqID(legion, slot, legion.legion_pair_battle_card_uniqid(slot) > 0 ? uniq_ids.ElementAtOrDefault(next++) : 0);
    }

    public static void SetHps(UserLegionInfo legion, long[]? hps)
    {
        for (int slot = 0; slot < SlotCount && hps is not null; slot++)
            legion.legion_pair_hp(slot) = hps.ElementAtOrDefault(slot);
    }

    /// <summary>Places beyond the array stay as they are.</summary>
    public static void SetOrderIndexs(UserLegionInfo legion, sbyte[]? indexs)
    {
        for (int place = 0; place < OrderCount && place < indexs?.Length; place++)
            legion.order_pair_idx(place) = indexs[place];
    }

    public static void SetBattleCardUniqID(UserLegionInfo legion, int index, long uniq_id)
    {
        if ((uint)index >= SlotCount)
            return;
        legion.legion_pair_battle_card_uniqid(index) = uniq_id;
        if (uniq_id <= 0)
            legion.legion_pair_assist_card_uniqid(index) = 0;
    }

    /// <summary>Beside nobody the place stays empty.</summary>
    public static void SetAssistCardUniqID(UserLegionInfo legion, int index, long uniq_id)
    {
        if ((uint)index < SlotCount)
            legion.legion_pair_assist_card_uniqid(index) = legion.legion_pair_battle_card_uniqid(index) > 0 ? uniq_id : 0;
    }

    public static void SetOrderIndex(UserLegionInfo legion, int index, int pair_index)
    {
        if ((uint)index < OrderCount)
            legion.order_pair_idx(index) = (sbyte)pair_index;
    }

    /// <summary>Sends away assist cards that stand alone.</summary>
    public static void CheckAssistCardSetCond(UserLegionInfo legion) =>
        SetPairs(legion, GetBattleCardUniqIDsFull(legion), GetAssistCardUniqIDsFull(legion));

    /// <param name="legion">The legion.</param>
    /// <param name="src">A place in the order, or a slot.</param>
    /// <param name="dest">The other one.</param>
    /// <param name="is_challenge">In the midst of a dungeon only the order changes; before, it is the cards that change slots.</param>
    public static void SwapPair(UserLegionInfo legion, int src, int dest, bool is_challenge)
    {
        if (is_challenge)
        {
            var (first, second) = (GetOrderIndex(legion, src), GetOrderIndex(legion, dest));
            SetOrderIndex(legion, dest, first);
            SetOrderIndex(legion, src, second);
            return;
        }

        var (battle, assist) = (GetBattleCardUniqID(legion, src), GetAssistCardUniqID(legion, src));
        var (otherBattle, otherAssist) = (GetBattleCardUniqID(legion, dest), GetAssistCardUniqID(legion, dest));
        SetBattleCardUniqID(legion, dest, battle);
        SetAssistCardUniqID(legion, dest, assist);
        SetBattleCardUniqID(legion, src, otherBattle);
        SetAssistCardUniqID(legion, src, otherAssist);
    }

    /// <summary>
    /// Lets those step up who can still fight. Behind them come the defeated, first those who had been waiting. True when the order has
    /// changed.
    /// </summary>
    public static bool Sort(UserLegionInfo legion)
    {
        int[] places = [.. Enumerable.Range(0, GetLastIndex(legion) + 1).Where(place => IsMember(legion, place))];
        int[] slots = Array.ConvertAll(places, place => GetOrderIndex(legion, place));
        bool[] isDefeated = Array.ConvertAll(slots, slot => GetHp(legion, slot) == 0);
        if (Array.IndexOf(isDefeated, true) is var first && (first < 0 || Array.IndexOf(isDefeated, false, first) < 0))
            return false;
        int[] order =
        [
            .. slots.Where((_, i) => !isDefeated[i]),
            .. slots.Where((_, i) => isDefeated[i] && places[i] >= TeamCount),
            .. slots.Where((_, i) => isDefeated[i] && places[i] < TeamCount),
        ];
        for (int i = 0; i < places.Length; i++)
            SetOrderIndex(legion, places[i], order[i]);
        return true;
    }

    /// <summary>
    /// Closes the gaps among those who wait, and lets everybody step up in the order of the slots. True when somebody has moved.
    /// </summary>
    public static bool StuffUpAhead(UserLegionInfo legion)
    {
        int last = GetLastIndex(legion);
        int[] taken = [.. Enumerable.Range(TeamCount, last + 1 - TeamCount).Where(slot => GetBattleCardUniqID(legion, slot) != 0)];
        bool isMoved = taken.Where((slot, i) => slot != TeamCount + i).Any();
        if (isMoved)
        {
            int[] from = [.. Enumerable.Range(0, TeamCount), .. taken];
            int[] beyond = [.. Enumerable.Range(last + 1, GetSlotCount(legion) - last - 1)];
            var (battle, assist, hps) = (GetBattleCardUniqIDs(legion), GetAssistCardUniqIDs(legion), GetHps(legion));
            SetPairs(legion, Pack(battle), Pack(assist));
            SetHps(legion, Pack(hps));

            long[] Pack(long[] values) =>
                [.. from.Select(slot => values[slot]), .. new long[last + 1 - from.Length], .. beyond.Select(slot => values[slot])];
        }

        for (int slot = 0; slot < ShownCount; slot++)
            SetOrderIndex(legion, slot, GetBattleCardUniqID(legion, slot) != 0 ? slot : Nobody);
        return isMoved;
    }

    /// <summary>Each pair into its own slot, also behind a gap.</summary>
    private static void SetPairs(UserLegionInfo legion, long[] battle, long[] assist)
    {
        SetBattleCardUniqIDs(legion, battle);
        for (int slot = 0; slot < SlotCount; slot++)
            SetAssistCardUniqID(legion, slot, assist.ElementAtOrDefault(slot));
    }
}
