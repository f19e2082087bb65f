using System;
using proto;
using Quarn;
using CharacterType = Paperlight.CardManager.CharacterType;
using InventoryType = Paperlight.CardInventoryManager.InventoryType;

namespace Paperlight;

/// <summary>
/// Which of the player's decks the screens work with, and the copies that are being edited. A deck's id counts from 1, its index
/// from 0. Decks of three teams and legions have kinds of their own.
/// </summary>
public partial class DeckManager : SceneSingleton<DeckManager>
{
    public const int DeckNumInPage = 10;
    public const int DeckPageNum = 5;

    /// <summary>0 until one is selected.</summary>
    public sbyte selectDeckID;

    /// <summary>What is being edited: a deck, one of three teams, or a legion.</summary>
    public int editDeckIndex;

    /// <summary>The place in it.</summary>
    public int editCardIndex;
    public long editInventoryCard;
    public int copyDeckIndex;
    public int copyDeckPage;
    public bool[]? editFlag;
    public bool isReadySortie;
    public DeckTrinityType deckTrinityType;
    public LegionType legionType;
    public UserDeckInfo?[]? editDecks;

    /// <summary>Only the first one is used.</summary>
    public UserDeckTrinityInfo?[]? editDeckTrinitys;
    public UserLegionInfo?[]? editLegions;

    /// <summary>How many decks the player has of each <see cref="DeckType"/>.</summary>
    private static readonly int[] deckLengths = [0, 5, 1, 5, 5, 5, 0, 5, 5, 0, 0, 0, 3, 6, 6];

    /// <summary>How many decks the player has of each <see cref="DeckTrinityType"/>.</summary>
    private static readonly int[] deckTrinityLengths = [0, 1, 1, 1, 0, 1, 1];

    private DeckType _deckType;

    public int selectDeckIndex
    {
        get => DeckUtility.ConvDeckID2DeckIndex(selectDeckID);
        set => selectDeckID = DeckUtility.ConvDeckIndex2DeckID(value);
    }

    /// <summary>-1 for none.</summary>
    public int selectPair { get; set; } = -1;

    /// <summary>Events and quests do with the decks of stories until the player has made some for them.</summary>
    public DeckType deckType
    {
        get => _deckType;
        set => _deckType = value is DeckType.EventStory or DeckType.Quest && IsWithoutDecks(value) ? DeckType.Story : value;
    }

    public bool isBattleCardEdit => CardManager.instance.currentCharacterType == CharacterType.Battle;

    public bool isEditDeck => IsListed(InventoryType.Deck);

    public bool isEditDeckTrinity => IsListed(InventoryType.DeckTrinity);

    public bool isEditLegion => IsListed(InventoryType.Legion);

    public bool isEditMode => isEditDeck || isEditDeckTrinity || isEditLegion;

    public void ResetEditFlag() => Array.Clear(editFlag ?? []);

    public int GetDeckLength() => Get(deckLengths, (int)deckType);

    public int GetDeckTrinityLength() => Get(deckTrinityLengths, (int)deckTrinityType);

    private static int Get(int[] lengths, int type) => (uint)type < (uint)lengths.Length ? lengths[type] : 0;

    private static bool IsListed(InventoryType type) => CardInventoryManager.isValid && CardInventoryManager.instance.inventoryType == type;

    private static bool IsWithoutDecks(DeckType type) =>
        PlayerData.Store?.user_deck is { } decks && !decks.Any(static (deck, type) => deck.deck_type == type, type);
}
