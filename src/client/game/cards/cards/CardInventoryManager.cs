using System;
using Quarn;

namespace Paperlight;

/// <summary>
/// The lists of cards, as the player has sorted and filtered them. They are made when a screen asks for them and kept until
/// something in them changes.
/// </summary>
public partial class CardInventoryManager : SceneSingleton<CardInventoryManager>
{
    /// <summary>The <see cref="DirtyFlag"/> of what has to be listed anew.</summary>
    public uint dirtyFlags = (uint)DirtyFlag.All;

    /// <summary>What is shown of each card.</summary>
    public CardIcon.Status status;

    /// <summary>How many cards not owned the player can exchange pieces for; 0 but in the list of all characters.</summary>
    public int battleBadgeNum;

    /// <inheritdoc cref="battleBadgeNum"/>
    public int assistBadgeNum;

    /// <summary>How many of the cards in the list the player owns.</summary>
    public int battleCharacterNum;

    /// <inheritdoc cref="battleCharacterNum"/>
    public int assistCharacterNum;

    private InventoryType _inventoryType;
    private int _battleCharacterMaxNum;
    private int _assistCharacterMaxNum;

    /// <summary>The screen that the lists are made for.</summary>
    public enum InventoryType
    {
        None = 0,
        Deck = 1,

        /// <summary>Decks with three teams.</summary>
        DeckTrinity = 2,
        Legion = 3,
        GrowList = 4,

        /// <summary>All characters, those too that the player does not have.</summary>
        List = 5,
        Profile = 6,
        MotionViewer = 7,
    }

    [Flags]
    public enum DirtyFlag
    {
        Card = 1,
        Inventory = 2,
        All = Card | Inventory,
    }

    /// <summary>Another screen has other places, and perhaps other cards.</summary>
    public InventoryType inventoryType
    {
        get => _inventoryType;
        set
        {
            if (value == _inventoryType)
                return;
            if (value == InventoryType.List || _inventoryType == InventoryType.List)
                Clear();
            else
                ClearInventory();
            _inventoryType = value;
        }
    }

    public bool isDirty => dirtyFlags != 0;

    /// <summary>All cards that the lists are made from.</summary>
    public Lenient.List<BattleCardData> battleCardList { get; private set; } = new();

    /// <inheritdoc cref="battleCardList"/>
    public Lenient.List<AssistCardData> assistCardList { get; private set; } = new();

    /// <summary>The places of the lists, in the order in which they are shown.</summary>
    public Lenient.List<InventoryData> battleInventoryDataList { get; } = new();

    /// <inheritdoc cref="battleInventoryDataList"/>
    public Lenient.List<InventoryData> assistInventoryDataList { get; } = new();

    /// <summary>The cards in those places.</summary>
    public Lenient.List<int> battleCardIdList { get; } = new();

    /// <inheritdoc cref="battleCardIdList"/>
    public Lenient.List<int> assistCardIdList { get; } = new();

    /// <summary>How many cards there are to collect.</summary>
    public int battleCharacterMaxNum =>
        _battleCharacterMaxNum = _battleCharacterMaxNum > 0 ? _battleCharacterMaxNum : Count(BattleCardContainer.instance.items);

    /// <inheritdoc cref="battleCharacterMaxNum"/>
    public int assistCharacterMaxNum =>
        _assistCharacterMaxNum = _assistCharacterMaxNum > 0 ? _assistCharacterMaxNum : Count(AssistCardContainer.instance.items);

    /// <summary>How many of the player's cards the filter hides.</summary>
    public int GetHiddenNum(CardManager.CharacterType type) => type == CardManager.CharacterType.Battle
        ? battleCardList.Count(static card => card.owned.exists) - battleCardIdList.Count
        : assistCardList.Count(static card => card.owned.exists) - assistCardIdList.Count;

    /// <summary>All is listed anew when it is next asked for.</summary>
    public void Clear()
    {
        ClearInventory();
        dirtyFlags = (uint)DirtyFlag.All;
        battleCardList.Clear();
        assistCardList.Clear();
        battleCardIdList.Clear();
        assistCardIdList.Clear();
    }

    /// <summary>The places are made anew, from the same cards.</summary>
    public void ClearInventory()
    {
        dirtyFlags |= (uint)DirtyFlag.Inventory;
        battleInventoryDataList.Clear();
        assistInventoryDataList.Clear();
    }

    /// <summary>A place of the list of the kind of cards that the player looks at; null beyond its ends.</summary>
    public InventoryData? GetInventoryData(int index)
    {
        bool isBattle = CardManager.instance.currentCharacterType == CardManager.CharacterType.Battle;
        var list = isBattle ? battleInventoryDataList : assistInventoryDataList;
        return (uint)index < (uint)list.Count ? list.datas[index] : null;
    }

    /// <summary>What card of the player is in that place; 0 for none.</summary>
    public int GetCardID(int index) => GetInventoryData(index)?.card?.owned.cardid ?? 0;

    /// <inheritdoc cref="GetCardID"/>
    public long GetUniqID(int index) => GetInventoryData(index)?.card?.owned.uniqid ?? 0;

    /// <summary>The player's card of that number; null for none.</summary>
    public BattleCardData? GetBattleCardData(long uniq_id) =>
        uniq_id <= 0 ? null : battleCardList.Find(static (card, id) => card.info?.battle_card_uniqid == id, uniq_id);

    /// <inheritdoc cref="GetBattleCardData(long)"/>
    public AssistCardData? GetAssistCardData(long uniq_id) =>
        uniq_id <= 0 ? null : assistCardList.Find(static (card, id) => card.info?.assist_card_uniqid == id, uniq_id);

    /// <summary>The first card of that kind; null for none.</summary>
    public BattleCardData? GetBattleCardData(int card_id) =>
        card_id <= 0 ? null : battleCardList.Find(static (card, id) => card.item.key == id, card_id);

    /// <inheritdoc cref="GetBattleCardData(int)"/>
    public AssistCardData? GetAssistCardData(int card_id) =>
        card_id <= 0 ? null : assistCardList.Find(static (card, id) => card.item.key == id, card_id);

    private static int Count(ReadOnlySpan<ICardRow> cards)
    {
        int count = 0;
        foreach (var card in cards)
            count += CardUtility.IsValidCard(card) ? 1 : 0;
        return count;
    }
}
