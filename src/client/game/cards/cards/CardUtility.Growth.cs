using System.Collections.Generic;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>Which of the player's cards an item can make stronger now.</summary>
public static partial class CardUtility
{
    private const int GradeStep = 0;
    private const int LastNode = 5;

    /// <summary>Whether the item is for the next grade of the card, or for one of the nodes that it still lacks.</summary>
    /// <param name="uniq_id">The player's card.</param>
    /// <param name="character_type">Its kind.</param>
    /// <param name="item">The item.</param>
    /// <param name="enough">1 asks that the player has enough of it, -1 that too few, 0 neither.</param>
    public static bool GetStatusUpItemUse(long uniq_id, CharacterType character_type, ItemContainer.Item? item, int enough)
    {
        var card = CardManager.instance.GetOwned(character_type, uniq_id);
        bool isKnown = character_type is CharacterType.Battle or CharacterType.Assist;
        if (item is null || (isKnown && !card.exists))
            return false;
        var need = CardManager.instance.GetCardStatusRankNeedItem(uniq_id, character_type, isKnown ? card.status_rank : 1);
        int step = 1;
        while (step <= LastNode && (IsTaken(step) || !IsFor(step)))
            step++;
        if (step > LastNode)
            step = GradeStep;
        if (!IsFor(step))
            return false;
        bool isEnough = ItemManager.instance.GetHaveNum(item, 0) >= CardManager.instance.GetNeedItemNum(need, step);
        return enough == 0 || isEnough == enough > 0;

        bool IsTaken(int node) => (card.statusup_node_flag >> (node - 1) & 1) != 0;

        bool IsFor(int step) => CardManager.instance.GetNeedItemId(need, step) == item.key;
    }

    /// <summary>All cards of the player for which that holds, battle cards first.</summary>
    /// <inheritdoc cref="GetStatusUpItemUse"/>
    public static long[] GetStatusUpItemUses(ItemContainer.Item? item, int enough)
    {
        var cards = new List<long>();
        foreach (var card in CardManager.instance.battleCardList ?? [])
        {
            if (GetStatusUpItemUse(card.battle_card_uniqid, CharacterType.Battle, item, enough))
                cards.Add(card.battle_card_uniqid);
        }

        foreach (var card in CardManager.instance.assistCardList ?? [])
        {
            if (GetStatusUpItemUse(card.assist_card_uniqid, CharacterType.Assist, item, enough))
                cards.Add(card.assist_card_uniqid);
        }

        return [.. cards];
    }

    /// <inheritdoc cref="GetStatusUpItemUses(ItemContainer.Item, int)"/>
    public static long[] GetStatusUpItemUses(int item_id, int enough) => GetStatusUpItemUses(ItemContainer.instance.Get(item_id), enough);
}
