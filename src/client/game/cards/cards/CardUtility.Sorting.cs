using System;
using System.Buffers;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>
/// Sorts cards. What is compared is worked out once for each card, as numbers that all sort upwards: a number that shall sort
/// downwards is inverted.
/// </summary>
public static partial class CardUtility
{
    /// <summary>What one sort kind adds at most.</summary>
    private const int ValuesOfSort = 3;

    /// <summary>The character and the card, by which all cards differ in the end.</summary>
    private const int LastValues = 2;

    /// <summary>
    /// Sorts in place by each kind in turn, and by character and card in the end; the player's cards of one kind keep their order.
    /// Nothing happens unless each kind has its direction.
    /// </summary>
    public static void Sort<T>(Lenient.List<T> list, CardSort[]? sorts, CardSortDir[]? sort_dirs, DeckType deck_type) where T : CardData
    {
        if (sorts is not [_, ..] || sort_dirs?.Length != sorts.Length || list.Count < 2)
            return;
        int width = sorts.Length * ValuesOfSort + LastValues;
        int count = list.Count;
        long[] values = ArrayPool<long>.Shared.Rent(count * width);
        long[] first = ArrayPool<long>.Shared.Rent(count);
        int used = 0;
        int[] order = new int[count];
        for (int i = 0; i < count; i++)
        {
            order[i] = i;
            used = CreateSortParam(list.datas[i], sorts, sort_dirs, deck_type, values.AsSpan(i * width, width));
            first[i] = values[i * width];
        }

        // Most cards differ in the first number already, and plain numbers are sorted fastest.
        Array.Sort(first, order, 0, count);
        Comparison<int> compare = (a, b) =>
        {
            int result = Compare(values.AsSpan(a * width, used), values.AsSpan(b * width, used));
            return result != 0 ? result : a - b;
        };
        for (int start = 0, end; start < count; start = end)
        {
            for (end = start + 1; end < count && first[end] == first[start];)
                end++;
            if (end - start > 1)
                order.AsSpan(start, end - start).Sort(compare);
        }

        ArrayPool<long>.Shared.Return(first);
        ArrayPool<long>.Shared.Return(values);
        var unsorted = list.AsSpan().ToArray();
        for (int i = 0; i < order.Length; i++)
            list.datas[i] = unsorted[order[i]];
    }

    /// <summary>Works out what a card is sorted by. All cards of one kind have equally many of these numbers.</summary>
    /// <returns>How many there are.</returns>
    public static int CreateSortParam(
        CardData card, ReadOnlySpan<CardSort> sorts, ReadOnlySpan<CardSortDir> sort_dirs, DeckType deck_type, Span<long> values)
    {
        int count = 0;
        for (int i = 0; i < sorts.Length; i++)
        {
            var dir = sort_dirs[i];
            if (GetAttackSkill(sorts[i]) is not 0 and var skill && card is BattleCardData battle)
                values[count++] = battle.item.attackSkillid == skill ? 0 : 1;
            if (GetSortValue(card, sorts[i], deck_type) is { } value)
                values[count++] = Direct(value, dir);
            if (IsStat(sorts[i]) && !(i + 1 < sorts.Length && (sorts[i + 1] == CardSort.Power || IsStat(sorts[i + 1]))))
                values[count++] = Direct(card.status.power, dir);
        }

        values[count++] = card.row.charaid;
        values[count++] = Direct(card.row.key, sort_dirs[^1]);
        return count;
    }

    /// <summary>Below 0 when the first card comes first; 0 for two of one kind.</summary>
    public static int Compare(ReadOnlySpan<long> values_a, ReadOnlySpan<long> values_b) => values_a.SequenceCompareTo(values_b);

    public static string GetSortDirName(CardSortDir dir) =>
        StringContainer.instance == null ? "" : StringContainer.instance.Get("sort_dir", dir == CardSortDir.Down ? 1 : 2);

    private static long Direct(long value, CardSortDir dir) => dir == CardSortDir.Up ? value : ~value;

    /// <summary>Strong cards strike and clever ones cast: who does comes first, whatever the direction.</summary>
    private static int GetAttackSkill(CardSort sort) => sort switch
    {
        CardSort.Str => PhysicalSkill,
        CardSort.Inte => MagicalSkill,
        _ => 0,
    };

    private static bool IsStat(CardSort sort) => sort is >= CardSort.Hp and <= CardSort.Dex;

    /// <summary>Null for what cards of this kind are not sorted by.</summary>
    private static long? GetSortValue(CardData card, CardSort sort, DeckType deckType) => (sort, card) switch
    {
        (CardSort.Available, _) => card.available,
        (CardSort.Rank, _) => card.rank,
        (CardSort.Grade, _) => card.grade,
        (CardSort.Rarity, _) => ((long)card.limitBreakCount << 32) + (int)card.row.rarity,
        (CardSort.BaseRarity, _) => (int)card.row.rarity,
        (CardSort.Power, _) => card.status.power,
        (CardSort.Selected, _) => IsSelected(card) ? 1 : 0,
        (CardSort.Hp, _) => card.status.hp,
        (CardSort.Str, _) => card.status.str,
        (CardSort.Inte, _) => card.status.inte,
        (CardSort.Vit, _) => card.status.vit,
        (CardSort.Mind, _) => card.status.mind,
        (CardSort.Dex, _) => card.status.dex,
        (CardSort.Time, _) => card.owned.uniqid,
        (CardSort.Element, _) => ~EnumGenEx.GetSortID(card.row.element),
        (CardSort.Arrow, BattleCardData) => BitConverter.SingleToInt32Bits(card.arrow),
        (CardSort.Challenged, _) => card.isChallenged && deckType == DeckType.EventRaid ? 1 : 0,
        (CardSort.ElementExBattle, BattleCardData) or (CardSort.ElementExAssist, AssistCardData) =>
            EnumGenEx.IsEx(card.row.element) ? 1 : 0,
        _ => null,
    };

    private static bool IsSelected(CardData card)
    {
        var type = card is AssistCardData ? CharacterType.Assist : CharacterType.Battle;
        return card.owned.exists && (DeckUtility.IsEditMode()
            ? DeckUtility.IsEditUseDeck(type, card.owned.uniqid, false)
            : DeckUtility.IsUseDeck(type, card.owned.uniqid, -1));
    }
}
