namespace Paperlight;

/// <summary>What a player's title is for. It stands in front of the title's id.</summary>
public enum UserTitleCategory
{
    None,
    Player,
    Chara,
    CharaBenefit,
    Battle,
    Content,
    Event,
    Other,
    EventRaidRanking,
    EventGuildBattleRanking,
    EventGuildBattleLeague,
    EventArenaClassTournament,
}
