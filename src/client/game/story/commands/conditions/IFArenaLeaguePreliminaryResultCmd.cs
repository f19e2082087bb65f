/*
 * Jumps to one of three labels, chosen by the first number of the season's first preliminary
 * entry.
 */
using Paperlight;

namespace Skit;

/// <summary>"if_alena_league_preliminary,[NONE],[1],[2]": how the player's first round of the league ended.</summary>
public class IFArenaLeaguePreliminaryResultCmd() : Command("if_alena_league_preliminary")
{
    public override bool Exec(Reader reader)
    {
        string[] labels = [reader.current, reader.current, reader.current];
        var result = CeremonyRecords.Season;
        // No season, no entry or an empty result gives 0.
        int first = result?.preliminary_info is [{ result: [var round, ..] }, ..] ? (int)round : 0;
        // A 3 would also take the first label.
        JumpCmd.To(labels[first is 1 or 2 ? first : 0]);
        return true;
    }
}
