using Engine;

namespace Paperlight;

/// <summary>Chat, backgrounds and rankings of the guild screens.</summary>
[Authored]
public class GuildSettings
{
    public int contenLockWarnResendCount = 5;
    public int guildTitleTournamentRankingImageMax = 4;
    public int guildTitleRankingDisplayMax = 999;
    public int guildTitleRankingImageMax = 3;
}
