using System;
using Engine;
using static Paperlight.ItemInventoryTop;

namespace Paperlight;

/// <summary>What each list of the bag can be sorted by, in the order of the choices. The last one stands for any other kind.</summary>
internal static class ItemSortChoices
{
    // Pieces have a kind of their own for their number, but are stored with that of all lists.
    private static readonly ItemSort[][] choices =
    [
        [ItemSort.Common_ItemType, ItemSort.Common_Possession],
        [ItemSort.StatusUp_GrowTarget, ItemSort.StatusUp_Lv, ItemSort.Common_Possession],
        [ItemSort.LimitBreak_Chara, ItemSort.LimitBreak_Rarity, ItemSort.LimitBreak_CardType, ItemSort.Common_Possession],
    ];

    private static readonly string[] texts =
        ["item_inventory_sort_item", "item_inventory_sort_statusup", "item_inventory_sort_limit_break"];

    public static int Read(ListType list)
    {
        int index = Array.IndexOf(choices[(int)list], Sort(list));
        return index < 0 ? choices[(int)list].Length - 1 : index;
    }

    public static void Write(ListType list, int index)
    {
        var sorts = choices[(int)list];
        Sort(list) = (uint)index < (uint)sorts.Length ? sorts[index] : sorts[^1];
    }

    /// <summary>Gives toggles their words and has one of them on. Answers how many there are words for.</summary>
    public static int ShowToggles(ListType list, SceneObject[] toggles, int chosen, Action<int> onChosen)
    {
        int count = 0;
        for (; count < toggles.Length && Utility.Text(texts[(int)list], count) is { Length: > 0 } words; count++)
        {
            int index = count;
            toggles[index].SetActive(true);
            toggles[index].GetInChildren<Text>(true)!.Content = words;
            var toggle = toggles[index].GetInChildren<Toggle>(true)!;
            toggle.SetSilently(index == chosen);
            toggle.ValueChanged = isOn =>
            {
                if (isOn)
                    onChosen(index);
            };
        }

        return count;
    }

    private static ref ItemSort Sort(ListType list)
    {
        switch (list)
        {
            case ListType.StatusUp:
                return ref Items.statusUpItemSort;
            case ListType.LimitBreak:
                return ref Items.limitBreakItemSort;
            default:
                return ref Items.itemSort;
        }
    }
}
