/*
 * Shows one of the bag's three lists and the details of the chosen entry, and passes sorting,
 * selling and using on to other pages. The entries belong to ItemManager and are reached through
 * BagList for the static listType, which the rows and sort pages read too. A list has to be
 * created before it is arranged, and arranged before an entry is chosen by its index. Most changes
 * therefore end in Restart, which goes to the first entry, or in Continue, which keeps the place;
 * both call UpdateItemList and then SelectItem.
 */
using System.Collections;
using System.Globalization;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What is in the player's bag, in three lists, with the details of one thing beside them.</summary>
public partial class ItemInventoryTop : Page
{
    private const int None = -1;

    /// <summary>Shows the chosen thing.</summary>
    public TemplateLinker lnk_ItemIcon = null!;

    public DynamicList scr_ItemList = null!;
    public ButtonEx? btn_LimitBreakMultipleSellButton;
    public ButtonEx? btn_SortButton;
    public ButtonEx? btn_OrderButton;
    public Text txt_ItemName = null!;
    public Text txt_ItemDescription = null!;
    public Text? txt_SalePrice;
    public ButtonEx? btn_SaleButton;

    /// <summary>What there is to say only of ink, and only of torn pieces.</summary>
    public SceneObject? go_StatusupInfo;

    public SceneObject? go_LimitBreakInfo;
    public Text? txt_MaterialLevel;
    public Text? txt_GrowTarget;
    public Image[] img_Rarity = [];
    public Text? txt_Type;

    /// <summary>The details as a whole.</summary>
    public SceneObject go_ItemView = null!;

    public Text txt_ItemNum = null!;

    /// <summary>The direction of the list.</summary>
    public Text txt_Sort = null!;

    public SceneObject? go_limitBreakWarinig;
    public SceneObject? go_ItemlimitWarinig;
    public Text? txt_ItemlimitWarinig;

    /// <summary>One for each list.</summary>
    public Toggle[] toggles = [];

    public TemplateLinker? lnk_RewardTypeIcon;
    public SceneObject go_NoItemText = null!;
    public SceneObject go_NoItemSelectText = null!;
    public Text? txt_SaleButton;
    public Text? txt_SaleLabel;

    /// <summary>All about the price.</summary>
    public SceneObject? go_SellPrice;

    /// <summary>Opens a box; seen only where one is chosen.</summary>
    public ButtonEx? btn_UseButton;

    private ItemIcon itemIcon = null!;
    /// <summary>
    /// A place in the list as it is arranged now, or None. Arranging or rebuilding the list can put
    /// another entry there, so SelectItem has to follow each time.
    /// </summary>
    private int selectIndex = None;

    public enum ListType
    {
        Item,
        StatusUp,
        LimitBreak,
    }

    /// <summary>The list that is shown. The sort pages and the list's items go by it.</summary>
    public static ListType listType { get; set; }

    /// <summary>The chosen entry; null without one.</summary>
    private ItemData? Selected => GetEntry(selectIndex);

    /// <summary>
    /// Does nothing for the list that is already shown, which would otherwise lose its place and
    /// its chosen entry.
    /// </summary>
    public void OnToggle(ListType type)
    {
        if (type == listType)
            return;
        listType = type;
        Restart();
    }

    /// <summary>Shows an entry's details. A place without one leaves nothing chosen.</summary>
    public void SelectItem(int index)
    {
        // GetEntry gives null for an index outside the list, so -1 or the 0 of an empty list ends
        // as None.
        selectIndex = GetEntry(index) is null ? None : index;
        if (Selected is { } entry)
            ShowDetails(entry);
        // Each row compares its own index again, so the mark leaves the old row and appears on the
        // new one without the icons being loaded again.
        foreach (var item in scr_ItemList.GetItemList())
            ((ItemListItem)item).ShowSelected();
    }

