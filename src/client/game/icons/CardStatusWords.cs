using System.Collections.Generic;
using static Paperlight.CardIcon;

namespace Paperlight;

/// <summary>What the lines below cards say. The words are kept, since cards come back all the time as a list scrolls.</summary>
internal static class CardStatusWords
{
    private const int MostKept = 4096;

    private static readonly Dictionary<(Status Status, long Value), string> kept = new();

    /// <summary>The texts that they are made of; others make other words.</summary>
    private static StringContainer? source;

    internal static string Get(Status status, long value)
    {
        if (!ReferenceEquals(source, StringContainer.instance) || kept.Count >= MostKept)
            kept.Clear();
        source = StringContainer.instance;
        if (!kept.TryGetValue((status, value), out string? words))
            kept[(status, value)] = words = Make(status, value);
        return words;
    }

    private static string Make(Status status, long value) => status switch
    {
        Status.Rank => Utility.Text("cardicon_rank", 1, value),
        Status.Grade => Utility.Text("cardicon_rank", 2, value),
        Status.AddDamage when value <= 0 => "",
        _ => Utility.Text("cardicon_status", (int)status - 2, value),
    };
}
