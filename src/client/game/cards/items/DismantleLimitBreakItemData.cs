namespace Paperlight;

/// <summary>Torn pieces of one card that the player may take apart.</summary>
public class DismantleLimitBreakItemData
{
    public int itemID;
    public int cardID;
    public int num;
}
