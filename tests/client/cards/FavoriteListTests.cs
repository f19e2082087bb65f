/*
 * Covers the marking of favourites in CardInventoryManager. A test puts the saved marks into the
 * store, lets the inventory take them over with FavoriteFlagReset or CreateInventory, and then
 * changes them with RegFavoriteCard, which takes the mark off a card that has one. Its last
 * argument tells a change on the card's own page from one in the list.
 */
using System;
using System.Linq;
using proto;
using Xunit;
using InventoryType = Paperlight.CardInventoryManager.InventoryType;

namespace Paperlight.Tests.Cards;

/// <summary>The player marks favourites, in the list or on a card's own page.</summary>
public sealed class FavoriteListTests : IDisposable
{
    private const int Most = 999;

    private readonly CardGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NoMoreThanAllThatFitAreMarked(bool isOnPage)
    {
        // One below the limit: 5000 fills it, 5001 is refused, and taking the mark off card 1
        // makes room for 5001.
        Store([.. Enumerable.Range(1, Most - 1)]);
        game.Inventory.FavoriteFlagReset(false);
        Assert.True(game.Inventory.RegFavoriteCard(5000, false, isOnPage));
        Assert.False(game.Inventory.RegFavoriteCard(5001, false, isOnPage));
        Assert.True(game.Inventory.RegFavoriteCard(1, false, isOnPage));
        Assert.True(game.Inventory.RegFavoriteCard(5001, false, isOnPage));
        Assert.Equal((true, false),
            (game.Inventory.IsFavoriteCard(5001, false, isOnPage), game.Inventory.IsFavoriteCard(1, false, isOnPage)));
    }

    [Fact]
    public void MarksThatAreNotSavedAreForgotten()
    {
        // Marking 3 and unmarking 1 in the list only changes a draft. Asked for the page, card 1
        // still counts as marked, and the reset brings back 1 and 2.
        Store([1, 2]);
        game.Inventory.inventoryType = InventoryType.List;
        game.Inventory.FavoriteFlagReset(false);
        game.Inventory.RegFavoriteCard(3, false, false);
        game.Inventory.RegFavoriteCard(1, false, false);
        Assert.True(game.Inventory.IsFavoriteChange());
        Assert.True(game.Inventory.IsFavoriteCard(1, false, true));

        game.Inventory.FavoriteFlagReset(false);
        game.Inventory.CreateInventory();
        Assert.Equal([1, 2], game.Inventory.svFavoriteBattleCardIdList);
    }

    /// <summary>What the player has just changed is shown once more before what the server says counts again.</summary>
    [Fact]
    public void AChangeOnItsWaySurvivesTheNextList()
    {
        // The store still says 1 when the list is rebuilt, yet card 2 stays marked. That grace
        // lasts for one rebuild: the next takes 7 alone.
        Store([1]);
        game.Inventory.inventoryType = InventoryType.List;
        game.Inventory.CreateInventory();
        game.Inventory.RegFavoriteCard(2, false, true);
        game.Inventory.CreateInventory();
        Assert.True(game.Inventory.IsFavoriteCard(2, false, false));
        Store([7]);
        game.Inventory.CreateInventory();
        Assert.Equal([7], game.Inventory.svFavoriteBattleCardIdList);
    }

    [Fact]
    public void NothingIsMarkedInATutorial()
    {
        game.Inventory.SceneObject.Add<TutorialManager>();
        game.Store.SetMemberByName(
            "_user_tutorial", new UserTutorialInfo { play_tutorial_type = TutorialType.GrowSkill, play_tutorial_idx = 1 });
        Assert.False(game.Inventory.RegFavoriteCard(1, false, true));
    }

    /// <summary>
    /// The assist record is cut off in the middle of its JSON, so these tests also show that a
    /// broken assist list does not spoil the battle list.
    /// </summary>
    private void Store(int[] battle) => game.Store.SetMemberByName(
        "_user_favorite_card", new UserFavoriteCardInfo { battle_cardids = FavoriteCards.Write(battle), assist_cardids = "{\"ids\":[" });
}
