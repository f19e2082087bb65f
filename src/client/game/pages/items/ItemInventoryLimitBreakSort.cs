/*
 * Lets the player choose the order of the torn pieces and which of them are shown. OnInitialize
 * copies the saved choices from ItemManager into the controls, and until "[YES]" changes stay in
 * these controls and in sortIndex. Store then writes them back together and saves them. Filters
 * are kept the other way round from the toggles: a set bit means that a kind is hidden.
 */
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.ItemInventoryTop;

namespace Paperlight;

/// <summary>Which torn pieces the list shows, and by what they are sorted.</summary>
public class ItemInventoryLimitBreakSort : Page
{
    private const int Filters = (int)LimitBreakItemFillter.sizeof_Filter;

    /// <summary>On for what is shown.</summary>
    public Toggle[] tgl_Filter = [];

    /// <summary>By what can be sorted.</summary>
    public SceneObject[] toggles = [];

    public InputFieldEx txt_filterName = null!;
    public Toggle tgl_NameFilter = null!;

    private int sortIndex = -1;

    public void OnToggleChange(int index) => sortIndex = index;

    public void OnNameToggleChanged(bool isOn)
    {
        if (!isOn)
            txt_filterName.Text = "";
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        sortIndex = ItemSortChoices.Read(ListType.LimitBreak);
        ItemSortChoices.ShowToggles(ListType.LimitBreak, toggles, sortIndex, OnToggleChange);
        // Where nothing is hidden no filter is chosen.
        uint hidden = Items.limitBreakFilterFlags;
        // With hidden = 5 (binary 101) toggles 0 and 2 are off and toggle 1 is on.
        for (int i = 0; i < tgl_Filter.Length; i++)
            tgl_Filter[i].IsOn = hidden != 0 && (hidden & (1u << i)) == 0;
        tgl_NameFilter.IsOn = Items.isLimitBreakFilterName;
        txt_filterName.Text = Items.limitBreakFilterName;
        tgl_NameFilter.ValueChanged = OnNameToggleChanged;
        // Whoever types a name wants to look for it.
        txt_filterName.ValueChanged += name => tgl_NameFilter.IsOn |= name.Length > 0;
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            // Clears only the controls. The saved filters stay until "[YES]", and the chosen order
            // is not touched.
            case "Reset":
                foreach (var filter in tgl_Filter)
                    filter.IsOn = false;
                tgl_NameFilter.IsOn = false;
                txt_filterName.Text = "";
                return true;
            // Breaks instead of returning, so that the base page still gets the event once the
            // choices are stored.
            case "[YES]":
                Store();
                break;
        }

        return base.OnEvent(ev);
    }

    private void Store()
    {
        ItemSortChoices.Write(ListType.LimitBreak, sortIndex);
        uint hidden = 0;
        // Toggles that are on, off, on give 2 (binary 010): only the middle kind is hidden.
        for (int i = 0; i < Filters && i < tgl_Filter.Length; i++)
            hidden |= tgl_Filter[i].IsOn ? 0 : 1u << i;
        Items.limitBreakFilterFlags = hidden;
        Items.isLimitBreakFilterName = tgl_NameFilter.IsOn;
        Items.limitBreakFilterName = tgl_NameFilter.IsOn ? txt_filterName.Text : "";
        Items.SaveFilterSortInfo();
    }
}
