/*
 * Keeps group and rank from Exec until a later Update of the base class opens the page and calls
 * Describe. The event carries them as ints, group first. Waiting ends once the page sets isEnd and
 * no page change is running.
 */
using Paperlight;
using Quarn;

namespace Skit;

/// <summary>"arena_league_final_result,GROUP,RANK": shows one of a tournament's best players, until the player taps.</summary>
public class ArenaLeagueFinalResultStagingCmd()
    : CeremonyPageCmd<ArenaLeagueTournamentFinalResultStaging>("arena_league_final_result", "ArenaLeagueTournamentFinalResultStaging")
{
    private int group;
    private int rank;

    public override bool Exec(Reader reader)
    {
        reader.Pop(out group);
        reader.Pop(out rank);
        return base.Exec(reader);
    }

    protected override void Describe(PageEvent ev)
    {
        ev.ints.Add(group);
        ev.ints.Add(rank);
    }

    protected override bool IsShowing(ArenaLeagueTournamentFinalResultStaging page) => !page.isEnd;
}
