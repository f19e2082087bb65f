/*
 * Turns player cards and card rows into filled list entries. The list makers pick the rows to show
 * and hand them to Create, which ties card and row to a new entry and has CreateCardData work out
 * the numbers. Both kinds of card then meet in Fill, which sends owned cards to FillOwned and the
 * others to FillMissing. Power is worked out from the other numbers, so it has to be set again
 * whenever those change.
 */
using proto;

namespace Paperlight;

/// <summary>Makes the entries of lists of cards.</summary>
public static partial class CardUtility
{
    /// <summary>Works out all numbers of an entry that knows its card. False without a card.</summary>
    /// <param name="card_data">The entry to fill.</param>
    /// <param name="info">The player's card; null when it is not owned.</param>
    /// <param name="item">The card's row.</param>
    /// <param name="deck_type">Makes no difference.</param>
    public static bool CreateCardData(
        BattleCardData card_data, UserBattleCardInfo? info, BattleCardContainer.Item? item, DeckType deck_type)
    {
        // Two directions, such as bits 1 and 4, give 1.15. Without a row the old value stays, and
        // Fill then returns false.
        if (item is not null)
            card_data.arrow = CardStatus.GetDirCoef(item.attackDir);
        return Fill(card_data, info, item);
    }

    /// <inheritdoc cref="CreateCardData(BattleCardData, UserBattleCardInfo, BattleCardContainer.Item, DeckType)"/>
    public static bool CreateCardData(
        AssistCardData card_data, UserAssistCardInfo? info, AssistCardContainer.Item? item, DeckType deck_type) =>
        Fill(card_data, info, item);

    /// <summary>One for each card of the player; those that the game does not know are left out.</summary>
    public static Lenient.List<BattleCardData> CreateBattleCardDataList(Lenient.List<UserBattleCardInfo>? card_list, DeckType deck_type)
    {
        var entries = new Lenient.List<BattleCardData>(card_list?.Count ?? 0);
        foreach (var card in card_list ?? [])
        {
            // Two copies of one card give two entries, while an unknown id gives none, so
            // positions here need not match those in card_list.
            if (BattleCardContainer.instance.Get(card.battle_cardid) is { } row)
                entries.Add(Create(card, row, deck_type));
        }

        return entries;
    }

    /// <inheritdoc cref="CreateBattleCardDataList(Lenient.List{UserBattleCardInfo}, DeckType)"/>
    public static Lenient.List<AssistCardData> CreateAssistCardDataList(Lenient.List<UserAssistCardInfo>? card_list, DeckType deck_type)
    {
        var entries = new Lenient.List<AssistCardData>(card_list?.Count ?? 0);
        foreach (var card in card_list ?? [])
        {
            if (AssistCardContainer.instance.Get(card.assist_cardid) is { } row)
                entries.Add(Create(card, row, deck_type));
        }

        return entries;
    }

    /// <summary>One for each card that may be shown, owned or not.</summary>
    public static Lenient.List<BattleCardData> CreateBattleCardDataList(BattleCardContainer.Item[]? items)
    {
        var entries = new Lenient.List<BattleCardData>(items?.Length ?? 0);
        foreach (var row in items ?? [])
        {
            // The row decides whether there is an entry; looking up the player's card only decides
            // how it is filled.
            if (IsValidCard(row))
                entries.Add(Create(CardManager.instance.GetCardFromCardId(row.key), row, DeckType.None));
        }

        return entries;
    }

    /// <inheritdoc cref="CreateBattleCardDataList(BattleCardContainer.Item[])"/>
    public static Lenient.List<AssistCardData> CreateAssistCardDataList(AssistCardContainer.Item[]? items)
    {
        var entries = new Lenient.List<AssistCardData>(items?.Length ?? 0);
        foreach (var row in items ?? [])
        {
            if (IsValidCard(row))
                entries.Add(Create(CardManager.instance.GetAssistCardFromCardId(row.key), row, DeckType.None));
        }

        return entries;
    }

    /// <summary>Turns the numbers of a card into those that it has in a pair of one element.</summary>
    public static void GetBonusStatusParams(ref CardData.Status status) => AddBonus(ref status, is_ex: false);

    /// <inheritdoc cref="GetBonusStatusParams"/>
    public static void GetBonusStatusParamsEx(ref CardData.Status status) => AddBonus(ref status, is_ex: true);

    private static BattleCardData Create(UserBattleCardInfo? card, BattleCardContainer.Item row, DeckType deckType)
    {
        // Both links are set here because CreateCardData writes numbers only. Its result can be
        // ignored, as the row is never null.
        var entry = new BattleCardData { info = card, item = row };
        CreateCardData(entry, card, row, deckType);
        return entry;
    }

