using proto;

namespace Paperlight;

/// <summary>Rules over a runner's best score.</summary>
public static class GetRunGameBestScoreReceiveDataEx
{
    /// <summary>The player has no place in the ranking yet.</summary>
    public static bool IsEmptyScore(GetRunGameBestScoreReceiveData best) => best.rank is not [not 0, ..];
}
