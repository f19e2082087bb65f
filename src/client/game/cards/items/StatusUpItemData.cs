namespace Paperlight;

/// <summary>An item that makes one side of a card stronger.</summary>
public class StatusUpItemData : ItemData
{
    /// <summary><see cref="StatusupParam.SizeofStatusupParam"/> for one that is not for a single side.</summary>
    public StatusupParam statusUpParam;

    public int lv;
    public Faction faction;
}
