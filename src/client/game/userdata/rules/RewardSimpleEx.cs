using cache;

namespace Paperlight;

/// <summary>Rules about rewards as lists give them.</summary>
public static class RewardSimpleEx
{
    /// <summary>The same reward with nothing known of its chances.</summary>
    public static RewardCommon convertCommon(this RewardSimple simple) => new()
    {
        type = simple.type,
        id = simple.id,
        num = simple.num,
        param1 = simple.param1,
        param2 = simple.param2,
        param3 = simple.param3,
        rarity = simple.rarity,
    };
}
