using System;
using NeedItem = Paperlight.CardStatusRankNeedItemContainer.ContainerItem.Item;

namespace Paperlight;

/// <summary>What it takes to make the player's cards stronger.</summary>
public partial class CardManager
{
    /// <summary>The items that a grade takes; a grade of 0 means the present one. Null for an unknown grade.</summary>
    public NeedItem? GetCardStatusRankNeedItem(long uniqId, CharacterType type, int rank)
    {
        var (cardId, grade) = type == CharacterType.Battle
            ? GetCard(uniqId) is { } battle ? (battle.battle_cardid, battle.card_grow_status_rank) : default
            : GetAssistCard(uniqId) is { } assist ? (assist.assist_cardid, assist.card_grow_status_rank) : default;
        if (rank <= 0)
            rank = cardId == 0 ? 1 : grade;
        var grades = CardStatusRankNeedItemContainer.instance.Get(CardContainerEx.Find(cardId)?.statusTypeName ?? "");
        return grades is null ? null : Array.Find(grades.container.items, row => row.statusRank == rank);
    }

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
}
