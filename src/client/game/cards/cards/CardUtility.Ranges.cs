using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>The least and the most that a card can be, whatever the player has made of it.</summary>
public static partial class CardUtility
{
    private const int LowestRank = 1;

    /// <summary>As the card is when it is new. False for none.</summary>
    public static bool GetStatusParamMin(ICardRow? card, out int rank, out int grade, out int limit_break_count, out CardData.Status status)
    {
        (rank, grade, limit_break_count) = (CardStatus.CardRankMin, CardStatus.CardStatusRankMin, (int)(card?.rarity ?? Rarity.None));
        status = default;
        if (card is null)
            return false;
        try
        {
            (CardStatus.FIX_CP_RANK, CardStatus.FIX_FACTION_RANK) = (LowestRank, LowestRank);
            status = GetStatusParams(card, rank, grade, 0, limit_break_count);
        }
        finally
        {
            (CardStatus.FIX_CP_RANK, CardStatus.FIX_FACTION_RANK) = (0, 0);
        }

        CardStatus.SetPower(ref status, GetSkillTypes(card), GetSkillRanksMin(), GetPotentialSkillRanksMin(), limit_break_count);
        return true;
    }

    /// <summary>With everything grown that can grow, but not awakened. False for none, and before the game has the player's data.</summary>
    public static bool GetStatusParamMax(ICardRow? card, out int rank, out int grade, out int limit_break_count, out CardData.Status status)
    {
        (rank, limit_break_count) = (CardStatus.CardRankMax, LimitBreakMax);
        grade = CardStatus.CardStatusRankMax(card is AssistCardContainer.Item ? CharacterType.Assist : CharacterType.Battle);
        status = default;
        if (card is null || PlayerData.Store?.server_const is not { } constants)
            return false;
        try
        {
            CardStatus.FIX_CP_RANK = constants.chara_rank_max;
            CardStatus.FIX_FACTION_RANK = FactionRankStatusContainer.instance.GetMaxRank();
            status = GetStatusParams(card, rank, grade, GetEnableStatusupNodeFlags(card, grade), limit_break_count);
        }
        finally
        {
            (CardStatus.FIX_CP_RANK, CardStatus.FIX_FACTION_RANK) = (0, 0);
        }

        CardStatus.SetPower(ref status, GetSkillTypes(card), GetSkillRanksMax(card), GetPotentialSkillRanksMax(card), limit_break_count);
        return true;
    }

    /// <summary>HP and stats of a card grown so far, not awakened. Power stays 0.</summary>
    public static CardData.Status GetStatusParams(ICardRow card, int rank, int status_rank, long node_flags, int limit_break_count)
    {
        var status = CardStatus.CalcParamAll(card.key, card is AssistCardContainer.Item, status_rank, node_flags, limit_break_count);
        status.hp = CardStatus.CalcHp(card, rank, limit_break_count, CardStatus.NoAwakening);
        return status;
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
}
