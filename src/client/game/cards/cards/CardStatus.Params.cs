namespace Paperlight;

/// <summary>The five stats: what the card is written with, grown by its grade and nodes, raised by limit breaks and awakening.</summary>
public static partial class CardStatus
{
    internal const int NoAwakening = -1;

    /// <summary>A stat from its parts.</summary>
    /// <param name="param">Which stat.</param>
    /// <param name="card_status">What the card is written with.</param>
    /// <param name="status_rate">What the grade makes of it.</param>
    /// <param name="status_rank">Makes no difference.</param>
    /// <param name="status_up_node_flag">A bit for each node that is taken.</param>
    /// <param name="limit_break_rate">What the limit breaks make of it.</param>
    /// <param name="status_info">The nodes of the grade.</param>
    public static int CalcParam(
        StatusupParam param,
        int card_status,
        int status_rate,
        int status_rank,
        long status_up_node_flag,
        int limit_break_rate,
        in CardRealStatusRankInfo status_info)
    {
        int grown = (int)((float)card_status * (float)status_rate / 10000f);
        if (status_info.node is { } nodes)
        {
            for (int i = 0; i < nodes.Count; i++)
            {
                if ((status_up_node_flag >> i & 1) == 0)
                    grown -= nodes.datas[i].GetValue(param);
            }
        }

        return (int)((float)limit_break_rate * (float)grown / 10000f);
    }

    /// <summary>One stat of a card that is grown so far; 0 for an unknown card or grade.</summary>
    public static int CalcParam(
        int cardId, bool isAssist, StatusupParam param, int statusRank, long statusupNodeFlag, int limitBreakNum, int awaken_status_idx) =>
        CardGrowth.Find(CardContainerEx.Find(isAssist, cardId), statusRank, statusupNodeFlag, limitBreakNum)
            ?.Calc(param, awaken_status_idx) ?? 0;

    /// <summary>One stat of the player's card at its own grade.</summary>
    public static int CalcParam(OwnedCard card, StatusupParam param, int limitBreakNum, int awaken_idx) =>
        CalcParam(card, card.status_rank, param, limitBreakNum, awaken_idx);

    public static int CalcParam(OwnedCard card, int card_grow_status_rank, StatusupParam param, int limitBreakNum, int awaken_idx) =>
        CalcParam(card.cardid, card.isAssist, param, card_grow_status_rank, card.statusup_node_flag, limitBreakNum, awaken_idx);

    /// <summary>All five stats without an awakening; power and HP stay 0.</summary>
    public static CardData.Status CalcParamAll(int cardId, bool isAssist, int statusRank, long statusupNodeFlag, int limitBreakNum) =>
        CardGrowth.Find(CardContainerEx.Find(isAssist, cardId), statusRank, statusupNodeFlag, limitBreakNum)?.CalcAll() ?? default;

    public static int GetLimitBreakParamRate(CardLimitBreakParamRateContainer.Item item, StatusupParam param) => param switch
    {
        StatusupParam.Str => item.str,
        StatusupParam.Inte => item.inte,
        StatusupParam.Vit => item.vit,
        StatusupParam.Mind => item.mind,
        StatusupParam.Dex => item.dex,
        StatusupParam.Agi => item.agi,
        _ => 0,
    };

    /// <summary>What awakening adds; 0 for an unknown step, and for the step -1 of a card that is not awakened.</summary>
    internal static int GetAwakenRate(CardStatusAwakenType type, int awakenIdx, int limitBreakCount) =>
        awakenIdx < 0 ? 0 : CardAwakenStatusParamContainer.instance.Get((int)type, awakenIdx, limitBreakCount);

    internal static int GetBase(ICardRow card, StatusupParam param) => param switch
    {
        StatusupParam.Str => card.str,
        StatusupParam.Inte => card.inte,
        StatusupParam.Vit => card.vit,
        StatusupParam.Mind => card.mind,
        StatusupParam.Dex => card.dex,
        _ => 0,
    };

    internal static int GetRate(CardStatusGrowRateContainer.ContainerItem.Item grade, StatusupParam param) => param switch
    {
        StatusupParam.Str => grade.str,
        StatusupParam.Inte => grade.inte,
        StatusupParam.Vit => grade.vit,
        StatusupParam.Mind => grade.mind,
        StatusupParam.Dex => grade.dex,
        _ => 0,
    };
}
