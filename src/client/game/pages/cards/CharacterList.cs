using System.Collections;
using Engine;
using Quarn;
using CharacterType = Paperlight.CardManager.CharacterType;
using InventoryType = Paperlight.CardInventoryManager.InventoryType;

namespace Paperlight;

/// <summary>
/// The album: all cards of one kind, as the player has sorted and filtered them. Opened from the profile it lets the player pick a
/// card, and goes back there with its id and kind.
/// </summary>
public class CharacterList : Page
{
    private const float Top = -1f;
    private const string StatusText = "character_inventory_status";

    /// <summary>How far the player has scrolled; -1 for not at all.</summary>
    public static float scrollbarValue = Top;

    public DynamicList lst_Items = null!;

    /// <summary>One tab for each kind.</summary>
    public SwitcherGroup tgl_ToggleGroup = null!;

    /// <summary>What is told below each card.</summary>
    public TextEx? txt_InfoLabel;

    public TextEx? txt_TotalInfo;
    public SceneObject? txt_CautionText;

    /// <summary>Says how many cards the filter hides, while it hides any.</summary>
    public SceneObject? go_Hidden;

    public TextEx? txt_Hidden;
    public SceneObject? go_BattleBadge;
    public SceneObject? go_AssistBadge;

    /// <summary>Has the next thing told.</summary>
    public SceneObject? go_ChangeButton;

    private static CardManager Cards => CardManager.instance;

    private static CardInventoryManager Inventory => CardInventoryManager.instance;

    private static bool IsPicker => Inventory.inventoryType == InventoryType.Profile;

    private static Lenient.List<CardInventoryManager.InventoryData> Shown =>
        Cards.currentCharacterType == CharacterType.Battle ? Inventory.battleInventoryDataList : Inventory.assistInventoryDataList;

    private static Lenient.List<int> ShownIds =>
        Cards.currentCharacterType == CharacterType.Battle ? Inventory.battleCardIdList : Inventory.assistCardIdList;

    internal static void Forget() => scrollbarValue = Top;

    /// <summary>Makes the list anew, from its top.</summary>
    public void InitList()
    {
        Inventory.CreateInventory();
        lst_Items.DestroyList();
        lst_Items.settings.itemCount = -1;
        UpdateList();
    }

    public void UpdateList()
    {
        bool isBattle = Cards.currentCharacterType == CharacterType.Battle;
        tgl_ToggleGroup.activeSwitcherIndex = (int)Cards.currentCharacterType;
        TemplateParts.Show(go_BattleBadge, false);
        TemplateParts.Show(go_AssistBadge, false);
        int count = Shown.Count;
        if (count == lst_Items.settings.itemCount)
        {
            lst_Items.UpdateAllItem(false);
        }
        else
        {
            lst_Items.Initialize(count);
            if (scrollbarValue != Top)
                StartRoutine(DoListUpdate(scrollbarValue));
        }

        TemplateParts.Write(txt_TotalInfo, $"{(isBattle ? Inventory.battleCharacterNum : Inventory.assistCharacterNum)}");
        TemplateParts.Show(txt_CautionText, count <= 0);
        int hidden = Inventory.GetHiddenNum(Cards.currentCharacterType);
        TemplateParts.Show(go_Hidden, hidden > 0);
        TemplateParts.Write(txt_Hidden, Utility.Text("character_inventory_hidden", 1, hidden));
    }

    public void UpdateChangeButton() => TemplateParts.Write(txt_InfoLabel, Utility.Text(StatusText, (int)Inventory.status + 1));

    /// <summary>Everything about the card in that place. From there the player can turn to all others in the list.</summary>
    public void OpenCharacterListDetails(int index) =>
        Cards.OpenCharacterCardDetails(CharacterDetail.DisplayMode.List, ShownIds, index, null, show_profile: true, is_maxparam: false);

    public void OpenCharacterListDetailsByCardId(int cardId) => OpenCharacterListDetails(ShownIds.IndexOf(cardId));

    /// <summary>The list has no length before its next frame.</summary>
    public IEnumerator DoListUpdate(float value)
    {
        yield return null;
        if (lst_Items.VerticalBar is { } bar)
            bar.Value = value;
    }

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        if (ev.page == "CharacterTop")
            scrollbarValue = Top;
        // The player may also come back to it from elsewhere.
        bool isPicker = ev.page == "ProfileTop" || hierarchyData!.name == ProfileTop.Picker;
        if (!isPicker)
            GlobalMenu.SetGlobalMenu(GlobalMenu.MenuType.Chara);
        Inventory.inventoryType = isPicker ? InventoryType.Profile : InventoryType.List;
        Inventory.LoadStatusInfo();
        Inventory.LoadFilterSortInfo();
        TemplateParts.Show(go_ChangeButton, !isPicker);
        if (ev.page is "CharacterTop" or "GlobalMenu")
            Cards.selectCharacterListType = CharacterType.Battle;
        Cards.currentCharacterType = Cards.selectCharacterListType;
        DeckManager.instance.deckType = DeckType.None;
        DeckManager.instance.deckTrinityType = DeckTrinityType.None;
        DeckManager.instance.legionType = LegionType.None;
        UpdateChangeButton();
        InitList();
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        if (ev.page == "CharacterTop")
        {
            Cards.currentCharacterType = CharacterType.Battle;
            scrollbarValue = Top;
            InitList();
        }

        if (Inventory.isDirty)
        {
            UpdateChangeButton();
            InitList();
        }

        return base.OnReturn(ev);
    }

    protected override void OnPageStart()
    {
        if (header is { } bar)
            (bar.help, bar.subTutorial) = (Header.Help.Character_CharacterList, Header.SubTutorial.CharacterList_Combi);
        lst_Items.Enabled = true;
        base.OnPageStart();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Tab":
                Cards.currentCharacterType = (CharacterType)ev.id;
                scrollbarValue = Top;
                Inventory.ShowSorted(Cards.currentCharacterType == CharacterType.Battle ? Inventory.sortBattle : Inventory.sortAssist);
                UpdateChangeButton();
                UpdateList();
                return true;
            case "Character":
                scrollbarValue = lst_Items.VerticalBar is { } bar ? bar.Value : Top;
                if (IsPicker && Inventory.GetInventoryData(ev.id)?.card is { owned.exists: true } card)
                {
                    Pick(card, ev);
                    return false;
                }

                Open(ev.id);
                return true;
            case "CharacterLong":
                // Until the page comes back, the finger that is still down must not scroll.
                lst_Items.Enabled = false;
                Open(ev.id);
                return true;
            case "ChangeInfo":
                Inventory.SwitchStatus();
                UpdateChangeButton();
                UpdateList();
                return true;
            default:
                return base.OnEvent(ev);
        }
    }

    private void Open(int index)
    {
        Cards.selectCharacterListType = Cards.currentCharacterType;
        OpenCharacterListDetails(index);
    }

    /// <summary>Whoever opened the page finds the card in the event that goes back.</summary>
    private static void Pick(CardData card, PageEvent ev)
    {
        Cards.currentCardId = card.row.key;
        ev.ints.Add(card.row.key);
        ev.ints.Add((int)Cards.currentCharacterType);
        ev.name = "[BACK]";
    }
}
