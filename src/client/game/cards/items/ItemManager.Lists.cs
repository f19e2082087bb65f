using Engine;
using proto;

namespace Paperlight;

/// <summary>
/// The lists that pages of items show, and how the player has sorted and filtered them. A list stays as it was built until it is
/// created again. Only the order of the torn pieces outlives the program.
/// </summary>
public partial class ItemManager
{
    public const string LIMIT_BREAK_SORT_KEY = "LimitBreakSortKey";

    /// <summary>In place of an item's id: the reward is a story.</summary>
    public const int CP_REWARD_STORY = -10;

    /// <summary>In place of an item's id: the reward is a voice.</summary>
    public const int CP_REWARD_VOICE = -20;

    public ItemSort itemSort = ItemSort.Common_ItemType;
    public ItemSortDir itemSortDir = ItemSortDir.Down;
    public ItemSort statusUpItemSort = ItemSort.StatusUp_GrowTarget;
    public ItemSortDir statusUpItemSortDir = ItemSortDir.Down;
    public ItemSort abilityItemSort = ItemSort.Ability_Name;
    public ItemSortDir abilityItemSortDir = ItemSortDir.Down;
    public ItemSort limitBreakItemSort = ItemSort.LimitBreak_Chara;
    public ItemSortDir limitBreakItemSortDir = ItemSortDir.Up;
    public ItemSort gradeItemSort = ItemSort.Common_Possession;
    public ItemSortDir gradeItemSortDir = ItemSortDir.Down;

    /// <summary>The <see cref="LimitBreakItemFillterBit"/> of what is hidden.</summary>
    public uint limitBreakFilterFlags;

    /// <summary>As the player typed it.</summary>
    public string limitBreakFilterName = "";

    public bool isLimitBreakFilterName;

    /// <summary>The <see cref="GrowItemFillterBit"/> of what is hidden.</summary>
    public uint gradeItemFilterFlags;

    /// <summary>What the player may use for the next grade; the page that offers it fills the list.</summary>
    public Lenient.List<UserItemInfo> gradeItemList = new();

    public Lenient.List<ItemData> itemDataList = new();
    public Lenient.List<StatusUpItemData> statusUpItemDataList = new();

    /// <summary>Stays empty: no item gives an ability.</summary>
    public Lenient.List<AbilityItemData> abilityItemDataList = new();

    public Lenient.List<LimitBreakItemData> limitBreakItemDataList = new();
    public Lenient.List<DismantleLimitBreakItemData> dismantleLimitBreakItemDataList = new();
    public Lenient.List<UseGradeItemData> useGradeItemDataList = new();

    /// <summary>Of how many kinds the player has chosen some.</summary>
    public int useGradeItemDataCount => useGradeItemDataList.Count(static entry => entry.useNum > 0);

    /// <summary>All that has no list of its own and has not expired.</summary>
    public void CreateItemDataList()
    {
        itemDataList.Clear();
        foreach (var info in itemInfoList ?? [])
        {
            if (GetShown(info) is { } item && IsGeneral(item) && !IsExpired(info))
                itemDataList.Add(Fill(new ItemData(), info, item));
        }
    }

    public void CreateStatusUpItemDataList()
    {
        statusUpItemDataList.Clear();
        foreach (var info in itemInfoList ?? [])
        {
            if (GetShown(info) is { type: ItemType.Statusup } item)
            {
                var entry = new StatusUpItemData { statusUpParam = GetStatusupParam(item), lv = item.material_lv, faction = item.faction };
                statusUpItemDataList.Add(Fill(entry, info, item));
            }
        }
    }

    public void CreateAbilityItemDataList() => abilityItemDataList.Clear();

