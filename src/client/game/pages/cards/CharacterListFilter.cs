/*
 * Lets the player choose filters, text searches and a sort order for the card lists. OnInitialize
 * derives the mode from the page that opened it, fills the text fields, and calls UpdateDisplay to
 * show the stored choices and hide what the mode does not offer. Until "[YES]" arrives, changes
 * live only in the controls and in sortDir; Apply then reads them back and stores them in the card
 * inventory. UpdateDisplay and Apply mirror each other, so a change to how one reads the flags
 * must be made in the other too.
 */
using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;
using CharacterType = Paperlight.CardManager.CharacterType;
using InventoryType = Paperlight.CardInventoryManager.InventoryType;

namespace Paperlight;

/// <summary>
/// Which cards the lists show, and in which order. Nothing is kept before the player agrees. It offers only what fits the list that it
/// was opened from; what it hides keeps its value.
/// </summary>
public partial class CharacterListFilter : Page
{
    /// <summary>By <see cref="Filter"/>.</summary>
    public SceneObject?[] go_Filter = [];

    /// <summary>
    /// On means "show these" for an ordinary filter and "only these" for a wish. An entry may be
    /// null.
    /// </summary>
    public ToggleEx?[] tgl_Filter = [];

    /// <summary>By <see cref="Sort"/>.</summary>
    public SwitcherGroup tgl_SortPanel = null!;

    public SceneObject?[] go_Sort = [];
    public TextEx? txt_OrderText;

    /// <summary>The filters, and the kinds of sorting below them.</summary>
    public SceneObject[] go_Contents = [];

    public SceneObject? go_TextFilterParent;

    /// <summary>By <see cref="TextFilter"/>.</summary>
    public SceneObject?[] go_TextFilters = [];

    /// <summary>
    /// A toggle and its input share an index and follow each other: typing switches the toggle on,
    /// and switching it off empties the text.
    /// </summary>
    public ToggleEx?[] tgl_TextFilters = [];
    public InputFieldEx?[] txt_TextFilters = [];

    /// <summary>
    /// Set in OnInitialize before anything is shown, because the offered rows and the choice
    /// between battle and assist sorting depend on it.
    /// </summary>
    private DisplayMode mode;
    /// <summary>
    /// The chosen direction, held here until Apply stores it.
    /// </summary>
    private CardSortDir sortDir;

    /// <summary>The height of the filters with all texts.</summary>
    private float keepFilterH;

    /// <summary>Which list it serves.</summary>
    public enum DisplayMode
    {
        /// <summary>
        /// The order matters: GetMode adds 1 or 2 to Battle or Assist to reach the list and raid
        /// variants, and UpdateFilter compares with &lt;=.
        /// </summary>
        Battle = 0,
        BattleList = 1,
        BattleRaid = 2,
        Assist = 3,
        AssistList = 4,
        AssistRaid = 5,
        CharacterBonus = 6,
        MotionViewer = 7,
    }

    private static CardInventoryManager Inventory => CardInventoryManager.instance;

    /// <summary>
    /// The motion viewer shares the sorting of battle cards; CharacterBonus falls to the assist
    /// side.
    /// </summary>
    private bool IsBattle => mode is DisplayMode.Battle or DisplayMode.BattleList or DisplayMode.BattleRaid or DisplayMode.MotionViewer;

    /// <summary>Shows what is stored.</summary>
    public void UpdateDisplay()
    {
        UpdateFilter();
        UpdateSort();
        uint flags = ConvCardManagerFilterFlagsToFilterFlags(Inventory.filterFlags);
        tgl_SortPanel.activeSwitcherIndex = ConvCardManagerSortToSort((int)(IsBattle ? Inventory.sortBattle : Inventory.sortAssist));
        sortDir = IsBattle ? Inventory.sortDirBattle : Inventory.sortDirAssist;
        // A toggle is on when its bit equals IsWish. With flags of 1, Red is off, Blue on and
        // Favorite off. Flags of 0 mean that nothing is filtered, and then every toggle is shown
        // off.
        for (int i = 0; i < tgl_Filter.Length; i++)
        {
            if (tgl_Filter[i] is { } toggle)
                toggle.IsOn = flags != 0 && (flags >> i & 1) != 0 == IsWish((Filter)i);
        }

        ShowOrder();
    }

