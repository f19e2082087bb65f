using System;
using Grade = Paperlight.CardStatusRankContainer.ContainerItem.Item;
using GrowRate = Paperlight.CardStatusGrowRateContainer.ContainerItem.Item;
using NeedItem = Paperlight.CardStatusRankNeedItemContainer.ContainerItem.Item;

namespace Paperlight;

/// <summary>
/// What it takes to make the player's cards stronger. Where a grade is asked for, 0 means the one that the card has; a card that the
/// player does not have counts as one of the first grade.
/// </summary>
public partial class CardManager
{
    private const int FirstGrade = 1;

    /// <summary>What a grade costs and which level it takes; null above the last.</summary>
    public Grade? GetCardStatusRank(long uniqId, CharacterType type, int rank)
    {
        var card = GetOwned(type, uniqId);
        return GetCardStatusRank(card.row?.rarity ?? Rarity.N, type, GetGrade(card, rank));
    }

    /// <summary>The items that a grade takes; null for an unknown grade.</summary>
    public NeedItem? GetCardStatusRankNeedItem(long uniqId, CharacterType type, int rank)
    {
        var card = GetOwned(type, uniqId);
        return GetCardStatusRankNeedItem(card.row?.statusTypeName ?? "", GetGrade(card, rank));
    }

    /// <summary>What each of the five steps of the card's grade makes stronger.</summary>
    public Lenient.List<StatusupParam>? GetCardStatusRankNode(long uniqId, CharacterType type)
    {
        var card = GetOwned(type, uniqId);
        var grades = CardStatusRankNeedItemContainer.instance.Get(card.row?.statusTypeName ?? "")?.container.items ?? [];
        int place = card.status_rank - FirstGrade;
        if ((uint)place >= (uint)grades.Length)
            return null;
        var steps = new Lenient.List<StatusupParam>();
        for (int step = 1; step <= GradeSteps; step++)
            steps.Add(ItemContainer.instance.Get(GetNeedItemId(grades[place], step))?.statusup_param ?? StatusupParam.None);
        return steps;
    }

    /// <summary>How much a card of this grade gains with each level.</summary>
    public GrowRate? GetCardStatusGrowRate(long uniqId, CharacterType type)
    {
        var card = GetOwned(type, uniqId);
        return GetCardStatusGrowRate(card.row?.statusGrowName ?? "", GetGrade(card, 0));
    }

    public StatusupParam GetNodeParamType(Lenient.List<StatusupParam> nodes, int index) => nodes.datas[index];

    /// <summary>Number 0 raises the grade, 1 to 5 are its five steps; 0 for any other.</summary>
    public int GetNeedItemId(NeedItem? item, int index) => (item, index) switch
    {
        ({ } row, 0) => row.rankupItemId,
        ({ } row, 1) => row.itemId1,
        ({ } row, 2) => row.itemId2,
        ({ } row, 3) => row.itemId3,
        ({ } row, 4) => row.itemId4,
        ({ } row, 5) => row.itemId5,
        _ => 0,
    };

    /// <summary>How many of <see cref="GetNeedItemId"/>.</summary>
    public int GetNeedItemNum(NeedItem? item, int index) => (item, index) switch
    {
        ({ } row, 0) => row.rankupNum,
        ({ } row, 1) => row.num1,
        ({ } row, 2) => row.num2,
        ({ } row, 3) => row.num3,
        ({ } row, 4) => row.num4,
        ({ } row, 5) => row.num5,
        _ => 0,
    };

    private static int GetGrade(OwnedCard card, int grade) => grade > 0 ? grade : card.exists ? card.status_rank : FirstGrade;

    private static Grade? GetCardStatusRank(Rarity rarity, CharacterType type, int grade)
    {
        if (grade > CardStatus.CardStatusRankMax(type))
            return null;
        foreach (var row in CardStatusRankContainer.instance.Get(grade)?.container.items ?? [])
        {
            if (row.rarity == rarity)
                return row;
        }

        return null;
    }

    private static NeedItem? GetCardStatusRankNeedItem(string statusTypeName, int grade)
    {
        foreach (var row in CardStatusRankNeedItemContainer.instance.Get(statusTypeName)?.container.items ?? [])
        {
            if (row.statusRank == grade)
                return row;
        }

        return null;
    }
}
