/*
 * Drives ItemManager and CardManager without a server and checks which pages they open. The
 * constructor puts a player store, a stub for sending and the opened Home page in place; a test
 * then fills the store, calls a manager, lets the stage settle and compares the page names on Main
 * or the text that Take returns. The store and the send hook are static, so Dispose clears them
 * for the tests that follow.
 */
using System;
using System.Linq;
using Engine;
using Paperlight.Tests.MasterData;
using Paperlight.Tests.Shell;
using proto;
using Qel;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Cards;

/// <summary>What opens when the player touches an item, a card or a box.</summary>
public sealed class ItemPageTests : IDisposable
{
    private readonly PageStage stage = new(
        PageStage.Scene("Main", "Normal", "Home", "ItemInventoryItemBox", "ItemInventoryItemBoxCfm", "CharacterDetail")
        + PageStage.Scene("Messages", "System", "SystemMessage", "SystemItemUse", "SystemScrollMessage", "CommonItemDetails"));

    private readonly DiffResultDataManager store = new();
    /// <summary>
    /// The expected page texts are made from these rows: item 12 shows up as Lamp (id:12), and
    /// string 2 becomes 3-2 when it is filled in with the numbers 3 and 2.
    /// </summary>
    private readonly TableSet tables = new TableSet()
        .Add("item.csv", "key,name", "11,Candle", "12,Lamp")
        .Add("string.json", """{ "use_limit_point_item": { "1": "Use?", "2": "{0}-{1}", "3": "These:", "4": "None" } }""");

    /// <summary>
    /// The last request and the callback that waits for its answer. Nothing answers by itself: a
    /// test calls Reply when it has looked at the body.
    /// </summary>
    private (string Body, HttpClient.RecvFunc Reply) sent;

    public ItemPageTests()
    {
        PlayerData.Store = store;
        stage.Root.Add<ItemManager>();
        stage.Root.Add<CardManager>();
        SocialsvProtoGen.onSendCall = (body, _, reply) =>
        {
            sent = (body, reply);
            return 0;
        };
        stage.Open(stage.Main, "Home");
    }

    /// <summary>
    /// The static hook and store are cleared here because a new instance of the class is made for
    /// each case, while static values would live on into other tests.
    /// </summary>
    public void Dispose()
    {
        SocialsvProtoGen.onSendCall = null;
        tables.Dispose();
        stage.Dispose();
        PlayerData.Store = null;
        store.Dispose();
    }

    /// <summary>
    /// No choice leaves only Home, a single one goes straight to the confirmation, and two open the
    /// page to choose from. The number of choices must also arrive unchanged in ItemBoxDetailList.
    /// </summary>
    [Theory]
    [InlineData(0, "Home")]
    [InlineData(1, "Home ItemInventoryItemBoxCfm")]
    [InlineData(2, "Home ItemInventoryItemBox")]
    public void ABoxLetsThePlayerChooseWhereThereIsAChoice(int choices, string pages)
    {
        var ev = PageEvent.Get(null, "Open", 5);
        ItemManager.instance.OpenItemBoxDatail(ev);
        Assert.Equal("""{"itemid":5}""", sent.Body);
        // The answer consists of JSON lines, each closed by a line break: an empty object first,
        // then the details of the box.
        sent.Reply(200, "{}\n" + Json.Write(
            new GetItemBoxDetailReceiveData { chooses = [.. Enumerable.Repeat(new ItemBoxChooseInfo(), choices)] }) + "\n");
        stage.Settle();
        Assert.Equal((pages, choices), (PageStage.Names(stage.Main), ItemManager.instance.ItemBoxDetailList.Count));
    }

    /// <summary>The touched thing is the icon, something on it, or something around it.</summary>
    [Theory]
    [InlineData("icon", 11, true)]
    [InlineData("inner", 11, true)]
    [InlineData("outer", 11, true)]
    [InlineData("icon", 0, false)]
    [InlineData("other", 11, false)]
    public void ATouchedIconTellsWhatItIs(string touched, int item, bool isOpen)
    {
        var outer = new SceneObject("outer", stage.Root.Transform);
        var icon = new SceneObject("icon", outer.Transform).Add<ItemIcon>();
        // With item 0 the reward has type None, so touching the icon itself opens nothing.
        icon.SetParam(new cache.RewardSimple { type = item > 0 ? RewardType.Item : RewardType.None, id = item }, false);
        // The icon lies inside outer and has inner below it, while other hangs beside outer under
        // the root. The search for an icon therefore has to go both up and down from the touched
        // object, yet must not reach a sibling's icon.
        SceneObject[] things = [outer, icon.SceneObject, new("inner", icon.Transform), new("other", stage.Root.Transform)];
        ItemManager.instance.OpenItemDatail(PageEvent.Get(Array.Find(things, thing => thing.Name == touched), "OpenItemDetail"));
        stage.Settle();
        Assert.Equal(isOpen ? "CommonItemDetails(|||ItemIcon)" : "", stage.Take());
    }

    /// <summary>
    /// Without candles the page lists what would bring points back, the Lamp from add_point_itemids
    /// before the Candle from add_extra_point_itemids. With three candles the page to use item 11
    /// opens instead.
    /// </summary>
    [Theory]
    [InlineData(0, "SystemScrollMessage(These:\nLamp (id:12)\nCandle (id:11)|||None,-)")]
    [InlineData(3, "SystemItemUse(Use?|||3-2,11)")]
    public void PointsComeBackWithWhatThePlayerHas(int candles, string page)
    {
        store.user_limited_point.SetList(
            [new() { type = LimitedPointType.EventTop, id = 7, add_point_itemids = [12], add_extra_point_itemids = [11] }]);
        store.user_item.SetList([new() { uniqid = 1, itemid = 11, num = candles }]);
        ItemManager.instance.OpenAddPointPopup(LimitedPointType.EventTop, 7, null);
        stage.Settle();
        Assert.Equal(page, stage.Take());
    }

    [Fact]
    public void ACardIsShownAloneOrAmongOthers()
    {
        store.user_battle_card.SetList([new() { battle_card_uniqid = 4, battle_cardid = 100111001 }]);
        var cards = CardManager.instance;
        var list = new Lenient.List<int>([100111001, 200111001]);
        // Three calls must be refused: uniq_id 0, uniq_id 5, which the player does not own, and
        // index 2 in a list that ends at index 1.
        Assert.False(cards.OpenCharacterCardDetail(CardManager.CharacterType.Battle, uniq_id: 0, ""));
        Assert.False(cards.OpenCharacterCardDetail(CardManager.CharacterType.Battle, uniq_id: 5, ""));
        Assert.False(cards.OpenCharacterCardDetails(CharacterDetail.DisplayMode.List, list, 2, "", true, false));
        Assert.True(cards.OpenCharacterCardDetail(CardManager.CharacterType.Battle, uniq_id: 4, "Mine", event_topid: 9));
        stage.Settle();
        Assert.Equal("CharacterDetail(Mine|0,0,1,9||UserBattleCardInfo)", stage.Take());
        // Home is opened again so that the second call starts from the same page as the first.
        stage.Open(stage.Main, "Home");
        Assert.True(cards.OpenCharacterCardDetails(CharacterDetail.DisplayMode.List, list, 1, "", false, true));
        stage.Settle();
        // The list index and isMaxParam are static members of CharacterDetail, so they are read
        // from the class and not from the text of the page.
        Assert.Equal(("CharacterDetail(|1,2,0||)", 1, true), (stage.Take(), CharacterDetail.currentListIndex, CharacterDetail.isMaxParam));
    }
}
