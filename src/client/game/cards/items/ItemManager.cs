using System;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The items that the player owns.</summary>
public partial class ItemManager : SceneSingleton<ItemManager>
{
    private static readonly TimeSpan Soon = TimeSpan.FromDays(1);

    /// <summary>The player's first row of an item; null without one.</summary>
    public UserItemInfo? GetItemFromItemId(int item_id)
    {
        foreach (var item in PlayerData.Store?.user_item ?? [])
        {
            if (item.itemid == item_id)
                return item;
        }

        return null;
    }

    /// <inheritdoc cref="GetHaveNum(ItemContainer.Item, int)"/>
    public int GetHaveNum(int item_id, int param) => GetHaveNum(ItemContainer.instance.Get(item_id), param);

    /// <summary>
    /// How many the player has. Of what a card rises with, and of tickets, only those count that belong to <paramref name="param"/>:
    /// the card, or the grade.
    /// </summary>
    public int GetHaveNum(ItemContainer.Item? item, int param)
    {
        if (item is null)
            return 0;
        bool isBound = item.type is ItemType.CardLimitBreak or ItemType.StatusupTicket or ItemType.StatusupTicketBattle
            or ItemType.StatusupTicketAssist or ItemType.StatusupTicketEvent;
        foreach (var held in PlayerData.Store?.user_item ?? [])
        {
            if (held.itemid == item.key && (!isBound || held.param == param))
                return held.num;
        }

        return 0;
    }

    /// <summary>How many pieces the player has with which this card rises.</summary>
    public int GetHaveNumLimitBreak(int card_id) => GetHaveNum(GetLimitBreakItemID(), card_id);

    /// <summary>The item of which each card has pieces of its own; 0 when there is none.</summary>
    public int GetLimitBreakItemID() =>
        Array.Find(ItemContainer.instance.items, static item => item.type == ItemType.CardLimitBreak)?.key ?? 0;

    /// <summary>The player owns something that is lost within a day.</summary>
    public bool IsProximityItem()
    {
        foreach (var item in PlayerData.Store?.user_item ?? [])
        {
            if (item.num > 0 && item.limit_time is [var end, ..] && SvTime.Remain(end, out var remain) && remain < Soon)
                return true;
        }

        return false;
    }

    /// <summary>Opens the details of the item whose icon sent the event.</summary>
    public void OpenItemDatail(PageEvent ev) => Log.Warning("Items have no page of details yet.");
}
