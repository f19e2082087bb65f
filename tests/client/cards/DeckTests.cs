/*
 * Checks how decks, legions and teams are read and edited: the helpers that work on a single deck,
 * and DeckUtility, which looks up cards in stored decks or in those being edited. Lookups depend
 * on state that a test sets first: the Store, the deck type, the edit lists and the inventory
 * screen, which decides which edit list is asked. Places count from 0, a deck has six of them, and
 * card number 0 marks an empty one. The Deck helper at the end builds the decks for most tests.
 */
using System;
using System.Linq;
using proto;
using Xunit;
using CharacterType = Paperlight.CardManager.CharacterType;
using InventoryType = Paperlight.CardInventoryManager.InventoryType;

namespace Paperlight.Tests.Cards;

public sealed class DeckTests : IDisposable
{
    private readonly CardGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void PairsChangePlacesWithWhatIsLeftOfThem()
    {
        // Each swap moves a fighter together with its assistant. Places 0 and 2 change first,
        // giving 0 2 1 4, then 1 and 3, giving 0 4 1 2.
        var deck = Deck(1, [1, 2, 0, 4], [11, 12, 0, 14]);
        deck.keep = [new() { hp_cards = [10, 20, 30] }];
        UserDeckInfoEx.SwapPair(deck, 0, 2);
        UserDeckInfoEx.SwapPair(deck, 1, 3);
        Assert.Equal([0, 4, 1, 2, 0, 0], UserDeckInfoEx.GetBattleCardUniqIDs(deck));
        Assert.Equal([0, 14, 11, 12, 0, 0], UserDeckInfoEx.GetAssistCardUniqIDs(deck));
        // Only three HP values are kept. The first swap turns 10 20 30 into 30 20 10; the second
        // involves place 3, which has none, and so leaves them alone.
        Assert.Equal([30, 20, 10, 0, 0, 0], UserDeckInfoEx.GetHps(deck));
    }

    [Fact]
    public void NobodyAssistsAnEmptyPlace()
    {
        var deck = Deck(1, [1, 0, 3, 4], [11, 12, 13, 14]);
        // Assistant 12 stands behind an empty place and is removed; the others keep their places.
        UserDeckInfoEx.CheckAssistCardSetCond(deck);
        Assert.Equal([11, 0, 13, 14, 0, 0], UserDeckInfoEx.GetAssistCardUniqIDs(deck));
        UserDeckInfoEx.SetBattleCardUniqID(deck, 2, 0);
        // Of the three, only 21 stays, as places 1 and 2 now have no fighter. Place 3 does have
        // one, but the list ends before it, so its old assistant 14 is cleared.
        UserDeckInfoEx.SetAssistCardUniqIDs(deck, [21, 22, 23]);
        Assert.Equal([21, 0, 0, 0, 0, 0], UserDeckInfoEx.GetAssistCardUniqIDs(deck));
        // The main places are the first three, two of them empty here; the fighter in place 3
        // counts as a sub member.
        Assert.Equal((false, true, false),
            (UserDeckInfoEx.IsFullMainMember(deck), UserDeckInfoEx.IsExistSubMember(deck), UserDeckInfoEx.IsBlankTop(deck)));
    }

    /// <summary>Red with red is worth the pair's numbers, red with purple the cards' own. Without lists nothing is known.</summary>
    [Theory]
    [InlineData(InventoryType.Deck, 200100001, 2 * 2 * 60)]
    [InlineData(InventoryType.Deck, 200200001, 2 * 60)]
    [InlineData(InventoryType.None, 200100001, 0)]
    public void APairOfOneElementIsStronger(InventoryType screen, int assist, int power)
    {
        game.Constants.card_power_attack_rate = 10000;
        game.Constants.card_pair_bonus_rate_str = game.Constants.card_pair_bonus_rate_inte = 20000;
        game.Store.user_battle_card.SetList(
            [new() { battle_card_uniqid = 1, battle_cardid = 100300001, card_grow_status_rank = 1, card_grow_limit_break_count = 4 }]);
        game.Store.user_assist_card.SetList(
            [new() { assist_card_uniqid = 2, assist_cardid = assist, card_grow_status_rank = 1, card_grow_limit_break_count = 4 }]);
        game.Inventory.inventoryType = screen;
        // Has to follow the store and the screen, because the lists that the total relies on are
        // built here.
        game.Inventory.CreateCard(DeckType.Story);
        // Each card has Str 60 and Inte 48, and an attack rate of 10000 counts them once. Both
        // cards together make 216, doubled to 432 for red with red. The row gives the part for
        // Str, and 48/60 of it adds the part for Inte.
        Assert.Equal(power + (power * 48 / 60), UserDeckInfoEx.GetTotal(Deck(1, [0, 1], [0, 2])));
    }

    /// <summary>
    /// Quest has no stored deck and falls back to Story, EventStory has one and stays, and
    /// ArenaAttack stays although it has none. Only Story has a selected deck on record, so the
    /// other two answer -1.
    /// </summary>
    [Theory]
    [InlineData(DeckType.Quest, DeckType.Story)]
    [InlineData(DeckType.EventStory, DeckType.EventStory)]
    [InlineData(DeckType.ArenaAttack, DeckType.ArenaAttack)]
    public void EventsDoWithTheDecksOfStoriesUntilTheyHaveTheirOwn(DeckType wanted, DeckType expected)
    {
        game.Store.user_deck.SetList([new() { deck_type = DeckType.EventStory, deckid = 1 }]);
        game.Store.user_deck_type.SetList([new() { deck_type = DeckType.Story, select_deckid = 3 }]);
        game.Decks.deckType = wanted;
        Assert.Equal(expected, game.Decks.deckType);
        Assert.Equal(expected == DeckType.Story ? 3 : -1, DeckUtility.GetDeckTypeSelectDeckID());
    }

