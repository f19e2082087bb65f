namespace Paperlight;

/// <summary>The codes of the league's classes: groups in tens, grades in ones.</summary>
public partial class ArenaLeagueManager
{
    public const int CLASS_GRADE_NUM = 5;
    public const int CLASS_GROUP_NUM = 6;

    public static int MakeClass(int group, int grade) => grade + group * 10;

    public static ArenaClassClassGroup ClassToGroup(ArenaClassClass arena_class) => (ArenaClassClassGroup)((int)arena_class / 10);

    /// <summary>The grade within the group, counted from 1.</summary>
    public static int ClassToRank(ArenaClassClass arena_class) => (int)arena_class % 10 + 1;
}