    /// <summary>Offers the filters that make sense, and gives them the room that they need.</summary>
    public void UpdateFilter()
    {
        var list = Inventory.inventoryType;
        for (int i = 0; i < go_Filter.Length; i++)
        {
            Show(go_Filter[i], (Filter)i switch
            {
                Filter.LimitBreak => list == InventoryType.GrowList,
                Filter.Favorite => list is not (InventoryType.List or InventoryType.Profile),
                Filter.CharacterBonus or Filter.EventBonusTrue or Filter.EventBonusFalse => false,
                _ => true,
            });
        }

        bool hasSkills = list != InventoryType.Profile;
        // The comparisons rely on the order of DisplayMode: up to AssistRaid leaves out the bonus
        // page and the motion viewer, up to BattleRaid leaves out the assist modes too.
        for (int i = 0; i < go_TextFilters.Length; i++)
        {
            Show(go_TextFilters[i], (TextFilter)i switch
            {
                TextFilter.Name => list is InventoryType.List or InventoryType.Profile || mode == DisplayMode.MotionViewer,
                TextFilter.SkillExplan => hasSkills && mode <= DisplayMode.AssistRaid,
                _ => hasSkills && mode <= DisplayMode.BattleRaid,
            });
        }

        // Must come after the rows are shown or hidden, since it adds up the heights of the active
        // ones.
        FitTexts();
    }

    /// <summary>
    /// Only shows or hides rows; a stored sort whose row is hidden stays selected.
    /// </summary>
    public void UpdateSort()
    {
        for (int i = 0; i < go_Sort.Length; i++)
            Show(go_Sort[i], IsOffered((Sort)i));
    }

    public void OnNameToggleChanged(bool is_on) => OnToggleChanged(TextFilter.Name, is_on);

    public void OnSkillExplanToggleChanged(bool is_on) => OnToggleChanged(TextFilter.SkillExplan, is_on);

    public void OnSPExplanToggleChanged(bool is_on) => OnToggleChanged(TextFilter.SPExplan, is_on);

    public void OnNameInputValueChanged(string text) => OnInputValueChanged(TextFilter.Name, text);

    public void OnSkillExplanInputValueChanged(string text) => OnInputValueChanged(TextFilter.SkillExplan, text);

    public void OnSPExplanInputValueChanged(string text) => OnInputValueChanged(TextFilter.SPExplan, text);

    protected override void OnCreated()
    {
        base.OnCreated();
        // Measured once, before FitTexts first changes the height. Measuring it later would take
        // the hidden rows off again each time.
        keepFilterH = go_Contents.Length > 0 ? go_Contents[0].RectTransform.Size.Y : 0f;
        // Both arrays follow the order of TextFilter, since the loop pairs them with toggles and
        // inputs by index.
        Action<bool>[] toggled = [OnNameToggleChanged, OnSkillExplanToggleChanged, OnSPExplanToggleChanged];
        Action<string>[] typed = [OnNameInputValueChanged, OnSkillExplanInputValueChanged, OnSPExplanInputValueChanged];
        for (int i = 0; i < toggled.Length; i++)
        {
            if (GetToggle(i) is { } toggle)
                toggle.ValueChanged = toggled[i];
            if (GetInput(i) is { } input)
                input.ValueChanged = typed[i];
        }
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        mode = GetMode(ev.page);
        for (int i = 0; i < (int)TextFilter.sizeof_TextFilter; i++)
        {
            // The text goes in before the toggle, so the stored flag has the last word even if
            // setting the text makes its handler switch the toggle.
            if (GetInput(i) is { } input)
                input.Text = Inventory.textFilterTexts[i];
            if (GetToggle(i) is { } toggle)
                toggle.IsOn = (Inventory.textFilterFlags >> i & 1) != 0;
        }

        UpdateDisplay();
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Reset":
                // Resets the controls only; sorting and stored values stay. Off sets the bit of an
                // ordinary filter, so agreeing after this, with all sixteen toggles present, gives
                // page flags of 7167: bits 0 to 9, 11 and 12.
                foreach (var toggle in tgl_Filter)
                    SwitchOff(toggle);
                for (int i = 0; i < (int)TextFilter.sizeof_TextFilter; i++)
                {
                    SwitchOff(GetToggle(i));
                    if (GetInput(i) is { } input)
                        input.Text = "";
                }

                return true;
            case "Sort":
                tgl_SortPanel.activeSwitcherIndex = ev.id;
                return true;
            case "Order":
                // Any value other than Up and Down stays as it is.
                sortDir = sortDir switch
                {
                    CardSortDir.Down => CardSortDir.Up,
                    CardSortDir.Up => CardSortDir.Down,
                    _ => sortDir,
                };
                ShowOrder();
                return true;
            case "[YES]":
                // Breaks instead of returning, so the base page also gets the event once the
                // choices are stored.
                Apply();
                break;
        }

