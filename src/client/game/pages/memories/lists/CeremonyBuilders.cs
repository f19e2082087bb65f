/*
 * Builds list entries for past events from arrays of event ids. Describe picks an id by the
 * entry's place and asks GetRow for its title and image; each subclass supplies the ids from
 * StoryManager, the container to look in, and the event name that the entry leads to.
 */
namespace Paperlight;

/// <summary>Past events whose ceremonies can be seen again, the last one first.</summary>
public abstract class CeremonyBuilder(string leads) : StoryBuilder
{
    /// <summary>The events, from the first on.</summary>
    protected abstract int[]? Events { get; }

    protected override StoryEntry? Describe(int index)
    {
        // As uint a negative index becomes a huge number, so one comparison covers both ends.
        if (Events is not { } events || (uint)index >= (uint)events.Length)
            return null;
        // Counts from the end: with ids 101, 102 and 103, index 0 gives 103 and index 2 gives 101.
        int id = events[^(index + 1)];
        return GetRow(id) is var (title, image)
            ? new StoryEntry(title, LoadSupportUtility.GetEventListTmbAssetPath(image), leads, id) : null;
    }

    /// <summary>
    /// Null where the container has no row for the event, and then there is no entry.
    /// </summary>
    protected abstract (string Title, int Image)? GetRow(int event_topid);
}

public sealed class MemoriesExtraGuildBattleLeagueSmallBuilder() : CeremonyBuilder("ToGuildBattleLeague")
{
    protected override int[]? Events => StoryManager.instance.guildBattleLeagueListData?.event_topids;

    protected override (string Title, int Image)? GetRow(int event_topid) =>
        LeagueGuildBattleCeremonyContainer.instance.Get(event_topid) is { } row ? (row.title, row.imageid) : null;
}

public sealed class MemoriesExtraArenaLeagueSmallBuilder() : CeremonyBuilder("ToArenaLeagueTournament")
{
    protected override int[]? Events => StoryManager.instance.arenaLeagueTournamentListData?.event_topids;

    protected override (string Title, int Image)? GetRow(int event_topid) =>
        ArenaClassTournamentCeremonyContainer.instance.Get(event_topid) is { } row ? (row.title, row.imageid) : null;
}

public sealed class MemoriesExtraVoteSmallBuilder() : CeremonyBuilder("ToVote")
{
    protected override int[]? Events => StoryManager.instance.voteListData?.event_topids;

    protected override (string Title, int Image)? GetRow(int event_topid) =>
        VoteCeremonyContainer.instance.Get(event_topid) is { } row ? (row.title, row.imageid) : null;
}
