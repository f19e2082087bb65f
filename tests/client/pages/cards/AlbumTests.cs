/*
 * Runs the card list, the card page and the icon picker against a store with three battle cards
 * and one assist card, with the offline manager keeping what the player marks. The constructor
 * ends on the open CharacterList, from which most tests go on by tapping. Front is whatever page
 * is on top at that moment, so Part and Read look into another page after each change. Filter and
 * List wrap the steps for choosing cards and for reading which ones are visible.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Paperlight.Tests.Shell;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages.Cards;

/// <summary>The album as a player uses it: its own screens, and a pointer that taps them.</summary>
public sealed class AlbumTests : IDisposable
{
    private readonly Screens screens = new();
    private readonly PageStage stage;
    private readonly ShippedCards cards;

    public AlbumTests()
    {
        stage = new PageStage(screens);
        cards = new ShippedCards(stage);
        cards.Store.user_battle_card.SetList([Card(1, 100111001), Card(2, 100211001), Card(3, 100213001)]);
        cards.Store.user_assist_card.SetList(
            [new() { assist_card_uniqid = 4, assist_cardid = 200211001, card_grow_limit_break_count = 1, card_grow_status_rank = 1,
                card_grow_rank = 1 }]);
        stage.Root.Add<OfflineSettings>();
        stage.Root.Add<OfflineManager>();
        stage.Open(stage.Main, "MenuTop", "CharacterList");
    }

    private Page Front => (Page)stage.Main.topPage!;

    public void Dispose()
    {
        CardInventoryManager.DeletePlayerPrefs();
        stage.Dispose();
        cards.Dispose();
    }

    /// <summary>
    /// Red leaves two of the three battle cards and stays in force on the assist tab, where it
    /// leaves none. Red together with Science narrows the list to the one card that meets both,
    /// rather than adding the cards of each.
    /// </summary>
    [Fact]
    public void OnlyWhatTheFilterLetsThroughIsSeen()
    {
        Assert.Equal("100111001 100211001 100213001", List());
        Assert.False(Part("Hidden").SceneObject.Active);
        Filter("Filters/Choices/Red");
        Assert.Equal("100111001 100213001", List());
        Assert.Equal((true, "1 hidden by the filter"), (Part("Hidden").SceneObject.Active, Read("Hidden/Label")));
        stage.Tap(Part("Tabs/Assist"));
        Assert.Equal("", List());
        Assert.True(Part("Sheet/Nobody").SceneObject.Active);

        stage.Tap(Part("Tabs/Battle"));
        Filter("Filters/Choices/Red", "Filters/Choices/Science");
        Assert.Equal("100213001", List());
    }

    [Fact]
    public void WhatTheCardsAreSortedByIsSeenBelowThem()
    {
        stage.Tap(Part("Sort"));
        Front.SendEvent("Sort", (int)CharacterListFilter.Sort.Inte);
        stage.Tap(Part("Sheet/Apply"));
        // One order goes by different names: Sort.Inte in the filter, Status.Int for the icons and
        // the word Wit on the page.
        Assert.Equal((CardIcon.Status.Int, "Wit"), (CardInventoryManager.instance.status, Read("Told/What")));
    }

    /// <summary>The disk knows as soon as the heart is red; no way out has anything left to do.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("Turn/Right")]
    [InlineData("Back")]
    public void AFavouriteIsKeptHoweverThePageIsLeft(string way)
    {
        int first = OpenFirst();
        stage.Tap(Part("Favorite"));
        if (way.Length > 0)
            stage.Tap(Part(way));
        // With two dollar signs only doubled braces insert a value, and the single ones belong to
        // the JSON.
        Assert.Equal($$"""{"ids":[{{first}}]}""", cards.Store.user_favorite_card?.battle_cardids);
        // The stored text and the inventory's own answer are checked separately, since either
        // could lag behind the other.
        Assert.True(CardInventoryManager.instance.IsFavoriteCard(first, false, true));
    }

    [Fact]
    public void AFavouriteThatCannotBeWrittenIsNone()
    {
        int first = OpenFirst();
        stage.Host.ExpectsErrors = true;
        // Fails the save as a full disk would. The heart may then not stay marked in memory, or it
        // would be gone at the next start.
        OfflineManager.instance.saves.BeforeStep = static () => throw new IOException("full");
        stage.Tap(Part("Favorite"));
        Assert.False(CardInventoryManager.instance.IsFavoriteCard(first, false, true));
        // The failure is told in a dialog of the system context, which is closed before the page
        // below is tapped.
        stage.System.SendEvent("[OK]");
        stage.Settle();
        stage.Tap(Part("Back"));
        Assert.Equal("CharacterList", Front.hierarchyData!.name);
    }

    /// <summary>
    /// The list has three cards and starts at index 0. Next leads to 1 with both arrows, then to 2
    /// with only the left one, then round to 0 with only the right one, and Prev goes back round to
    /// 2. The events wrap although the arrow at that end is hidden.
    /// </summary>
    [Fact]
    public void OneCanTurnRoundTheWholeList()
    {
        OpenFirst();
        string seen = "";
        foreach (string way in new[] { "Next", "Next", "Next", "Prev" })
        {
            Front.SendEvent(way, 0);
            stage.Settle();
            seen +=
                $" {CharacterDetail.currentListIndex}{(Part("Turn/Left").SceneObject.Active ? "<" : "")}{(Part("Turn/Right").SceneObject.Active ? ">" : "")}";
        }

        Assert.Equal(" 1<> 2< 0> 2<", seen);
    }

    /// <summary>The menu below may lead elsewhere first. Whoever comes back still finds the picker.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheProfileGetsTheCardThatIsPicked(bool hasBeenElsewhere)
    {
        stage.Open(stage.Main, "MenuTop");
        // This event goes along to the picker and names the page for which it was opened.
        var opener = PageEvent.Get(null, null);
        opener.page = "ProfileTop";
        stage.Main.Change("ProfileIconInventory", opener);
        stage.Settle();
        if (hasBeenElsewhere)
        {
            // The same kind of page opened as a plain list shows the Told part, which the picker
            // hides. Checking it here and again after going back tells the two apart.
            stage.Open(stage.Main, "CharacterList");
            Assert.True(Part("Told").SceneObject.Active);
            stage.Main.SendEvent("[BACK]");
            stage.Settle();
        }

        Assert.False(Part("Told").SceneObject.Active);
        Front.SendEvent("Character", CardInventoryManager.instance.battleCardIdList.IndexOf(100211001));
        // Read before Settle, while the change of page is still under way. The numbers are copied
        // out, and no event at all gives an empty array, which fails below.
        int[] picked = stage.Main.changingEvent is { } ev ? [.. ev.ints.AsSpan()] : [];
        stage.Settle();
        Assert.Equal([100211001, 0], picked);
        Assert.Equal("MenuTop", Front.hierarchyData!.name);
    }

    private static UserBattleCardInfo Card(int number, int id) => new()
    {
        battle_card_uniqid = number, battle_cardid = id, card_grow_rank = 1, card_grow_status_rank = 1, card_grow_limit_break_count = 1,
    };

    /// <summary>
    /// Gives the id that the card page itself holds in first place, so that callers need not know
    /// how the list is sorted.
    /// </summary>
    private int OpenFirst()
    {
        Front.SendEvent("Character", 0);
        stage.Settle();
        return CharacterDetail.characterList.datas[0];
    }

    private Transform Part(string path) => Front.Transform.Find(path)!;

    private string Read(string path) => Part(path).SceneObject.Get<TextEx>()!.Content;

    private void Filter(params string[] choices)
    {
        stage.Tap(Part("Sort"));
        // Clears what an earlier call chose, as the choices would otherwise add up.
        Front.SendEvent("Reset", 0);
        foreach (string choice in choices)
            stage.Tap(Part("Sheet/Scroll/View/Content/" + choice));
        stage.Tap(Part("Sheet/Apply"));
    }

    /// <summary>
    /// The steps give the list time to refill its items. Inactive items are left out, and the ids
    /// are sorted so that the order on screen does not matter.
    /// </summary>
    private string List()
    {
        stage.Host.Step(3);
        return string.Join(' ', Front.SceneObject.GetInChildren<DynamicList>()!.GetItemList().Where(static item => item.SceneObject.Active)
            .Select(static item => ((CharacterListItem)item).thumbnail.icon.cardId).Order());
    }
}