    /// <summary>The torn pieces of each card.</summary>
    public void CreateLimitBreakItemDataList()
    {
        limitBreakItemDataList.Clear();
        foreach (var info in itemInfoList ?? [])
        {
            if (GetShown(info) is { type: ItemType.CardLimitBreak } item && CardContainerEx.Find(info.param) is { } card)
            {
                var side = CardId.IsBattle(card.key) ? CardType.BattleChara : CardType.AssistChara;
                var entry = new LimitBreakItemData { charaID = card.charaid, rarity = card.rarity, cardType = side, cardID = card.key };
                limitBreakItemDataList.Add(Fill(entry, info, item));
            }
        }
    }

    public void CreateUseGradeItemDataList()
    {
        useGradeItemDataList.Clear();
        foreach (var info in gradeItemList)
        {
            if (ItemContainer.instance.Get(info.itemid) is not { } item)
                continue;
            useGradeItemDataList.Add(new UseGradeItemData
            {
                itemInfo = info,
                description = item.description,
                statusup_param = item.type == ItemType.TradeStatusup ? UseGradeItemData.Trade : GetStatusupParam(item),
                is_battle = item.is_battle,
            });
        }
    }

    public void SortItemDataList() => ItemUtility.Sort(itemDataList, itemSort, itemSortDir);

    public void SortStatusUpItemDataList() => ItemUtility.SortStatusUpItem(statusUpItemDataList, statusUpItemSort, statusUpItemSortDir);

    /// <summary>Nothing to do while the list stays empty.</summary>
    public void SortAbilityItemDataList()
    {
    }

    public void SortLimitBreakItemDataList() =>
        ItemUtility.SortLimitBreakItem(limitBreakItemDataList, limitBreakItemSort, limitBreakItemSortDir);

    public void SortUseGradeItemDataList() => ItemUtility.SortUseGradeItem(useGradeItemDataList, gradeItemSort, gradeItemSortDir);

    public void FilterSortLimitBreakItemDataList()
    {
        string name = CharaUtility.GetFilterCharacterName(limitBreakFilterName);
        ItemUtility.FilterLimitBreakItem(ref limitBreakItemDataList, limitBreakFilterFlags, name);
        SortLimitBreakItemDataList();
    }

    public void FilterSortUseGradeItemDataList()
    {
        ItemUtility.FilterUseGradeItem(ref useGradeItemDataList, gradeItemFilterFlags);
        SortUseGradeItemDataList();
    }

    public void SaveFilterSortInfo() => Preferences.Set(LIMIT_BREAK_SORT_KEY, (int)limitBreakItemSort);

    public void LoadFilterSortInfo() =>
        limitBreakItemSort = (ItemSort)Preferences.GetInt(LIMIT_BREAK_SORT_KEY, (int)ItemSort.LimitBreak_Chara);

    public void SetDismantleLimitBreakItemDataList(Lenient.List<DismantleLimitBreakItemData> dismantleLimitBreakItemDataList) =>
        this.dismantleLimitBreakItemDataList = dismantleLimitBreakItemDataList;

    public DismantleLimitBreakItemData? GetDismantleLimitBreakItemData(int index) =>
        (uint)index < (uint)dismantleLimitBreakItemDataList.Count ? dismantleLimitBreakItemDataList.datas[index] : null;

    /// <summary>What the player has some of and what has a picture.</summary>
    private static ItemContainer.Item? GetShown(UserItemInfo info) =>
        info.num > 0 && ItemContainer.instance.Get(info.itemid) is { image: not 0 } item ? item : null;

    private static bool IsGeneral(ItemContainer.Item item) =>
        item.type is not (ItemType.None or ItemType.CardLimitBreak or ItemType.Statusup) && !item.IsCharaStatus();

    private static StatusupParam GetStatusupParam(ItemContainer.Item item) =>
        item.statusup_param == StatusupParam.None ? StatusupParam.SizeofStatusupParam : item.statusup_param;

    private static T Fill<T>(T entry, UserItemInfo info, ItemContainer.Item item) where T : ItemData
    {
        entry.info = info;
        entry.item = item;
        entry.num = info.num;
        entry.category = ItemUtility.GetCategory(item.type);
        return entry;
    }
}
