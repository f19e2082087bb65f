using System;
using System.Collections;
using Engine;
using Quarn;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>
/// Everything about a card: how it is now, or how it could be. <see cref="CardManager"/> opens it. Whatever changes is worked out into
/// <see cref="detail"/> first; all displays are filled from there.
/// </summary>
public partial class CharacterDetail : Page
{
    /// <summary>The ids of the cards through which the player can turn.</summary>
    public static Lenient.List<int> characterList = new();

    /// <summary>-1 for a card that is shown alone.</summary>
    public static int currentListIndex;

    public static ParamMode paramMode;

    /// <summary>The sheets, by <see cref="MenuTab"/>.</summary>
    public static readonly string[] MENU_NAMES = ["Status", "Skill", "LatentAbility", "AwakenSkill", "CombinationAwakening", "Profile"];

    private const int LowestRank = 1;

    /// <summary>Where the pieces lie that the card rises with.</summary>
    public TemplateLinker? lnk_Linker;

    public TemplateLinker[] lnk_AwakenSkillItem = [];

    private readonly Lenient.List<CharacterAwakenSkillItem> awakenSkillItem = new();
    private ItemIcon? itemIcon;
    private bool showProfile = true;
    private int event_topid;
    private DisplayMode displayMode;
    private readonly ShownCard shownCard = new();
    private readonly FavoriteMark favorite;
    private Detail detail = new();

    public CharacterDetail() => favorite = new(this);

    /// <summary>As what the cards are shown.</summary>
    public enum ParamMode
    {
        /// <summary>As they are.</summary>
        None = 0,

        /// <summary>As strong as they can be.</summary>
        Max = 1,

        /// <summary>And awakened as well as they can be.</summary>
        AwakenSkill = 2,
    }

    /// <summary>Where the player comes from. The last three show cards of lists, owned or not.</summary>
    public enum DisplayMode
    {
        Card = 0,

        /// <summary>Another player's card.</summary>
        OtherCard = 1,

        List = 2,
        Gacha = 3,
        CharaTrade = 4,
    }

    public enum MenuTab
    {
        Status = 0,
        Skill = 1,
        LatentAbility = 2,
        AwakenSkill = 3,
        CombinationAwakening = 4,
        Profile = 5,
        Max = 6,
    }

    /// <summary>Cards are shown as strong as they can be.</summary>
    public static bool isMaxParam
    {
        get => paramMode != ParamMode.None;
        set => paramMode = value ? ParamMode.AwakenSkill : ParamMode.None;
    }

    private static CardAwakenStatusParamContainer? AwakenSteps => CardAwakenStatusParamContainer.instance;

    private static int HighestCharaRank => PlayerData.Store?.server_const?.chara_rank_max ?? LowestRank;

    public bool isShowMaxButton => displayMode >= DisplayMode.List;

    public bool isShowProfile => showProfile && isShowMaxButton;

    private bool isBattleCard => shownCard.IsBattle;

    private bool isShowAwakenSkill => detail.isShowAwakenSkill;

    private bool isCombinationAwakening => detail.isCombinationAwakening;

    private bool enableAwakenStatus => detail.enableAwakenStatus;

    /// <summary>A new game begins without a list.</summary>
    internal static void Forget()
    {
        characterList = new();
        currentListIndex = 0;
        paramMode = ParamMode.None;
    }

    /// <summary>What the rank of a character adds to a stat.</summary>
    public static int GetCpBonus(int charaId, StatusupParam param) =>
        CardManager.instance.CpRewardStatusUp(CardManager.GetCharaRank(charaId), param);

    /// <summary>What the rank of its faction adds.</summary>
    public static int GetFactionBonus(int charaId, StatusupParam param) => CharaContainer.instance.Get(charaId) is { } chara
        ? CardManager.instance.GetFactionGrowStatusUp(chara.faction, param)
        : 0;

    /// <summary>Works the card out anew and shows it.</summary>
    public void Initialize()
    {
        Clear();
        SetupDetail();
        isLimitBreakChange = true;
        UpdateDisplay();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        for (int i = 0; i < tgl_Tabs.Length; i++)
        {
            string menu = MENU_NAMES[i];
            tgl_Tabs[i].ValueChanged = isOn =>
            {
                if (isOn)
                    OnToggleChange(menu);
            };
        }
    }

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        shownCard.Begin((CharacterType)ev.GetInt(0));
        displayMode = (DisplayMode)ev.GetInt(1);
        showProfile = ev.ints.Count <= 2 || ev.GetInt(2) != 0;
        event_topid = ev.GetInt(3);
        twn_AwakenSkillOff = TweenGroup.Find(go_AwakenSkillStatusBase, "change01");
        twn_AwakenSkillOn = TweenGroup.Find(go_AwakenSkillStatusBase, "change02");
        object? source = ev.objects.Count > 0 ? ev.objects.datas[0] : null;
        if (displayMode == DisplayMode.Card)
        {
            tgl_Tabs[(int)MenuTab.Status].IsOn = true;
            displayMode = shownCard.TakeSource(source);
        }

        if (isShowMaxButton)
        {
            twn_SwitchParams = GetGroups(go_SwitchParamBtn);
            twn_SwitchParams3 = GetGroups(go_SwitchParamBtn3);
        }

        ShowMenu(MENU_NAMES[(int)MenuTab.Profile]);
        if (source is null && characterList.Count > 0)
            UpdateListIndex(currentListIndex);
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        TemplateParts.TakeAll(awakenSkillItem, lnk_AwakenSkillItem);
        itemIcon = TemplateParts.Take<ItemIcon>(lnk_Linker);
        Initialize();
        UpdateCautionText();
        UpdateArrowButtons();
        var first = GetFirstMenu(ev.GetString(0));
        SetNowToggle((int)first);
        OnToggleChange(MENU_NAMES[(int)first]);
        return base.OnInitialize(ev);
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        UpdateDisplay();
        return base.OnReturn(ev);
    }

    private void SetupDetail()
    {
        detail = Appraisal.Of(shownCard, paramMode);
        UpdateBondText();
    }

    /// <summary>Who can have a card for its pieces reads first who it is.</summary>
    private MenuTab GetFirstMenu(string wanted)
    {
        bool isForSale = displayMode == DisplayMode.List && !CardManager.instance.isHave(detail.cardId)
            && CardUtility.ExchangeNeedMaterialNum(detail.rarity) is > 0 and var price && GetLimitBreakItemNum() >= price;
        bool isProfile = wanted.Length > 0 ? wanted == MENU_NAMES[(int)MenuTab.Profile] : isForSale;
        return isProfile ? MenuTab.Profile : MenuTab.Status;
    }

    private static TweenGroup[] GetGroups(SceneObject? button)
    {
        var groups = new System.Collections.Generic.List<TweenGroup>();
        if (button != null)
            button.GetAll(groups);
        return groups.ToArray();
    }
}
