using System;
using System.Linq;
using cache;
using proto;

namespace Paperlight;

/// <summary>Finds players in the record of a tournament.</summary>
internal static class TournamentPlayers
{
    /// <summary>The players of a group. A record that does not name its groups has them in their order.</summary>
    internal static RankingArenaClassUserCache[] Of(ArenaClassTournamentGroupType group)
    {
        if (CeremonyRecords.Tournament?.group_info is not { } groups)
            return [];
        int place = group == ArenaClassTournamentGroupType.First ? 0 : 1;
        var found = Array.Find(groups, info => info.group_type == group) ?? groups.ElementAtOrDefault(place);
        return found?.rank_infos ?? [];
    }

    /// <summary>Whoever reached a rank, counted from 1, wherever the record has them; null for nobody.</summary>
    internal static RankingArenaClassUserCache? Find(RankingArenaClassUserCache[] players, int rank) =>
        Array.Find(players, player => player.rank is [var reached, ..] && reached == rank)
        ?? (Array.Exists(players, static player => player.rank is [_, ..]) ? null : players.ElementAtOrDefault(rank - 1));

    internal static int ClassPoint(RankingArenaClassUserCache player) =>
        player.tournament_ceremony is [var last, ..] ? last.class_point : 0;

    internal static int Card(RankingArenaClassUserCache player) => player.tournament_ceremony is [var last, ..] ? last.profile_cardid : 0;

    internal static string Score(RankingArenaClassUserCache player) =>
        StringContainer.instance.Format("arenaleague_wincount", 1, player.win_count, player.battle_count - player.win_count);
}
