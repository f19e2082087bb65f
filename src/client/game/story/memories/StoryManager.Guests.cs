using System.Collections.Generic;
using cache;
using Engine;
using proto;

namespace Paperlight;

/// <summary>The guests that can come along into a battle, and how the player has their list filtered and sorted. That is kept.</summary>
public partial class StoryManager
{
    private const int AllArrows = 15;

    public enum SortCategory
    {
        Level,
    }

    /// <summary>Given as bits, 1 shifted by the value.</summary>
    public enum ArrowFilter
    {
        Arrow0,
        Arrow1,
        Arrow2,
        Arrow3,
    }

    public ElementType elementFilter { get; set; }

    public Faction factionFilter { get; set; }

    public SortCategory sort { get; set; }

    public int sortDir { get; set; }

    public uint arrowFilter { get; set; }

    /// <summary>Who comes along.</summary>
    public GuestCommon? selectGuest { get; set; }

    /// <summary>The strongest first.</summary>
    public Comparer<GuestCommon> sortLevel { get; } =
        Comparer<GuestCommon>.Create(static (a, b) => b.battle_card_rank.CompareTo(a.battle_card_rank));

    /// <summary>The weakest first.</summary>
    public Comparer<GuestCommon> sortLevelReverse { get; } =
        Comparer<GuestCommon>.Create(static (a, b) => a.battle_card_rank.CompareTo(b.battle_card_rank));

    /// <summary>Those of the game itself, who have negative numbers, come before players.</summary>
    public Comparer<GuestCommon> sortAssistType { get; } =
        Comparer<GuestCommon>.Create(static (a, b) => (b.userid < 0).CompareTo(a.userid < 0));

    /// <summary>Keeps how the list is filtered and sorted.</summary>
    public void UpdateList()
    {
        Preferences.Set("AssistElementFilter", (int)elementFilter);
        Preferences.Set("AssistFactionFilter", (int)factionFilter);
        Preferences.Set("AssistSort", (int)sort);
        Preferences.Set("AssistSortDir", sortDir);
        Preferences.Set("AssistArrowFilter", (int)arrowFilter);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        elementFilter = (ElementType)Preferences.GetInt("AssistElementFilter");
        factionFilter = (Faction)Preferences.GetInt("AssistFactionFilter");
        sort = (SortCategory)Preferences.GetInt("AssistSort");
        sortDir = Preferences.GetInt("AssistSortDir");
        arrowFilter = (uint)Preferences.GetInt("AssistArrowFilter", AllArrows);
    }
}
