namespace Paperlight;

/// <summary>The larger board: the lower places, which make room for the upper ones.</summary>
public class ArenaLeagueTournamentFinalResultRankingGroup1 : ArenaLeagueTournamentRankingBoard
{
    private static readonly string[] movements =
        ["In_Anim_1", "8th_5th_Anim", "Out_Anim_1", "In_Anim_2", "4th_Anim", "3rd_Anim", "2nd_Anim", "1st_Anim"];

    private protected override ArenaClassTournamentGroupType GroupType => ArenaClassTournamentGroupType.First;

    private protected override string[] Movements => movements;
}
