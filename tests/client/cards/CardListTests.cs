/*
 * Checks how CardInventoryManager and CardUtility filter, search, sort, store and rebuild lists of
 * cards, on the small tables of CardGame. The constructor gives the player battle cards 1 to 4 and
 * assist cards 5 and 6, and most expectations are these numbers in the order of the list. List
 * does the usual round: choose a screen, set a plain order, apply the wish of the test, build, and
 * read the numbers back. Since the choices of a screen can be stored, Dispose deletes them.
 */
using System;
using System.Linq;
using Engine;
using proto;
using Xunit;
using static Paperlight.CardFilterBit;
using InventoryType = Paperlight.CardInventoryManager.InventoryType;

namespace Paperlight.Tests.Cards;

/// <summary>Lists of cards as the player wants to see them.</summary>
public sealed class CardListTests : IDisposable
{
    private readonly CardGame game = new();

    /// <summary>Four battle cards of the player, the last two of one kind, and both assist cards.</summary>
    public CardListTests()
    {
        // Cards 3 and 4 are alike in all but their number, which shows how equals are ordered and
        // whether a list keeps one card of a kind or both.
        game.Store.user_battle_card.SetList(
        [
            Battle(1, 100100001, 5, rank: 3), Battle(2, 100200001, 4, rank: 9), Battle(3, 100300001, 6, rank: 3),
            Battle(4, 100300001, 6, rank: 3),
        ]);
        game.Store.user_assist_card.SetList([Assist(5, 200100001), Assist(6, 200200001)]);
    }

    public void Dispose()
    {
        // SaveFilterSortInfo writes to the stored preferences, which would otherwise reach the
        // next test.
        CardInventoryManager.DeletePlayerPrefs();
        game.Dispose();
    }

    // Cards 1 (red, magic, physical), 2 (green, science, magical), 3 and 4 (extra red, both factions, physical).
    [Theory]
    [InlineData(None, "1 2 3 4 5 6")]
    [InlineData(Red, "2 3 4 6")]
    [InlineData(RedEx | Purple, "1 2 5")]
    [InlineData(ElementAll | Science, "1 3 4 5")]
    [InlineData(FilterExElementNormal, "3 4")]
    [InlineData(FilterExElementEx, "1 2 5 6")]
    [InlineData(FactionAll | FilterExAll | AttackTypeAll, "1 2 3 4 5 6")]
    [InlineData(AttackTypePhysical, "2 5 6")]
    [InlineData(AwakenSkill, "1")]
    [InlineData(LimitBreak, "1 2 3 4 5 6")]
    [InlineData(LimitBreak, "1", InventoryType.GrowList)]
    [InlineData(Favorite, "2 6")]
    [InlineData(Favorite, "1 2 3 4 5 6", InventoryType.Profile)]
    public void WhatIsSwitchedOffIsHidden(CardFilterBit flags, string kept, InventoryType screen = InventoryType.Deck)
    {
        // A group switched off as a whole hides nothing, so ElementAll with Science hides only 2
        // and 6. Cards of both factions stay while one of them is on. Favorite, AwakenSkill and
        // LimitBreak work the other way and leave only the cards they apply to, and some screens
        // ignore them.
        game.Store.SetMemberByName(
            "_user_favorite_card",
            new UserFavoriteCardInfo { battle_cardids = """{"ids":[100200001]}""", assist_cardids = """{"ids":[200200001]}""" });
        // Card 1 alone can have a limit break: it is Ssr, whose only cost is 30 at needNum4, and
        // 50 pieces are there. Its count therefore goes from 5 to 4 in the next line.
        game.Store.user_item.SetList([new() { uniqid = 1, itemid = 9, param = 100100001, num = 50 }]);
        game.Cards.GetCard(1)!.card_grow_limit_break_count = 4;
        Assert.Equal(kept, List(screen, inventory => inventory.filterFlags = (uint)flags));
    }

