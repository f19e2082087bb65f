using proto;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>The cards that the player owns, and how they look.</summary>
public partial class CardManager : SceneSingleton<CardManager>
{
    /// <summary>The experience that characters and cards had before their last change, by their ids.</summary>
    public IntKeyDictionary<int> prevCPDic { get; } = new();

    /// <inheritdoc cref="prevCPDic"/>
    public LongKeyDictionary<int> prevBattleExpDic { get; } = new();

    /// <inheritdoc cref="prevCPDic"/>
    public LongKeyDictionary<int> prevAssistExpDic { get; } = new();

    /// <summary>The two cards of a pair: one fights, the other stands by it.</summary>
    public enum CharacterType
    {
        Battle = 0,
        Assist = 1,
    }

    /// <summary>The player's card of that number, which no other card has.</summary>
    public UserBattleCardInfo? GetCard(long unique_id)
    {
        foreach (var card in PlayerData.Store?.user_battle_card ?? [])
        {
            if (card.battle_card_uniqid == unique_id)
                return card;
        }

        return null;
    }

    /// <inheritdoc cref="GetCard"/>
    public UserAssistCardInfo? GetAssistCard(long unique_id)
    {
        foreach (var card in PlayerData.Store?.user_assist_card ?? [])
        {
            if (card.assist_card_uniqid == unique_id)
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

    /// <summary>The player's first card of that kind.</summary>
    public UserBattleCardInfo? GetCardFromCardId(int card_id)
    {
        foreach (var card in PlayerData.Store?.user_battle_card ?? [])
        {
            if (card.battle_cardid == card_id)
                return card;
        }

        return null;
    }

    /// <inheritdoc cref="GetCardFromCardId"/>
    public UserAssistCardInfo? GetAssistCardFromCardId(int card_id)
    {
        foreach (var card in PlayerData.Store?.user_assist_card ?? [])
        {
            if (card.assist_cardid == card_id)
                return card;
        }

        return null;
    }

    /// <summary>The player has a card of that kind.</summary>
    public bool isHave(int cardId) => GetCardFromCardId(cardId) is not null || GetAssistCardFromCardId(cardId) is not null;

    /// <summary>The player's card of that kind can rise no further; false without one.</summary>
    public bool IsLimitBreakMax(int cardid) => CardUtility.IsLimitBreakMax(
        GetCardFromCardId(cardid)?.card_grow_limit_break_count ?? GetAssistCardFromCardId(cardid)?.card_grow_limit_break_count ?? 0);

    public void OnDiffUserBattleCardReceive(DiffUserBattleCard diff) => MarkDirty(CardInventoryManager.DirtyFlag.Card);

    public void OnDiffUserAssistCardReceive(DiffUserAssistCard diff) => MarkDirty(CardInventoryManager.DirtyFlag.Card);

    public void OnDiffUserItemReceive(DiffUserItem diff) => MarkDirty(CardInventoryManager.DirtyFlag.All);

    private static void MarkDirty(CardInventoryManager.DirtyFlag lists)
    {
        if (CardInventoryManager.isValid)
            CardInventoryManager.instance.dirtyFlags |= (uint)lists;
    }
}
