using System;
using System.Collections.Generic;
using Engine;
using NeedItem = Paperlight.CardStatusRankNeedItemContainer.ContainerItem.Item;

namespace Paperlight;

/// <summary>
/// A grade has five nodes. Together they are worth a share of what the card grows from the grade before; a grade that is just
/// reached lacks them all.
/// </summary>
public static partial class CardStatus
{
    private const int NodeCount = 5;

    private static readonly HashSet<string> reportedFaults = new();

    /// <param name="card_id">The card.</param>
    /// <param name="status_rank">The grade.</param>
    /// <param name="limit_break_count">Makes no difference.</param>
    public static CardRealStatusRankInfo GetCardStatusRankInfo(int card_id, int status_rank, int limit_break_count) =>
        GetRankInfo(CardContainerEx.Find(card_id), status_rank);

    /// <summary>The stats of the five nodes of a grade, by its place in the list of grades; null for an unknown list.</summary>
    public static Lenient.List<StatusupParam>? GetStatuRankNodeParam(string statusTypeName, int rank)
    {
        var grades = CardStatusRankNeedItemContainer.instance.Get(statusTypeName)?.container.items ?? [];
        if ((uint)rank >= (uint)grades.Length)
            return null;
        var stats = new Lenient.List<StatusupParam>(NodeCount);
        foreach (int item in GetNodeItems(grades[rank]))
            stats.Add(GetStat(item));
        return stats;
    }

    internal static CardRealStatusRankInfo GetRankInfo(ICardRow? card, int grade)
    {
        if (card is null || PlayerData.Store?.server_const is not { } constants)
            return default;
        int place = grade - 1;
        var rates = CardStatusGrowRateContainer.instance.Get(card.statusGrowName)?.container.items ?? [];
        if ((uint)place >= (uint)rates.Length || GetStatuRankNodeParam(card.statusTypeName, place) is not { } stats)
            return Report($"Card {card.key} has no grade {grade} in \"{card.statusTypeName}\" and \"{card.statusGrowName}\".");
        Span<int> counts = stackalloc int[(int)StatusupParam.SizeofStatusupParam];
        foreach (var stat in stats)
        {
            if (stat is < StatusupParam.Str or > StatusupParam.Dex)
                return Report($"Grade {grade} of \"{card.statusTypeName}\" has a node without a stat.");
            counts[(int)stat]++;
        }

        // However many there are, each of them gives all of it.
        counts[(int)StatusupParam.Dex] = 1;
        var before = place > 0 ? rates[place - 1] : null;
        var nodes = new Lenient.List<CardRealStatusRankInfo.Node>(NodeCount);
        Span<bool> isMet = stackalloc bool[counts.Length];
        foreach (var stat in stats)
        {
            var partner = GetPartner(stat);
            int count = counts[(int)stat];
            bool isFirst = !isMet[(int)stat];
            isMet[(int)stat] = true;
            nodes.Add(new CardRealStatusRankInfo.Node
            {
                param = stat,
                value = GetShare(GetGrowth(stat), count, isFirst),
                sub_param = counts[(int)partner] == 0 ? partner : StatusupParam.None,
                sub_value = GetShare(GetGrowth(partner), count, isFirst),
            });
        }

        return new CardRealStatusRankInfo { rank = grade, node = nodes };

        int GetGrowth(StatusupParam stat)
        {
            int rate = GetRate(rates[place], stat) - (before is null ? 0 : GetRate(before, stat));
            int growth = (int)((float)GetBase(card, stat) * (float)rate * 0.0001f);
            return (int)((float)growth * ((float)constants.card_status_type_node_rate / 100f));
        }
    }

    /// <summary>The first node of a stat takes what is left over when several share its growth.</summary>
    private static int GetShare(int growth, int count, bool isFirst) => isFirst ? growth - growth / count * (count - 1) : growth / count;

    /// <summary>The stat that stands in for another when a grade has no node for that one.</summary>
    private static StatusupParam GetPartner(StatusupParam stat) => stat switch
    {
        StatusupParam.Str => StatusupParam.Inte,
        StatusupParam.Inte => StatusupParam.Str,
        StatusupParam.Vit => StatusupParam.Mind,
        StatusupParam.Mind => StatusupParam.Vit,
        _ => stat,
    };

    internal static int[] GetNodeItems(NeedItem grade) =>
        [grade.itemId1, grade.itemId2, grade.itemId3, grade.itemId4, grade.itemId5];

    private static StatusupParam GetStat(int item) => ItemContainer.instance.Get(item)?.statusup_param ?? StatusupParam.None;

    /// <summary>Tells of a fault in the tables once, however many cards have it.</summary>
    private static CardRealStatusRankInfo Report(string fault)
    {
        if (reportedFaults.Add(fault))
            Log.Error(fault);
        return default;
    }
}
