using System;

namespace Paperlight;

/// <summary>How many items the steps of a card's limit break need.</summary>
public static class CardLimitBreakCostContainerEx
{
    private const int LastStep = 5;

    public static int GetCost(this CardLimitBreakCostContainer.Item row, int limit_break_count) => limit_break_count switch
    {
        1 => row.needNum1,
        2 => row.needNum2,
        3 => row.needNum3,
        4 => row.needNum4,
        5 => row.needNum5,
        _ => 0,
    };

    /// <summary>What this step and all after it need.</summary>
    public static int GetNeedMaxCost(this CardLimitBreakCostContainer.Item row, int limit_break_count)
    {
        int sum = 0;
        for (int step = Math.Max(limit_break_count, 1); step <= LastStep; step++)
            sum += row.GetCost(step);
        return sum;
    }

    public static bool IsLimitBreak(this CardLimitBreakCostContainer.Item row, int limit_break_count, int have_num) =>
        limit_break_count > 0 && have_num >= row.GetCost(limit_break_count);
}
