using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>The least and the most that a card can be, whatever the player has made of it.</summary>
public static partial class CardUtility
{
    private const int LowestRank = 1;

    /// <summary>As the card is when it is new. False for none.</summary>
    public static bool GetStatusParamMin(
        ICardRow? card, out int rank, out int grade, out int limit_break_count, out int power, out long hp, out int str, out int inte,
        out int vit, out int mind, out int dex)
    {
        var status = GetStatusMin(card, out rank, out grade, out limit_break_count);
        (power, hp, str, inte, vit, mind, dex) = (status.power, status.hp, status.str, status.inte, status.vit, status.mind, status.dex);
        return card is not null;
    }

    /// <inheritdoc cref="GetStatusParamMin(ICardRow, out int, out int, out int, out int, out long, out int, out int, out int, out int, out int)"/>
    public static bool GetStatusParamMin(
        CharacterType type, out int rank, out int grade, out int limit_break_count, int card_id, out int power, out long hp, out int str,
        out int inte, out int vit, out int mind, out int dex) =>
        GetStatusParamMin(
            Find(type, card_id), out rank, out grade, out limit_break_count, out power, out hp, out str, out inte, out vit, out mind, out dex);

    /// <summary>With everything grown that can grow, but not awakened. False for none, and before the game has the player's data.</summary>
    public static bool GetStatusParamMax(
        ICardRow? card, out int rank, out int grade, out int limit_break_count, out int power, out long hp, out int str, out int inte,
        out int vit, out int mind, out int dex)
    {
        bool isKnown = card is not null && PlayerData.Store?.server_const is not null;
        var status = GetStatusMax(isKnown ? card : null, out rank, out grade, out limit_break_count);
        (power, hp, str, inte, vit, mind, dex) = (status.power, status.hp, status.str, status.inte, status.vit, status.mind, status.dex);
        return isKnown;
    }

    /// <inheritdoc cref="GetStatusParamMax(ICardRow, out int, out int, out int, out int, out long, out int, out int, out int, out int, out int)"/>
    public static bool GetStatusParamMax(
        CharacterType type, out int rank, out int grade, out int limit_break_count, int card_id, out int power, out long hp, out int str,
        out int inte, out int vit, out int mind, out int dex) =>
        GetStatusParamMax(
            Find(type, card_id), out rank, out grade, out limit_break_count, out power, out hp, out str, out inte, out vit, out mind, out dex);

    /// <summary>HP and stats of a card grown so far, not awakened.</summary>
    public static void GetStatusParams(
        ICardRow card, int rank, int status_rank, long node_flags, int limit_break_count, out long hp, out int str, out int inte, out int vit,
        out int mind, out int dex)
    {
        var status = GetStatus(card, rank, status_rank, node_flags, limit_break_count);
        (hp, str, inte, vit, mind, dex) = (status.hp, status.str, status.inte, status.vit, status.mind, status.dex);
    }

    /// <summary>The nodes of a grade for which items exist that are good enough.</summary>
    public static long GetEnableStatusupNodeFlags(ICardRow card, int grade)
    {
        var grades = CardStatusRankNeedItemContainer.instance.Get(card.statusTypeName)?.container.items ?? [];
        if ((uint)(grade - 1) >= (uint)grades.Length || !OfflineSettings.isValid)
            return 0;
        long flags = 0;
        int best = OfflineSettings.instance.serverConst.card_status_item_rank_max;
        int[] items = CardStatus.GetNodeItems(grades[grade - 1]);
        for (int i = 0; i < items.Length; i++)
        {
            if (ItemContainer.instance.Get(items[i]) is { } item && item.material_lv <= best)
                flags |= 1L << i;
        }

        return flags;
    }

    internal static CardData.Status GetStatusMin(ICardRow? card, out int rank, out int grade, out int limitBreakCount)
    {
        (rank, grade, limitBreakCount) = (CardStatus.CardRankMin, CardStatus.CardStatusRankMin, (int)(card?.rarity ?? 0));
        if (card is null)
            return default;
        try
        {
            (CardStatus.FIX_CP_RANK, CardStatus.FIX_FACTION_RANK) = (LowestRank, LowestRank);
            var status = GetStatus(card, rank, grade, 0, limitBreakCount);
            CardStatus.SetPower(ref status, GetSkillTypes(card), GetSkillRanksMin(), GetPotentialSkillRanksMin(), limitBreakCount);
            return status;
        }
        finally
        {
            (CardStatus.FIX_CP_RANK, CardStatus.FIX_FACTION_RANK) = (0, 0);
        }
    }

    private static CardData.Status GetStatusMax(ICardRow? card, out int rank, out int grade, out int limitBreakCount)
    {
        (rank, limitBreakCount) = (CardStatus.CardRankMax, LimitBreakMax);
        grade = CardStatus.CardStatusRankMax(card is AssistCardContainer.Item ? CharacterType.Assist : CharacterType.Battle);
        if (card is null)
            return default;
        try
        {
            CardStatus.FIX_CP_RANK = PlayerData.Store!.server_const!.chara_rank_max;
            CardStatus.FIX_FACTION_RANK = FactionRankStatusContainer.instance.GetMaxRank();
            var status = GetStatus(card, rank, grade, GetEnableStatusupNodeFlags(card, grade), limitBreakCount);
            CardStatus.SetPower(ref status, GetSkillTypes(card), GetSkillRanksMax(card), GetPotentialSkillRanksMax(card), limitBreakCount);
            return status;
        }
        finally
        {
            (CardStatus.FIX_CP_RANK, CardStatus.FIX_FACTION_RANK) = (0, 0);
        }
    }

    private static CardData.Status GetStatus(ICardRow card, int rank, int grade, long nodeFlags, int limitBreakCount)
    {
        var status = CardStatus.CalcParamAll(card.key, card is AssistCardContainer.Item, grade, nodeFlags, limitBreakCount);
        status.hp = CardStatus.CalcHp(card, rank, limitBreakCount, CardStatus.NoAwakening);
        return status;
    }

    private static ICardRow? Find(CharacterType type, int cardId) =>
        type is CharacterType.Battle or CharacterType.Assist ? CardContainerEx.Find(type == CharacterType.Assist, cardId) : null;
}