    /// <summary>A deck's number must be below that of all decks of any kind.</summary>
    [Theory]
    [InlineData(DeckType.Story, 2, -1, 3)]
    [InlineData(DeckType.Story, 2, 1, 3)]
    [InlineData(DeckType.Story, 2, 0, -1)]
    [InlineData(DeckType.Story, 2, 3, -1)]
    [InlineData(DeckType.Story, 7, -1, -1)]
    [InlineData(DeckType.None, 7, -1, 0)]
    [InlineData(DeckType.EventGuildBattleRaid, 2, -1, -1)]
    public void ACardIsFoundInTheDecksOfItsKind(DeckType type, long card, int deck, int place)
    {
        // The deck argument is an index from 0 within the kind, and -1 searches them all: card 2
        // is in the second Story deck, index 1, at place 3. Card 7 is only in the Quest deck, so
        // Story misses it and None, which takes any kind, finds it at place 0.
        game.Store.user_deck.SetList(
            [Deck(1, [1], []), Deck(2, [1, 3, 4, 2], []), Deck(1, [7], [], DeckType.Quest)]);
        game.Decks.deckType = type;
        Assert.Equal(place, DeckUtility.IndexOfUseDeck(out _, CharacterType.Battle, card, deck));
        // Empty places hold 0, yet asking for card 0 with this type must not count as a find.
        Assert.False(DeckUtility.IsUseDeck((CharacterType)2, 0, deck));
    }

    /// <summary>Card 1 and 3 are of one kind; place 0 is being edited.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, true)]
    [InlineData(3, true)]
    [InlineData(4, false)]
    [InlineData(99, true)]
    public void NobodyStandsTwiceInADeck(long card, bool isFree)
    {
        // Card 3 may come in because its twin, card 1, is the one being replaced. Card 4 may not,
        // since its twin, card 2, stays in place 1. Card 2 itself can still be chosen, and so can
        // 99, which the player does not own.
        game.Store.user_battle_card.SetList(
            [Card(1, 100100001), Card(2, 100200001), Card(3, 100100001), Card(4, 100200001)]);
        game.Inventory.inventoryType = InventoryType.Deck;
        game.Decks.editDecks = [Deck(1, [1, 2], [])];
        Assert.Equal(isFree, DeckUtility.IsCanSelect(card));
        Assert.Equal((true, 1L), (DeckUtility.IsEditMode(), DeckUtility.GetEditTopBattleCardUniqID()));
    }

    /// <summary>The legion's third pair fights first, then its first; nobody has the place behind them.</summary>
    [Theory]
    [InlineData(InventoryType.Legion, 0, 3)]
    [InlineData(InventoryType.Legion, 1, 1)]
    [InlineData(InventoryType.Legion, 2, 0)]
    [InlineData(InventoryType.DeckTrinity, 1, 8)]
    [InlineData(InventoryType.DeckTrinity, 2, 0)]
    public void LegionsAndTeamsAreAskedWhileTheyAreEdited(InventoryType screen, int place, long card)
    {
        var legion = new UserLegionInfo
        {
            legion_type = LegionType.Dungeon, legion_pair_battle_card_uniqid1 = 1,
            legion_pair_battle_card_uniqid3 = 3
        };
        // The entries are pair indexes in fighting order: place 0 leads to the third pair with
        // card 3, place 1 to the first with card 1, and -1 to nobody.
        UserLegionInfoEx.SetOrderIndexs(legion, [2, 0, -1]);
        game.Decks.editLegions = [legion];
        game.Decks.editDeckTrinitys = [new() { battle_card_uniqids_1st1 = 7, battle_card_uniqids_1st2 = 8 }];
        game.Inventory.inventoryType = screen;
        Assert.Equal(card, DeckUtility.GetEditUniqID(0, CharacterType.Battle, place));
        // The way back, from card to place. Rows without a card ask for 99, which is in no team,
        // so that both place and team become -1.
        Assert.Equal(card == 0 ? -1 : place,
            DeckUtility.IndexOfEditUseDeck(out int team, CharacterType.Battle, card == 0 ? 99 : card, true));
        Assert.Equal(card == 0 ? -1 : 0, team);
        // An unused legion place gives -1 here, whereas GetEditUniqID above gives 0 for it.
        Assert.Equal(-1, game.Decks.GetUniqueIdLegion(0, CharacterType.Battle, 2));
    }

    private static UserBattleCardInfo Card(long number, int card) => new() { battle_card_uniqid = number, battle_cardid = card };

    /// <summary>
    /// Assistants are written straight into the fields because SetAssistCardUniqIDs drops those
    /// without a fighter, and a test needs such a deck. Missing entries become 0; only the first
    /// four assistants are taken.
    /// </summary>
    private static UserDeckInfo Deck(sbyte id, long[] battle, long[] assist, DeckType type = DeckType.Story)
    {
        var deck = new UserDeckInfo { deck_type = type, deckid = id };
        for (int i = 0; i < battle.Length; i++)
            UserDeckInfoEx.SetBattleCardUniqID(deck, i, battle[i]);
        (deck.assist_card_uniqid1, deck.assist_card_uniqid2) = (assist.ElementAtOrDefault(0), assist.ElementAtOrDefault(1));
        (deck.assist_card_uniqid3, deck.assist_card_uniqid4) = (assist.ElementAtOrDefault(2), assist.ElementAtOrDefault(3));
        return deck;
    }
}
