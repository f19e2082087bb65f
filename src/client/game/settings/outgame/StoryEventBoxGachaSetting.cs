using Engine;

namespace Paperlight;

/// <summary>How the box of an event is opened and emptied.</summary>
[Authored]
public class StoryEventBoxGachaSetting
{
    public string openEffect = "ef_ui_00900_001_000_00";
    public string openEffectRare = "ef_ui_00900_001_000_01";
    public string completeEffect = "ef_ui_00900_001_000_02";
    public string boxInAnime = "AutoAnim_01";
    public string boxOutAnime = "AutoAnim_02";

    /// <summary>The kinds of rewards in the order in which they are shown.</summary>
    public RewardType[] sortOrders =
    [
        RewardType.EventCardLimitBreakParam1,
        RewardType.EventCardLimitBreakParam2,
        RewardType.PaypointFree,
        RewardType.Money,
        RewardType.MoneyLimitBreakPieceBattle,
        RewardType.MoneyLimitBreakPieceAssist,
        RewardType.Item,
    ];
}
