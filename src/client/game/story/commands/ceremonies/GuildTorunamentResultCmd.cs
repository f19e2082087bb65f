/*
 * Takes the rank from the line before the base class runs, and passes it on as the id of the page
 * event.
 */
using Paperlight;
using Quarn;

namespace Skit;

/// <summary>"guild_tournament_result,RANK": shows one of the best guilds, until the player taps.</summary>
public class GuildTorunamentResultCmd()
    : CeremonyPageCmd<GuildTournamentFinalResultStaging>("guild_tournament_result", "GuildTournamentResultStaging")
{
    /// <summary>
    /// Kept in a field because Describe is given no reader.
    /// </summary>
    private int rank;

    public override bool Exec(Reader reader)
    {
        reader.Pop(out rank);
        return base.Exec(reader);
    }

    protected override void Describe(PageEvent ev) => ev.id = rank;

    protected override bool IsShowing(GuildTournamentFinalResultStaging page) => !page.isEnd;
}
