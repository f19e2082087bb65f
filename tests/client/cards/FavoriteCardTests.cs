/*
 * Saves favourites through CardManager while the offline manager stands in for the server. The
 * constructor creates a user and goes home, so a store is loaded before cards are marked. One test
 * restarts the game to read the marks back from the save, the other makes saving fail and checks
 * that the earlier marks remain.
 */
using System;
using System.IO;
using proto;
using Xunit;

namespace Paperlight.Tests.Cards;

/// <summary>Favourites of a player without servers.</summary>
public sealed class FavoriteCardTests : IDisposable
{
    private readonly Game game = new();

    public FavoriteCardTests()
    {
        OfflineManager.instance.CreateUser(null);
        OfflineManager.instance.GoHome();
        // The failing test expects a single message, so what the start has shown must go first.
        game.Shown.Log.Clear();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void AMarkedCardIsStillMarkedTheNextDay()
    {
        string answers = "";
        var cards = OfflineManager.instance.SceneObject.Add<CardManager>();
        // This call sends whole lists; the next adds one card to what is there.
        cards.SendFavoriteCard([100111001], [200311001], 1, 1, _ => answers += "all ", null);
        cards.SendFavoriteCardSingle(100211001, false, true, _ => answers += "one", null);
        game.Restart();
        OfflineManager.instance.GoHome();
        Assert.Equal(("all one", """{"ids":[100111001,100211001]}""", """{"ids":[200311001]}"""),
            (answers, Marked.battle_cardids, Marked.assist_cardids));
    }

    [Fact]
    public void ADiskThatRefusesLeavesTheOldFavouritesAndTheGameGoesOn()
    {
        game.Host.ExpectsErrors = true;
        var cards = OfflineManager.instance.SceneObject.Add<CardManager>();
        cards.SendFavoriteCard([100111001], [], 1, 0, null, null);
        OfflineManager.instance.saves.BeforeStep = () => throw new IOException("full");
        long refusal = -1;
        // The code starts at -1, so 0 proves that the failure callback ran.
        cards.SendFavoriteCard([100211001], [], 1, 0, _ => Assert.Fail("Nothing was saved."), (code, _) => refusal = code);
        Assert.Equal((0, """{"ids":[100111001]}"""), (refusal, Marked.battle_cardids));
        Assert.StartsWith("SystemMessage: ", Assert.Single(game.Shown.Log));
    }

    private static UserFavoriteCardInfo Marked => PlayerData.Store!.user_favorite_card!;
}