    /// <summary>
    /// Kana of either kind and width, letter case and the wide space make no difference. A blank
    /// text still asks for a skill, so 3, 4 and 6, whose skill ids are 0, drop out. The special
    /// skill of card 1, "Hits all", is found only by SPExplan, a search that leaves assist cards
    /// alone.
    /// </summary>
    [Theory]
    [InlineData(CardTextFilter.Name, "すず", "1 5")]
    [InlineData(CardTextFilter.Name, "スズ", "1 5")]
    [InlineData(CardTextFilter.Name, "ｽ ｽﾞ", "1 5")]
    [InlineData(CardTextFilter.Name, "Suzu", "1 5")]
    [InlineData(CardTextFilter.Name, "suzu", "1 5")]
    [InlineData(CardTextFilter.Name, "ばら", "")]
    [InlineData(CardTextFilter.SkillExplan, "heals　ハル", "1")]
    [InlineData(CardTextFilter.SkillExplan, "all", "5")]
    [InlineData(CardTextFilter.SkillExplan, " ", "1 2 5")]
    [InlineData(CardTextFilter.SPExplan, "all", "1 5 6")]
    public void SearchedTextsAreFoundHoweverTheyAreTyped(CardTextFilter place, string text, string kept) =>
        Assert.Equal(kept, List(InventoryType.List, inventory =>
        {
            // The same number is the bit of the flag and the index of the text.
            inventory.textFilterFlags = 1u << (int)place;
            inventory.textFilterTexts[(int)place] = text;
        }));

    /// <summary>
    /// Equals keep their order, as 1, 3 and 4 do at rank 3. Rarity counts limit breaks, so the N
    /// cards with 6 come before the Ssr card with 5, while BaseRarity goes by the table alone.
    /// </summary>
    [Theory]
    [InlineData("Rank Down", "2 1 3 4")]
    [InlineData("Rank Up", "1 3 4 2")]
    [InlineData("Rarity Down", "3 4 1 2")]
    [InlineData("BaseRarity Up", "3 4 2 1")]
    [InlineData("Str Up", "1 3 4 2")]
    [InlineData("Inte Up", "2 1 3 4")]
    [InlineData("Element Down", "3 4 1 2")]
    [InlineData("Element Up", "2 1 3 4")]
    [InlineData("Time Down", "4 3 2 1")]
    [InlineData("Selected Down", "2 1 3 4")]
    [InlineData("CharacterBonus Up", "1 2 3 4")]
    [InlineData("Hp Down, Rank Up", "3 4 1 2")]
    [InlineData("Hp Down, Rank", "1 2 3 4")]
    public void CardsAreSortedByEachWishInTurn(string wishes, string order)
    {
        // Puts card 2 into a deck, which is what "Selected Down" brings to the front.
        game.Store.user_deck.SetList([new() { deck_type = DeckType.Story, deckid = 1, battle_card_uniqid3 = 2 }]);
        var cards = CardUtility.CreateBattleCardDataList(game.Cards.battleCardList, DeckType.None);
        // Makes the hit points 5, 4, 6 and 6, so that 3 and 4 tie and the second wish has to
        // decide.
        foreach (var card in cards)
            card.status.hp = card.limitBreakCount;
        // A wish without a direction gives one direction fewer than there are sorts; "Hp Down,
        // Rank" expects the cards to stay as they were then.
        string[][] words = Array.ConvertAll(wishes.Split(", "), wish => wish.Split(' '));
        CardUtility.Sort(
            cards,
            Array.ConvertAll(words, static wish => Enum.Parse<CardSort>(wish[0])),
            [.. words.Where(static wish => wish.Length > 1).Select(static wish => Enum.Parse<CardSortDir>(wish[1]))],
            DeckType.None);
        Assert.Equal(order, Name(cards));
    }

    /// <summary>A choice that a screen does not have is replaced; each kind of screen keeps its own.</summary>
    [Theory]
    [InlineData(CardSort.Time, CardSort.Available, CardSort.Time)]
    [InlineData(CardSort.Available, CardSort.Available, CardSort.Rank)]
    [InlineData(CardSort.Hp, CardSort.Hp, CardSort.Hp)]
    [InlineData(CardSort.Arrow, CardSort.Available, CardSort.Rank)]
    [InlineData(CardSort.Challenged, CardSort.Available, CardSort.Rank)]
    [InlineData((CardSort)(-7), CardSort.Available, CardSort.Rank)]
    public void AStoredOrderIsMadeToFit(CardSort stored, CardSort ofAssistList, CardSort ofAssistDeck)
    {
        foreach (var (screen, expected) in new[] { (InventoryType.List, ofAssistList), (InventoryType.Deck, ofAssistDeck) })
        {
            // The screen comes first, because the choices that follow are kept for its kind. Arrow
            // is stored for the battle cards too and must come back unchanged there, though the
            // assist cards do not accept it.
            game.Inventory.inventoryType = screen;
            (game.Inventory.sortBattle, game.Inventory.sortAssist) = (CardSort.Arrow, stored);
            game.Inventory.SaveFilterSortInfo();
            // Another value in between, so that the expected one can only come from loading.
            game.Inventory.sortAssist = CardSort.Dex;
            game.Inventory.LoadFilterSortInfo();
            Assert.Equal((CardSort.Arrow, expected), (game.Inventory.sortBattle, game.Inventory.sortAssist));
        }
    }

