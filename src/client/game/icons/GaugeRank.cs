namespace Paperlight;

/// <summary>A rank and the total that reaches it: of the bond with a character, or of a card, where rarer cards need more.</summary>
/// <param name="rank">The first is 1.</param>
/// <param name="total">What it takes from the beginning on.</param>
/// <param name="rarity">That of the card; null for a bond.</param>
internal readonly record struct GaugeRank(int rank, long total, Rarity? rarity)
{
    /// <summary>None above the last.</summary>
    public GaugeRank? next => rarity is { } kind
        ? Create(CardManager.instance.GetCardRankData(rank + 1), kind)
        : Create(CharaRankContainer.instance.Get(rank + 1));

    public static GaugeRank? OfBond(int total) => Create(CharaRankContainer.instance.GetFromCp(total));

    public static GaugeRank? OfCard(long exp, Rarity rarity) => Create(CardManager.instance.GetCardRankData(exp, rarity), rarity);

    /// <summary>How much of the way to the next rank is done; nothing at the last.</summary>
    public float GetFill(long reached) =>
        next is { } goal && goal.total > total ? float.Clamp((float)(reached - total) / (goal.total - total), 0f, 1f) : 0f;

    private static GaugeRank? Create(CharaRankContainer.Item? row) => row is null ? null : new(row.key, row.totalExp, null);

    /// <summary>The table ends where totals are negative.</summary>
    private static GaugeRank? Create(CardRankContainer.Item? row, Rarity rarity) =>
        row is not { totalExp: >= 0 } ? null : new(row.key, (long)row.totalExp * CardManager.instance.GetExpRate(rarity) / 100, rarity);
}
