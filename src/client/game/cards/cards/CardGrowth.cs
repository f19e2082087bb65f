/*
 * Works out a card's stats for a given grade, node flags and limit break. Callers start with
 * Find(), which gives null unless the tables know the card and grade; the constructor then gathers
 * the rows and rates that do not depend on the stat. Calc() combines them for one stat, and
 * CalcAll() calls it for five, leaving power and hp at 0. The character's rank is read once, so a
 * value kept while that rank changes still counts with the old one.
 */
namespace Paperlight;

/// <summary>A card as far as it is grown: what all its stats have in common, looked up once for them.</summary>
internal readonly struct CardGrowth
{
    private readonly ICardRow card;
    private readonly CardStatusGrowRateContainer.ContainerItem.Item rates;
    private readonly CardStatus.CardRealStatusRankInfo grade;
    private readonly CardLimitBreakParamRateContainer.Item? limitBreakRates;
    private readonly long nodeFlag;
    private readonly int limitBreakNum;
    private readonly int charaRank;
    private readonly Faction faction;

    private CardGrowth(
        ICardRow card, CardStatusGrowRateContainer.ContainerItem.Item rates, int statusRank, long nodeFlag, int limitBreakNum)
    {
        this.card = card;
        this.rates = rates;
        this.nodeFlag = nodeFlag;
        this.limitBreakNum = limitBreakNum;
        grade = CardStatus.GetRankInfo(card, statusRank);
        // Limit break number 0 takes the row keyed by the card's rarity instead, so rarity 3 with
        // number 0 reads row 3. Without a row, Calc() uses a rate of 0.
        limitBreakRates = CardLimitBreakParamRateContainer.instance.Get(limitBreakNum == 0 ? (int)card.rarity : limitBreakNum);
        charaRank = CardManager.GetCharaRank(card.charaid);
        faction = CharaContainer.instance.Get(card.charaid)?.faction ?? Faction.None;
    }

    /// <summary>Null for an unknown card or grade.</summary>
    public static CardGrowth? Find(ICardRow? card, int statusRank, long nodeFlag, int limitBreakNum)
    {
        // isValid must be tested before the instance is used, here and later in Calc().
        if (card is null || !CardManager.isValid || CardStatusRankNeedItemContainer.instance.Get(card.statusTypeName) is null)
            return null;
        var rates = CardManager.instance.GetCardStatusGrowRate(card.statusGrowName, statusRank);
        return rates is null ? null : new CardGrowth(card, rates, statusRank, nodeFlag, limitBreakNum);
    }

    /// <summary>One stat, with what the card's character and faction add to it.</summary>
    public int Calc(StatusupParam param, int awakenIdx)
    {
        int limitBreakRate = limitBreakRates is null ? 0 : CardStatus.GetLimitBreakParamRate(limitBreakRates, param);
        int grown = CardStatus.CalcParam(
            param, CardStatus.GetBase(card, param), CardStatus.GetRate(rates, param), grade.rank, nodeFlag, limitBreakRate, grade);
        int awakening = param switch
        {
            StatusupParam.Str or StatusupParam.Inte => CardStatus.GetAwakenRate(CardStatusAwakenType.StrInte, awakenIdx, limitBreakNum),
            StatusupParam.Vit => CardStatus.GetAwakenRate(CardStatusAwakenType.Vit, awakenIdx, limitBreakNum),
            StatusupParam.Mind => CardStatus.GetAwakenRate(CardStatusAwakenType.Mind, awakenIdx, limitBreakNum),
            _ => 0,
        };
        // Awakening raises only the grown part, not the character and faction bonuses. Multiplying
        // comes before the integer division: with 1000 grown and a rate of half AWAKEN_STATUS_PER
        // this adds 500, while dividing first would add 0.
        return CardManager.instance.CpRewardStatusUp(charaRank, param) + CardManager.instance.GetFactionGrowStatusUp(faction, param)
            + grown + grown * awakening / CardStatus.AWAKEN_STATUS_PER;
    }

    /// <summary>All five, not awakened.</summary>
    public CardData.Status CalcAll() => CalcAll(CardStatus.NoAwakening, CardStatus.NoAwakening, CardStatus.NoAwakening);

    /// <summary>All five, with the steps of the card's awakening.</summary>
    public CardData.Status CalcAll(int strInteAwakening, int vitAwakening, int mindAwakening) => new()
    {
        str = Calc(StatusupParam.Str, strInteAwakening),
        inte = Calc(StatusupParam.Inte, strInteAwakening),
        vit = Calc(StatusupParam.Vit, vitAwakening),
        mind = Calc(StatusupParam.Mind, mindAwakening),
        dex = Calc(StatusupParam.Dex, CardStatus.NoAwakening),
    };
}
