/*
 * Lists the presents the player owns, tells what one of them is worth to the favourite, and sends
 * them. SendPresent leaves presentList alone, so UpdatePresentList has to be called again once the
 * store has changed.
 */
using System;
using System.Collections.Generic;
using proto;

namespace Paperlight;

/// <summary>What the favourite can be given.</summary>
public partial class HomeManager
{
    public Lenient.List<UserItemInfo> presentList { get; } = new();

    public void UpdatePresentList()
    {
        presentList.Clear();
        foreach (var item in PlayerData.Store?.user_item ?? [])
        {
            // A range over ItemType, both ends included, so the order of that enum decides what is
            // a present. An unknown item gives null and fails the test.
            if (item.num > 0 && ItemContainer.instance.Get(item.itemid)?.type is >= ItemType.CharaPresentUnique
                and <= ItemType.CharaPresentEverybody)
                presentList.Add(item);
        }

        presentList.Sort(Comparer<UserItemInfo>.Create(static (a, b) => a.itemid.CompareTo(b.itemid)));
    }

    /// <summary>How much closer it brings the favourite to the player.</summary>
    public int GetCP(int itemid)
    {
        // An unknown item or favourite is worth 0.
        if (ItemContainer.instance.Get(itemid) is not { } item || CharaContainer.instance.Get(favoriteCharaID) is not { } chara)
            return 0;
        // Comes first, as a present meant for this very character has its own value in param3. For
        // anybody else it falls through to the rule below.
        if (item.type == ItemType.CharaPresentUnique && item.param2 == chara.key)
            return item.param3;
        // With param1 of 10, the favourite type brings 20 and another type 10. This is for a
        // single item, not for a number of them.
        return item.type == chara.favoriteItemType ? item.param1 * 2 : item.param1;
    }

    public void SendPresent(
        int itemid, int num, Action<UseCharaPresentItemReceiveData>? success,
        SocialsvProtoGen.RecvWarningCallback? warning) => SocialsvProtoGen.Send(
            new UseCharaPresentItemSendData { charaid = favoriteCharaID, use_itemid = itemid, use_item_num = num },
            answer => success?.Invoke(answer),
            warning);
}
