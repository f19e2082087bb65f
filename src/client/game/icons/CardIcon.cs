using cache;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>
/// A card or a character as a small picture with what matters about it. Bind it with one of the Set methods,
/// <see cref="Load(System.Action, bool)"/>
/// its picture, then show the decorations that are wanted. A part that the template lacks is skipped.
/// </summary>
public partial class CardIcon : IconBase
{
    private const int Bound = 0;
    private const int Unchanged = 1;

    /// <summary>0 for none.</summary>
    public int cardId { get; private set; }

    public BattleCardContainer.Item? battleCardItem { get; private set; }

    /// <summary>The player's card, if it was bound as such.</summary>
    public UserBattleCardInfo? battleCardInfo { get; private set; }

    /// <summary>A card of anyone, if it was bound as such.</summary>
    public UserBattleCard? battleCard { get; private set; }

    public AssistCardContainer.Item? assistCardItem { get; private set; }

    /// <inheritdoc cref="battleCardInfo"/>
    public UserAssistCardInfo? assistCardInfo { get; private set; }

    /// <summary>What the player has reached with the character; null for one that is not the player's.</summary>
    public UserCharaInfo? userCharaInfo { get; private set; }

    /// <summary>It stays when a card is bound, and shows again when that card is unknown.</summary>
    public CharaContainer.Item? CharaItem { get; private set; }

    public Rarity rarity { get; private set; }

    public int limitBreakCount { get; private set; }

    public int addDamageRate { get; private set; }

    public bool IsValid => battleCard is not null || row is not null;

    public bool IsValidBattleCard => battleCard is not null;

    public bool IsValidBattle => battleCardItem is not null;

    public bool IsValidAssist => assistCardItem is not null;

    public bool IsValidCharacter => CharaItem is not null;

    private ICardRow? row => (ICardRow?)battleCardItem ?? assistCardItem;

    private OwnedCard owned => battleCardInfo is not null ? battleCardInfo : assistCardInfo;

    /// <returns>1 when that was bound already and nothing changed, like all that bind a card.</returns>
    public int SetBattle(int card_id)
    {
        if (IsValid && cardId == card_id)
            return Unchanged;
        Initialize();
        cardId = card_id;
        battleCardItem = BattleCardContainer.instance.Get(card_id);
        return ShowBinding();
    }

    /// <inheritdoc cref="SetBattle(int)"/>
    public int SetBattle(BattleCardContainer.Item? card_item)
    {
        if (card_item is not null && battleCardItem == card_item)
            return Unchanged;
        Initialize();
        battleCardItem = card_item;
        cardId = card_item?.key ?? 0;
        return ShowBinding();
    }

    /// <inheritdoc cref="SetBattle(int)"/>
    public int SetBattle(UserBattleCard? card)
    {
        if (card is not null && battleCard == card)
            return Unchanged;
        Initialize();
        battleCard = card;
        return BindOwned(card?.battle_cardid ?? 0);
    }

    /// <inheritdoc cref="SetBattle(int)"/>
    public int SetBattle(UserBattleCardInfo? card_info)
    {
        if (card_info is not null && battleCardInfo == card_info)
            return Unchanged;
        Initialize();
        battleCardInfo = card_info;
        return BindOwned(card_info?.battle_cardid ?? 0);
    }

    /// <inheritdoc cref="SetBattle(int)"/>
    public int SetAssist(int card_id)
    {
        if (IsValid && cardId == card_id)
            return Unchanged;
        Initialize();
        cardId = card_id;
        assistCardItem = AssistCardContainer.instance.Get(card_id);
        return ShowBinding();
    }

    /// <inheritdoc cref="SetBattle(int)"/>
    public int SetAssist(AssistCardContainer.Item? card_item)
    {
        if (card_item is not null && assistCardItem == card_item)
            return Unchanged;
        Initialize();
        assistCardItem = card_item;
        cardId = card_item?.key ?? 0;
        return ShowBinding();
    }

    /// <inheritdoc cref="SetBattle(int)"/>
    public int SetAssist(UserAssistCardInfo? card_info)
    {
        if (card_info is not null && assistCardInfo == card_info)
            return Unchanged;
        Initialize();
        assistCardInfo = card_info;
        cardId = card_info?.assist_cardid ?? 0;
        assistCardItem = AssistCardContainer.instance.Get(cardId);
        return ShowBinding();
    }

    /// <inheritdoc cref="SetBattle(int)"/>
    public int SetCard(int cardid) => CardId.IsBattle(cardid) ? SetBattle(cardid) : SetAssist(cardid);

    public void SetChara(int chara_id)
    {
        if (CharaItem?.key == chara_id)
            return;
        Initialize();
        CharaItem = CharaContainer.instance.Get(chara_id);
        userCharaInfo = UserCharaInfoEx.GetCharaInfo(chara_id);
    }

    /// <summary>Gives a card other stars than its own; none and 0 stand for its own.</summary>
    public void SetRarity(Rarity rarity, int limit_break_count)
    {
        int grown = battleCardItem is null && battleCard is not null
            ? battleCard.card_grow?.limit_break_count ?? 0 : owned.limit_break_count;
        this.rarity = !IsValid ? Rarity.None : rarity != Rarity.None ? rarity : row?.rarity ?? Rarity.None;
        limitBreakCount = !IsValid ? 0 : limit_break_count != 0 ? limit_break_count : grown;
    }

    public void SetAddDamageRate(int rate) => addDamageRate = rate;

    /// <summary>Forgets the card, but not the character.</summary>
    public void Initialize()
    {
        (cardId, battleCardItem, battleCardInfo, battleCard, assistCardItem, assistCardInfo) = (0, null, null, null, null, null);
        (rarity, limitBreakCount, isLimitBreakChange, addDamageRate) = (Rarity.None, 0, true, 0);
        Clear();
    }

    public ElementType GetElement() => row?.element ?? ElementType.None;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (loader == null)
            Initialize();
    }

    private int BindOwned(int card_id)
    {
        cardId = card_id;
        battleCardItem = BattleCardContainer.instance.Get(card_id);
        if (img_AttackTypeEF != null && battleCardItem is { } card)
            img_AttackTypeEF.Color =
                GetColor(OutGameSettings.instance.uiSettings.attackTypeEFColors, card.attackSkillid == PhysicalSkill ? 1 : 2);
        return ShowBinding();
    }

    private int ShowBinding()
    {
        SetRarity(Rarity.None, 0);
        UpdateAwakenSkill();
        if (go_Gauge != null)
            ShowGauge(go_Gauge.Active);
        return Bound;
    }

    private static Color GetColor(Color[] colors, int index) => (uint)index < (uint)colors.Length ? colors[index] : Color.White;
}
