/*
 * Lets the player set filters, a name to look for and the sorting of the character list.
 * OnInitialize reads the current choices from HomeManager into the controls, and only "[YES]"
 * writes them back through Apply, so leaving any other way changes nothing there. The list itself
 * is not rebuilt here; whoever shows it has to do that afterwards.
 */
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.HomeManager;

namespace Paperlight;

/// <summary>Which characters can be chosen, and in which order.</summary>
public class HomeCoordinationListFilter : Page
{
    /// <summary>One for each <see cref="MyCharaFilter"/>.</summary>
    public ToggleEx[] tgl_Filter = [];

    public SceneObject?[] go_Filter = [];
    public SwitcherGroup tgl_SortPanel = null!;

    /// <summary>One for each <see cref="MyCharaSortType"/>.</summary>
    public SceneObject?[] go_Sort = [];

    public TextEx? txt_OrderText;
    public ToggleEx tgl_NameFilter = null!;
    public PyxInputFieldEx txt_FilterName = null!;

    /// <summary>
    /// The direction shown on the page; HomeManager gets it only in Apply.
    /// </summary>
    private CardSortDir sortDir;

    private static HomeManager Home => HomeManager.instance;

    /// <summary>Without its toggle there is no name to look for.</summary>
    public void OnNameToggleChanged(bool is_on)
    {
        if (!is_on)
            txt_FilterName.Text = "";
    }

    /// <summary>
    /// Typing turns the toggle on and emptying the field turns it off, so the two stay in step.
    /// </summary>
    public void OnNameInputValueChanged(string text) => tgl_NameFilter.IsOn = text.Length > 0;

    protected override void OnCreated()
    {
        base.OnCreated();
        txt_FilterName.ValueChanged += OnNameInputValueChanged;
        tgl_NameFilter.ValueChanged += OnNameToggleChanged;
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        // The text goes first, since a change of it can move the toggle; the stored state of the
        // toggle then has the last word.
        txt_FilterName.Text = Home.filterCharacterName;
        tgl_NameFilter.IsOn = Home.isCheckFilterCharacterName;
        UpdateDisplay();
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Reset":
                // Resets the filters and the name, but leaves the sort kind and direction alone.
                foreach (var toggle in tgl_Filter)
                    toggle.IsOn = false;
                tgl_NameFilter.IsOn = false;
                txt_FilterName.Text = "";
                return true;
            case "Sort":
                tgl_SortPanel.activeSwitcherIndex = ev.id;
                return true;
            case "Order":
                sortDir = sortDir == CardSortDir.Up ? CardSortDir.Down : CardSortDir.Up;
                UpdateSort();
                return true;
            case "[YES]":
                Apply();
                break;
        }

        return base.OnEvent(ev);
    }

    private void UpdateDisplay()
    {
        // Objects beyond the number of filters or sort kinds are hidden.
        for (int i = 0; i < go_Filter.Length; i++)
            TemplateParts.Show(go_Filter[i], i < (int)MyCharaFilter.sizeof_Filter);
        for (int i = 0; i < go_Sort.Length; i++)
            TemplateParts.Show(go_Sort[i], i < (int)MyCharaSortType.sizeof_Sort);
        sortDir = Home.sortDir;
        tgl_SortPanel.activeSwitcherIndex = (int)Home.sortChara;
        UpdateFilter();
        UpdateSort();
    }

    private void UpdateFilter()
    {
        // Toggle i stands for bit i: with flags 5, toggles 0 and 2 are on. Apply builds the number
        // the same way, so the order of the toggles must not change.
        for (int i = 0; i < tgl_Filter.Length; i++)
            tgl_Filter[i].IsOn = (Home.filterFlags & (1u << i)) != 0;
    }

    private void UpdateSort() => TemplateParts.Write(txt_OrderText, CardUtility.GetSortDirName(sortDir));

    private void Apply()
    {
        // Starts from zero, so that toggles now off lose their bits.
        Home.filterFlags = 0;
        for (int i = 0; i < tgl_Filter.Length; i++)
            Home.filterFlags |= tgl_Filter[i].IsOn ? 1u << i : 0u;
        // The switcher's index is used directly as the enum's number, so the panel must follow the
        // order of MyCharaSortType.
        Home.sortChara = (MyCharaSortType)tgl_SortPanel.activeSwitcherIndex;
        Home.sortDir = sortDir;
        Home.isCheckFilterCharacterName = tgl_NameFilter.IsOn;
        Home.filterCharacterName = tgl_NameFilter.IsOn ? txt_FilterName.Text : "";
    }
}
