using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The classes of the arena league and the points that reach them. Codes between two classes may have no row.</summary>
public static class ArenaClassContainerEx
{
    private const int Lowest = (int)ArenaClassClass.Iron1;
    private const int Highest = (int)ArenaClassClass.Diamond5;

    public static ArenaClassContainer.Item? Get(this ArenaClassContainer? table, int group, int grade) =>
        table.Get(ArenaLeagueManager.MakeClass(group, grade));

    public static ArenaClassContainer.Item? GetNextClass(this ArenaClassContainer.Item? row) => Find(row, 1);

    public static ArenaClassContainer.Item? GetBeforeClass(this ArenaClassContainer.Item? row) => Find(row, -1);

    /// <summary>The way from this class to the next: 0 at its first point, 1 at the next one's, and beyond both.</summary>
    public static float GetPointPercent(this ArenaClassContainer.Item? row, int point) =>
        row is not null && row.GetNextClass() is { } next
            ? (float)(point - row.needClassPoint) / (next.needClassPoint - row.needClassPoint)
            : 0f;

    /// <summary>The highest class that these points reach, and never less than the first.</summary>
    public static ArenaClassContainer.Item? GetByPoint(this ArenaClassContainer? table, int point)
    {
        ArenaClassContainer.Item? reached = null;
        foreach (var row in table.Rows())
        {
            if (reached is not null && row.needClassPoint > point)
                break;
            reached = row;
        }

        return reached;
    }

    /// <summary>Writes a text in the colours of the class. What cannot be read changes nothing.</summary>
    public static void SetTextColor(this ArenaClassContainer.Item? row, TextEx? text)
    {
        if (row is null || text == null)
            return;
        if (Color.TryParse(row.textColor, out var color))
            text.Color = color;
        if (Color.TryParse(row.gradientColor, out var gradient))
            text.gradientColor = gradient;
    }

    private static ArenaClassContainer.Item? Find(ArenaClassContainer.Item? row, int step)
    {
        for (int code = (row?.key ?? 0) + step; row is not null && code is >= Lowest and <= Highest; code += step)
        {
            if (ArenaClassContainer.instance.Get(code) is { } found)
                return found;
        }

        return null;
    }
}
