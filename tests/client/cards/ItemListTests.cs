/*
 * Checks names, prices, use, lists, sorting and filters of items against small tables written in
 * the test itself. ItemManager builds its lists from the stored bag, so a test fills user_item or
 * gradeItemList, calls the matching Create method, and only then sorts or filters. Sorting and
 * filtering through the manager read fields that have to be set beforehand, while ItemUtility
 * takes its sort as arguments. FillBag supplies the bag that several tests share.
 */
using System;
using System.Linq;
using Engine;
using proto;
using Xunit;

namespace Paperlight.Tests.Cards;

/// <summary>What the bag's lists hold, hide and put first.</summary>
public sealed class ItemListTests : IDisposable
{
    private const int Ticket = 33;

    /// <summary>
    /// Empty cells matter here: 52 has no image, 21 has no stat and is not for battle, and 33 is a
    /// ticket for either side. Grade 3 needs card rank 20 for N and 40 for Sr, and grade 4 has no
    /// entry.
    /// </summary>
    private readonly StoredPlayer player = new StoredPlayer()
        .Add("item.csv", "key,name,image,type,rarity,price,statusup_param,faction,material_lv,material_lv_max,is_battle",
            "10,Torn piece,7,CardLimitBreak,,10,,,,,", "20,Ink,31,Statusup,,80,Str,Magic,2,,1", "21,Gloss,32,Statusup,,80,,Science,1,,",
            $"{Ticket},Ticket,55,StatusupTicket,N,7,,,,,", "34,For fighters,55,StatusupTicketBattle,Sr,7,,,,,",
            "35,For helpers,55,StatusupTicketAssist,,7,,,,,",
            "36,Festive,55,StatusupTicketEvent,,7,,,,,", "40,Lot,51,TradeTicket,,,,,,,", "50,Stone,61,Normal,,,,,,,",
            "51,Growth,61,CharaStatusHp,,,,,,,",
            "52,Idea,,Normal,,,,,,,", "60,Swap,62,TradeStatusup,,,Vit,,3,5,")
        .Add("battlecard.csv", "key,charaid,rarity,obtain", "100111001,1,Sr,", "100211001,2,N,", "500111001,1,Ssr,Event")
        .Add("assistcard.csv", "key,charaid,rarity", "200111001,1,N")
        .Add("chara.csv", "key,name,kana", "1,Suzu,すず", "2,Kaede,かえで")
        .Add("charaalias.csv", "key,name")
        .Add("cardstatusrank.json", """{ "3": [{ "rarity": "N", "needCardRank": 20 }, { "rarity": "Sr", "needCardRank": 40 }] }""")
        .Add("string.json", """
            { "item_statusup_ticket": { "1": "Grade {0} from {1}", "2": "Battle {0} from {1}" }, "card_name": { "1": "{0}{1}" },
              "limit_break_item_name": { "1": "Piece of {0}" } }
            """);
    /// <summary>
    /// Field initialisers run from top to bottom, so the tables above are in place before the
    /// manager is created.
    /// </summary>
    private readonly ItemManager items = new SceneObject("items").Add<ItemManager>();

    public ItemListTests()
    {
        items.SceneObject.Add<OutGameSettings>();
        player.Store.SetMemberByName("_server_const", new ServerConstInfo { statusup_ticket_sell_rate = 50 });
    }

    public void Dispose() => player.Dispose();

    /// <summary>
    /// A ticket with a grade costs grade × 50, so 3 makes 150 and 4 makes 200, though 4 has no
    /// entry to build a name from and keeps the plain one. Without a grade the table's price 7
    /// holds. A piece is named after the card in its param, or keeps its own name if that card is
    /// unknown. An unknown item has no name and costs 0.
    /// </summary>
    [Theory]
    [InlineData(Ticket, 3, "Grade 3 from 20", 150)]
    [InlineData(Ticket, 0, "Ticket", 7)]
    [InlineData(Ticket, 4, "Ticket", 200)]
    [InlineData(34, 3, "Battle 3 from 40", 150)]
    [InlineData(20, 3, "Ink", 80)]
    [InlineData(10, 100211001, "Piece of Kaede", 10)]
    [InlineData(10, 100999001, "Torn piece", 10)]
    [InlineData(10, 0, "Torn piece", 10)]
    [InlineData(99, 3, "", 0)]
    public void PiecesAndTicketsAreCalledAfterWhatTheyAreFor(int item, int param, string name, int price) =>
        Assert.Equal((name, price),
            (ItemUtility.GetItemName(item, param), ItemUtility.GetItemPrice(ItemContainer.instance.Get(item), param)));

