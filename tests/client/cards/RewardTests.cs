/*
 * Checks how RewardManager gathers rewards: the waiting ones, those of a battle, and those set
 * aside for a while. Rewards are added, then summed, set aside or brought back, and the resulting
 * list is compared in its order. Two further tests cover the present box flag, which follows from
 * each server answer, and the sorting of titles.
 */
using System;
using System.Linq;
using cache;
using Engine;
using Engine.Testing;
using Paperlight.Tests.MasterData;
using proto;
using Xunit;

namespace Paperlight.Tests.Cards;

/// <summary>Rewards that wait for the player.</summary>
public sealed class RewardTests : IDisposable
{
    private const int Piece = 30;

    /// <summary>
    /// Fields are set up in the order they are written, so the host exists before the scene object
    /// and is disposed of last.
    /// </summary>
    private readonly TestHost host = new();
    private readonly RewardManager rewards = new SceneObject("game").Add<RewardManager>();
    private readonly TableSet tables = new TableSet().Add("item.csv", "key,type", $"{Piece},CardLimitBreak", "50,Normal");

    public void Dispose()
    {
        tables.Dispose();
        host.Dispose();
    }

    [Fact]
    public void TornPiecesOfOneCardBecomeOneRewardAndThoseOfTwoStayApart()
    {
        // Item 30 is a CardLimitBreak, so param keeps cards apart: 2 + 5 = 7 for card 1 and 3 for
        // card 2. Item 50 is Normal and is summed to 1 + 4 = 5 whatever its param, keeping the 0
        // of its first entry. The sums stand in the order of first appearance.
        rewards.AddReward(
            [Item(Piece, 2, param: 1), Item(50, 1), Item(Piece, 3, param: 2), Item(50, 4, param: 9), Item(Piece, 5, param: 1)]);
        rewards.SumReward();
        Assert.Equal(["30/1 7", "50/0 5", "30/2 3"], rewards.GetRewards().Select(reward => $"{reward.id}/{reward.param1} {reward.num}"));
    }

    [Fact]
    public void ABattleAddsUpWhatItGives()
    {
        // Battle rewards are added up on arrival, with no call to SumReward: 1 + 2 = 3 for the
        // item, and the money stays apart.
        rewards.AddBtlReward(Item(50, 1));
        rewards.AddBtlReward(Item(50, 2));
        rewards.AddBtlReward(new RewardSimple { type = RewardType.Money, num = 5 });
        Assert.Equal([3, 5], rewards.GetBtlRewards().Select(reward => reward.num));
    }

    [Fact]
    public void WhatIsSetAsideComesBack()
    {
        rewards.AddReward(Item(50, 1));
        rewards.TmpOutRewards();
        Assert.False(rewards.hasRewards);
        // Something new arrives while the first reward is away. What comes back is placed behind
        // it, hence 2 before 1.
        rewards.AddReward(Item(50, 2));
        rewards.UndoTmpOutRewards();
        Assert.Equal([2, 1], rewards.GetRewards().Select(reward => reward.num));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    [InlineData(false, -1)]
    public void EachAnswerTellsWhetherThePresentBoxGotSomething(bool expected, int count)
    {
        // The first answer raises the flag, so the cases that expect false prove that an empty
        // list or a missing member lowers it again.
        SocialsvProtoGen.CommonResultRecvCall("""{"is_reward_present_box":[1]}""");
        SocialsvProtoGen.CommonResultRecvCall(count < 0 ? "{}" : $$"""{"is_reward_present_box":[{{(count > 0 ? "1" : "")}}]}""");
        Assert.Equal(expected, rewards.isSendPresentBox);
    }

    [Fact]
    public void TitlesComeFirst()
    {
        // The guild title stands before the user title here, and the sort must turn them round,
        // while money and item keep their order behind them.
        RewardType[] kinds = [RewardType.Money, RewardType.GuildTitle, RewardType.Item, RewardType.UserTitle];
        var list = new Lenient.List<RewardSimple>(Array.ConvertAll(kinds, kind => new RewardSimple { type = kind }));
        Lenient.QuarnListEx.Sort(list, ItemManager.RewardSort);
        Assert.Equal([RewardType.UserTitle, RewardType.GuildTitle, RewardType.Money, RewardType.Item], list.Select(reward => reward.type));
    }

    private static RewardSimple Item(int id, int num, int param = 0) =>
        new() { type = RewardType.Item, id = id, num = num, param1 = param };
}
