using System;
using System.Globalization;

namespace Paperlight;

/// <summary>Rules over items.</summary>
public static class ItemContainerEx
{
    private const int NoLimit = -1;
    private const int LimitLength = 19;

    public static bool IsCardLimitBreak(this ItemContainer.Item? item) => item is { type: ItemType.CardLimitBreak };

    /// <summary>One item of which there are many: pieces belong to a card, tickets to a grade.</summary>
    public static bool IsBound(this ItemContainer.Item? item) =>
        item.IsCardLimitBreak() || (item is not null && EnumGenEx.IsStatusupTicket(item.type));

    /// <summary>A strength that grows inside a character, and no thing to hold.</summary>
    public static bool IsCharaStatus(this ItemContainer.Item? item) =>
        item is { type: >= ItemType.CharaStatusHp and <= ItemType.CharaStatusEnemyDropExRateUp };

    /// <param name="item">The item.</param>
    /// <param name="param">The card that the piece belongs to.</param>
    public static bool IsBattleCardLimitBreak(this ItemContainer.Item? item, int param) =>
        item.IsCardLimitBreak() && CardId.IsBattle(param);

    /// <inheritdoc cref="IsBattleCardLimitBreak"/>
    public static bool IsAssistCardLimitBreak(this ItemContainer.Item? item, int param) =>
        item.IsCardLimitBreak() && CardId.IsAssist(param);

    /// <summary>When the item expires, in Unix seconds; -1 for never. It is written in the device's time, with any separators.</summary>
    public static long GetLimitTime(this ItemContainer.Item? item)
    {
        string text = item?.limitTm ?? "";
        if (text.Length < LimitLength)
            return NoLimit;
        string digits = text[..4] + text[5..7] + text[8..10] + text[11..13] + text[14..16] + text[17..19];
        return DateTime.TryParseExact(digits, "yyyyMMddHHmmss", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? UnixTime.ToUnixTime(time)
            : NoLimit;
    }

    public static ItemContainer.Item? FindType(int type) =>
        ItemContainer.instance == null ? null : Array.Find(ItemContainer.instance.items, item => (int)item.type == type);
}
