/*
 * Lets the player pick the order of the list whose type comes as the event's first number. The
 * pick stays in sortIndex and is written through ItemSortChoices only on the event that leads back
 * to the bag, so leaving in another way drops it.
 */
using System;
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.ItemInventoryTop;

namespace Paperlight;

/// <summary>By what the lists of things and of ink are sorted.</summary>
public class ItemInventorySort : Page
{
    public ToggleGroup? toggleGroup;

    /// <summary>One for each choice, with its words in it.</summary>
    public SceneObject[] toggles = [];

    private ListType listType;
    private int sortIndex = -1;

    public void OnToggleChange(int index) => sortIndex = index;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        listType = (ListType)ev.GetInt(0);
        sortIndex = ItemSortChoices.Read(listType);
        int shown = ItemSortChoices.ShowToggles(listType, toggles, sortIndex, OnToggleChange);
        // ShowToggles fills from the front, so the toggles from this place on have no words.
        foreach (var toggle in toggles.AsSpan(shown))
            toggle.SetActive(false);
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "ToItemInventoryTop")
            ItemSortChoices.Write(listType, sortIndex);
        return base.OnEvent(ev);
    }
}