    private static AssistCardData Create(UserAssistCardInfo? card, AssistCardContainer.Item row, DeckType deckType)
    {
        var entry = new AssistCardData { info = card, item = row };
        CreateCardData(entry, card, row, deckType);
        return entry;
    }

    private static bool Fill(CardData entry, OwnedCard card, ICardRow? row)
    {
        if (row is null)
            return false;
        // Counts the player's limit break items for this very card, 0 when there are none. It must
        // come before FillMissing, which compares this number with the price.
        entry.limitBreakNum = UserItemInfoListEx.FindTypeParam(PlayerData.Store?.user_item, ItemType.CardLimitBreak, row.key)?.num ?? 0;
        entry.isChallenged = false;
        if (card.exists)
            FillOwned(entry, card, row);
        else
            FillMissing(entry, row);
        return true;
    }

    private static void FillMissing(CardData entry, ICardRow row)
    {
        entry.needNum = ExchangeNeedMaterialNum(row.rarity);
        // 2 means that the player can exchange items for the card, 0 that they can't; FillOwned
        // uses 1. With a need of 10, 10 items give 2 and 9 give 0. A need of 0 gives 0 however
        // many items there are.
        entry.available = entry.needNum > 0 && entry.limitBreakNum >= entry.needNum ? 2 : 0;
        // The player's character and faction ranks don't count here, since GetStatusParamMin holds
        // both at 1 while it works.
        GetStatusParamMin(row, out entry.rank, out entry.grade, out entry.limitBreakCount, out entry.status);
    }

    private static void FillOwned(CardData entry, OwnedCard card, ICardRow row)
    {
        entry.available = 1;
        (entry.rank, entry.grade, entry.limitBreakCount) = (card.rank, card.status_rank, card.limit_break_count);
        // Types and ranks are paired by position when power is summed, so both must keep the same
        // skill order.
        var types = GetSkillTypes(row);
        int[] ranks = card.GetSkillRanks();
        int[] potentialRanks = card.GetPotentialSkillRanks();

        entry.baseStatus = UserCardInfoEx.GetOwnStats(card, 0, isAwaken: false);
        // HP must be in place before SetPower, which counts it.
        entry.baseStatus.hp = UserCardInfoEx.BaseRankHP(card);
        SetPower(ref entry.baseStatus);
        entry.status = entry.baseStatus;
        if (UserCardInfoEx.IsAwaken(card))
        {
            entry.status = UserCardInfoEx.GetOwnStats(card, 0, isAwaken: true);
            entry.status.hp = UserCardInfoEx.RankHP(card);
            SetPower(ref entry.status);
        }

        entry.bonusStatus = entry.status;
        GetBonusStatusParams(ref entry.bonusStatus);
        SetPower(ref entry.bonusStatus);
        // Starts from the plain status again, not from bonusStatus, or the rates would count
        // twice: at a rate of 12000, 1000 would become 1440 instead of 1200.
        entry.bonusStatusEx = entry.status;
        GetBonusStatusParamsEx(ref entry.bonusStatusEx);
        SetPower(ref entry.bonusStatusEx);

        // Skills add the same amount each time; only HP and stats differ. Once the server
        // constants are there, potentialRanks needs at least three numbers, because a rank is read
        // even for slots not yet opened.
        void SetPower(ref CardData.Status status) => CardStatus.SetPower(ref status, types, ranks, potentialRanks, card.limit_break_count);
    }

    /// <summary>
    /// Replaces the numbers with their totals in the pair, not with the gain alone: a rate of 12000
    /// turns 1000 into 1200, and a rate of 0 leaves 1000. Without server constants they become 0.
    /// Power is left as it was, so callers that need it must work it out afterwards.
    /// </summary>
    private static void AddBonus(ref CardData.Status status, bool is_ex)
    {
        status.hp = CardStatus.CalcBonusHp(status.hp, is_ex);
        status.str = CardStatus.CalcBonusParam(status.str, StatusupParam.Str, is_ex);
        status.inte = CardStatus.CalcBonusParam(status.inte, StatusupParam.Inte, is_ex);
        status.vit = CardStatus.CalcBonusParam(status.vit, StatusupParam.Vit, is_ex);
        status.mind = CardStatus.CalcBonusParam(status.mind, StatusupParam.Mind, is_ex);
        status.dex = CardStatus.CalcBonusParam(status.dex, StatusupParam.Dex, is_ex);
    }
}
