using System;

namespace Paperlight;

/// <summary>The kinds of a card's skills, and the least and the most ranks that they can have.</summary>
public static partial class CardUtility
{
    private const int SkillCount = 5;
    private const int PotentialSkillCount = 3;

    /// <summary>One for each of the five slots; None for an empty one.</summary>
    public static SkillType[] GetBattleSkillTypes(int card_id) => GetSkillTypes(BattleCardContainer.instance.Get(card_id));

    /// <inheritdoc cref="GetBattleSkillTypes(int)"/>
    public static SkillType[] GetBattleSkillTypes(BattleCardContainer.Item? card) => GetSkillTypes(card);

    /// <inheritdoc cref="GetBattleSkillTypes(int)"/>
    public static SkillType[] GetAssistSkillTypes(int card_id) => GetSkillTypes(AssistCardContainer.instance.Get(card_id));

    /// <inheritdoc cref="GetBattleSkillTypes(int)"/>
    public static SkillType[] GetAssistSkillTypes(AssistCardContainer.Item? card) => GetSkillTypes(card);

    public static int[] GetSkillRanksMax() => Repeat(CardStatus.CardRankMax, SkillCount);

    /// <summary>An empty slot stays at the least rank.</summary>
    public static int[] GetSkillRanksMax(ICardRow card)
    {
        int[] ranks = GetSkillRanksMin();
        for (int i = 0; i < ranks.Length; i++)
            ranks[i] = card.GetSkillID(i) > 0 ? CardStatus.CardRankMax : ranks[i];
        return ranks;
    }

    public static int[] GetPotentialSkillRanksMax() => Repeat(CardStatus.CardRankMax, PotentialSkillCount);

    /// <inheritdoc cref="GetSkillRanksMax(ICardRow)"/>
    public static int[] GetPotentialSkillRanksMax(ICardRow card) =>
        Array.ConvertAll(
            [card.potentialSkillid1, card.potentialSkillid2, card.potentialSkillid3],
            static id => id > 0 ? CardStatus.CardRankMax : CardStatus.CardRankMin);

    public static int[] GetSkillRanksMin() => Repeat(CardStatus.CardRankMin, SkillCount);

    public static int[] GetPotentialSkillRanksMin() => Repeat(CardStatus.CardRankMin, PotentialSkillCount);

    internal static SkillType[] GetSkillTypes(ICardRow? card)
    {
        var types = new SkillType[SkillCount];
        for (int i = 0; i < types.Length && card is not null; i++)
            types[i] = SkillContainer.instance.Get(card.GetSkillID(i))?.type ?? SkillType.None;
        return types;
    }

    private static int[] Repeat(int rank, int count)
    {
        int[] ranks = new int[count];
        Array.Fill(ranks, rank);
        return ranks;
    }
}
