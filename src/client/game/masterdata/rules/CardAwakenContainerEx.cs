/*
 * Tells which cards can be awakened and looks up what each step of an awakening gives. The steps
 * are nested: a type selects a container, and an index selects the step inside it. The best and
 * the least step come from one shared scan, which ranks steps by rarity first.
 */
using System;

namespace Paperlight;

/// <summary>Which cards can be awakened.</summary>
public static class CardAwakenStatusOpenContainerEx
{
    public static bool Find(this CardAwakenStatusOpenContainer? table, int cardid) => table.Get(cardid) is not null;
}

/// <summary>What the steps of an awakening give. The loaded table knows the best and the least of them.</summary>
public static class CardAwakenStatusParamContainerEx
{
    private const int LastLimitBreak = 6;

    public static CardAwakenStatusParamContainer.ContainerItem.Item? Get(
        this CardAwakenStatusParamContainer? table, int type, int awaken_idx) =>
        table.Get(type)?.container.Get(awaken_idx);

    /// <summary>
    /// A missing type or step gives 0.
    /// </summary>
    public static int Get(this CardAwakenStatusParamContainer? table, int type, int awaken_idx, int limit_break_count) =>
        table.Get(type, awaken_idx) is { } step ? GetRate(step, limit_break_count) : 0;

    /// <summary>
    /// Only a count of exactly 6 reads the last column; every other count, even 0, reads the one
    /// for 5.
    /// </summary>
    public static int GetRate(CardAwakenStatusParamContainer.ContainerItem.Item step, int limit_break_count) =>
        limit_break_count == LastLimitBreak ? step.paramLimitBreak6 : step.paramLimitBreak5;

    /// <summary>
    /// Pick scans the loaded instance, so the table passed in does not affect the result.
    /// </summary>
    public static CardAwakenStatusParamContainer.ContainerItem.Item? GetMax(this CardAwakenStatusParamContainer? table, int type) =>
        Pick(type, static (step, best) => Grade(step) > Grade(best));

    public static CardAwakenStatusParamContainer.ContainerItem.Item? GetMin(this CardAwakenStatusParamContainer? table, int type) =>
        Pick(type, static (step, least) => Grade(step) < Grade(least));

    public static bool IsMax(this CardAwakenStatusParamContainer? table, int type, int idx) => table.Get(type, idx) == table.GetMax(type);

    /// <summary>The steps after one index up to another.</summary>
    public static Lenient.List<int> GetList(this CardAwakenStatusParamContainer? table, int type, int from_idx, int to_idx)
    {
        var steps = new Lenient.List<int>();
        foreach (var step in table.Get(type)?.container.items ?? [])
        {
            // The start is excluded and the end included: from 2 to 4 gives the keys 3 and 4.
            if (step.key > from_idx && step.key <= to_idx)
                steps.Add(step.key);
        }

        return steps;
    }

    /// <summary>
    /// Rarity fills the upper 32 bits and so outweighs any index: rarity 2 with index 1 ranks above
    /// rarity 1 with index 9.
    /// </summary>
    private static long Grade(CardAwakenStatusParamContainer.ContainerItem.Item step) => ((long)step.rarity << 32) + step.rarity_idx;

    private static CardAwakenStatusParamContainer.ContainerItem.Item? Pick(
        int type, Func<CardAwakenStatusParamContainer.ContainerItem.Item, CardAwakenStatusParamContainer.ContainerItem.Item, bool> isBetter)
    {
        CardAwakenStatusParamContainer.ContainerItem.Item? picked = null;
        foreach (var step in CardAwakenStatusParamContainer.instance.Get(type)?.container.items ?? [])
        {
            // The first step is taken unasked; both callers compare strictly, so the earliest of
            // equal steps stays. Without steps the result is null.
            if (picked is null || isBetter(step, picked))
                picked = step;
        }

        return picked;
    }
}
