using System.Linq;
using proto;

namespace Paperlight;

/// <summary>
/// How the past events ended of which ceremonies tell. One that is seen again comes from the memories, others wait for the player at home.
/// None where nothing is known.
/// </summary>
internal static class CeremonyRecords
{
    /// <summary>The player's season in the league. Of those that are over, the memories know the last one.</summary>
    internal static EventArenaClassCeremonyInfo? Season =>
        HomeManager.isValid && First(HomeManager.instance.arenaLeagueCeremonyInfos) is { } news ? news
        : IsMemories && OfflineManager.isValid ? OfflineManager.instance.ceremonie?.arenaClassCeremonies?.LastOrDefault() : null;

    internal static EventArenaClassTournamentCeremonyInfo? Tournament => IsMemories
        ? StoryManager.instance.arenaLeagueTournamentCeremonyData?.arena_class_tournament
        : HomeManager.isValid ? First(HomeManager.instance.arenaLeagueTournamentCeremonyInfos) : null;

    internal static EventVoteCeremonyInfo? Vote => IsMemories
        ? StoryManager.instance.voteCeremonyData?.vote_ceremony
        : HomeManager.isValid ? First(HomeManager.instance.voteCeremonyInfos) : null;

    internal static EventGuildBattleLeagueCeremonyInfo? GuildLeague => IsMemories
        ? StoryManager.instance.guildBattleLeagueCeremonyData?.guild_battle_league
        : HomeManager.isValid ? First(HomeManager.instance.leagueCeremonyInfos) : null;

    private static bool IsMemories => StoryManager.isValid && StoryManager.instance.isMemories;

    private static T? First<T>(Lenient.List<T> records) where T : class => records.Count > 0 ? records.datas[0] : null;
}
