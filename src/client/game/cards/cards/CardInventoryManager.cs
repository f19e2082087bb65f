using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The lists of cards, as the player has sorted and filtered them.</summary>
public partial class CardInventoryManager : SceneSingleton<CardInventoryManager>
{
    /// <summary>The <see cref="DirtyFlag"/> of what has to be listed anew.</summary>
    public uint dirtyFlags = (uint)DirtyFlag.All;

    /// <summary>Where the sorting and filtering of each list is kept.</summary>
    private static readonly string[] preferenceKeys =
    [
        "cardlist_status", "cardlist_sort_battle", "cardlist_sortdir_battle", "cardlist_sort_assist", "cardlist_sortdir_assist",
        "cardinventory_status", "cardinventory_sort_battle", "cardinventory_sortdir_battle", "cardinventory_sort_assist",
        "cardinventory_sortdir_assist", "carddecktrinity_classarena_status",
    ];

    /// <summary>The screen that the lists are made for.</summary>
    public enum InventoryType
    {
        None = 0,
        Deck = 1,

        /// <summary>Decks with three teams.</summary>
        DeckTrinity = 2,
        Legion = 3,
        GrowList = 4,
        List = 5,
        Profile = 6,
        MotionViewer = 7,
    }

    [Flags]
    public enum DirtyFlag
    {
        Card = 1,
        Inventory = 2,
        All = Card | Inventory,
    }

    public InventoryType inventoryType { get; set; }

    /// <summary>All is listed anew when it is next asked for.</summary>
    public void Clear() => dirtyFlags = (uint)DirtyFlag.All;

    /// <summary>The lists are shown as on the first day again.</summary>
    public static void DeletePlayerPrefs()
    {
        foreach (string key in preferenceKeys)
            Preferences.Delete(key);
    }
}
