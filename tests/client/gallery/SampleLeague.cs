/*
 * Builds a finished arena season as fixed sample data, with totals, a class change and one battle
 * result against three opponents.
 */
using proto;

namespace Paperlight.Tests.Gallery;

/// <summary>A season of the arena league as it could have been.</summary>
internal static class SampleLeague
{
    /// <summary>
    /// Each call returns a new object, so a caller may change its copy.
    /// </summary>
    internal static EventArenaClassCeremonyInfo Create() => new()
    {
        start_class = ArenaClassClass.Silver4,
        last_class = ArenaClassClass.Gold2,
        start_class_point = 2640,
        last_class_point = 3310,
        last_total_judge_score = 48250,
        battle_count = 15,
        win_count = 11,
        battle_result =
        [
            new()
            {
                // The opponents have one, two and three wins out of three battles. The last has an
                // empty name, title 0 and no class, which covers a user with nothing to show.
                old_class = ArenaClassClass.Gold1,
                battle_users =
                [
                    Opponent("Juniper", 40002001, 3, 1, ArenaClassClass.Gold1),
                    Opponent("Captain Sorrel", 10012001, 3, 2, ArenaClassClass.Silver5),
                    Opponent("", 0, 3, 3, ArenaClassClass.None),
                ],
            },
        ],
    };

    private static ArenaClassTopBattleResultBattleUserInfo Opponent(
        string name, int title, int battles, int wins, ArenaClassClass reached) =>
            new() { user_name = name, user_titleid = title, battle_count = battles, win_count = wins, arena_class_class = reached };
}
