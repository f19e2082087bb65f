using System.Collections;
using System.Linq;
using cache;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Tells the player what they got, or what something is: a row for each, which scroll when there are many.</summary>
public class RewardMessage : CommonMessage
{
    private const int ShownRows = 3;

    public DynamicList? lst_Rewards;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        // The message empties the event, and takes further texts for those of its buttons.
        var rewards = GetRewards(ev);
        string[] messages = ev.strings.Count > 1 ? ev.strings.AsSpan()[1..].ToArray() : [];
        ev.strings.RemoveRange(1);
        var steps = base.OnInitialize(ev);
        if (lst_Rewards != null)
            Show(lst_Rewards, rewards, messages);
        return steps;
    }

    /// <summary>Openers give one reward or several, an item with its number, the icon that was touched, or only a card.</summary>
    private static RewardCommon[] GetRewards(PageEvent ev) => (ev.GetObject(2), ev.GetObject(3)) switch
    {
        _ when ev.GetObject(0) is ItemIcon icon => [new RewardCommon { type = icon._rewardType, id = icon.itemId, param1 = icon._param }],
        (RewardCommon[] several, _) => several,
        (RewardCommon only, _) => [only],
        (int item, int count) => [new RewardCommon { type = RewardType.Item, id = item, num = count }],
        _ when ev.id != 0 =>
            [new RewardCommon { type = CardId.IsBattle(ev.id) ? RewardType.BattleCard : RewardType.AssistCard, id = ev.id, num = 1 }],
        _ => [],
    };

    private void Show(DynamicList list, RewardCommon[] rewards, string[] messages)
    {
        var row = ((RectTransform)list.settings.itemTemplate!.Transform).Size;
        list.SceneObject.Get<LayoutElement>()!.PreferredHeight = row.Y * int.Min(rewards.Length, ShownRows);
        list.SceneObject.SetActive(rewards.Length > 0);
        Layout.Rebuild(RectTransform);
        // Without a scroll bar the rows have its room.
        if (rewards.Length <= ShownRows)
            list.settings.SetCustomItemSize(row with { X = list.RectTransform.Size.X });
        // Whatever nothing is said of tells what it is.
        messages = [.. messages,
            .. rewards.Skip(messages.Length).Select(static reward => CommonItemDetail.Describe(RewardCommonEx.ConvertSimple(reward)))];
        list.OnCreateItemCallback = (item, _, _, _) => (((CommonListItem)item).rewards, ((CommonListItem)item).messages) =
            (rewards, messages);
        DynamicListEx.Initialize(list, rewards.Length);
    }
}