    /// <summary>Sorts the list as the player wants it and shows it anew, from its beginning or where it is now.</summary>
    public void UpdateItemList(bool isFromTop)
    {
        // Comes before the count and the rows, because rows find their entries by index in the
        // arranged list.
        List.Arrange(Items);
        int count = CountEntries();
        txt_Sort.Content = ItemUtility.GetSortDirName(List.Direction(Items));
        scr_ItemList.settings.isRepositionWhenInitialize = isFromTop;
        scr_ItemList.Initialize(count);
        go_NoItemText.SetActive(count == 0);
        go_ItemView.SetActive(count > 0);
        go_NoItemSelectText.SetActive(count == 0);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        // The icon can be taken from its template only once that has been instantiated, and
        // ShowDetails needs it as soon as Restart runs.
        while (!lnk_ItemIcon.isInstantiated)
            yield return null;
        itemIcon = TemplateParts.Take<ItemIcon>(lnk_ItemIcon)!;
        listType = (ListType)ev.id;
        // The function reads selectIndex when a row asks, not when the row is made, so rows follow
        // later choices. It has to be set before Restart creates rows.
        scr_ItemList.OnCreateItemCallback = (item, _, _, _) => ((ItemListItem)item).isSelected = index => index == selectIndex;
        for (int i = 0; i < toggles.Length; i++)
        {
            // A variable of its own for each round. Had the handler captured i, every toggle would
            // see the value that i has after the loop.
            var type = (ListType)i;
            toggles[i].SetSilently(type == listType);
            toggles[i].ValueChanged = isOn =>
            {
                if (isOn)
                    OnToggle(type);
            };
        }

        // All three lists are made here, so changing between them needs only a Restart. The saved
        // sort information has to be loaded before that too, as UpdateItemList goes by it.
        CreateAllLists();
        Items.LoadFilterSortInfo();
        Restart();
        yield return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        GlobalMenu.SetGlobalMenu(GlobalMenu.MenuType.Menu);
        base.OnPageStart();
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        bool isBack = ev.name == "[BACK]";
        switch (ev.page)
        {
            // Using a thing rebuilds all lists, not only the shown one. A "[BACK]" from these
            // pages changes nothing and leaves the list alone.
            case "ItemInventoryItemBoxCfm" or "ItemInventoryUse" when !isBack:
                CreateAllLists();
                Restart();
                break;
            // The condition belongs to this label only: coming back from a sort page by "[BACK]"
            // skips the rebuild, while coming back from the sale page does it either way.
            case "ItemInventoryLimitBreakSort" or "ItemInventorySort" when !isBack:
            case "ItemInventorySale":
                List.Create(Items);
                Restart();
                break;
            // After a sale the list is rebuilt but not scrolled to its beginning, so that the
            // player can go on selling from the same place.
            case "ItemInventorySold" or "ItemInventoryLimitBreakSold" or "ItemInventoryLimitBreakMultipleSold":
                List.Create(Items);
                Continue();
                break;
            case "CharaExchange":
                Items.CreateItemDataList();
                Items.CreateLimitBreakItemDataList();
                Continue();
                break;
        }

        return base.OnReturn(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "SelectItem":
                SelectItem(ev.id);
                return true;
            // The event is changed and then left to the base page. ItemInventorySort reads the
            // added list type with GetInt(0).
            case "ToSort":
                if (listType == ListType.LimitBreak)
                    ev.name = "ToLimitbreakSort";
                ev.ints.Add((int)listType);
                break;
            case "OnOrderButton":
                // A reference into the stored setting, so the assignment changes the setting
                // itself. A plain local would lose the new direction, and Restart would sort as
                // before.
                ref var direction = ref List.Direction(Items);
                direction = direction == ItemSortDir.Up ? ItemSortDir.Down : ItemSortDir.Up;
                Restart();
                return true;
            // With nothing chosen the event ends here and no sale page opens. The next case can
            // therefore use Selected without a check.
            case "ToSale" when Selected is null:
                return true;
            case "ToSale":
                ev.id = Selected.item!.key;
                // The sale page gets the item's key as id and, except for ink, one more number:
                // the card of a torn piece or the param of another item.
                if (listType != ListType.StatusUp)
                    ev.ints.Add(Selected is LimitBreakItemData piece ? piece.cardID : Selected.info!.param);
                break;
            // Only a chosen box in the item list is handled here; otherwise the event goes on to
            // the base page.
            case "ToUse" when listType == ListType.Item && Selected?.item is { type: ItemType.ItemBox } box:
                ev.id = box.key;
                Items.OpenItemBoxDatail(ev);
                return true;
        }

        return base.OnEvent(ev);
    }

    private void Restart()
    {
        UpdateItemList(true);
        SelectItem(0);
    }

    /// <summary>Stays where it was, as far as there is still something.</summary>
    private void Continue()
    {
        int index = selectIndex;
        UpdateItemList(false);
        // If the last of five entries was chosen (index 4) and is gone, min(4, 3) chooses the new
        // last one. An empty list gives -1, and so None.
        SelectItem(int.Min(index, CountEntries() - 1));
    }

    private void ShowDetails(ItemData entry)
    {
        var item = entry.item!;
        // The number 0 keeps the count off the icon, as it is written in txt_ItemNum.
        SetIcon(itemIcon, entry, 0);
        txt_ItemName.Content = entry.GetName();
        txt_ItemDescription.Content = item.description;
        txt_ItemNum.Content = Write(entry.num);
        TemplateParts.Write(txt_SalePrice, Write(entry.GetPrice()));
        TemplateParts.Show(go_StatusupInfo, item.type == ItemType.Statusup);
        TemplateParts.Show(go_LimitBreakInfo, entry is LimitBreakItemData);
        TemplateParts.Show(btn_UseButton, item.type == ItemType.ItemBox);
        // Has to come after the common texts, because ShowPiece replaces the name written above
        // with one made from the card and its kind.
        if (entry is LimitBreakItemData piece)
            ShowPiece(piece);
        else if (entry is StatusUpItemData ink)
            ShowInk(ink);
    }

    private void ShowPiece(LimitBreakItemData piece)
    {
        var kind = piece.isBattle ? CardManager.CharacterType.Battle : CardManager.CharacterType.Assist;
        txt_ItemName.Content = Items.GetLimitBreakItemName(piece.cardID, kind);
        TemplateParts.Write(txt_Type, Utility.Text("card_type", (int)kind));
        CardManager.instance.SetRarityImage(img_Rarity, piece.rarity, 0, false);
    }

    private void ShowInk(StatusUpItemData ink)
    {
        TemplateParts.Write(txt_MaterialLevel, Write(ink.lv));
        if (txt_GrowTarget != null)
            txt_GrowTarget.Content = Utility.Text("statusup_param", (int)ink.statusUpParam);
    }

    /// <summary>
    /// Uses the invariant culture, so numbers look the same whatever the device's region is.
    /// </summary>
    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);
}
