using proto;
using Quarn;

namespace Paperlight;

/// <summary>The cards that the player owns, and how they look.</summary>
public partial class CardManager : SceneSingleton<CardManager>
{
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
}