    /// <summary>The cards are of grade 2.</summary>
    [Theory]
    [InlineData(Ticket, 3, "battle event assist")]
    [InlineData(Ticket, 2, "")]
    [InlineData(34, 3, "battle event")]
    [InlineData(35, 3, "assist")]
    [InlineData(36, 3, "event")]
    [InlineData(50, 3, "")]
    public void ATicketLiftsTheCardsThatItIsFor(int item, int grade, string cards)
    {
        // A ticket for grade 3 lifts cards of grade 2; one for grade 2 would lift them nowhere.
        // The event ticket takes only the card whose obtain column says Event, which the battle
        // ticket takes as well.
        var ticket = new UserItemInfo { itemid = item, param = grade, num = 1 };
        (string Name, bool Can)[] answers =
        [
            ("battle", ItemManager.CanUseStatusUpTicket(
                new UserBattleCardInfo { battle_cardid = 100111001, card_grow_status_rank = 2 }, ticket)),
            ("event", ItemManager.CanUseStatusUpTicket(
                new UserBattleCardInfo { battle_cardid = 500111001, card_grow_status_rank = 2 }, ticket)),
            ("assist", ItemManager.CanUseStatusUpTicket(
                new UserAssistCardInfo { assist_cardid = 200111001, card_grow_status_rank = 2 }, ticket)),
        ];
        Assert.Equal(cards, string.Join(' ', answers.Where(answer => answer.Can).Select(answer => answer.Name)));
    }

    [Theory]
    [InlineData(-1, false, false, false)]
    [InlineData(0, true, false, true)]
    [InlineData(23 * 3600, true, true, true)]
    [InlineData(24 * 3600, true, false, true)]
    [InlineData(null, true, false, true)]
    public void WhatHasExpiredIsNotShownButStillCounts(int? seconds, bool isShown, bool isSoon, bool isValid)
    {
        // The limit is the last second at which the item is still good: 0 seconds left is shown,
        // -1 is not. Soon covers 23 hours but not 24, and not 0 either. Null means no limit.
        uint[]? end = seconds is { } left ? [(uint)(UnixTime.Now + left)] : null;
        player.Store.user_item.SetList([new() { uniqid = 1, itemid = 40, num = 2, limit_time = end }]);
        items.CreateItemDataList();
        Assert.Equal((isShown ? 1 : 0, isSoon, isValid),
            (items.itemDataList.Count, items.IsProximityItem(), items.IsHaveValidCharaTradeTicket()));
        // The amount owned does not look at the limit, so an expired ticket still gives 2.
        Assert.Equal(2, items.GetHaveNum(40, 0));
    }

    [Fact]
    public void EveryListTakesWhatBelongsIntoIt()
    {
        FillBag();
        items.CreateItemDataList();
        items.CreateStatusUpItemDataList();
        items.CreateLimitBreakItemDataList();
        // The list for grades is made from gradeItemList and not from the bag, so it has to be
        // filled first. Indexes 1 and 9 are items 20 and 60; 60 is listed although its amount is
        // 0.
        items.gradeItemList.AddArray([player.Store.user_item.datas[1], player.Store.user_item.datas[9]]);
        items.CreateUseGradeItemDataList();
        // The bag's order is kept. Pieces, grade items, item 51, item 52 without an image and the
        // unknown 99 are left out.
        Assert.Equal([Ticket, Ticket, 50], items.itemDataList.Select(entry => entry.item!.key));
        Assert.Equal([(StatusupParam.Str, 2), (StatusupParam.SizeofStatusupParam, 1)],
            items.statusUpItemDataList.Select(entry => (entry.statusUpParam, entry.lv)));
        Assert.Equal([(100111001, CardType.BattleChara), (100211001, CardType.BattleChara), (200111001, CardType.AssistChara)],
            items.limitBreakItemDataList.Select(entry => (entry.cardID, entry.cardType)));
        Assert.Equal([StatusupParam.Str, UseGradeItemData.Trade], items.useGradeItemDataList.Select(entry => entry.statusup_param));
    }

