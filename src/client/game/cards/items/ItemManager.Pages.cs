using System;
using System.Linq;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>What opens when the player touches an item.</summary>
public partial class ItemManager
{
    /// <summary>The item box whose contents are shown.</summary>
    public int itemBoxItemId;

    /// <summary>What the player may choose from it.</summary>
    public readonly Lenient.List<ItemBoxChooseInfo> ItemBoxDetailList = new();

    /// <summary>Opens the details of the item whose icon sent the event.</summary>
    public void OpenItemDatail(PageEvent? ev)
    {
        if (ev?.sender is not { } sender)
            return;
        var icon = sender.GetInParents<ItemIcon>(true);
        if (icon == null)
            icon = sender.GetInChildren<ItemIcon>(true);
        if (icon == null || (icon.itemId == 0 && icon._rewardType == RewardType.None))
            return;
        ev.objects.Clear();
        ev.objects.Add(icon);
        PageManager.instance.systemContext?.Change("CommonItemDetails", ev);
    }

    /// <summary>
    /// Asks what is in the box of the event's number, and lets the player choose. A box with one thing only asks whether to open it.
    /// </summary>
    public void OpenItemBoxDatail(PageEvent ev)
    {
        itemBoxItemId = ev.id;
        ItemBoxDetailList.Clear();
        ev.IncRefCount();
        SocialsvProtoGen.Send(
            new GetItemBoxDetailSendData { itemid = itemBoxItemId },
            data =>
            {
                ItemBoxDetailList.AddArray(data.chooses);
                if (ItemBoxDetailList.Count == 1)
                    ev.id = 0;
                if (ItemBoxDetailList.Count > 0)
                    PageManager.instance.mainContext?.Change(
                        ItemBoxDetailList.Count == 1 ? "ItemInventoryItemBoxCfm" : "ItemInventoryItemBox", ev);
                else
                    PageManager.instance.OpenSystemMessage(Utility.Text("item_box", 1));
                Release();
            },
            (_, text) =>
            {
                PageManager.instance.OpenSystemMessage(text);
                Release();
            });

        void Release()
        {
            var kept = (PageEvent?)ev;
            PageEvent.Release(ref kept);
        }
    }

    /// <summary>
    /// Offers the first item that the player has for an event's points, and tells when it was used. Without one the player reads what
    /// would help.
    /// </summary>
    public void OpenAddPointPopup(LimitedPointType type, int id, Action? cb)
    {
        const LimitedPointType Kind = LimitedPointType.EventTop;
        if (UserLimitedPointInfoListEx.FindPoint(PlayerData.Store?.user_limited_point, Kind, id) is not { } point)
            return;
        if (UserLimitedPointInfoEx.AddPointItem(point) is not { } item)
        {
            ShowHelpfulItems(point);
            return;
        }

        string change = Utility.Text("use_limit_point_item", 2, item.num, item.num - 1);
        PageManager.instance.OpenSystemItemUse(Utility.Text("use_limit_point_item", 1), change, item.itemid, yes =>
        {
            if (yes)
                SocialsvProtoGen.Send(
                    new UseLimitedPointItemSendData
                    {
                        limited_point_type = Kind, limited_point_type_id = id, use_itemid = item.itemid,
                        use_item_num = 1
                    },
                    _ => cb?.Invoke());
        });
    }

    /// <summary>
    /// Puts titles first, and those of guilds before all others. It is no total order: it only serves a sort that leaves equals where
    /// they are.
    /// </summary>
    public static int RewardSort(cache.RewardSimple a, cache.RewardSimple b)
    {
        if (b.type is RewardType.UserTitle or RewardType.UserTitleRanking)
            return IsUserTitle(a.type) ? 0 : 1;
        if (b.type == RewardType.UserTitleWithChara || IsUserTitle(a.type))
            return (b.type == RewardType.UserTitleWithChara).CompareTo(IsUserTitle(a.type));
        return IsGuildTitle(b.type).CompareTo(IsGuildTitle(a.type));
    }

    private static bool IsUserTitle(RewardType type) =>
        type is RewardType.UserTitle or RewardType.UserTitleWithChara or RewardType.UserTitleRanking;

    private static bool IsGuildTitle(RewardType type) => type is RewardType.GuildTitle or RewardType.GuildTitleRanking;

    private static void ShowHelpfulItems(UserLimitedPointInfo point)
    {
        var lines = from id in (point.add_point_itemids ?? []).Concat(point.add_extra_point_itemids ?? [])
                    let item = ItemContainer.instance.Get(id)
                    where item is not null
                    select $"{item.name} (id:{item.key})";
        PageManager.instance.OpenSystemScrollMessage(
            string.Join('\n', lines.Prepend(Utility.Text("use_limit_point_item", 3))), null, Utility.Text("use_limit_point_item", 4));
    }
}
