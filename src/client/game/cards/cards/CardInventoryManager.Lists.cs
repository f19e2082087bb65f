using System;

namespace Paperlight;

/// <summary>Makes the lists: the cards with their numbers first, then the places in which the player sees them.</summary>
public partial class CardInventoryManager
{
    private CardListFilter filter => new(
        (CardFilterBit)filterFlags, (CardTextFilterBit)textFilterFlags, filterCharacterName, filterSkillExplan, filterSPExplan);

    private bool isTutorial => TutorialManager.isValid && TutorialManager.instance.isTutorial;

    /// <summary>Makes the cards anew when they have changed.</summary>
    public void CreateCard(DeckType deck_type)
    {
        if ((dirtyFlags & (uint)DirtyFlag.Card) == 0)
            return;
        Clear();
        if (inventoryType == InventoryType.None)
            return;
        bool isAll = inventoryType == InventoryType.List;
        battleCardList = isAll
            ? CardUtility.CreateBattleCardDataList(BattleCardContainer.instance.items)
            : CardUtility.CreateBattleCardDataList(CardManager.instance.battleCardList, deck_type);
        assistCardList = isAll
            ? CardUtility.CreateAssistCardDataList(AssistCardContainer.instance.items)
            : CardUtility.CreateAssistCardDataList(CardManager.instance.assistCardList, deck_type);
        dirtyFlags &= ~(uint)DirtyFlag.Card;
    }

    /// <summary>Makes the cards anew for the decks that the screens work with.</summary>
    public void CreateCard()
    {
        if (GetDeckType() is { } type)
            CreateCard(type);
    }

    /// <summary>Makes the places anew when they, or the cards, have changed.</summary>
    public void CreateInventory(DeckType deck_type)
    {
        _battleCharacterMaxNum = _assistCharacterMaxNum = 0;
        CreateCard(deck_type);
        favorites.ReadUnlessChanged();
        if ((dirtyFlags & (uint)DirtyFlag.Inventory) == 0)
            return;
        ClearInventory();
        if (inventoryType == InventoryType.None)
            return;
        var battle = FilterSortCard(deck_type, allowSameCard: true, force: false);
        var assist = FilterSortAssistCard(deck_type, force: false);
        Fill(battleInventoryDataList, battleCardIdList, battle, static card => new InventoryData { battleCardData = card });
        Fill(assistInventoryDataList, assistCardIdList, assist, static card => new InventoryData { assistCardData = card });
        (battleBadgeNum, battleCharacterNum) = CountCards(battle, battleBadgeNum, battleCharacterNum);
        (assistBadgeNum, assistCharacterNum) = CountCards(assist, assistBadgeNum, assistCharacterNum);
        dirtyFlags &= ~(uint)DirtyFlag.Inventory;
    }

    /// <inheritdoc cref="CreateCard()"/>
    public void CreateInventory()
    {
        if (GetDeckType() is { } type)
            CreateInventory(type);
    }

    /// <summary>The cards as the player wants to see them.</summary>
    /// <param name="deck_type">The decks that they are for.</param>
    /// <param name="allowSameCard">Otherwise only the first of each kind.</param>
    /// <param name="force">Also in a tutorial, which shows all in a fixed order.</param>
    public Lenient.List<BattleCardData> FilterSortCard(DeckType deck_type, bool allowSameCard, bool force) =>
        FilterSortCard(deck_type, filter, [sortBattle], [sortDirBattle], allowSameCard, force);

    /// <inheritdoc cref="FilterSortCard(DeckType, bool, bool)"/>
    public Lenient.List<AssistCardData> FilterSortAssistCard(DeckType deck_type, bool force) =>
        FilterSortAssistCard(deck_type, filter, [sortAssist], [sortDirAssist], force);

    /// <summary>The cards in another way than the player has chosen. The kinds of sorting count in their order.</summary>
    public Lenient.List<BattleCardData> FilterSortCard(
        DeckType deck_type, CardListFilter filter, CardSort[] sorts, CardSortDir[] sort_dirs, bool allowSameCard, bool force)
    {
        var unused = inventoryType is InventoryType.List or InventoryType.Profile or InventoryType.MotionViewer
            ? CardTextFilterBit.None
            : CardTextFilterBit.Name;
        var cards = FilterSort(battleCardList, deck_type, filter, unused, sorts, sort_dirs, force);
        return allowSameCard ? cards : KeepFirstOfEach(cards);
    }

