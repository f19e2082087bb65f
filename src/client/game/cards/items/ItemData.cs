using proto;

namespace Paperlight;

/// <summary>An entry in a list of the player's items.</summary>
public class ItemData
{
    public UserItemInfo? info;
    public ItemContainer.Item? item;

    /// <summary>How many the player has.</summary>
    public int num;

    /// <summary>Where screens put it; see <see cref="ItemUtility.GetCategory"/>.</summary>
    public int category;

    public int GetPrice() => ItemUtility.GetItemPrice(item, info?.param ?? 0);

    public string GetName() => ItemUtility.GetItemName(item, info?.param ?? 0);
}
