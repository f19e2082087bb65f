/*
 * Compares card stats, HP, power and starting values with sums done by hand. Where a case depends
 * on faction ranks, characters or rates, the test puts them into the Store and Constants of its
 * CardGame first, because the static methods called afterwards take no game argument. xUnit builds
 * a new instance for each row and disposes of it, so a rate set in one row is gone in the next.
 * Rows of stats are written in the order Str, Inte, Vit, Mind, Dex.
 */
using System;
using proto;
using Xunit;

namespace Paperlight.Tests.Cards;

/// <summary>What a card is worth, worked out by hand.</summary>
public sealed class CardStatusTests : IDisposable
{
    private const int Suzu = 100100001;
    private const int Ren = 100300001;

    private readonly CardGame game = new();

    public void Dispose() => game.Dispose();

    // A card of 100, 80, 60, 40 and 50; its second grade grows it by 20, 8, 18, 10 and 25, of which the nodes give 40 %.
    [Theory]
    [InlineData("the first grade without nodes, two of which share Str and carry Inte", Suzu, 1, 0, 4, -1, "60 48 36 24 30")]
    [InlineData("no node for Str or Mind: those of Inte and Vit carry them", Suzu, 2, 0, 4, -1, "112 85 71 46 65")]
    [InlineData("the first of three nodes has what is left over", Suzu, 2, 1, 4, -1, "116 86 71 46 65")]
    [InlineData("the second has not", Suzu, 2, 2, 4, -1, "114 86 71 46 65")]
    [InlineData("all nodes", Suzu, 2, 31, 4, -1, "120 88 78 50 75")]
    [InlineData("no limit break stands for the rarity", Suzu, 2, 31, 0, -1, "120 88 78 50 75")]
    [InlineData("the fifth limit break", Suzu, 2, 31, 5, -1, "144 105 93 60 90")]
    [InlineData("the last limit break", Suzu, 2, 31, 6, -1, "150 110 97 62 93")]
    [InlineData("awakened", Suzu, 2, 31, 5, 1, "158 115 139 60 90")]
    [InlineData("awakened at the last limit break", Suzu, 2, 31, 6, 1, "180 132 97 62 93")]
    [InlineData("of science and magic, with a gift for Str", Ren, 2, 31, 4, -1, "134 97 87 59 81")]
    [InlineData("an unknown grade", Suzu, 3, 0, 4, -1, "0 0 0 0 0")]
    [InlineData("an unknown card", 1, 1, 0, 4, -1, "0 0 0 0 0")]
    public void ACardHasItsStats(string what, int card, int grade, long nodes, int limitBreak, int awakening, string stats)
    {
        // Only Ren's row raises Magic to rank 2; the others stay at 1, so Suzu's numbers come out
        // as plain percentages of the card.
        game.Store.user_faction.SetList(
            [new() { faction = Faction.Magic, faction_rank = card == Ren ? 2 : 1 }, new() { faction = Faction.Science, faction_rank = 3 }]);
        game.Store.user_chara.SetList([new() { charaid = 3, chara_rank = 3 }, new() { charaid = 1, chara_rank = 2 }]);
        // Nodes are a bit mask. At grade 2 Suzu's Str is 100 + 60 % of 20 = 112; the nodes' 8 is
        // split 2 + 2 + 2 with 2 left over, so bit 1 gives 116 and bit 2 gives 114. Limit break 5
        // multiplies by 1.2 and 6 by 1.25. Fractions are dropped at each step: awakened Inte goes
        // 88, 105, 115.
        int[] found = Array.ConvertAll(
            [StatusupParam.Str, StatusupParam.Inte, StatusupParam.Vit, StatusupParam.Mind, StatusupParam.Dex],
            stat => CardStatus.CalcParam(card, false, stat, grade, nodes, limitBreak, awakening));
        Assert.True(stats == string.Join(' ', found), $"{what}: {string.Join(' ', found)}");
    }

    /// <summary>
    /// From 1000 at rank 1 to 220000 at rank 220 is 1000 a rank, and the line runs on past 220.
    /// Awakening 1 multiplies on top of the limit break, 1000 × 1.2 × 1.1 = 1320, while awakening 2
    /// leaves HP at 1250.
    /// </summary>
    [Theory]
    [InlineData(1, 0, -1, 1000)]
    [InlineData(110, 0, -1, 110000)]
    [InlineData(220, 4, -1, 220000)]
    [InlineData(221, 4, -1, 221000)]
    [InlineData(1, 5, 1, 1320)]
    [InlineData(1, 6, 1, 1500)]
    [InlineData(1, 6, 2, 1250)]
    public void HpGrowInALine(int rank, int limitBreak, int awakening, long hp) =>
        Assert.Equal(hp, CardStatus.CalcHp(1000, 220000, rank, limitBreak, awakening));

