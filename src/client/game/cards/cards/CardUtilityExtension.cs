using System;

namespace Paperlight;

/// <summary>Changes what a list is sorted by.</summary>
public static class CardUtilityExtension
{
    /// <summary>Puts one kind in the place of another; the place, or -1 when it was not there.</summary>
    public static int ChangeSortType(this CardSort[] sorts, CardSort before, CardSort after)
    {
        int place = Array.IndexOf(sorts, before);
        if (place >= 0)
            sorts[place] = after;
        return place;
    }

    public static bool IsFind(this CardSort[] sorts, CardSort sort) => Array.IndexOf(sorts, sort) >= 0;
}