    /// <inheritdoc cref="FilterSortCard(DeckType, CardListFilter, CardSort[], CardSortDir[], bool, bool)"/>
    public Lenient.List<AssistCardData> FilterSortAssistCard(
        DeckType deck_type, CardListFilter filter, CardSort[] sorts, CardSortDir[] sort_dirs, bool force)
    {
        var unused = inventoryType switch
        {
            InventoryType.List => CardTextFilterBit.None,
            InventoryType.Profile => CardTextFilterBit.SkillExplan | CardTextFilterBit.SPExplan,
            _ => CardTextFilterBit.Name,
        };
        return FilterSort(assistCardList, deck_type, filter, unused, sorts, sort_dirs, force);
    }

    /// <summary>A tutorial shows all in a fixed order; raids begin with the cards that have been there.</summary>
    private Lenient.List<T> FilterSort<T>(
        Lenient.List<T> cards,
        DeckType deckType,
        CardListFilter filter,
        CardTextFilterBit unused,
        CardSort[] sorts,
        CardSortDir[] sortDirs,
        bool force)
        where T : CardData
    {
        if (isTutorial && !force)
        {
            filter = filter with { flags = CardFilterBit.None };
            sorts = [inventoryType == InventoryType.List ? CardSort.Available : CardSort.Time];
            sortDirs = [CardSortDir.Up];
        }

        if (deckType is DeckType.EventRaid or DeckType.EventRaidRescue)
        {
            sorts = [CardSort.Challenged, .. sorts];
            sortDirs = [CardSortDir.Up, .. sortDirs];
        }

        filter = filter with { texts = filter.texts & ~unused, name = CharaUtility.GetFilterCharacterName(filter.name) };
        var shown = CardUtility.Filter(cards, filter);
        CardUtility.Sort(shown, sorts, sortDirs, deckType);
        return shown;
    }

    /// <summary>The decks that the screens work with; null where there are none to make lists for.</summary>
    private DeckType? GetDeckType() => inventoryType switch
    {
        InventoryType.DeckTrinity => DeckManager.instance.deckTrinityType switch
        {
            DeckTrinityType.ArenaTrinityDefence => DeckType.ArenaDefence,
            DeckTrinityType.ArenaTrinityAttack => DeckType.ArenaAttack,
            DeckTrinityType.EventGuildBattleRaid => DeckType.EventGuildBattleRaid,
            DeckTrinityType.ArenaClassDefence => DeckType.ArenaClassTrinityDefence,
            DeckTrinityType.ArenaClassAttack => DeckType.ArenaClassTrinityAttack,
            _ => null,
        },
        InventoryType.Legion when DeckManager.instance.legionType is > LegionType.None and < LegionType.SizeofLegionType => DeckType.Story,
        InventoryType.Legion => null,
        _ => DeckManager.instance.deckType,
    };

    /// <summary>Cards that the player does not have are counted, but have no place. Whoever edits a deck can also empty one.</summary>
    private static void Fill<T>(
        Lenient.List<InventoryData> places, Lenient.List<int> ids, Lenient.List<T> cards, Func<T, InventoryData> make) where T : CardData
    {
        ids.Clear();
        if (DeckManager.instance.isEditMode)
            places.Add(new InventoryData { type = InventoryData.Type.Remove });
        foreach (var card in cards)
        {
            if (!card.owned.exists)
                continue;
            places.Add(make(card));
            ids.Add(card.row.key);
        }
    }

    private (int Badge, int Characters) CountCards<T>(Lenient.List<T> cards, int badge, int characters)
        where T : CardData => inventoryType switch
        {
            InventoryType.Profile => (0, cards.Count),
            InventoryType.List => (cards.Count(static card => card.available == 2), cards.Count(static card => card.available == 1)),
            _ => (badge, characters),
        };

    private static Lenient.List<BattleCardData> KeepFirstOfEach(Lenient.List<BattleCardData> cards)
    {
        var kept = new Lenient.List<BattleCardData>(cards.Count);
        var seen = new System.Collections.Generic.HashSet<int>();
        foreach (var card in cards)
        {
            if (seen.Add(card.item.key))
                kept.Add(card);
        }

        return kept;
    }
}
