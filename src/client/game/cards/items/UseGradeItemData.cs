using proto;

namespace Paperlight;

/// <summary>An item that the player may use for the next grade of a card.</summary>
public class UseGradeItemData
{
    /// <summary>Stands beside the sides of a card for what can be traded for any of them.</summary>
    public const StatusupParam Trade = StatusupParam.SizeofStatusupParam + 1;

    public UserItemInfo? itemInfo;
    public string description = "";
    public StatusupParam statusup_param;

    /// <summary>How many the player has chosen.</summary>
    public int useNum;

    public bool isDisablePlusButton;
    public bool isDisableMinusButton = true;
    public bool is_battle;
}
