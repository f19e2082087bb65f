using System;
using Paperlight;

namespace Skit;

/// <summary>"random,[A],[B],[C],[D]": goes on below one of up to four labels. Those after an empty cell do not count.</summary>
public class RandomCmd() : Command("random")
{
    private const int MostLabels = 4;

    public override bool Exec(Reader reader)
    {
        var labels = reader.items.AsSpan(0, int.Min(reader.items.Length, MostLabels));
        int count = labels.IndexOf("");
        if (count < 0)
            count = labels.Length;
        if (count == 0)
            return false;
        JumpCmd.To(labels[Utility.Random(count)]);
        return true;
    }
}