    /// <summary>
    /// Rates are in ten-thousandths: HP gives 1000 × 0.004 = 4, attack (80 + 50) × 0.2 = 26,
    /// defence (70 + 50) × 0.1 = 12. The last term is 10 for each open potential skill: none at
    /// limit break 1, one at 2, three at 6.
    /// </summary>
    [Theory]
    [InlineData(1, 4 + 26 + 12 + 25 + 8 + 6)]
    [InlineData(2, 4 + 26 + 12 + 25 + 8 + 6 + 10)]
    [InlineData(6, 4 + 26 + 12 + 25 + 8 + 6 + 30)]
    public void PowerCountsEverySkillThatIsOpen(int limitBreak, int power)
    {
        (game.Constants.card_power_hp_rate, game.Constants.card_power_attack_rate, game.Constants.card_power_defence_rate) =
            (40, 2000, 1000);
        (game.Constants.card_power_dex_rate, game.Constants.card_power_dex_rate2) = (20000, 10000);
        (game.Constants.card_power_normal_skill_rate, game.Constants.card_power_assist_skill_rate,
            game.Constants.card_power_potential_skill_rate) = (20000, 60000, 100000);
        // Types and levels are matched by index. Normal at level 4 gives 8 and Assist at level 1
        // gives 6; None at level 9 adds nothing.
        SkillType[] types = [SkillType.Normal, SkillType.Assist, SkillType.None, SkillType.Special, SkillType.Normal];
        Assert.Equal(power, CardStatus.CalcTotalPower(1000, 80, 50, 70, 50, 5, types, [4, 1, 9, 3, 0], [1, 1, 1], limitBreak));
    }

    [Fact]
    public void APairOfOneElementIsWorthItsCardsWhereNoRateIsKnown()
    {
        // A rate of zero means no bonus rather than no value, so 70 stays 70.
        Assert.Equal((70L, 70), (CardStatus.CalcBonusHp(70, false), CardStatus.CalcBonusParam(70, StatusupParam.Dex, true)));
        (game.Constants.card_pair_bonus_rate_hp, game.Constants.card_pair_bonus_rate_dex) = (12000, 15000);
        Assert.Equal((84L, 105), (CardStatus.CalcBonusHp(70, false), CardStatus.CalcBonusParam(70, StatusupParam.Dex, true)));
    }

    /// <summary>The awakening that a card drew counts only once it has risen far enough.</summary>
    [Theory]
    [InlineData(4, 0, 60)]
    [InlineData(5, 0, 79)]
    [InlineData(5, 6, 90)]
    public void TheCardsOwnLimitBreakCountsUnlessAnotherIsAskedFor(sbyte own, int asked, int str)
    {
        var card = new UserBattleCardInfo
        {
            battle_card_uniqid = 7,
            battle_cardid = Suzu,
            card_grow_rank = 1,
            card_grow_status_rank = 1,
            card_grow_limit_break_count = own,
            card_grow_awaken_status_str_int_idx = 1,
        };
        // First-grade Str is 60. Own limit break 5 gives 72, then 79 with the awakening; asking
        // for 6 gives 75, then 90. At 4 the awakening is set on the card but ignored.
        Assert.Equal(str, UserCardInfoEx.Str(card, asked));
        Assert.Equal(UserCardInfoEx.BaseTotal(card, 50, 5), UserCardInfoEx.BaseTotal(card, 1, 5));
    }

    [Theory]
    [InlineData(Suzu, 4, "1000 60 48 36 24 30")]
    [InlineData(500100002, 5, "1200 72 57 43 28 36")]
    public void ANewCardStartsAtItsRarity(int card, int limitBreak, string expected)
    {
        game.Store.user_chara.SetList([new() { charaid = 1, chara_rank = 3 }]);
        // Suzu still gets 60 with character rank 3 in the store. The second card starts at limit
        // break 5, hence the factor 1.2: Inte 48 becomes 57.6, kept as 57.
        Assert.True(CardUtility.GetStatusParamMin(
            BattleCardContainer.instance.Get(card), out int rank, out int grade, out int count, out var status));
        Assert.Equal((1, 1, limitBreak), (rank, grade, count));
        Assert.Equal(expected, $"{status.hp} {status.str} {status.inte} {status.vit} {status.mind} {status.dex}");
        Assert.Equal((0, 0), (CardStatus.FIX_CP_RANK, CardStatus.FIX_FACTION_RANK));
    }
}
