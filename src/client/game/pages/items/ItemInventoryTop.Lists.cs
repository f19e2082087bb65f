using System.Linq;

namespace Paperlight;

public partial class ItemInventoryTop
{
    internal static ItemManager Items => ItemManager.instance;

    private static BagList List => BagList.Of(listType);

    /// <summary>An entry of the list that is shown; null when there is none at that place.</summary>
    internal static ItemData? GetEntry(int index) => List.Entries(Items).ElementAtOrDefault(index);

    /// <summary>Has an icon show an entry, with its number unless that is 0.</summary>
    internal static void SetIcon(ItemIcon icon, ItemData entry, int number)
    {
        int param = entry switch
        {
            LimitBreakItemData piece => piece.cardID,
            StatusUpItemData => -1,
            _ => entry.info!.param,
        };
        icon.SetParam(entry.item!.key, RewardType.Item, number, param);
        icon.Load();
    }

    private static int CountEntries() => List.Entries(Items).Count();

    private static void CreateAllLists()
    {
        foreach (var list in BagList.all)
            list.Create(Items);
    }
}
