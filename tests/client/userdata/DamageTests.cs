/*
 * Damages the files of a save and checks what the next start rescues, what it tells the player and
 * what it puts aside. MakePlayer writes a known player, Damage cuts chosen files in every copy,
 * and Describe puts the loaded player into one line for comparison. Game holds the running game,
 * and its Shown.Log collects messages, questions and pages in order, with Shown.Answer replying to
 * questions. Saves that are replaced or deleted go to old-saves, where their contents stay
 * readable.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

/// <summary>Files of a save that are damaged in all their copies.</summary>
public sealed class DamageTests : IDisposable
{
    private readonly Game game = new();

    public DamageTests() => game.Host.ExpectsErrors = true;

    private static OfflineManager Manager => OfflineManager.instance;

    private static string SaveFolder => Path.Combine(Folders.Private, "saves");

    private static string OldFolder => Path.Combine(Folders.Private, "old-saves");

    public void Dispose() => game.Dispose();

    /// <summary>Name, cards, title, who lives at home, favourite cards and best run. What is told is told once.</summary>
    [Theory]
    [InlineData("Suzu 3 7 2 [9] 500", "", "OfflineUserData")]
    [InlineData("Suzu 3 7 2 [9] 500", "", "OfflineUserBelongings")]
    [InlineData("Suzu 3 7 2 [9] 500", "", "OfflineUserInfo")]
    [InlineData("Suzu 3 7 2 [9] 500", "", "OfflineUserProfile")]
    [InlineData("Suzu 3 7 2 [9] 500", "", "OfflineUserData", "OfflineUserBelongings")]
    [InlineData("Suzu 3 7 2 [9] 500", "", "OfflineUserData", "OfflineUserInfo")]
    [InlineData("Suzu 3 7 1 [9] 500", "5", "OfflineUserStatusInfo")]
    [InlineData("Suzu 3 7 2  500", "5", "OfflineUserFavoriteCardInfo")]
    [InlineData("Suzu 3 7 2 [9] 0", "5", "OfflineRungameBestScore")]
    [InlineData(" 3 7 2 [9] 500", "6", "OfflineUserInfo", "OfflineUserProfile")]
    [InlineData("Suzu 3 7 1 [9] 500", "5", "OfflineUserData", "OfflineUserBelongings", "OfflineUserStatusInfo",
        "OfflineUserBattleCardInfoList")]
    public void WhatIsWholeIsKept(string expected, string told, params string[] damaged)
    {
        MakePlayer();
        foreach (var name in damaged)
            Damage(name);
        // Taken after the damage, so that the broken contents have to be found among the old saves
        // too.
        var before = Files(SaveFolder);
        // The second start shows that the repair was written: the player is the same and nothing
        // is told again.
        for (var start = 0; start < 2; start++)
        {
            game.Restart();
            game.Shown.Log.Clear();
            Manager.GoHome();
            // Without a name the player has to begin at the opening page, though cards and scores
            // are still there.
            Assert.Equal(expected[0] == ' ' ? "page Opening" : "page HomeTop", game.Shown.Log[^1]);
            // The last entry is the page. Of those before it the third word is the number of the
            // message, as in "! save_error 1 {0}".
            var messages = game.Shown.Log[..^1].Select(static text => text.Split(' ')[2]);
            Assert.Equal(start == 0 && told.Length > 0 ? [told] : [], messages);
            Assert.Equal(expected, Describe());
        }
        // Single also makes sure that two starts put the save aside only once.
        Assert.Superset(before, Files(Assert.Single(Directory.GetDirectories(OldFolder))));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhereNothingIsWholeThePlayerMayStartAnew(bool isWanted)
    {
        MakePlayer();
        // Every copy is overwritten, so there is none left to rescue anything from.
        foreach (var file in Directory.GetFiles(SaveFolder, "*", SearchOption.AllDirectories))
            File.WriteAllText(file, "damaged");
        game.Restart();
        game.Shown.Log.Clear();
        game.Shown.Answer = _ => isWanted;
        Manager.GoHome();
        Assert.StartsWith("? offline_error 4", game.Shown.Log[0]);
        // A no leads to a reset of the game and must not touch the save; only a yes moves it away
        // and opens a new one.
        Assert.Equal([isWanted ? "page Opening" : "reset"], game.Shown.Log[1..]);
        Assert.Equal(isWanted, Directory.Exists(OldFolder));
        Assert.Equal(isWanted, !Files(SaveFolder).Any(static file => file.EndsWith("damaged", StringComparison.Ordinal)));
    }

    /// <summary>They can try again, or play without a save. The save stays as it is then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADiskThatRefusesKeepsNobodyOut(bool isNew)
    {
        if (!isNew)
        {
            MakePlayer();
            foreach (var file in Directory.GetFiles(SaveFolder, "*", SearchOption.AllDirectories))
                File.WriteAllText(file, "damaged");
            game.Restart();
        }
        game.Shown.Log.Clear();
        // Says no to save_error 1 and yes to everything else, so the game goes on to the question
        // of save_error 4 and then without a save.
        game.Shown.Answer = static text => !text.StartsWith("save_error 1", StringComparison.Ordinal);
        // It stays in place for the rest of the test, so the name saved below meets the same full
        // disk.
        Manager.saves.BeforeStep = static () => throw new IOException("full", 28);
        Manager.GoHome();
        // Just the last three are compared, because a damaged save may raise a question of its own
        // before them.
        Assert.Equal(["! save_error 1 {0}", "? save_error 4 {0}", "page Opening"], game.Shown.Log[^3..]);
        // Saving reports success and the name is kept in memory, though nothing reaches the disk.
        Assert.True(Manager.SaveUserName("Ren"));
        Assert.Equal(("Ren", 3), (UserManager.instance.username, PlayerData.Store!.user_battle_card.Count));
        Assert.False(Directory.Exists(OldFolder));
    }

    /// <summary>The first one has more that is whole than any later one.</summary>
    [Fact]
    public void OldSavesAreFewAndTheBestOfThemStays()
    {
        Manager.GoHome();
        Manager.SaveUserName("first");
        for (var save = 0; save < 14; save++)
        {
            // Each round puts the current save aside under the next number, so the save named
            // "first" becomes 1 and the last one 14.
            Manager.DeleteUserData();
            Manager.SaveUserData(SaveTests.Copy(-1, $"{save}", 1));
        }
        var numbers = Directory.GetDirectories(OldFolder).Select(static folder => int.Parse(Path.GetFileName(folder).Split(' ')[0]))
            .Order();
        // Ten of fourteen stay: the best one, 1, and the nine newest. They are sorted as numbers,
        // since as text 10 would come before 6.
        Assert.Equal([1, 6, 7, 8, 9, 10, 11, 12, 13, 14], numbers);
    }

    /// <summary>What is in its folder takes the place of what is in use.</summary>
    [Fact]
    public void AnOldSaveCanBeBroughtBack()
    {
        MakePlayer();
        Manager.DeleteUserData();
        game.Restart();
        Manager.GoHome();
        Assert.Equal("page Opening", game.Shown.Log[^1]);

        // Directory.Move fails if its target exists, so the folder in use has to go first.
        Directory.Delete(SaveFolder, true);
        Directory.Move(Assert.Single(Directory.GetDirectories(OldFolder)), SaveFolder);
        game.Restart();
        Manager.GoHome();
        Assert.Equal("Suzu 3 7 2 [9] 500", Describe());
    }

    /// <summary>
    /// Gives each value that Describe shows something that can be recognised, except the three
    /// cards, which a new player has anyway. GoHome comes first because there is no player to
    /// change before it. The restart at the end proves that the save can be read before a test
    /// damages it.
    /// </summary>
    private void MakePlayer()
    {
        Manager.GoHome();
        Manager.SaveUserName("Suzu");
        Manager.SaveUserTitle(7);
        Manager.SaveFavoriteCharas([new FavoriteCharaInfo { idx = 0, charaid = 2, cardid = 100211001 }]);
        Manager.SaveFavoriteCards([9], []);
        Manager.SaveRunGameScore(new EndRunGameSendData { total_score = 500 });
        game.Restart();
        Manager.GoHome();
    }

    /// <summary>
    /// Cuts the last five bytes off each copy of one file, wherever it lies in the save folder, so
    /// that no whole copy can replace it. The file needs at least five bytes, or the range throws.
    /// </summary>
    private static void Damage(string name)
    {
        var file = Path.GetFileName(Manager.CreateFilePath(name));
        foreach (var copy in Directory.GetFiles(SaveFolder, file, SearchOption.AllDirectories))
            File.WriteAllBytes(copy, File.ReadAllBytes(copy)[..^5]);
    }

    private static string Describe()
    {
        var (store, user) = (PlayerData.Store!, UserManager.instance);
        // {"ids":[9]} becomes [9]. If there are no ids the place stays empty, which gives the two
        // spaces in "2  500".
        var favorites = store.user_favorite_card!.battle_cardids?.Replace("{\"ids\":", "", StringComparison.Ordinal).TrimEnd('}');
        return $"{user.username} {store.user_battle_card.Count} {user.userTitle} {user.status!.favorite_charaid1} {favorites} {Manager.runGameBestScore!.best_score_info.high_score}";
    }

    /// <summary>What is in them, wherever they lie.</summary>
    private static HashSet<string> Files(string folder) =>
        [.. Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Select(File.ReadAllText)];
}
