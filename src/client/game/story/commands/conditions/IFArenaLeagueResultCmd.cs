/*
 * Compares the class at the start of the season with the last one and jumps to one of four labels.
 */
using Paperlight;

namespace Skit;

/// <summary>"if_alena_league_result,[SAME],[DOWN],[UP],[TOP]": how the player's class in the league has changed.</summary>
public class IFArenaLeagueResultCmd() : Command("if_alena_league_result")
{
    private const int TopClass = 64;

    public override bool Exec(Reader reader)
    {
        var result = CeremonyRecords.Season;
        // Without a season both classes are 0, which leads to SAME.
        JumpCmd.To(Choose((int)(result?.start_class ?? 0), (int)(result?.last_class ?? 0), reader));
        return true;
    }

    private static string Choose(int start, int last, Reader reader)
    {
        string same = reader.current;
        string down = reader.current;
        string up = reader.current;
        string top = reader.current;
        if (last != start)
            return last < start ? down : up;
        // Only an unchanged class gets here: 64 to 64 gives TOP, 63 to 64 gave UP above.
        return start >= TopClass ? top : same;
    }
}
