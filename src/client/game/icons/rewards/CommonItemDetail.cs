/*
 * When the page opens, it moves its panel to the half of the screen away from the event's sender,
 * then fills in icon, name, description and owned number. These come from the touched ItemIcon,
 * which has to be the event's first object; with anything else there, icon and texts are left as
 * they are. RewardMessage takes its descriptions from Describe as well.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using cache;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Tells what a touched item is, on the other side of the screen.</summary>
public class CommonItemDetail : Page
{
    /// <summary>Ids of what stands for something else, without a kind of its own.</summary>
    private const int Surprise = -10;

    private const int Several = -20;
    /// <summary>
    /// Caps only the number that is written: 1500000000 held shows as 999999999.
    /// </summary>
    private const long MostShown = 999999999;

    public ItemIcon? icn_Item;

    /// <summary>The panel, and where it stands.</summary>
    public Transform? t_Base;

    public Transform? t_RightPos;
    public Transform? t_LeftPos;
    public TextEx? txt_ItemName;
    public TextEx? txt_ItemInfo;

    /// <summary>How many the player has.</summary>
    public SceneObject? go_ItemNum;

    public TextEx? txt_ItemNum;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        SetPosition(ev);
        if (ev.GetObject(0) is ItemIcon touched)
            UpdateUI(new RewardSimple { type = touched._rewardType, id = touched.itemId, param1 = touched._param }, touched.isPurchase);
        return base.OnInitialize(ev);
    }

    /// <summary>There are no details about details.</summary>
    protected override bool OnEvent(PageEvent ev) => ev.name == "OpenItemDetail" || base.OnEvent(ev);

    /// <summary>What an item says of itself; for anything else what its kind is.</summary>
    internal static string Describe(RewardSimple reward) =>
        reward.type is RewardType.Item or RewardType.ItemStatusupTicket && ItemContainer.instance.Get(reward.id) is { } item
            ? item.description
            : RewardManager.instance.GetRewardDescription(reward);

    /// <summary>
    /// Without a sender or a panel nothing moves, and the page still opens.
    /// </summary>
    private void SetPosition(PageEvent ev)
    {
        if (ev.sender is not { } sender || t_Base == null)
            return;
        // On a screen 1000 wide, a sender at 300 lies below 500 and sends the panel right; one at
        // exactly 500 sends it left.
        bool isLeft = UISystemManager.instance.uiCamera.WorldToScreen(sender.Transform.Position).X < Screen.Width * 0.5f;
        t_Base.SetParent(isLeft ? t_RightPos : t_LeftPos, false);
        // Counts from the new parent, so it has to follow SetParent.
        t_Base.LocalPosition = Vector3.Zero;
    }

    private void UpdateUI(RewardSimple reward, bool isPurchase)
    {
        var manager = RewardManager.instance;
        int stand = reward.type != RewardType.None ? 0 : reward.id switch { Surprise => 1, Several => 2, _ => 0 };
        if (icn_Item != null)
            ShowIcon(icn_Item, reward, stand > 0, isPurchase);
        TemplateParts.Write(txt_ItemName, stand > 0 ? Utility.Text("reward_type_other", stand) : manager.GetRewardName(reward));
        if (txt_ItemInfo != null)
            txt_ItemInfo.Content = stand > 0 ? Utility.Text("reward_description_other", stand) : Describe(reward);
        long held = manager.GetRewardHaveNum(reward);
        // A negative count hides the number altogether, while 0 stays visible and is written in
        // red.
        TemplateParts.Show(go_ItemNum, held >= 0);
        if (held < 0 || txt_ItemNum == null)
            return;
        txt_ItemNum.Content = long.Min(held, MostShown).ToString(CultureInfo.InvariantCulture);
        txt_ItemNum.Color = held == 0 ? Const.UIColor.Red : Const.UIColor.Black;
    }

    private static void ShowIcon(ItemIcon icon, RewardSimple reward, bool isPictureOnly, bool isPurchase)
    {
        icon.ShowBackGround(reward.type != RewardType.Stamp);
        if (isPictureOnly)
        {
            icon.SetIconOnly(reward.param1);
        }
        else if (reward.type != RewardType.None)
        {
            icon.SetParam(reward, isShowNum: false);
            icon.Load(() => icon.ShowStatusUpTicket(false));
        }

        icon.ShowPurchaseLabel(isPurchase);
    }
}
