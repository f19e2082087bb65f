using System;
using proto;

namespace Paperlight;

/// <summary>Finds cards of the player by their own numbers, by their kinds and by their characters. The first one counts.</summary>
public partial class CardManager
{
    private readonly RowIndex<UserBattleCardInfo, long> battleByNumber = new(static card => card.battle_card_uniqid);
    private readonly RowIndex<UserAssistCardInfo, long> assistByNumber = new(static card => card.assist_card_uniqid);
    private readonly RowIndex<UserBattleCardInfo, int> battleByKind = new(static card => card.battle_cardid);
    private readonly RowIndex<UserAssistCardInfo, int> assistByKind = new(static card => card.assist_cardid);

    /// <summary>The player's card of that number, which no other card has.</summary>
    public UserBattleCardInfo? GetCard(long unique_id) => battleByNumber.Find(battleCardList, unique_id);

    /// <inheritdoc cref="GetCard"/>
    public UserAssistCardInfo? GetAssistCard(long unique_id) => assistByNumber.Find(assistCardList, unique_id);

    /// <summary>One for each number, null where the player has none; null instead of an empty array.</summary>
    public UserBattleCardInfo?[]? GetCards(long[]? unique_ids) =>
        unique_ids is [_, ..] && battleCardList is not null ? Array.ConvertAll(unique_ids, GetCard) : null;

    /// <inheritdoc cref="GetCards"/>
    public UserAssistCardInfo?[]? GetAssistCards(long[]? unique_ids) =>
        unique_ids is [_, ..] && assistCardList is not null ? Array.ConvertAll(unique_ids, GetAssistCard) : null;

    public UserBattleCardInfo? GetCardFromCardId(int card_id) => battleByKind.Find(battleCardList, card_id);

    public UserAssistCardInfo? GetAssistCardFromCardId(int card_id) => assistByKind.Find(assistCardList, card_id);

    public UserBattleCardInfo? GetCardFromCharaId(int chara_id)
    {
        foreach (var card in battleCardList ?? [])
        {
            if (BattleCardContainer.instance.Get(card.battle_cardid) is { } row && row.charaid == chara_id)
                return card;
        }

        return null;
    }

    public UserAssistCardInfo? GetAssistCardFromCharaId(int chara_id)
    {
        foreach (var card in assistCardList ?? [])
        {
            if (AssistCardContainer.instance.Get(card.assist_cardid) is { } row && row.charaid == chara_id)
                return card;
        }

        return null;
    }

    /// <summary>The row of the player's card of that number, or else of the given kind; null for neither.</summary>
    public BattleCardContainer.Item? GetCardItem(long unique_id, int card_id) =>
        BattleCardContainer.instance.Get(GetCard(unique_id)?.battle_cardid ?? card_id);

    /// <inheritdoc cref="GetCardItem"/>
    public AssistCardContainer.Item? GetAssistCardItem(long unique_id, int card_id) =>
        AssistCardContainer.instance.Get(GetAssistCard(unique_id)?.assist_cardid ?? card_id);

    /// <summary>The first place in a deck with a card of the same kind as the player's card of that number, or -1.</summary>
    public int IndexOfCardID(Lenient.List<long>? deck, long unique_id)
    {
        if (deck is null || GetCard(unique_id) is not { } wanted)
            return -1;
        for (int i = 0; i < deck.Count; i++)
        {
            if (GetCard(deck.datas[i])?.battle_cardid == wanted.battle_cardid)
                return i;
        }

        return -1;
    }

    public CardType GetCardType(int cardid) => CardId.GetType(cardid);

    public int GetLimitBreakCount(long unique_id, CharacterType type) => GetOwned(type, unique_id).limit_break_count;

    /// <summary>How many pieces of the player's card of that kind have been bought.</summary>
    public int GetLimitBreakBuyTotal(int cardid, CharacterType type) => type == CharacterType.Battle
        ? GetCardFromCardId(cardid)?.card_limit_break_buy_total ?? 0
        : GetAssistCardFromCardId(cardid)?.card_limit_break_buy_total ?? 0;

    /// <summary>The player has a card of that kind.</summary>
    public bool isHave(int cardId) => GetOwned(cardId).exists;

    /// <summary>The player has any card of that character.</summary>
    public bool isHaveCharacter(int charaid) => GetCardFromCharaId(charaid) is not null || GetAssistCardFromCharaId(charaid) is not null;

    /// <inheritdoc cref="isHaveCharacter"/>
    public bool IsCharacterEnable(int chara_id) => isHaveCharacter(chara_id);

    /// <summary>The player's card of that number; none by default.</summary>
    internal OwnedCard GetOwned(CharacterType type, long uniqueId) =>
        type == CharacterType.Battle ? GetCard(uniqueId) : GetAssistCard(uniqueId);

    /// <summary>The player's first card of that kind; none by default.</summary>
    internal OwnedCard GetOwned(int cardId) => CardId.IsBattle(cardId) ? GetCardFromCardId(cardId) : GetAssistCardFromCardId(cardId);
}
