using Engine;

namespace Paperlight;

/// <summary>
/// The scores at which a character cheers the runner on. Each step lies its own score above the one before; the first repeating
/// one, or else the last, follows itself for ever.
/// </summary>
public static class RungameScoreReachedContainerEx
{
    /// <summary>The highest step above the last score and up to this one, or 0.</summary>
    public static long GetReachedScore(this RungameScoreReachedContainer? table, long last_score, long score)
    {
        var step = FindStep(table.Rows(), score);
        return step.Score > last_score ? step.Score : 0;
    }

    /// <summary>The row of a reached step. A repeating one shows the characters of the rows before it in turn, in a copy.</summary>
    public static RungameScoreReachedContainer.Item? GetItem(this RungameScoreReachedContainer? table, long reached_score)
    {
        var rows = table.Rows();
        var step = FindStep(rows, reached_score);
        if (step.Index < 0)
            return null;
        var row = rows[step.Index];
        if (row.loop && step.Index > 0)
        {
            int shown = (int)((step.Round - 1) % step.Index);
            row = new RungameScoreReachedContainer.Item
            {
                key = row.key,
                score = row.score,
                charaid = rows[shown].charaid,
                pattern = row.pattern,
                loop = true,
            };
            Log.Warning($"RungameScoreReached: {reached_score} idx={shown} loop_cnt={step.Round}");
        }

        Log.Warning($"RungameScoreReached: {reached_score} key={row.key}");
        return row;
    }

    /// <summary>The last step that a score reaches: its row, its score, and how often the row has come.</summary>
    private static (int Index, long Score, long Round) FindStep(RungameScoreReachedContainer.Item[] rows, long score)
    {
        var reached = (Index: -1, Score: 0L, Round: 0L);
        for (int i = 0; i < rows.Length; i++)
        {
            var row = rows[i];
            if (row.score <= 0 || reached.Score + row.score > score)
                break;
            bool isEndless = row.loop || i == rows.Length - 1;
            long rounds = isEndless ? (score - reached.Score) / row.score : 1;
            reached = (i, reached.Score + rounds * row.score, rounds);
            if (isEndless)
                break;
        }

        return reached;
    }
}
