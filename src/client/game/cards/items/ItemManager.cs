using System;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The items that the player owns. Lists of them are built when a page asks; see <see cref="CreateItemDataList"/>.</summary>
public partial class ItemManager : SceneSingleton<ItemManager>
{
    private static readonly TimeSpan Soon = TimeSpan.FromDays(1);

    private readonly ItemCounts counts = new();
    private (ItemContainer? Items, int Id) piece;

    /// <summary>Null before there is a player.</summary>
    public DiffResultDataManagerGen.UserItemInfoList? itemInfoList => PlayerData.Store?.user_item;

    /// <summary>How much a player gets for items that make cards stronger.</summary>
    public int exchangeRate => PlayerData.Store?.server_const?.statusup_item_exchange_rate ?? 0;

    /// <summary>How much a player gets for such items while an event runs that gives more; 0 without one.</summary>
    public int eventExchangeRate
    {
        get
        {
            int rate = 0;
            foreach (var top in PlayerData.Store?.event_top_cache ?? [])
            {
                foreach (var raised in top.grade_item_rate_up_info ?? [])
                {
                    if (raised.event_info is { event_type: PyxEventType.ExchangeStatusupRateUp } info
                        && ScheduleSimpleEx.Available(info.schedule) && ScheduleSimpleEx.Available(top.main_schedule))
                        rate = raised.exchange_rate;
                }
            }

            return rate;
        }
    }

    public UserItemInfo? GetItem(long unique_id)
    {
        foreach (var item in itemInfoList ?? [])
        {
            if (item.uniqid == unique_id)
                return item;
        }

        return null;
    }

    /// <summary>Each in its place, also one that the player does not have.</summary>
    public UserItemInfo?[]? GetItems(long[]? unique_ids) =>
        unique_ids is { Length: > 0 } && itemInfoList is not null ? Array.ConvertAll(unique_ids, GetItem) : null;

    /// <summary>The player's first row of an item; null without one.</summary>
    public UserItemInfo? GetItemFromItemId(int item_id) => UserItemInfoListEx.FindItemByItemid(itemInfoList, item_id);

    /// <summary>What the player's item of that number is, or else the item of that id.</summary>
    public ItemContainer.Item? GetCardItem(long unique_id, int item_id) =>
        ItemContainer.instance.Get(GetItem(unique_id)?.itemid ?? item_id);

    /// <inheritdoc cref="GetHaveNum(ItemContainer.Item, int)"/>
    public int GetHaveNum(int item_id, int param) => GetHaveNum(ItemContainer.instance.Get(item_id), param);

    /// <summary>
    /// How many the player has. Of what a card rises with, and of tickets, only those count that belong to <paramref name="param"/>:
    /// the card, or the grade.
    /// </summary>
    public int GetHaveNum(ItemContainer.Item? item, int param) => item is null ? 0 : counts.Get(itemInfoList, item, param);

    /// <summary>All the experience that the player could give to a card.</summary>
    public long GetHaveExp() => counts.GetExp(itemInfoList);

    /// <summary>How many pieces the player has with which this card rises.</summary>
    public int GetHaveNumLimitBreak(int card_id) => GetHaveNum(GetLimitBreakItemID(), card_id);

    /// <summary>The item of which each card has pieces of its own; 0 when there is none.</summary>
    public int GetLimitBreakItemID()
    {
        if (piece.Items != ItemContainer.instance)
            piece = (ItemContainer.instance, ItemContainerEx.FindType((int)ItemType.CardLimitBreak)?.key ?? 0);
        return piece.Id;
    }

    public string GetLimitBreakItemName(int cardId, CardManager.CharacterType charaType) =>
        ItemUtility.GetLimitBreakItemName(cardId, charaType);

    public Rarity GetLimitBreakItemRarity(int cardId) => CardContainerEx.Find(cardId)?.rarity ?? Rarity.None;

    /// <summary>What one piece of a card is worth; -1 for a card that nobody knows.</summary>
    public int GetLimitBreakSellRateByCardId(int card_id) =>
        (PlayerData.Store?.server_const, CardId.IsEventChara(card_id), GetLimitBreakItemRarity(card_id)) switch
        {
            ({ } constants, true, Rarity.N) => constants.item_limit_break_event_sell_rate_n,
            ({ } constants, true, Rarity.R) => constants.item_limit_break_event_sell_rate_r,
            ({ } constants, true, Rarity.Sr) => constants.item_limit_break_event_sell_rate_sr,
            ({ } constants, true, Rarity.Ssr) => constants.item_limit_break_event_sell_rate_ssr,
            ({ } constants, true, Rarity.Ur) => constants.item_limit_break_event_sell_rate_ur,
            ({ } constants, false, Rarity.N) => constants.item_limit_break_sell_rate_n,
            ({ } constants, false, Rarity.R) => constants.item_limit_break_sell_rate_r,
            ({ } constants, false, Rarity.Sr) => constants.item_limit_break_sell_rate_sr,
            ({ } constants, false, Rarity.Ssr) => constants.item_limit_break_sell_rate_ssr,
            ({ } constants, false, Rarity.Ur) => constants.item_limit_break_sell_rate_ur,
            _ => -1,
        };

    /// <summary>The player owns something that is lost within a day.</summary>
    public bool IsProximityItem()
    {
        foreach (var item in itemInfoList ?? [])
        {
            if (item.num > 0 && item.limit_time is [var end, ..] && SvTime.Remain(end, out var remain) && remain < Soon)
                return true;
        }

        return false;
    }

    /// <summary>Its last second is over. Most items never end.</summary>
    private static bool IsExpired(UserItemInfo item) =>
        item.limit_time is [var end, ..] && !SvTime.Remain(end, out var remain) && remain < TimeSpan.Zero;
}
