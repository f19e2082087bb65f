namespace Paperlight;

/// <summary>What a guild's title is for. It stands in front of the title's id.</summary>
public enum GuildTitleCategory
{
    None,
    General,
    EventGuildBattleRanking,
    EventGuildBattleLeague,
}