    /// <summary>All cards are counted, but only the player's have a place. Pieces bring a badge where cards can be had for them.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(50, 1)]
    [InlineData(51, 0)]
    public void TheListOfAllCharactersCountsWhatCanBeHad(int price, int badge)
    {
        // With 50 pieces in hand a price of 50 can be paid and 51 cannot. A price of 0 means that
        // the card cannot be had, not that it is free.
        game.Constants.card_exchange_need_material_num_ur = price;
        game.Store.user_item.SetList([new() { uniqid = 1, itemid = 9, param = 500100002, num = 50 }]);
        // Card 4 is missing because this screen shows one card of a kind. The counts below go by
        // kind as well: 3 of the 4 battle cards in the table.
        Assert.Equal("1 2 3 5 6", List(InventoryType.List, static _ => { }));
        Assert.Equal((badge, 3, 4),
            (game.Inventory.battleBadgeNum, game.Inventory.battleCharacterNum, game.Inventory.battleCharacterMaxNum));
        Assert.Equal(badge == 1, game.Cards.isCanGet(500100002));
    }

    [Fact]
    public void ListsAreMadeAnewOnlyAfterAChange()
    {
        List(InventoryType.Profile, static _ => { });
        var cards = game.Inventory.battleCardList;
        game.Inventory.CreateInventory();
        // Another screen alone does not make the list anew here.
        game.Inventory.inventoryType = InventoryType.MotionViewer;
        game.Inventory.CreateInventory();
        Assert.Same(cards, game.Inventory.battleCardList);

        // Even a message without content marks the lists as out of date.
        game.Cards.OnDiffUserBattleCardReceive(new DiffUserBattleCard());
        Assert.True(game.Inventory.isDirty);
        game.Inventory.CreateInventory();
        Assert.NotSame(cards, game.Inventory.battleCardList);
        // The order within the tuple matters: UniqueIdOfAssist switches to the assist cards, and
        // the two calls of GetCardID after it rely on that. Index 1 is the second assist card, and
        // index 2 lies past the end and gives 0.
        Assert.Equal((6L, 200200001, 0), (UniqueIdOfAssist(1), game.Inventory.GetCardID(1), game.Inventory.GetCardID(2)));
    }

    private long UniqueIdOfAssist(int index)
    {
        game.Cards.currentCharacterType = CardManager.CharacterType.Assist;
        return game.Inventory.GetUniqID(index);
    }

    /// <summary>The player's cards in the places of the lists, by their own numbers; the way out of a deck is left out.</summary>
    private string List(InventoryType screen, Action<CardInventoryManager> wish)
    {
        // Set before the order, which belongs to the kind of screen, while the wish comes last so
        // that it can override anything but the building itself.
        game.Inventory.inventoryType = screen;
        (game.Inventory.sortBattle, game.Inventory.sortAssist) = (CardSort.Time, CardSort.Time);
        (game.Inventory.sortDirBattle, game.Inventory.sortDirAssist) = (CardSortDir.Up, CardSortDir.Up);
        wish(game.Inventory);
        game.Inventory.CreateInventory();
        // Battle cards come first, then assist cards. Places of another type are skipped before
        // card is read.
        return string.Join(' ', game.Inventory.battleInventoryDataList.Concat(game.Inventory.assistInventoryDataList)
            .Where(static place => place.type == CardInventoryManager.InventoryData.Type.Character)
            .Select(static place => place.card!.owned.uniqid));
    }

    private static string Name(Lenient.List<BattleCardData> cards) =>
        string.Join(' ', cards.Select(static card => card.info!.battle_card_uniqid));

    private static UserBattleCardInfo Battle(long number, int card, sbyte limitBreak, int rank) => new()
    {
        battle_card_uniqid = number, battle_cardid = card, card_grow_rank = rank, card_grow_status_rank = 1,
        card_grow_limit_break_count = limitBreak,
    };

    /// <summary>
    /// Numbers go on after those of the battle cards, so that one in a joined list means one card
    /// only.
    /// </summary>
    private static UserAssistCardInfo Assist(long number, int card) => new()
    {
        assist_card_uniqid = number, assist_cardid = card, card_grow_rank = 1, card_grow_status_rank = 1, card_grow_limit_break_count = 4,
    };
}
