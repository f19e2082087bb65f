using System;
using cache;
using proto;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>Asks the server to make cards stronger. Without servers all requests succeed and change nothing.</summary>
public partial class CardManager
{
    /// <summary>What the last lottery gave; null while one is under way and before the first.</summary>
    public LotteryCardAwakenStatusReceiveData? cardAwakenStatusLotteryResult { get; private set; }

    /// <param name="uniqId">The player's card.</param>
    /// <param name="charaType">Its kind.</param>
    /// <param name="items">What gives it experience.</param>
    /// <param name="cb">Told when the card has grown.</param>
    public void DoRankUp(long uniqId, CharacterType charaType, ItemSimpleCommon[] items, Action? cb) => SocialsvProtoGen.Send(
        new RankupCardSendData { uniqid = uniqId, is_assist = IsAssist(charaType), items = items }, _ => cb?.Invoke());

    /// <param name="uniqId">The player's card.</param>
    /// <param name="charaType">Its kind.</param>
    /// <param name="skillUpNums">By how much each skill rises.</param>
    /// <param name="cb">Told when the card has grown.</param>
    public void DoSkillUp(long uniqId, CharacterType charaType, int[] skillUpNums, Action? cb) => SocialsvProtoGen.Send(
        new SkillRankupCardSendData { uniqid = uniqId, is_assist = IsAssist(charaType), skill_up_ranks = skillUpNums }, _ => cb?.Invoke());

    /// <inheritdoc cref="DoSkillUp"/>
    public void DolatentAbilityUp(long uniqId, CharacterType charaType, int[] skillUpNums, Action? cb) => SocialsvProtoGen.Send(
        new PotentialSkillRankupCardSendData { uniqid = uniqId, is_assist = IsAssist(charaType), skill_up_ranks = skillUpNums },
        _ => cb?.Invoke());

    public void SendLotteryCardAwakenStatus(
        long uniqid,
        bool is_assist,
        CardStatusAwakenType awaken_type,
        int need_num,
        int lottery_num,
        bool is_awaken_idx_up_suspension,
        Action<LotteryCardAwakenStatusReceiveData>? cb,
        WarningCallback? cb_warning)
    {
        cardAwakenStatusLotteryResult = null;
        var request = new LotteryCardAwakenStatusSendData
        {
            uniqid = uniqid,
            is_assist = Flag(is_assist),
            awaken_type = awaken_type,
            need_num = need_num,
            lottery_num = lottery_num,
            is_awaken_idx_up_suspension = Flag(is_awaken_idx_up_suspension),
        };
        SocialsvProtoGen.Send(request, data =>
        {
            cardAwakenStatusLotteryResult = data;
            cb?.Invoke(data);
        }, cb_warning);
    }

    /// <summary>Gives torn pieces for a card that the player does not have yet.</summary>
    public void SendExchangeFirstCard(
        int cardid, int price, Action<ExchangeFirstCardReceiveData>? cb_success, WarningCallback? cb_warning) =>
            SocialsvProtoGen.Send(
                new ExchangeFirstCardSendData { cardid = cardid, price = price }, data => cb_success?.Invoke(data), cb_warning);

    /// <summary>All cards of a faction grow with its rank.</summary>
    public void SendRankupFactionRank(
        Faction faction, int after_rank, Action<RankupFactionRankReceiveData>? cb, WarningCallback? cb_warning) =>
            SocialsvProtoGen.Send(new RankupFactionRankSendData { faction = faction, after_rank = after_rank }, data =>
            {
                MarkDirty(CardInventoryManager.DirtyFlag.Card);
                cb?.Invoke(data);
            }, cb_warning);

    private static sbyte IsAssist(CharacterType type) => Flag(type != CharacterType.Battle);

    private static sbyte Flag(bool value) => (sbyte)(value ? 1 : 0);
}
