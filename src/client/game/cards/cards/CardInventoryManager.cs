using System;
using Engine;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>The lists of cards, as the player has sorted and filtered them.</summary>
public partial class CardInventoryManager : SceneSingleton<CardInventoryManager>
{
    /// <summary>The <see cref="DirtyFlag"/> of what has to be listed anew.</summary>
    public uint dirtyFlags = (uint)DirtyFlag.All;

    /// <summary>What is shown of each card.</summary>
    public CardIcon.Status status;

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

    /// <summary>The places of the lists, in the order in which they are shown.</summary>
    public List<InventoryData> battleInventoryDataList { get; } = new();

    /// <inheritdoc cref="battleInventoryDataList"/>
    public List<InventoryData> assistInventoryDataList { get; } = new();

    /// <summary>A place of the list of the kind of cards that the player looks at; null beyond its ends.</summary>
    public InventoryData? GetInventoryData(int index)
    {
        bool isBattle = CardManager.instance.currentCharacterType == CardManager.CharacterType.Battle;
        var list = isBattle ? battleInventoryDataList : assistInventoryDataList;
        return (uint)index < (uint)list.Count ? list.datas[index] : null;
    }

    /// <summary>All is listed anew when it is next asked for.</summary>
    public void Clear() => dirtyFlags = (uint)DirtyFlag.All;

    /// <summary>The lists are shown as on the first day again.</summary>
    public static void DeletePlayerPrefs()
    {
        foreach (string key in preferenceKeys)
            Preferences.Delete(key);
    }
}
