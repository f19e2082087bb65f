namespace Paperlight;

/// <summary>An item that gives a card an ability.</summary>
public class AbilityItemData : ItemData
{
    public string name = "";
}
