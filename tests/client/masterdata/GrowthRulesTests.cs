/*
 * Checks the rules by which ranks, awakenings, limit breaks, arena classes and guild money grow,
 * and when items expire. Each test adds just the rows it needs to an empty table set and compares
 * results at the borders between rows.
 */
using System;
using System.Linq;
using Paperlight.Tests.UserData;
using proto;
using Xunit;

namespace Paperlight.Tests.MasterData;

public sealed class GrowthRulesTests : IDisposable
{
    private readonly TableSet tables = new();

    /// <summary>
    /// The player's store is static, so it is disposed and cleared here lest the next test find the
    /// guild limits of this one.
    /// </summary>
    public void Dispose()
    {
        tables.Dispose();
        PlayerData.Store?.Dispose();
        PlayerData.Store = null;
    }

    /// <summary>
    /// A rank is reached at exactly its points: 99 is still rank 1 and 100 is rank 2. Fewer than
    /// the first row asks give the first rank, more than the last the last.
    /// </summary>
    [Theory]
    [InlineData(-5, 1)]
    [InlineData(99, 1)]
    [InlineData(100, 2)]
    [InlineData(5000, 3)]
    public void PointsReachARank(int points, int rank)
    {
        tables.Add("chararank.csv", "key,totalExp", "1,0", "2,100", "3,250");
        Assert.Equal(rank, CharaRankContainer.instance.GetFromCp(points)!.key);
        Assert.Null(new CharaRankContainer().GetFromCp(points));
        Assert.Equal((3, 0), (CharaRankContainer.instance.GetMaxRank(), new CharaRankContainer().GetMaxRank()));
    }

    [Fact]
    public void TheBestAwakeningIsTheFirstOfTheHighestGrade()
    {
        tables.Add("cardawakenstatusparam.json", """
            { "Vit": {
              "1": { "rarity": "R", "rarity_idx": 1, "paramLimitBreak5": 10, "paramLimitBreak6": 12 },
              "2": { "rarity": "Sr", "rarity_idx": 0 },
              "3": { "rarity": "Sr", "rarity_idx": 2 }, "5": { "rarity": "Sr", "rarity_idx": 2 } } }
            """);
        var table = CardAwakenStatusParamContainer.instance;
        const int Vit = (int)CardStatusAwakenType.Vit, Mind = (int)CardStatusAwakenType.Mind;

        // Rows 3 and 5 tie at the highest grade and the lower key wins, so row 5 is not the
        // maximum. A stat without rows, as Mind, counts as being at its maximum.
        Assert.Equal((3, 1), (table.GetMax(Vit)!.key, table.GetMin(Vit)!.key));
        Assert.Equal((true, false, true), (table.IsMax(Vit, 3), table.IsMax(Vit, 5), table.IsMax(Mind, 3)));
        // Limit break 6 has a value of its own, 12; both 0 and 7 take that of 5, and the missing
        // row 4 gives 0.
        Assert.Equal((10, 12, 10, 0), (table.Get(Vit, 1, 0), table.Get(Vit, 1, 6), table.Get(Vit, 1, 7), table.Get(Vit, 4, 6)));
        // The start is left out and the end is included; the missing key 4 is skipped.
        Assert.Equal([2, 3, 5], table.GetList(Vit, 1, 5));
        Assert.Empty(table.GetList(Vit, 5, 2));
    }

    [Theory]
    [InlineData(0, 0, 150, false)]
    [InlineData(1, 10, 150, false)]
    [InlineData(5, 50, 50, false)]
    [InlineData(6, 0, 0, true)]
    public void EachStepOfALimitBreakHasItsPrice(int step, int cost, int costToTheEnd, bool isFree)
    {
        tables.Add("cardlimitbreakcost.csv", "key,needNum1,needNum2,needNum3,needNum4,needNum5", "R,10,20,30,40,50");
        var row = CardLimitBreakCostContainer.instance.Get(Rarity.R)!;
        Assert.Equal((cost, costToTheEnd), (row.GetCost(step), row.GetNeedMaxCost(step)));
        // Nine items do not pay for the cheapest step, which costs 10. Step 0 is refused too,
        // though its own cost is 0; only step 6, with nothing left to pay, passes.
        Assert.Equal(isFree, row.IsLimitBreak(step, 9));
    }

