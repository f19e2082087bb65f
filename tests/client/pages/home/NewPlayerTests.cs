/*
 * Follows one new player through the first favourite, a second one, a save that fails and a
 * restart. The managers are reached through static instances that belong to the running game, so
 * HomeManager is added anew after Restart.
 */
using System;
using System.IO;
using Paperlight.Tests.MasterData;
using proto;
using Xunit;

namespace Paperlight.Tests.Pages.Home;

public sealed class NewPlayerTests : IDisposable
{
    private readonly Game game = new();
    private readonly TableSet tables = new TableSet().Add("costume.csv", "key,charaid", "1000101,1", "9000101,9");

    private static UserManager User => UserManager.instance;

    public void Dispose()
    {
        PlayerDataHooks.CreateCharaReactionData = null;
        tables.Dispose();
        game.Dispose();
    }

    /// <summary>Nobody is at home whom the player does not know, so that those who live there are known from the start.</summary>
    [Fact]
    public void SomebodyWaitsForANewPlayerAndStaysWhateverTheDiskDoes()
    {
        (OfflineSettings.instance.playerData.costumes, OfflineSettings.instance.playerData.favorites) = ([1000101, 9000101], [9000101]);
        OfflineManager.instance.GoHome();
        var home = OfflineManager.instance.SceneObject.Add<HomeManager>();
        home.Initialize();
        Assert.Equal(new UserManager.FavoriteInfo(9, 0, 9000101, 1), home.favoriteInfo);

        Assert.True(home.SendChangeFavorite([new FavoriteCharaInfo { idx = 4, charaid = 1, costumeid = 1000101, costume_anime_on = 1 }]));
        // From slot 0 the turn goes backwards round the end, past the empty slot 5, to slot 4.
        home.DecFavoriteIndex();
        game.Host.ExpectsErrors = true;
        OfflineManager.instance.saves.BeforeStep = static () => throw new IOException("full");
        // The removal reports its failure and must leave nothing behind: after the restart slot 4
        // still holds character 1, both favourites are there, and the index 4 was kept as well.
        Assert.False(home.SendRemoveFavorite(4));
        game.Restart();
        OfflineManager.instance.GoHome();
        home = OfflineManager.instance.SceneObject.Add<HomeManager>();
        home.Initialize();
        Assert.Equal((4, 1, 2), (home.favoriteIndex, home.favoriteCharaID, User.GetFavoriteCount()));
    }
}
