using System;
using proto;

namespace Paperlight;

/// <summary>Tickets that lift a card to a grade at once.</summary>
public partial class ItemManager
{
    public bool IsHaveStatusUpTicket()
    {
        foreach (var info in itemInfoList ?? [])
        {
            if (info.num > 0 && ItemContainer.instance.Get(info.itemid) is { } item && EnumGenEx.IsStatusupTicket(item.type))
                return true;
        }

        return false;
    }

    /// <summary>The player has a ticket for this card.</summary>
    public bool CanUseStatusUpTicket(UserBattleCardInfo? info) =>
        itemInfoList is { } items && items.Any(static (item, card) => CanUseStatusUpTicket(card, item), info);

    /// <inheritdoc cref="CanUseStatusUpTicket(UserBattleCardInfo)"/>
    public bool CanUseStatusUpTicket(UserAssistCardInfo? info) =>
        itemInfoList is { } items && items.Any(static (item, card) => CanUseStatusUpTicket(card, item), info);

    /// <summary>The ticket is for such cards, and for a higher grade than the card has.</summary>
    public static bool CanUseStatusUpTicket(UserBattleCardInfo? battle_info, UserItemInfo? item_info) =>
        battle_info is not null
            && CanUse(item_info, battle_info.battle_cardid, battle_info.card_grow_status_rank, ItemType.StatusupTicketAssist);

    /// <inheritdoc cref="CanUseStatusUpTicket(UserBattleCardInfo, UserItemInfo)"/>
    public static bool CanUseStatusUpTicket(UserAssistCardInfo? assist_info, UserItemInfo? item_info) =>
        assist_info is not null
            && CanUse(item_info, assist_info.assist_cardid, assist_info.card_grow_status_rank, ItemType.StatusupTicketBattle);

    /// <summary>The request that uses a ticket; null for one that the player does not have.</summary>
    public StatusupCardByTicketSendData? CreateStatusupCardByTicketSendData(
        long card_uniqid, CardManager.CharacterType chara_type, long ticket_uniqid) =>
        GetItem(ticket_uniqid) is not { } ticket ? null : new StatusupCardByTicketSendData
        {
            uniqid = card_uniqid,
            is_assist = (sbyte)(chara_type == CardManager.CharacterType.Battle ? 0 : 1),
            statusup_ticketid = ticket.itemid,
            grade = ticket.param,
        };

    /// <summary>What can be traded for materials of that level.</summary>
    public ItemContainer.Item? GetTradeStatusupMaterialContainingLevel(int lv) => Array.Find(
        ItemContainer.instance.items, item => item.type == ItemType.TradeStatusup && item.material_lv <= lv && lv <= item.material_lv_max);

    private static bool CanUse(UserItemInfo? info, int cardId, int grade, ItemType ofOtherSide) =>
        info is { num: > 0 } && grade < info.param
            && ItemContainer.instance.Get(info.itemid) is { } item && EnumGenEx.IsStatusupTicket(item.type) && item.type != ofOtherSide
            && (item.type != ItemType.StatusupTicketEvent || CardContainerEx.Find(cardId)?.obtain == CardObtainType.Event);
}