    /// <summary>
    /// Both tickets come in threes, and grade 5 stands before 3 whichever way the sort runs. The
    /// bag has grade 3 first, so this order comes from the sort. The last row uses a sort key that
    /// belongs to other items and gets the same order as the sort by type.
    /// </summary>
    [Theory]
    [InlineData(ItemSort.Common_Possession, ItemSortDir.Up, "50:1 33/5:3 33/3:3")]
    [InlineData(ItemSort.Common_Possession, ItemSortDir.Down, "33/5:3 33/3:3 50:1")]
    [InlineData(ItemSort.Common_ItemType, ItemSortDir.Up, "50:1 33/5:3 33/3:3")]
    [InlineData(ItemSort.Ability_Name, ItemSortDir.Down, "50:1 33/5:3 33/3:3")]
    public void OfTicketsTheHigherGradeComesFirst(ItemSort sort, ItemSortDir dir, string expected)
    {
        FillBag();
        items.CreateItemDataList();
        (items.itemSort, items.itemSortDir) = (sort, dir);
        items.SortItemDataList();
        Assert.Equal(expected,
            string.Join(' ', items.itemDataList.Select(
                entry => entry.info!.param > 0 ? $"{entry.item!.key}/{entry.info.param}:{entry.num}" : $"{entry.item!.key}:{entry.num}")));
    }

    /// <summary>
    /// Sorted downwards, equal cards have the higher number first: 200111001 before 100211001, both
    /// N. Common_Possession goes by the amount of pieces, 5, 2, 1; LimitBreak_Possession does not,
    /// as its result has the amounts 2, 5, 1.
    /// </summary>
    [Theory]
    [InlineData(ItemSort.LimitBreak_Rarity, ItemSortDir.Down, "100111001 200111001 100211001")]
    [InlineData(ItemSort.LimitBreak_Chara, ItemSortDir.Down, "100211001 200111001 100111001")]
    [InlineData(ItemSort.LimitBreak_CardType, ItemSortDir.Up, "100111001 100211001 200111001")]
    [InlineData(ItemSort.Common_Possession, ItemSortDir.Down, "100211001 100111001 200111001")]
    [InlineData(ItemSort.LimitBreak_Possession, ItemSortDir.Down, "100111001 100211001 200111001")]
    public void PiecesAreSortedByTheirCards(ItemSort sort, ItemSortDir dir, string expected)
    {
        FillBag();
        items.CreateLimitBreakItemDataList();
        ItemUtility.SortLimitBreakItem(items.limitBreakItemDataList, sort, dir);
        Assert.Equal(expected, Cards());
    }

    /// <summary>
    /// A ticked bit hides its kind, but a group with everything ticked hides nothing: RarityAll
    /// shows all three, and SideAll with RaritySR hides only the Sr card. The name is compared
    /// without regard to the kind of kana, so katakana finds the hiragana かえで.
    /// </summary>
    [Theory]
    [InlineData((LimitBreakItemFillterBit)0, "", "100111001 100211001 200111001")]
    [InlineData(LimitBreakItemFillterBit.RarityN, "", "100111001")]
    [InlineData(LimitBreakItemFillterBit.RarityAll, "", "100111001 100211001 200111001")]
    [InlineData(LimitBreakItemFillterBit.Battle, "", "200111001")]
    [InlineData(LimitBreakItemFillterBit.SideAll | LimitBreakItemFillterBit.RaritySR, "", "100211001 200111001")]
    [InlineData((LimitBreakItemFillterBit)0, "カエデ", "100211001")]
    [InlineData((LimitBreakItemFillterBit)0, "nobody", "")]
    public void TheFilterOfPiecesHidesWhatIsTicked(LimitBreakItemFillterBit hidden, string name, string expected)
    {
        FillBag();
        items.CreateLimitBreakItemDataList();
        (items.limitBreakFilterFlags, items.limitBreakFilterName) = ((uint)hidden, name);
        (items.limitBreakItemSort, items.limitBreakItemSortDir) = (ItemSort.LimitBreak_CardType, ItemSortDir.Up);
        // Filters and sorts in one go, so the flags, the name and the sort must be set before it.
        items.FilterSortLimitBreakItemDataList();
        Assert.Equal(expected, Cards());
    }

