/*
 * Translates between the sort order stored for a list and the index of a toggle in a sort dialog.
 * Read gives the index to begin with, ShowToggles reports the player's pick through onChosen, and
 * Write stores it.
 */
using System;
using Engine;
using static Paperlight.ItemInventoryTop;

namespace Paperlight;

/// <summary>What the dialogs that sort the bag's lists share.</summary>
internal static class ItemSortChoices
{
    /// <summary>
    /// An order that is not among the choices counts as the last one.
    /// </summary>
    public static int Read(ListType type)
    {
        var list = BagList.Of(type);
        int index = Array.IndexOf(list.Choices, list.Sort(Items));
        return index < 0 ? list.Choices.Length - 1 : index;
    }

    public static void Write(ListType type, int index)
    {
        var list = BagList.Of(type);
        // As uint, -1 becomes 4294967295, so one comparison catches both ends, and the last choice
        // is stored.
        list.Sort(Items) = (uint)index < (uint)list.Choices.Length ? list.Choices[index] : list.Choices[^1];
    }

    /// <summary>Gives toggles their words and has one of them on. Answers how many there are words for.</summary>
    public static int ShowToggles(ListType type, SceneObject[] toggles, int chosen, Action<int> onChosen)
    {
        int count = 0;
        // Stops at the first missing or empty text, so the texts must be numbered from 0 without
        // gaps.
        for (; count < toggles.Length && Utility.Text(BagList.Of(type).Texts, count) is { Length: > 0 } words; count++)
        {
            // The handler needs its own copy, since count goes on changing.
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
}
