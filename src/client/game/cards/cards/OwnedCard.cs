using proto;

namespace Paperlight;

/// <summary>One of the player's cards, read alike whether it is a battle or an assist card. The default value is no card.</summary>
public readonly struct OwnedCard
{
    private readonly UserBattleCardInfo? battle;
    private readonly UserAssistCardInfo? assist;

    private OwnedCard(UserBattleCardInfo? battle, UserAssistCardInfo? assist)
    {
        this.battle = battle;
        this.assist = assist;
    }

    public bool exists => grow is not null;

    public bool isAssist => assist is not null;

    public long uniqid => battle?.battle_card_uniqid ?? assist?.assist_card_uniqid ?? 0;

    public int cardid => battle?.battle_cardid ?? assist?.assist_cardid ?? 0;

    public int rank => grow?.card_grow_rank ?? 0;

    public int exp => grow?.card_grow_exp ?? 0;

    public sbyte limit_break_count => grow?.card_grow_limit_break_count ?? 0;

    public int status_rank => grow?.card_grow_status_rank ?? 0;

    public long statusup_node_flag => grow?.card_grow_statusup_node_flag ?? 0;

    /// <summary>Its row among all cards; null for none, or for a card that the game does not know.</summary>
    public ICardRow? row => exists ? CardContainerEx.Find(isAssist, cardid) : null;

    private ICardGrow? grow => (ICardGrow?)battle ?? assist;

    public static implicit operator OwnedCard(UserBattleCardInfo? card) => new(card, null);

    public static implicit operator OwnedCard(UserAssistCardInfo? card) => new(null, card);

    /// <param name="slot">The first has the number 0.</param>
    public int GetSkillRank(int slot) => grow?.card_grow_skill_rank(slot) ?? 0;

    /// <inheritdoc cref="GetSkillRank"/>
    public int GetPotentialSkillRank(int slot) => grow?.card_grow_potential_skill_rank(slot) ?? 0;

    public int[] GetSkillRanks() => grow is { } card
        ? [card.card_grow_skill_rank1, card.card_grow_skill_rank2, card.card_grow_skill_rank3, card.card_grow_skill_rank4,
            card.card_grow_skill_rank5]
        : new int[5];

    public int[] GetPotentialSkillRanks() => grow is { } card
        ? [card.card_grow_potential_skill_rank1, card.card_grow_potential_skill_rank2, card.card_grow_potential_skill_rank3]
        : new int[3];

    /// <summary>The step that the card drew for this kind of stat, whether or not it counts yet; 0 for no such kind.</summary>
    public int GetAwakenPick(CardStatusAwakenType type) => type switch
    {
        CardStatusAwakenType.Hp => grow?.card_grow_awaken_status_hp_idx ?? 0,
        CardStatusAwakenType.StrInte => grow?.card_grow_awaken_status_str_int_idx ?? 0,
        CardStatusAwakenType.Vit => grow?.card_grow_awaken_status_vit_idx ?? 0,
        CardStatusAwakenType.Mind => grow?.card_grow_awaken_status_mind_idx ?? 0,
        _ => 0,
    };
}