    /// <summary>A battle item for strength, an assist item for nothing in particular, and one to trade.</summary>
    [Theory]
    [InlineData((GrowItemFillterBit)0, "20 21 60")]
    [InlineData(GrowItemFillterBit.Trade, "20 21")]
    [InlineData(GrowItemFillterBit.Red, "21 60")]
    [InlineData(GrowItemFillterBit.Rainbow | GrowItemFillterBit.Battle, "60")]
    [InlineData(GrowItemFillterBit.GrowItemAll, "20 21 60")]
    [InlineData(GrowItemFillterBit.GrowItemAll | GrowItemFillterBit.Assist, "20 60")]
    [InlineData(GrowItemFillterBit.CharaAll, "20 21 60")]
    public void TheFilterOfItemsForAGradeHidesWhatIsTicked(GrowItemFillterBit hidden, string expected)
    {
        // Red hides item 20 for its Str, Rainbow hides 21, which names no stat, and 60 answers
        // only to Trade, although it names Vit. GrowItemAll and CharaAll hide nothing alone; with
        // Assist added, 21 goes.
        items.gradeItemList.AddArray([new() { itemid = 20, num = 3 }, new() { itemid = 21, num = 2 }, new() { itemid = 60, num = 1 }]);
        items.CreateUseGradeItemDataList();
        items.gradeItemFilterFlags = (uint)hidden;
        items.FilterSortUseGradeItemDataList();
        Assert.Equal(expected, string.Join(' ', items.useGradeItemDataList.Select(entry => entry.itemInfo!.itemid)));
    }

    [Fact]
    public void ARequestWhoseHalvesDoNotMatchChangesNothing()
    {
        // The amounts rise, so a downward sort by possession would swap them. That 1 2 remains
        // proves that one key with two directions, empty lists and null are each passed over.
        var list = new Lenient.List<AbilityItemData>([new() { num = 1 }, new() { num = 2 }]);
        ItemUtility.SortAbilityItem(list, [ItemSort.Common_Possession], [ItemSortDir.Down, ItemSortDir.Down]);
        ItemUtility.SortAbilityItem(list, [], []);
        ItemUtility.SortAbilityItem(list, null, null);
        Assert.Equal([1, 2], list.Select(entry => entry.num));
    }

    private string Cards() => string.Join(' ', items.limitBreakItemDataList.Select(entry => entry.cardID));

    /// <summary>
    /// Two tickets with the same amount force a tie. Item 60 has amount 0, the piece for 100999001
    /// has no card, and 99 is no known item. The order counts too: tests pick entries by index and
    /// expect unsorted lists to follow it.
    /// </summary>
    private void FillBag() => player.Store.user_item.SetList(
    [
        new() { uniqid = 1, itemid = 10, param = 100111001, num = 2 }, new() { uniqid = 2, itemid = 20, num = 4 },
        new() { uniqid = 3, itemid = 10, param = 100211001, num = 5 }, new() { uniqid = 4, itemid = Ticket, param = 3, num = 3 },
        new() { uniqid = 5, itemid = 10, param = 200111001, num = 1 }, new() { uniqid = 6, itemid = Ticket, param = 5, num = 3 },
        new() { uniqid = 7, itemid = 50, num = 1 }, new() { uniqid = 8, itemid = 51, num = 1 }, new() { uniqid = 9, itemid = 52, num = 1 },
        new() { uniqid = 10, itemid = 60, num = 0 }, new() { uniqid = 11, itemid = 21, num = 7 },
        new() { uniqid = 12, itemid = 10, param = 100999001, num = 1 },
        new() { uniqid = 13, itemid = 99, num = 1 },
    ]);
}
