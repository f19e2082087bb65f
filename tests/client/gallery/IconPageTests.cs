/*
 * Binds sample data to the small pictures of cards, items, characters, enemies and rewards, then
 * checks them by reading their parts or by comparing a drawn picture with a stored one. xUnit
 * makes a new object of the class for each case and disposes of it afterwards, so the page is
 * shared by the steps of one test but not between tests. A test calls Begin first, adds or shows
 * components, binds and loads them, and lets the page wait or step where a result takes time.
 * Several tests take their samples from Things and depend on its order.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using cache;
using Engine;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>Icons are read at a glance.</summary>
public sealed class IconPageTests : IDisposable
{
    private readonly IconPage page = new();

    public void Dispose() => page.Dispose();

    /// <summary>One column for each thing that the line below tells, and the last ones without their colours.</summary>
    [Fact]
    public void CardsTellWhatTheyAre()
    {
        page.Begin("Cards");
        page.Inventory.CreateInventory();
        var statuses = Enum.GetValues<CardIcon.Status>();
        var fighters = page.Inventory.battleCardList.AsSpan().ToArray();
        var partners = page.Inventory.assistCardList.AsSpan().ToArray();
        // Cards 0 to 11 are fighters, 12 to 17 partners. The remainders start a list over when it
        // is shorter: with five fighters, card 7 would show fighters[2]. An empty list would end
        // in a DivideByZeroException.
        for (int i = 0; i < 18; i++)
        {
            var icon = page.Add<CharacterThumbnail>("characterthumbnail").icon;
            if (i < 12)
                icon.SetBattle(fighters[i % fighters.Length].info);
            else
                icon.SetAssist(partners[i % partners.Length].info);
            icon.Load(null, true);
            icon.ShowRarity(true, false, true);
            icon.ShowElement(true);
            icon.ShowArrow(true);
            icon.ShowStatus(true);
            // With 0 as the value the line tells what the bound card itself has, as
            // TheLineBelowTellsOfWhatIsBound checks. The statuses follow the enum, so a new member
            // there changes the stored picture.
            icon.SetStatus(statuses[i % statuses.Length], 0);
            // From here on a card gets at most one mark, so that each can be told apart in the
            // picture. The one for NoSelect appears on fighter 5 and on partner 14, which are
            // bound by different methods.
            icon.ShowSelect(i == 3);
            icon.ShowNoSelect(i is 5 or 14);
            icon.SetGrayScale(i == 7);
            icon.ShowRegular(i == 8);
            icon.ShowCharacterBonus(i == 9);
            icon.ShowChallenged(i == 10);
        }

        StoredPictures.Compare("Icons", StoredPictures.Halve(page.Look()));
    }

    /// <summary>The smallest size at which they are used.</summary>
    [Fact]
    public void SmallCardsAreReadToo()
    {
        page.Begin("Small cards, characters and things", 64f, 84f);
        page.Inventory.CreateInventory();
        foreach (var card in page.Inventory.battleCardList)
        {
            var icon = page.Add<CharacterThumbnail>("characterthumbnail", 0.5f).icon;
            icon.SetBattle(card.info);
            icon.Load(null, true);
            icon.ShowRarity(true, false, true);
            icon.ShowElement(true);
            icon.ShowStatus(true);
            icon.SetStatus(CardIcon.Status.Rank, 0);
        }

        foreach (int chara in new[] { 1, 2, 3, 4 })
            page.Add<CharacterCPThumbnail>("charactercpthumbnail", 0.5f).SetChara(chara);
        foreach (var (type, id, param) in Things)
        {
            var icon = page.Add<ItemIcon>("itemicon", 0.5f);
            // SetParam takes the id before the type, while the entries of Things hold the type
            // first.
            icon.SetParam(id, type, 12, param);
            icon.Load();
        }

        StoredPictures.Compare("Smallicons", page.Look());
    }

    [Fact]
    public void ThingsTellWhatTheyAreFor()
    {
        page.Begin("Things", 128f, 128f);
        foreach (var (type, id, param) in Things)
        {
            var icon = page.Add<ItemIcon>("itemicon");
            icon.SetParam(id, type, 12, param);
            icon.Load();
        }

        StoredPictures.Compare("Things", StoredPictures.Halve(page.Look()));
    }

    /// <summary>Lists use a few icons again and again; pictures of what they showed before may still be on their way.</summary>
    [Fact]
    public void AnIconUsedAgainIsLikeANewOne()
    {
        page.Begin("Again");
        // The fixed seed repeats the same choices in each run. One more call to Next in the loop,
        // or another length of Things, shifts the choices that follow.
        var random = new Random(29);
        var again = page.Add<ItemIcon>("itemicon");
        for (int i = 0; i < 40; i++)
        {
            var (type, id, param) = Things[random.Next(Things.Length)];
            again.SetParam(id, type, i % 3, param);
            again.Load();
            // About half of the rounds go on without waiting, so the old icon is bound to the next
            // thing while pictures for the last one may still be loading. In the other rounds a
            // new icon gets the same data, and after the wait both must have the same description.
            if (random.Next(2) == 0)
                continue;
            var fresh = page.Add<ItemIcon>("itemicon");
            fresh.SetParam(id, type, i % 3, param);
            fresh.Load();
            page.WaitForPictures();
            Assert.Equal(IconPage.Describe(fresh.SceneObject), IconPage.Describe(again.SceneObject));
        }
    }

    /// <summary>
    /// The Sr card is the base: with Rarity.None its three stars stay, while Ur makes five. A count
    /// of 5 turns two of the places left into '+', a count of 6 all three.
    /// </summary>
    [Theory]
    [InlineData(Rarity.None, 0, "***---")]
    [InlineData(Rarity.None, 5, "***++-")]
    [InlineData(Rarity.None, 6, "***+++")]
    [InlineData(Rarity.Ur, 0, "*****-")]
    public void StarsTellHowRareACardIsAndHowFarItHasRisen(Rarity rarity, int count, string stars)
    {
        page.Begin("Stars");
        var icon = page.Add<CharacterThumbnail>("characterthumbnail").icon;
        Assert.Equal(0, icon.SetBattle(BattleCardContainer.instance.items.First(static card => card.rarity == Rarity.Sr)));
        icon.SetRarity(rarity, count);
        icon.ShowRarity(true, false, true);
        // The last letter of a sprite's name tells the kind of star, and whatever is neither 'n'
        // nor 'k' counts as '-'. Renaming the sprites would therefore break this check though the
        // drawing stays the same.
        Assert.Equal(stars,
            string.Concat(icon.img_Raritys.Select(static star => star.Sprite!.Name[^1] switch { 'n' => '*', 'k' => '+', _ => '-' })));
        // The same icon now changes from a card to a character, which has no rarity, so the stars
        // must be hidden although ShowRarity asks for them.
        icon.SetChara(1);
        icon.ShowRarity(true, false, true);
        Assert.All(icon.img_Raritys, static star => Assert.False(star.SceneObject.Active));
    }

    /// <summary>Whose numbers the line tells, with a picture for the kind of attack.</summary>
    [Theory]
    [InlineData("battle", "Level 1,Grade 1,type_0")]
    [InlineData("assist", "Level 1,Grade 1,")]
    [InlineData("character", "Level 0,Grade 0,type_0")]
    [InlineData("nothing", "Level 0,Grade 0,type_0")]
    public void TheLineBelowTellsOfWhatIsBound(string bound, string first)
    {
        page.Begin("The line");
        page.Inventory.CreateInventory();
        var icon = page.Add<CharacterThumbnail>("characterthumbnail").icon;
        // Both "character" and "nothing" leave the card null. They part in the chain below, where
        // "nothing" reaches no branch and the icon stays unbound.
        CardData? card = bound switch
        {
            "battle" => page.Inventory.battleCardList.First(static card => card.item.attackSkillid == 1),
            "assist" => page.Inventory.assistCardList.First(),
            _ => null,
        };
        if (card is BattleCardData fighter)
            icon.SetBattle(fighter.info);
        else if (card is AssistCardData partner)
            icon.SetAssist(partner.info);
        else if (bound == "character")
            icon.SetChara(1);

        icon.ShowStatus(true);
        Assert.Equal(first,
            string.Join(
                ',', new[] { CardIcon.Status.Rank, CardIcon.Status.Grade, CardIcon.Status.AttackType }.Select(status => Read(status, 0))));
        // Without a card the default status is used, so the seven numbers must read 0. With one
        // they must equal the card's own, which the icon tells because Read passes 0 as the value.
        var own = card?.status ?? default;
        Assert.Equal(
            [own.str, own.inte, own.vit, own.mind, own.dex, own.hp, own.power],
            new[] { CardIcon.Status.Str, CardIcon.Status.Int, CardIcon.Status.Vit, CardIcon.Status.Mind, CardIcon.Status.Dex,
                CardIcon.Status.Hp, CardIcon.Status.Power }
                .Select(status => long.Parse(Read(status, 0), CultureInfo.InvariantCulture)));
        // A value other than 0 replaces the bound one: Rank reads "Level 7" even where the card
        // alone gives "Level 1". AddDamage reads as empty for 0.
        Assert.Equal(("Level 7", "", "+15 %"),
            (Read(CardIcon.Status.Rank, 7), Read(CardIcon.Status.AddDamage, 0), Read(CardIcon.Status.AddDamage, 15)));

        // Sets the status on the shared icon and reads it at once, so a call does not depend on
        // the one before. An active text wins; otherwise the last six characters of the attack
        // sprite's name are taken, as in "type_0", and with neither active the result is empty.
        string Read(CardIcon.Status status, int value)
        {
            icon.SetStatus(status, value);
            return icon.txt_StatusNum!.SceneObject.Active ? icon.txt_StatusNum.Content
                : icon.img_AttackTypeIcon!.SceneObject.Active ? icon.img_AttackTypeIcon.Sprite!.Name[^6..] : "";
        }
    }

    /// <summary>
    /// Four cards are looked at while the second place of a deck is edited: S is chosen, x cannot be chosen, 1 and 2 are the teams of a
    /// legion.
    /// </summary>
    [Theory]
    [InlineData(CardInventoryManager.InventoryType.Deck, "x S - -")]
    [InlineData(CardInventoryManager.InventoryType.DeckTrinity, "x S x -")]
    [InlineData(CardInventoryManager.InventoryType.Legion, "x1 S1 2 -")]
    [InlineData(CardInventoryManager.InventoryType.Profile, "- - - -")]
    public void CardsTellWhetherTheyCanComeAlong(CardInventoryManager.InventoryType screen, string marks)
    {
        page.Begin("Who comes along?");
        page.Inventory.CreateInventory();
        // The decks below refer to these ids, which is why the inventory is created once before
        // them. The slice throws if there are fewer than four fighters.
        long[] ids = [.. page.Inventory.battleCardList.AsSpan()[..4].ToArray().Select(static card => card.info!.battle_card_uniqid)];
        var decks = DeckManager.instance;
        // Counted from zero, so 1 is the second place, which ids[1] holds in the deck, the trinity
        // deck and the legion. These are filled for all screens alike, so inventoryType alone
        // decides on the marks: ids[2] is only in the trinity deck and the legion, ids[3] in none.
        decks.editCardIndex = 1;
        decks.editDecks = [new() { deckid = 1, battle_card_uniqid1 = ids[0], battle_card_uniqid2 = ids[1] }];
        decks.editDeckTrinitys =
            [new() { battle_card_uniqids_1st1 = ids[0], battle_card_uniqids_1st2 = ids[1], battle_card_uniqids_2nd1 = ids[2] }];
        var legion = new UserLegionInfo
        {
            legion_pair_battle_card_uniqid1 = ids[0], legion_pair_battle_card_uniqid2 = ids[1], legion_pair_battle_card_uniqid3 = ids[2],
        };
        UserLegionInfoEx.SetOrderIndexs(legion, [0, 1, -1, -1, -1, -1, 2]);
        decks.editLegions = [legion];
        page.Inventory.inventoryType = screen;
        // The inventory is built a second time now that decks and screen are set, and only then
        // shown.
        page.Inventory.CreateInventory(DeckType.Story);
        page.ShowInventory();

        // This stays a lazy query, so the cells are walked again for each id. First throws when a
        // card has no cell, so the list must have created cells for all four.
        var shown = page.Get<DynamicList>("List").GetItemList().AsSpan().ToArray()
            .Select(static cell => cell.SceneObject.GetInChildren<CardIcon>(true)!);
        Assert.Equal(marks,
            string.Join(' ', ids.Select(id => Describe(shown.First(icon => icon.battleCardInfo?.battle_card_uniqid == id)))));
        // Only one case draws, since the cases would otherwise be compared with the same stored
        // picture.
        if (screen == CardInventoryManager.InventoryType.DeckTrinity)
            StoredPictures.Compare("Inventory", StoredPictures.Halve(page.Look()));

        // The marks come in the fixed order x, S, 1, 2, so the edited card of a legion reads "S1".
        // A card without marks becomes "-", which keeps its place in the joined line.
        static string Describe(CardIcon icon) =>
            $"{(icon.isNoSelect ? "x" : "")}{(icon.isSelect ? "S" : "")}{(icon.isRegular ? "1" : "")}{(icon.isAhead ? "2" : "")}" is { Length: > 0 } seen ? seen : "-";
    }

    /// <summary>
    /// Two characters start the same climb, and one is cut short midway while the other runs to its
    /// end. Counters and a drumroll share the page, so the picture catches them all at the same
    /// step.
    /// </summary>
    [Fact]
    public void BondsClimbAndNumbersRoll()
    {
        page.Begin("After the show");
        page.Show("Numbers");
        var (suzu, kaede) =
            (page.Add<CharacterResultThumbnail>("characterresultthumbnail"),
                page.Add<CharacterResultThumbnail>("characterresultthumbnail"));
        suzu.SetChara(1);
        kaede.SetChara(2);
        page.WaitForPictures();

        var ranks = CharaRankContainer.instance;
        // Halfway between the totals of ranks 3 and 4, so the climb must end at "Bond 3" with the
        // gauge at 0.5. Totals of 100 and 201 would give 150, and rounding to two digits below
        // hides the half that the division drops.
        int after = (ranks.Get(3)!.totalExp + ranks.Get(4)!.totalExp) / 2;
        // One adds 1 and the other 10, so the sum tells who reported: the 1 expected at the end
        // means suzu once and kaede not at all, while 11 would mean both.
        int told = 0;
        var reached = new List<int>();
        suzu.SetCp(0, after);
        kaede.SetCp(0, after);
        suzu.CpGaugeAnime(() => told++, reached.Add, 0f);
        kaede.CpGaugeAnime(() => told += 10, null, 0f);
        page.Get<Counter>("Numbers/Up").Set(0, 12351);
        page.Get<Counter>("Numbers/Down").Set(9901, 0);
        page.Get<Drumroll>("Numbers/Spin").Set(305);
        page.Get<Drumroll>("Numbers/Spin").End();
        Assert.True(page.Get<Counter>("Numbers/Up").Play() && page.Get<Counter>("Numbers/Down").Play());
        page.Step(28);
        // After 28 steps the climb is still under way, as the next check confirms for suzu. This
        // ends the one of kaede at once, and its callback must stay silent.
        kaede.ImmidiateGaugeAnime(true);
        Assert.True(suzu.isPlaying && !kaede.isPlaying);
        StoredPictures.Compare("Rolling", StoredPictures.Halve(page.Look()));
        page.Step(200);
        Assert.Equal((1, false), (told, suzu.isPlaying));
        Assert.Equal([1, 1], reached);
        Assert.All(new[] { suzu, kaede },
            static who => Assert.Equal(
                ("Bond 3", 0.5f), (who.tmb.icon.txt_StatusNum!.Content, MathF.Round(who.tmb.icon.sld_CpGauges[0].Value, 2))));
        Assert.Equal((12351, 0), (page.Get<Counter>("Numbers/Up").value, page.Get<Counter>("Numbers/Down").value));
    }

    /// <summary>
    /// Takes one card through three loads: the first has to wait, the second asks for the same id
    /// and answers at once, and the third has to wait again because Clear came before it. The
    /// counter proves that a load reports exactly once.
    /// </summary>
    [Fact]
    public void TheWholeCardShinesOnceItCanRiseNoFurther()
    {
        page.Begin("As far as a card can rise");
        var card = page.Add<CardFullImage>("cardfullimage", 0.7f, new Vector2(450f, -190f));
        int calls = 0;
        card.Set(101, Rarity.R, 6, null);
        card.Load(() => calls++);
        page.WaitUntil(() => !card.isLoading);
        Assert.Equal((1, true, false), (calls, card.img_Image!.Enabled, card.img_Effect!.SceneObject.Active));
        card.Set(101, Rarity.Ur, 6, null);
        card.Load(() => calls++);
        // No step lies between Load and this check, so the callback must have come within the
        // call, while the light is not enabled yet.
        Assert.Equal((2, false), (calls, card.img_Effect.Enabled));
        card.Clear();
        card.Load(() => calls++);
        Assert.True(card.isLoading);
        page.WaitUntil(() => !card.isLoading);
        Assert.Equal(3, calls);
        StoredPictures.Compare("Fullcard", StoredPictures.Halve(page.Look()));
    }

    [Fact]
    public void TheLightOfACardWaitsForItsPicture()
    {
        page.Begin("Light alone");
        var card = page.Add<CardFullImage>("cardfullimage", 0.7f, new Vector2(450f, -190f));
        // The texture of the light is loaded beforehand through another object. When the light is
        // still disabled right after ShowCard, that points to the wait for the card's own picture
        // and not to a light that is late itself.
        LoadSupportUtility.LoadTexture(
            new SceneObject("Other").Add<AssetLoader>(), LoadSupportUtility.GetCardFullEffectAssetPath(101), true, null);
        page.WaitForPictures();
        card.ShowCard(101, true, true);
        Assert.False(card.img_Effect!.Enabled);
        page.WaitUntil(() => !card.isLoading);
        Assert.True(card.img_Effect.Enabled);
    }

    [Fact]
    public void WhoWaitsOnTheStageIsKnown()
    {
        page.Begin("Waiting");
        // The cases are a boss with 30 of 100 left, an enemy whose hp_now is below zero, and a
        // boss and a plain enemy with no imageid set.
        foreach (var enemy in new EnemyInfo[]
        {
            new() { imageid = 101, element = ElementType.Red, is_boss = 1, keep = [new() { hp_now = 30, hp_max = 100 }] },
            new() { imageid = 102, element = ElementType.BlueEx, keep = [new() { hp_now = -1, hp_max = 100 }] },
            new() { is_boss = 1 },
            new(),
        })
        {
            // Its cell showed somebody without a picture before.
            var cell = page.Add<EnemyThumbnail>("enemythumbnail");
            cell.Set(new() { is_boss = 1 }, false);
            cell.Set(enemy, enemy.keep is not null);
        }

        // Null must be accepted as an enemy too. This cell is new, whereas the others showed a
        // boss before.
        page.Add<EnemyThumbnail>("enemythumbnail").Set(null, false);
        StoredPictures.Compare("Waiting", StoredPictures.Halve(page.Look()));
    }

    [Fact]
    public void ThingsAreGivenOneByOne()
    {
        page.Begin("For you");
        page.LoadEffect(OutGameSettings.instance.uiSettings.itemRewardEffect);
        page.Show("List");
        var list = page.Get<DynamicList>("List");
        list.Initialize(Things.Length, page.Load("rewardiconlistitem"));
        page.Step(3);
        var items = list.GetItemList().AsSpan().ToArray().Cast<RewardIconListItem>().ToArray();
        foreach (var item in items)
        {
            var icon = item.SceneObject.GetInChildren<ItemIcon>(true)!;
            icon.SetParam(Things[item.index].Id, Things[item.index].Type, 1, Things[item.index].Param);
            icon.Load();
        }

        page.WaitForPictures();
        list.StartRoutine(RewardIcon.OpenListAllItemReward(list, items, false));
        page.Step(20);
        // However many are open after 20 steps, they must be the first ones without a gap: three
        // open items must have the indexes 0, 1 and 2.
        Assert.Equal(Enumerable.Range(0, items.Count(static item => item.isOpened)),
            items.Where(static item => item.isOpened).Select(static item => item.index).Order());
        StoredPictures.Compare("Given", StoredPictures.Halve(page.Look()));
        page.Step(60);
        Assert.All(items, static item => Assert.True(item.isOpened));
    }

    /// <summary>Rows with a line about what is given and without, then boxes: given before, given now, still closed, and empty.</summary>
    [Fact]
    public void ListsTellWhatIsGiven()
    {
        page.Begin("What is given", 482f, 96f);
        // Things without a param get a num of 3 and those with one get 0, so entry 0 has 3 and
        // entry 5 has 0.
        RewardCommon[] rewards =
            [.. Things.Select(static thing =>
                new RewardCommon { type = thing.Type, id = thing.Id, param1 = thing.Param, num = thing.Param == 0 ? 3 : 0 })];
        (string[]? Messages, int Index)[] seen = [(null, 0), (["", "Found under the stage."], 1), ([""], 5), (null, 10)];
        // The rows show rewards 0, 1, 5 and 10. Only reward 1 finds a text at its index; 5 lies
        // beyond its single message and the other two have no messages, so both null and too short
        // an array are met.
        var rows = seen.Select(_ => page.Add<CommonListItem>("commonlistitem", 0.9f)).ToArray();
        var boxes = Enumerable.Range(0, 4).Select(_ => page.Add<CommonListRewardIconItem>("commonlistrewardiconitem", 0.6f)).ToArray();
        page.Step(2);
        for (int i = 0; i < 4; i++)
        {
            (rows[i].rewards, rows[i].messages) = (rewards, seen[i].Messages);
            rows[i].UpdateItem(seen[i].Index, 0, 0);
            // The functions are set before UpdateItem binds the box to its index. Boxes 0 to 2
            // take rewards 2 to 4, and box 3 gets null. Boxes 0 and 3 count as open from the
            // start, box 1 is opened after the loop, and box 2 stays closed.
            boxes[i].getRewardFunc = index => index == 3 ? null : RewardCommonEx.ConvertSimple(rewards[index + 2]);
            boxes[i].isOpenFunc = static index => index is 0 or 3;
            boxes[i].UpdateItem(i, 0, 0);
            // These are half of the 482 by 96 given to Begin, to the left and upwards.
            rows[i].Transform.LocalPosition = boxes[i].Transform.LocalPosition = new Vector3(-241f, 48f, 0f);
        }

        boxes[1].Open();
        StoredPictures.Compare("Lists_given", StoredPictures.Halve(page.Look()));
    }

    /// <summary>It is on the left, and at the end on the right.</summary>
    [Fact]
    public void ATouchedItemTellsWhatItIsOnTheOtherSide()
    {
        page.Begin("Touch one");
        var pages = page.OpenPages();
        page.Show("List");
        var list = page.Get<DynamicList>("List");
        // The callback has to be in place before Initialize fills the list. It gives a cell its
        // reward function before updating it, and index 12 yields null, so one cell has nothing to
        // show.
        list.OnCreateItemCallback = static (cell, index, x, y) =>
        {
            ((CommonListItemIconItem)cell).getRewardFunc = static i => i == 12
                ? null : new() { type = Things[i].Type, id = Things[i].Id, param1 = Things[i].Param, num = i };
            cell.UpdateItem(index, x, y);
        };
        list.Initialize(Things.Length, page.Load("commonlistitemiconitem"));
        page.WaitForPictures();
        var cells = list.GetItemList().AsSpan().ToArray();
        foreach (var (index, isRight) in new[] { (6, false), (2, true) })
        {
            ItemManager.instance.OpenItemDatail(PageEvent.Get(cells.First(cell => cell.nowIndex == index).SceneObject, "OpenItemDetail"));
            page.WaitUntil(() => pages.systemContext!.topPage != null && !pages.isChanging && !pages.isBusyTotal);
            page.Step(20);
            var detail = (CommonItemDetail)pages.systemContext!.topPage!;
            Assert.Equal(isRight ? "Right" : "Left", detail.t_Base!.Parent!.Name);
            if (isRight)
                StoredPictures.Compare("Closer", StoredPictures.Halve(page.Look()));
            page.Press(Key.Escape);
            // The page must be gone before the next round, whose wait for a top page would
            // otherwise be met by the old one.
            page.WaitUntil(() => pages.systemContext!.topPage == null && !pages.isChanging);
        }
    }

    /// <summary>
    /// The array is built anew at each access. Its order and length are part of the tests: indexes
    /// such as 2, 6 and 12 are used by number, the length steers the random choices, and the stored
    /// pictures follow the order. Two entries carry the id of the card at index 0 or 1 as their
    /// param.
    /// </summary>
    private static (RewardType Type, int Id, int Param)[] Things =>
    [
        (RewardType.BattleCard, 100111001, 0), (RewardType.AssistCard, 200111001, 0), (RewardType.Item, 110001001, 0),
        (RewardType.Item, 110011001, 0),
        (RewardType.Item, 110014001, 0), (RewardType.Item, 110035001, 3), (RewardType.Item, 110051001, 100111001),
        (RewardType.Item, 110051001, 200111001),
        (RewardType.Item, 110051001, 0), (RewardType.Money, 0, 0), (RewardType.Stamp, 1, 0), (RewardType.UserTitle, 50003001, 0),
        (RewardType.Stamina, 0, 0),
        (RewardType.Item, 110016001, 0), (RewardType.Item, 110036001, 1), (RewardType.Item, 110037001, 5), (RewardType.Item, 110038001, 0),
    ];
}
