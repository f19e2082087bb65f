/*
 * Checks the card page against a PatientServer, which leaves a request open until the test calls
 * Answer or Refuse, so that the time in between can be looked at. Marking a favourite changes only
 * the page at first; the request goes out when the player leaves the card, and the page waits for
 * the outcome. Open shows a list of two cards with the tested one first, so index 0 means that the
 * player is still there and 1 that the page has turned. The list and the index are static in
 * CharacterDetail, and Dispose makes it forget them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using cache;
using Engine;
using Paperlight.Tests.Net;
using Paperlight.Tests.Shell;
using proto;
using Quarn;
using Xunit;
using CharacterType = Paperlight.CardManager.CharacterType;
using DisplayMode = Paperlight.CharacterDetail.DisplayMode;

namespace Paperlight.Tests.Pages.Cards;

/// <summary>The page about a card while the service runs: where the card comes from, and what the server hears of a favourite.</summary>
public sealed class DetailPageTests : IDisposable
{
    private const int Battle = 100111001;
    private const int OtherBattle = 100211001;
    private const int Assist = 200211001;

    private readonly PageStage stage = new(new Screens());
    private readonly ShippedCards cards;
    private readonly PatientServer server;

    public DetailPageTests()
    {
        cards = new ShippedCards(stage);
        // The ranks 12 and 13 occur nowhere else in these tests, so the rank on the page tells
        // whether the player's own card is shown. OtherBattle is left out on purpose: it is the
        // card that the player does not have.
        cards.Store.user_battle_card.SetList(
            [new() { battle_card_uniqid = 1, battle_cardid = Battle, card_grow_rank = 12, card_grow_status_rank = 1 }]);
        cards.Store.user_assist_card.SetList(
            [new() { assist_card_uniqid = 2, assist_cardid = Assist, card_grow_rank = 13, card_grow_status_rank = 1 }]);
        stage.Open(stage.Main, "MenuTop");
        server = new PatientServer();
    }

    /// <summary>
    /// The cast throws when another page is on top. Front gives the name of any page and is used
    /// where the page may have changed.
    /// </summary>
    private CharacterDetail Page => (CharacterDetail)stage.Main.topPage!;

    private string Front => stage.Main.topPage!.hierarchyData!.name;

    public void Dispose()
    {
        server.Dispose();
        CharacterDetail.Forget();
        CardInventoryManager.DeletePlayerPrefs();
        stage.Dispose();
        cards.Dispose();
    }

    /// <summary>Only cards of lists tell who is on them, and only the player's own can be favourites.</summary>
    [Theory]
    [InlineData("own", Battle, "12 heart")]
    [InlineData("own", Assist, "13 heart")]
    [InlineData("another's", OtherBattle, "34")]
    [InlineData("another's", Assist, "35")]
    [InlineData("any", OtherBattle, "1 profile")]
    [InlineData("any", Battle, "12 profile heart")]
    [InlineData("any", Assist, "13 profile heart")]
    [InlineData("turned to", Battle, "12 heart")]
    [InlineData("turned to", Assist, "13 heart")]
    public void ACardIsShownFromWhereverItComes(string source, int id, string expected)
    {
        var type = CardId.IsBattle(id) ? CharacterType.Battle : CharacterType.Assist;
        var manager = CardManager.instance;
        switch (source)
        {
            case "own":
                // Own cards are opened by their unique number, 1 or 2 from the constructor, and
                // not by the card id.
                manager.OpenCharacterCardDetail(type, type == CharacterType.Battle ? 1L : 2L, null);
                break;
            case "another's":
                // Holds a card of both types, so the type alone decides which is shown. Its ranks
                // 34 and 35 must win over the player's own 13 for the same assist card.
                manager.OpenCharacterCardDetail(type, new BattleDeckCardCache
                {
                    battle_card = new() { battle_cardid = OtherBattle, card_grow = new() { rank = 34 } },
                    assist_card = new() { assist_cardid = Assist, card_grow = new() { rank = 35 } },
                }, null);
                break;
            case "any":
                // With only an id the player's own card is used if there is one, hence rank 12 or
                // 13 with a heart. OtherBattle falls back to rank 1 without one.
                manager.OpenCharacterCardDetail(id, null);
                break;
            default:
                // Starts on the card that is not asked for, so that Next has to bring up the right
                // one: from 0 to 1 for the assist card, from 1 round to 0 for the battle card.
                manager.OpenCharacterCardDetails(DisplayMode.Card, new() { Battle, Assist }, id == Battle ? 1 : 0, null, true, false);
                stage.Settle();
                Page.SendEvent("Next", 0);
                break;
        }

        stage.Settle();
        string seen = Page.txt_Rank!.Content;
        if (Page.tgl_Tabs[(int)CharacterDetail.MenuTab.Profile].SceneObject.Active)
            seen += " profile";
        if (Part("Favorite").SceneObject.Active)
            seen += " heart";
        // The name is compared too, because the rank alone would not show that the texts of the
        // card before were left standing.
        Assert.Equal((expected, CardContainerEx.Find(id)!.name()), (seen, Page.txt_Name!.Content));
    }

    /// <summary>One for every two steps that the card has risen.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    [InlineData(5, 2)]
    [InlineData(6, 3)]
    public void TalentsOpenOneAfterAnother(int steps, int open)
    {
        // Replaces the constructor's card before the page opens. An odd step opens nothing new: 5
        // steps give 2 talents, as 4 would.
        cards.Store.user_battle_card.SetList(
            [new() { battle_card_uniqid = 1, battle_cardid = Battle, card_grow_limit_break_count = (sbyte)steps }]);
        Open(Battle);
        Page.SetLatentAbility();
        // The overlay covers a talent that is still closed, so those without an active one are
        // open.
        Assert.Equal(open, Page.latentAbilityItems.Count(static talent => !talent.go_latentAbilityOverlay!.Active));
    }

    /// <summary>Nothing can be done before the server has answered. Then the player is where the tap leads.</summary>
    [Theory]
    [InlineData(Battle, "Turn/Right", 1, "CharacterDetail")]
    [InlineData(Assist, "Back", 0, "MenuTop")]
    public void TheServerHearsOfAFavouriteWhenThePlayerLeavesTheCard(int card, string way, int index, string page)
    {
        bool isAssist = card == Assist;
        Open(card);
        stage.Tap(Part("Favorite"));
        // The tap alone sends nothing.
        Assert.Equal("", server.Take());
        stage.Touch(Part(way));
        Assert.Equal($$"""FAVORITECARDSINGLE{"favorites_card_id":{{card}},"is_assist":{{(isAssist ? 1 : 0)}},"is_registration":1}""",
            server.Take());
        // A second touch while the request is open may neither send it again nor turn the page.
        stage.Touch(Part("Turn/Right"));
        Assert.Equal(("", 0, "CharacterDetail"), (server.Take(), CharacterDetail.currentListIndex, Front));

        string marked = $$"""{"ids":[{{card}}]}""";
        // Stands in for the update that comes with the server's answer. It has to be in the store
        // before Answer lets the page go on, since the last check asks the inventory about this
        // card.
        cards.Store.SetMemberByName(
            "_user_favorite_card",
            new UserFavoriteCardInfo { battle_cardids = isAssist ? "" : marked, assist_cardids = isAssist ? marked : "" });
        server.Answer();
        stage.Settle();
        // Turning ends on index 1 of the same page, while Back leaves the index at 0 and shows the
        // menu.
        Assert.Equal((index, page), (CharacterDetail.currentListIndex, Front));
        Assert.True(CardInventoryManager.instance.IsFavoriteCard(card, isAssist, true));
    }

    [Fact]
    public void AMarkThatIsTakenBackIsNoNewsToTheServer()
    {
        Open(Assist);
        stage.Tap(Part("Favorite"));
        stage.Tap(Part("Favorite"));
        stage.Tap(Part("Turn/Right"));
        // Nothing is sent, so there is nothing to wait for and the page turns without an answer.
        Assert.Equal(("", 1), (server.Take(), CharacterDetail.currentListIndex));
    }

    /// <summary>
    /// The two warnings about a full list appear on the belt with words for the type of card, while
    /// any other error tried here opens the message that leads to the title.
    /// </summary>
    [Theory]
    [InlineData(Battle, SvErr.UserFavoriteBattleCardOverWarn, "SystemMessageBelt", "No more battle cards fit among your favourites.")]
    [InlineData(Assist, SvErr.UserFavoriteAssistCardOverWarn, "SystemMessageBelt", "No more assist cards fit among your favourites.")]
    [InlineData(Battle, SvErr.StartStoryClosedWarn, "SystemMessage", "Something went wrong. Tap OK to go back to the title.")]
    public void AFavouriteThatTheServerRefusesIsNone(int card, SvErr error, string dialog, string words)
    {
        Open(card);
        stage.Tap(Part("Favorite"));
        stage.Touch(Part("Turn/Right"));
        server.Refuse(error);
        stage.Settle();
        // The index is still 0: a refusal keeps the player on the card instead of finishing the
        // turn.
        Assert.Equal((dialog, 0), (PageStage.Names(stage.System), CharacterDetail.currentListIndex));
        var texts = new List<TextEx>();
        stage.System.topPage!.SceneObject.GetAllInChildren(texts);
        Assert.Contains(words, texts.Select(static text => text.Content));
        Assert.False(CardInventoryManager.instance.IsFavoriteCard(card, card == Assist, true));
    }

    [Fact]
    public void ATouchOnTheWordsAboutASkillClosesThemToo()
    {
        Open(Battle);
        Page.SendEvent("SkillDetails", 1102);
        stage.Settle();
        // The tap lands on the text itself, which must not swallow it.
        stage.Tap(((CharacterSkillDetails)stage.Main.topPage!).txt_SkillDetails1!.Transform);
        Assert.Equal("CharacterDetail", Front);
    }

    /// <summary>They are lifted one after the other, and neither of them has tapped.</summary>
    [Fact]
    public void TwoFingersThatPinchedLeaveThePictureOpen()
    {
        Open(Battle);
        Page.SendEvent("ShowImage", 1);
        stage.Settle();
        stage.Host.Press(500f, 300f, 1);
        stage.Host.Press(600f, 300f, 2);
        // Each finger moves 90 units outwards in steps of ten, with a frame between the moves so
        // that they are seen as a drag.
        for (int way = 0; way < 100; way += 10)
        {
            stage.Host.Step();
            stage.Host.Move(500f - way, 300f, 1);
            stage.Host.Move(600f + way, 300f, 2);
        }

        foreach (int finger in new[] { 1, 2 })
        {
            // Both fingers are lifted at the place where the first one was pressed, so a page that
            // only compared those two points would take it for a tap.
            stage.Host.Release(500f, 300f, finger);
            stage.Settle();
            Assert.Equal("CharacterDetailImage", Front);
        }

        // A single tap still closes the picture, so the page has not stopped listening after the
        // pinch.
        stage.TapBeside();
        Assert.Equal("CharacterDetail", Front);
    }

    /// <summary>Its colour changes while it is seen from the side.</summary>
    [Fact]
    public void TheHeartFoldsOver()
    {
        Open(Battle);
        // Both show the same texture, but they are separate objects, and that is how the
        // comparisons below tell them apart.
        var (pale, red) = (new Sprite(Texture.White), new Sprite(Texture.White));
        Page.spriteFavoriteBtn = [pale, red];
        // Puts the pale sprite in place first; the swap could not be seen otherwise.
        Page.UpdateDisplay();
        var heart = Page.img_Favorite!;
        Page.SendEvent("SwitchFav", 0);
        var seen = new List<(Sprite? side, float width)>();
        for (int i = 0; i < 60; i++)
        {
            stage.Host.Step();
            seen.Add((heart.Sprite, heart.Transform.LocalScale.X));
        }

        int turn = seen.FindIndex(look => look.side == red);
        // FindIndex gives -1 if the red side never comes, and 0 would mean that it came without
        // any folding. Both fail.
        Assert.InRange(turn, 1, seen.Count - 1);
        // In the frame before the swap the heart may be at most 0.4 wide, so the change happens
        // while it is nearly edge-on.
        Assert.InRange(seen[turn - 1].width, 0f, 0.4f);
        Assert.Equal((red, 1f), seen[^1]);
    }

    private void Open(int first)
    {
        CardManager.instance.OpenCharacterCardDetails(DisplayMode.List, new() { first, OtherBattle }, 0, null, true, false);
        stage.Settle();
    }

    private Transform Part(string path) => Page.Transform.Find(path)!;
}
