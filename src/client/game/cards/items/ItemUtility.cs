using System;

namespace Paperlight;

/// <summary>Rules over items: what they are called and worth, and how lists of them are sorted and filtered.</summary>
public static partial class ItemUtility
{
    /// <summary>The group in which screens show items of a type.</summary>
    public static int GetCategory(ItemType type) => type switch
    {
        ItemType.GachaTicket => 1,
        ItemType.DungeonSkip or ItemType.StorySkip => 2,
        ItemType.CardAddExp => 3,
        >= ItemType.CharaPresentUnique and <= ItemType.CharaPresentEverybody => 4,
        ItemType.EventPoint => 5,
        _ => 7,
    };

    /// <summary>What the shop gives for one. A grade ticket is worth more the higher its grade.</summary>
    public static int GetItemPrice(ItemContainer.Item? item, int param)
    {
        if (item is null)
            return 0;
        bool isGraded = param > 0 && EnumGenEx.IsStatusupTicket(item.type);
        return isGraded && PlayerData.Store?.server_const is { } constants ? param * constants.statusup_ticket_sell_rate : item.price;
    }

    /// <inheritdoc cref="GetItemName(ItemContainer.Item, int)"/>
    public static string GetItemName(int itemid, int param) => GetItemName(ItemContainer.instance.Get(itemid), param);

    /// <summary>Torn pieces are called after their card, tickets after their grade.</summary>
    /// <param name="item">The item; nothing has no name.</param>
    /// <param name="param">The card or the grade that it belongs to.</param>
    public static string GetItemName(ItemContainer.Item? item, int param)
    {
        if (item is null)
            return "";
        string own = item.type == ItemType.CardLimitBreak ? GetPieceName(param) : GetTicketName(item, param);
        return own.Length > 0 ? own : item.name;
    }

    public static string GetLimitBreakItemName(int card_id, CardManager.CharacterType character_type)
    {
        string character = CharaUtility.GetCharacterName(card_id, character_type);
        return character.Length > 0 ? Utility.Text("limit_break_item_name", 1, character) : "";
    }

    /// <summary>How many torn pieces a card becomes that the player has already.</summary>
    public static int GetLimitBreakDuplicateNum(Rarity rarity) => (PlayerData.Store?.server_const, rarity) switch
    {
        ({ } constants, Rarity.N) => constants.card_duplicate_limit_break_item_num_n,
        ({ } constants, Rarity.R) => constants.card_duplicate_limit_break_item_num_r,
        ({ } constants, Rarity.Sr) => constants.card_duplicate_limit_break_item_num_sr,
        ({ } constants, Rarity.Ssr) => constants.card_duplicate_limit_break_item_num_ssr,
        ({ } constants, Rarity.Ur) => constants.card_duplicate_limit_break_item_num_ur,
        _ => 0,
    };

    /// <inheritdoc cref="CardId.GetPieceMoney"/>
    public static RewardType GetLimitBreakMoneyType(int card_id) => CardId.GetPieceMoney(card_id);

    public static string GetSortDirName(ItemSortDir dir) => Utility.Text("sort_dir", dir == ItemSortDir.Down ? 1 : 2);

    private static string GetPieceName(int cardId)
    {
        if (CardId.IsBattle(cardId))
            return GetLimitBreakItemName(cardId, CardManager.CharacterType.Battle);
        return CardId.IsAssist(cardId) ? GetLimitBreakItemName(cardId, CardManager.CharacterType.Assist) : "";
    }

    /// <summary>Empty for everything but a ticket whose grade some card can reach.</summary>
    private static string GetTicketName(ItemContainer.Item item, int grade)
    {
        if (grade <= 0 || !EnumGenEx.IsStatusupTicket(item.type) || CardStatusRankContainer.instance.Get(grade) is not { } ranks)
            return "";
        var rarity = item.rarity == Rarity.None ? Rarity.N : item.rarity;
        int level = Array.Find(ranks.container.items, row => row.rarity == rarity)?.needCardRank ?? 0;
        return level > 0 ? Utility.Text("item_statusup_ticket", item.type - ItemType.StatusupTicket + 1, grade, level) : "";
    }
}
