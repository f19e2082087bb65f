using System;
using cache;
using Quarn;

namespace Paperlight;

/// <summary>Shows an item, or a reward of any kind, with how many there are.</summary>
public partial class ItemIcon : IconBase
{
    public SplitAlphaImage? img_IconImage;
    public TextEx? txt_Num;

    /// <summary>What it is: an item, a card, a title and so on.</summary>
    public int itemId { get; private set; }

    public RewardType _rewardType { get; private set; }

    /// <summary>The card or grade that the item is for, among other things.</summary>
    public int _param { get; private set; }

    public void SetParam(RewardSimple reward, bool isShowNum)
    {
        (itemId, _rewardType, _param) = (reward.id, reward.type, reward.param1);
        ClearLoadingIconPath();
        if (img_IconImage != null)
            img_IconImage.SceneObject.SetActive(false);
        if (txt_Num == null)
            return;
        txt_Num.SceneObject.SetActive(isShowNum && reward.num > 0);
        txt_Num.Content = Utility.Text("item_num", 4, reward.num);
    }

    /// <summary>Loads the picture. Until it is there, and when it cannot be had, the icon is empty.</summary>
    public void Load(Action? on_complete = null) =>
        Load(RewardManager.instance.GetRewardIconAssetPath(_rewardType, itemId, _param), true, on_complete);

    public override void OnLoadComplete()
    {
        if (iconSprite == null || img_IconImage == null)
            return;
        img_IconImage.spriteData = new ImageEx.SpriteData(iconSprite, iconAlpha);
        img_IconImage.SceneObject.SetActive(true);
    }
}
