using System;
using cache;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>
/// Shows an item, or a reward of any kind, with how many there are. Say what it is with <see cref="SetParam(RewardSimple, bool)"/> or its
/// like, then <see cref="Load(Action)"/> the picture. Parts that the template lacks are skipped.
/// </summary>
public partial class ItemIcon : IconBase
{
    private const int Kept = -1;

    public SceneObject? go_Body;
    public SceneObject? go_Empty;
    public SceneObject? go_IconBG;
    public ImageEx? img_IconBG;
    public SplitAlphaImage? img_IconImage;
    public SplitAlphaImage? img_Stamp;
    public SceneObject? go_CardRoot;
    public CardIcon? cardIcon;
    public TextEx? txt_Num;
    public ButtonEx? btn_iconButton;
    public SceneObject? go_PurchaseLabel;

    /// <summary>The smallest amount that is told.</summary>
    public int ShowNumMin = 1;

    private bool isInitialized;
    private SplitAlphaImage? currentLoadImage;
    private ItemContainer.Item? item;
    private int num;

    /// <summary>What it is: an item, a card, a title and so on.</summary>
    public int itemId { get; private set; }

    public RewardType _rewardType { get; private set; }

    /// <summary>The card or grade that the item is for, among other things.</summary>
    public int _param { get; private set; }

    public bool isPurchase => IsShown(go_PurchaseLabel);

    private bool isCard => _rewardType is RewardType.BattleCard or RewardType.AssistCard;

    public void SetParam(RewardSimple? reward, bool isShowNum)
    {
        if (reward is not null)
            SetParam(reward.id, reward.type, isShowNum ? reward.num : 0, reward.param1);
    }

    public void SetParam(RewardCommon? reward, bool isShowNum)
    {
        if (reward is not null)
            SetParam(reward.id, reward.type, isShowNum ? reward.num : 0, reward.param1);
    }

    /// <param name="item_id">The item.</param>
    /// <param name="param">The card or grade that it is for; 0 for none.</param>
    /// <param name="item_num">How many there are.</param>
    public void SetParam(int item_id, int param, int item_num) => SetParam(item_id, RewardType.Item, item_num, param);

    /// <param name="item_id">What it is.</param>
    /// <param name="type">The kind of reward.</param>
    /// <param name="item_num">How many there are.</param>
    /// <param name="param">What else the kind needs to know; -1 keeps what it knows.</param>
    public virtual void SetParam(int item_id, RewardType type, int item_num, int param)
    {
        Initialize();
        (itemId, _rewardType, num) = (item_id, type, item_num);
        if (param != Kept)
            _param = param;
        item = type is RewardType.Item or RewardType.ItemStatusupTicket ? ItemContainer.instance.Get(item_id) : null;
        var special = type == RewardType.Stamp ? img_Stamp : isLimitBreakItem ? img_MeshImage : null;
        currentLoadImage = special != null ? special : img_IconImage;
        if (!isCard && cardIcon != null)
            cardIcon.Initialize();
        ShowLimitBreakRarity(true);
        UpdateParamUI();
    }

    /// <summary>Loads the picture. Until it is there, and when it cannot be had, its place is empty.</summary>
    public virtual void Load(Action? on_complete = null)
    {
        ShowBody(true);
        bool isUnknown = isLimitBreakItem && _rewardType == RewardType.Item && _param == 0;
        Show(go_UnknownIcon, isUnknown);
        if (isUnknown)
        {
            Show(currentLoadImage, false);
            on_complete?.Invoke();
        }
        else if (isCard && cardIcon != null)
        {
            LoadCard(cardIcon, on_complete);
        }
        else
        {
            Load(RewardManager.instance.GetRewardIconAssetPath(_rewardType, itemId, _param), true, on_complete);
            DecorateLimitBreak();
        }
    }

    /// <summary>Shows a picture of which nothing else is known.</summary>
    public void SetIconOnly(int icon_id)
    {
        Initialize();
        Show(go_UnknownIcon, false);
        currentLoadImage = img_IconImage;
        _param = icon_id;
        Load(LoadSupportUtility.GetItemIconAssetPath(icon_id), true);
    }

    public override void OnLoadComplete()
    {
        if (ShowIcon(currentLoadImage))
            UpdateParamUI();
    }

    /// <summary>A place without anything in it.</summary>
    public void ShowEmpty()
    {
        itemId = 0;
        ShowBody(false);
    }

    public void ShowBackGround(bool isShow)
    {
        Show(go_IconBG, isShow);
        if (!isShow)
            ShowLimitBreakRarity(false);
    }

    public void ShowPurchaseLabel(bool isShow) => Show(go_PurchaseLabel, isShow);

    public void SetNum(int _num)
    {
        num = _num;
        UpdateParamUI();
    }

    public void SetShowNumMin(int num) => ShowNumMin = num;

    public void SetInteractable(bool is_interactable)
    {
        if (btn_iconButton != null)
            btn_iconButton.Interactable = is_interactable;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!isInitialized)
            Initialize();
    }

    private void Initialize()
    {
        isInitialized = true;
        ClearIcon();
        Show(img_IconImage, false);
        Show(img_MeshImage, false);
        Show(img_Stamp, false);
        Show(go_CardRoot, false);
        Show(go_LimitBreakItemRoot, false);
        Show(txt_Num, false);
        ShowBody(true);
        ShowPurchaseLabel(false);
        ShowLimitBreakRarity(false);
        if (isLevelHiddenByCard)
            ShowStatusUpItemLv(true);
    }

    private void ShowBody(bool isFilled)
    {
        Show(go_Body, isFilled);
        Show(go_Empty, !isFilled);
    }

    private void LoadCard(CardIcon card, Action? on_complete) => card.Load(
        () =>
        {
            on_complete?.Invoke();
            if (!isCard)
                return;
            card.ShowArrow(true);
            card.ShowRarity(true, false, true);
            card.ShowElement(true);
            ShowStatusUpItemLv(false);
            isLevelHiddenByCard = true;
        },
        true);

    private void UpdateParamUI()
    {
        bool isCounted = !isCard && _rewardType != RewardType.Stamp && num >= ShowNumMin;
        Show(txt_Num, isCounted);
        if (isCounted && txt_Num != null)
            txt_Num.Content = Utility.Text("item_num", 4, num);
        Show(go_LimitBreakItemRoot, isLimitBreakItem && _param != 0);
        UpdateGrowth();
        if (cardIcon == null || !isCard || CardContainerEx.Find(_rewardType == RewardType.AssistCard, itemId) is not { } row)
            return;
        Show(go_CardRoot, true);
        if (row is BattleCardContainer.Item fighter)
            cardIcon.SetBattle(fighter);
        else if (row is AssistCardContainer.Item partner)
            cardIcon.SetAssist(partner);
    }
}
