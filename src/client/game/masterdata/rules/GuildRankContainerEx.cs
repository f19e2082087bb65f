using System;

namespace Paperlight;

/// <summary>The ranks of guilds and the guild money that experience earns at each.</summary>
public static class GuildRankContainerEx
{
    public static int GetRankMax(this GuildRankContainer? table) => PlayerData.Store?.server_const?.guild_rank_max ?? 0;

    public static int GetRankByTotalExp(this GuildRankContainer? table, int total)
    {
        int rank = 1;
        while (rank < table.GetRankMax() && table.Get(rank + 1) is { } next && next.totalExp <= total)
            rank++;
        return rank;
    }

    public static int _CalcMoneyGuildNum(int amount, GuildRankContainer.Item rank) => (int)((long)amount * rank.moneyGuildRate / 100);

    /// <summary>Experience earns the rate of the rank in which it is gained, up to the most money a guild can earn at once.</summary>
    public static int CalcMoneyGuildNum(this GuildRankContainer? table, int total, int gain)
    {
        int most = PlayerData.Store?.server_const?.money_guild_max ?? 0;
        int last = table.GetRankMax();
        int money = 0;
        for (int rank = table.GetRankByTotalExp(total); gain > 0 && money < most && table.Get(rank) is { } current; rank++)
        {
            int part = gain;
            if (rank <= last && table.Get(rank + 1) is { } next && next.totalExp > total)
            {
                part = Math.Min(gain, next.totalExp - total);
                total = next.totalExp;
            }

            money += _CalcMoneyGuildNum(part, current);
            gain -= part;
        }

        return Math.Min(money, most);
    }
}
