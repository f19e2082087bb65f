namespace Paperlight;

/// <summary>What happens to a reward for which the player has no room.</summary>
public enum OVER_WARNING_TYPE
{
    None = 0,
    PutInPresentBox = 100,
    TruncateMC = 200,
    TruncateCoin = 201,
    TruncateLimitBreak = 202,
    TruncateTicket = 203,
}

public static class ShopUtilityExtension
{
    /// <summary>What is too much is lost.</summary>
    public static bool IsTruncate(this OVER_WARNING_TYPE type) =>
        type is >= OVER_WARNING_TYPE.TruncateMC and <= OVER_WARNING_TYPE.TruncateTicket;
}
