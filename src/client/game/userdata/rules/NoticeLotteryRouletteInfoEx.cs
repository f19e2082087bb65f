using proto;

namespace Paperlight;

/// <summary>
/// Rules over the wheel that turns once a day. Plays are counted from 1; an icon tells the result in its last two digits.
/// </summary>
public static class NoticeLotteryRouletteInfoEx
{
    public const int RESULT_GROUP_NUM = 100;

    public static bool IsCurrent(NoticeLotteryRouletteInfo info, int play_count) => play_count == info.play_count;

    /// <summary>What the play gives is known beforehand.</summary>
    /// <param name="info">The wheel.</param>
    /// <param name="play_count">The play.</param>
    /// <param name="is_ignore_received">Also of a play that is over, or on now.</param>
    public static bool IsFixed(NoticeLotteryRouletteInfo info, int play_count, bool is_ignore_received) =>
        GetReward(info, play_count) is { } reward
            && (is_ignore_received || (!IsCurrent(info, play_count) && reward.received_iconid is not [_, ..]))
            && reward.fixed_iconid is [_, ..];

    public static bool IsCurrentFixed(NoticeLotteryRouletteInfo info, bool is_ignore_received) =>
        IsFixed(info, info.play_count, is_ignore_received);

    /// <summary>What the play gave or will give; 0 when nobody knows.</summary>
    public static int GetIconID(NoticeLotteryRouletteInfo info, int play_count) => GetReward(info, play_count) switch
    {
        _ when IsCurrent(info, play_count) => info.reward_iconid,
        { received_iconid: [var received, ..] } => received,
        { fixed_iconid: [var known, ..] } => known,
        _ => 0,
    };

    public static int GetCurrentIconID(NoticeLotteryRouletteInfo info) => GetIconID(info, info.play_count);

    public static int GetResult(int icon_id) => icon_id % RESULT_GROUP_NUM;

    public static int GetCurrentResult(NoticeLotteryRouletteInfo info) => GetResult(GetCurrentIconID(info));

    private static NoticeLotteryRouletteRewardInfo? GetReward(NoticeLotteryRouletteInfo info, int play) =>
        info.roulettes_reward is { } rewards && play >= 1 && play <= rewards.Length ? rewards[play - 1] : null;
}