    [Fact]
    public void ClassesWithoutARowArePassedOver()
    {
        tables.Add("arenaclass.csv", "key,needClassPoint", "Iron1,0", "Iron5,100", "Bronze2,300", "Diamond5,900");
        var table = ArenaClassContainer.instance;
        // A key is the tier times ten plus the place in it, so Iron1 is 10, Iron5 is 14 and
        // Bronze2 is 21.
        Assert.Equal([10, 10, 14, 14, 21, 64], new[] { -1, 99, 100, 299, 300, 5000 }.Select(points => table.GetByPoint(points)!.key));
        Assert.Equal((21, 10), (table.Get(1, 4).GetNextClass()!.key, table.Get(1, 4).GetBeforeClass()!.key));
        Assert.Equal((null, null), (table.Get(6, 4).GetNextClass(), table.Get(1, 0).GetBeforeClass()));
        // Iron5 runs from 100 to 300, so 200 points are half way. Points below its start give a
        // negative share: (0 - 100) / 200 is -0.5.
        Assert.Equal((0.5f, -0.5f), (table.Get(1, 4).GetPointPercent(200), table.Get(1, 4).GetPointPercent(0)));
        Assert.Equal(0f, table.Get(6, 4).GetPointPercent(950));
    }

    /// <summary>
    /// A gain is split where it crosses a rank. From 90, a gain of 30 earns 10 percent on 10 and 20
    /// percent on 20, so 1 + 4 = 5. The highest allowed rank caps the rate, and the result is
    /// capped by the money limit. A highest rank of 0 still earns the rate of rank 1.
    /// </summary>
    [Theory]
    [InlineData(2, 1000, 90, 30, 5)]
    [InlineData(2, 3, 90, 30, 3)]
    [InlineData(3, 1000, 90, 300, 73)]
    [InlineData(2, 1000, 400, 100, 20)]
    [InlineData(0, 1000, 90, 30, 3)]
    public void GuildExperienceEarnsTheRateOfItsRank(int rankMax, int moneyMax, int total, int gain, int money)
    {
        tables.Add("guildrank.csv", "key,totalExp,moneyGuildRate", "1,0,10", "2,100,20", "3,250,30");
        PlayerData.Store = new DiffResultDataManager();
        PlayerData.Store.SetMemberByName("_server_const", new ServerConstInfo { guild_rank_max = rankMax, money_guild_max = moneyMax });
        Assert.Equal(money, GuildRankContainer.instance.CalcMoneyGuildNum(total, gain));
    }

    /// <summary>
    /// The clock is nine hours ahead of UTC, so 23:59:59 is 14:59:59 there. Other separators are
    /// accepted, but a day that does not exist or a missing time gives -1.
    /// </summary>
    [Theory]
    [InlineData("2020-01-31 23:59:59", "2020-01-31 14:59:59")]
    [InlineData("2020/01/31T23.59.59", "2020-01-31 14:59:59")]
    [InlineData("2020-02-31 23:59:59", null)]
    [InlineData("2020-01-31", null)]
    [InlineData("", null)]
    public void AnItemExpiresInTheDevicesTime(string limit, string? utc)
    {
        using var clock = new DeviceClock(9, "2020-01-01 00:00:00");
        long expected = utc is null ? -1 : DateTimeOffset.Parse(utc + "Z").ToUnixTimeSeconds();
        Assert.Equal(expected, new ItemContainer.Item { limitTm = limit }.GetLimitTime());
    }
}
