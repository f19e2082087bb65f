/*
 * Sorts events by kind; EventTopCacheInfoEx.GetEventStoryType picks the value, with None when no
 * kind matches.
 */
namespace Paperlight;

/// <summary>What an event is about.</summary>
public enum EventStoryType
{
    None,
    Story,
    Raid,
    GuildRaid,
    GuildPreliminary,
    GuildLeague,
    World,
    GuildEncourage,
    RecaptureBattle,
    GuildLoginBonus,
    ArenaLeague,
    PanelMission,
    PLvSupport,
    CharacterAward,
    Quiz,
    Roulette,
}
