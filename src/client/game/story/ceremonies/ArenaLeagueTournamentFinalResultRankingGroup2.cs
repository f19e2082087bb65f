/*
 * Gives the shared ranking board the second tournament group and its three movements, in which
 * places four to two come together.
 */
namespace Paperlight;

/// <summary>The smaller board.</summary>
public class ArenaLeagueTournamentFinalResultRankingGroup2 : ArenaLeagueTournamentRankingBoard
{
    private static readonly string[] movements = ["In_Anim", "4th_2nd_Anim", "1st_Anim"];

    private protected override ArenaClassTournamentGroupType GroupType => ArenaClassTournamentGroupType.Second;

    private protected override string[] Movements => movements;
}