        return base.OnEvent(ev);
    }

    /// <summary>Keeps everything as it is chosen now. The lists see it when they come back.</summary>
    private void Apply()
    {
        // The reverse of UpdateDisplay: a bit is set for an ordinary filter that is off and for a
        // wish that is on. Only Red off and Favorite on gives 1 + 32768 = 32769. A missing toggle
        // leaves its bit at 0.
        uint flags = 0;
        for (int i = 0; i < tgl_Filter.Length; i++)
        {
            if (tgl_Filter[i] is { } toggle && toggle.IsOn == IsWish((Filter)i))
                flags |= 1u << i;
        }

        uint texts = 0;
        for (int i = 0; i < (int)TextFilter.sizeof_TextFilter; i++)
        {
            // A text counts only while its row is shown and its toggle is on. Otherwise its bit is
            // 0 and the stored text is emptied.
            bool isOn = IsShown(GetRow(i)) && GetToggle(i) is { IsOn: true };
            texts |= isOn ? 1u << i : 0;
            Inventory.textFilterTexts[i] = isOn && GetInput(i) is { } input ? input.Text : "";
        }

        Inventory.filterFlags = ConvFilterFlagsToCardManagerFilterFlags(flags);
        Inventory.textFilterFlags = ConvTextFilterFlagsToCardManagerTextFilterFlags(texts);
        var sort = (CardSort)ConvSortToCardManagerSort(tgl_SortPanel.activeSwitcherIndex);
        // Compares with the stored sort, so it has to run before the assignments below.
        if (sort != (IsBattle ? Inventory.sortBattle : Inventory.sortAssist))
            Inventory.ShowSorted(sort);
        if (IsBattle)
            (Inventory.sortBattle, Inventory.sortDirBattle) = (sort, sortDir);
        else
            (Inventory.sortAssist, Inventory.sortDirAssist) = (sort, sortDir);
        Inventory.SaveFilterSortInfo();
        // Adds its own bit and leaves other dirty bits as they are.
        Inventory.dirtyFlags |= (uint)CardInventoryManager.DirtyFlag.Inventory;
    }

    /// <summary>
    /// The two named openers fix the mode whatever the inventory says. Otherwise the card type
    /// gives the base and the list type the step: assist cards in the album are 3 + 1, AssistList.
    /// The album is checked first, so a raid deck type does not matter there.
    /// </summary>
    private static DisplayMode GetMode(string? opener)
    {
        if (opener is "MotionViewer" or "CharacterBonusInfo")
            return opener == "MotionViewer" ? DisplayMode.MotionViewer : DisplayMode.CharacterBonus;
        var mode = CardManager.instance.currentCharacterType == CharacterType.Battle ? DisplayMode.Battle : DisplayMode.Assist;
        return Inventory.inventoryType == InventoryType.List ? mode + 1
            : DeckManager.instance.deckType is DeckType.EventRaid or DeckType.EventRaidRescue ? mode + 2
            : mode;
    }

    /// <summary>
    /// A sort that is not named here is offered in every mode.
    /// </summary>
    private bool IsOffered(Sort sort) => sort switch
    {
        Sort.Hp or Sort.Dex => Inventory.inventoryType != InventoryType.List,
        Sort.BaseRarity => mode != DisplayMode.CharacterBonus,
        Sort.Available => mode is DisplayMode.BattleList or DisplayMode.AssistList,
        Sort.Selected => mode is DisplayMode.Battle or DisplayMode.BattleRaid or DisplayMode.Assist or DisplayMode.AssistRaid
            or DisplayMode.CharacterBonus,
        Sort.Time => mode is not (DisplayMode.BattleList or DisplayMode.AssistList),
        Sort.Arrow => IsBattle || mode == DisplayMode.CharacterBonus,
        Sort.CharacterBonusValue => mode == DisplayMode.CharacterBonus,
        _ => true,
    };

    /// <summary>The texts that are not offered leave no gap.</summary>
    private void FitTexts()
    {
        if (go_TextFilterParent == null || go_Contents.Length < 2)
            return;
        // With a full height of 600 and three rows of 40, of which one is shown, all is 120 and
        // shown is 40, so the filters get 600 - 80 = 520.
        float all = 0f;
        float shown = 0f;
        foreach (var row in go_TextFilters)
        {
            if (row == null)
                continue;
            all += row.RectTransform.Size.Y;
            shown += row.Active ? row.RectTransform.Size.Y : 0f;
        }

        go_TextFilterParent.SetActive(shown > 0f);
        SetHeight(go_TextFilterParent, shown);
        if (go_TextFilterParent.Get<VerticalLayoutGroup>() is { } lines)
        {
            // Switching the group off and on makes it lay out its rows again at the new height.
            lines.Enabled = false;
            lines.Enabled = true;
        }

        float height = keepFilterH - (all - shown);
        // With no row shown the whole text block is inactive, so the gap beside it goes as well.
        if (shown <= 0f && go_Contents[0].Get<VerticalLayoutGroup>() is { } blocks)
            height -= blocks.Spacing;
        SetHeight(go_Contents[0], height);
        if (go_Contents[0].Transform.Parent is { } content)
            SetHeight(content.SceneObject, height + go_Contents[1].RectTransform.Size.Y);
    }

    /// <summary>
    /// Switching on changes no text, so a toggle can be on while its input is empty.
    /// </summary>
    private void OnToggleChanged(TextFilter filter, bool isOn)
    {
        if (!isOn && GetInput((int)filter) is { } input)
            input.Text = "";
    }

    /// <summary>
    /// Deleting the last character switches the filter off again.
    /// </summary>
    private void OnInputValueChanged(TextFilter filter, string text)
    {
        if (GetToggle((int)filter) is { } toggle)
            toggle.IsOn = text.Length > 0;
    }

    private void ShowOrder() => Write(txt_OrderText, CardUtility.GetSortDirName(sortDir));

    /// <summary>
    /// Gives null for an index past the end, so a page with fewer text rows still works; the next
    /// two do the same.
    /// </summary>
    private SceneObject? GetRow(int index) => index < go_TextFilters.Length ? go_TextFilters[index] : null;

    private ToggleEx? GetToggle(int index) => index < tgl_TextFilters.Length ? tgl_TextFilters[index] : null;

    private InputFieldEx? GetInput(int index) => index < txt_TextFilters.Length ? txt_TextFilters[index] : null;

    private static void SwitchOff(ToggleEx? toggle)
    {
        if (toggle != null)
            toggle.IsOn = false;
    }

    /// <summary>
    /// Changes the height only and passes the current width back in.
    /// </summary>
    private static void SetHeight(SceneObject block, float height) =>
        block.RectTransform.SetSize(new Vector2(block.RectTransform.Size.X, height));
}
