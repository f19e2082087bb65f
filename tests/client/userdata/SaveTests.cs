/*
 * Puts the offline save through kills, damage, locked files, deletion and server copies, and
 * checks what is loaded afterwards. A test usually writes through Manager, restarts the game,
 * calls Load and compares Seen, which joins the name and the number of battle cards: "new 3" is
 * the name "new" with 3 cards. Until cuts a piece of work off at a chosen disk step by way of the
 * BeforeStep hook on Manager.saves. Fetch plays the server's part and tells which callback was
 * reached.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

public sealed class SaveTests : IDisposable
{
    private readonly Game game = new();
    /// <summary>
    /// Set by Until: true when the work got as far as the chosen step and was cut off, false when
    /// it ended before that.
    /// </summary>
    private bool wasKilled;

    /// <summary>
    /// Read anew at each use, so that no test holds on to an instance across a restart.
    /// </summary>
    private static OfflineManager Manager => OfflineManager.instance;

    public void Dispose() => game.Dispose();

    /// <summary>What is loaded afterwards is the whole old save, with the change made to it, or the whole new one.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASaveOrAStartThatIsKilledAtAnyStepLosesNothing(bool isSave)
    {
        game.Host.ExpectsErrors = true;
        var step = 0;
        do
        {
            // Every round begins by bringing back the same state, "renamed 1", because the round
            // before may have left "new 3" on the disk.
            Assert.True(Manager.SaveUserData(Copy(7, "old", 1)));
            Assert.True(Load());
            Assert.True(Manager.SaveUserName("renamed"));

            // A start that is cut off must still load, so isNew is false there. Were Load to fail,
            // the check below would ask for "new 3", which a run with isSave false has not saved,
            // and the test would fail.
            var isNew = Until(step++, () => isSave ? Manager.SaveUserData(Copy(7, "new", 3)) : !Load());
            game.Restart();
            Assert.True(Load());
            // A save that returned true must be found. One that returned false may have been cut
            // off when the new save already counted, so both are right. The array written with
            // new[] gives the conditional its type.
            Assert.Contains(Seen(), isNew ? ["new 3"] : isSave ? ["renamed 1", "new 3"] : new[] { "renamed 1" });
        }
        while (wasKilled);
        // If the hook were not called, the loop would end after one round and prove nothing. More
        // than 10 rounds means that at least ten different steps were cut off.
        Assert.True(step > 10);
    }

    /// <summary>A few of the many that the program does when it is run by itself.</summary>
    [Fact]
    public void AGameThatIsKilledFindsItsPlayerAgain()
    {
        var killer = new CrashTest.Killer(1);
        killer.Run(6);
        Assert.Empty(killer.Faults);
    }

    [Fact]
    public void AFirstSaveCountsOnlyWhenItIsWhole()
    {
        game.Host.ExpectsErrors = true;
        // Step 0 cuts off at the first disk step, step 1 at the second, and so on until the save
        // gets through and returns true.
        for (var step = 0; !Until(step, () => Manager.SaveUserData(Copy(7, "new", 3))); step++)
        {
            Assert.False(Manager.isValidUserData);
            game.Restart();
        }
        // With the preferences gone, the save has to be recognised without their help.
        Preferences.DeleteAll();
        game.Restart();
        Assert.True(Manager.isValidUserData);
    }

    /// <summary>Every other file is still that of the newest save.</summary>
    [Theory]
    [InlineData(7, "OfflineUserData", "renamed 1")]
    [InlineData(7, "OfflineUserInfo", "new 3")]
    [InlineData(8, "OfflineUserInfo", "new 3")]
    [InlineData(8, "OfflineUserData", "renamed 3")]
    public void ADamagedFileGivesWayToTheOneBeforeOfTheSamePlayerOnly(int secondPlayer, string damaged, string expected)
    {
        game.Host.ExpectsErrors = true;
        Manager.SaveUserData(Copy(7, "new", 1));
        Manager.SaveUserData(Copy(secondPlayer, "new", 3));
        // The rename comes after the last save, so "renamed" in the result shows that the name is
        // not taken from the damaged file. The 1 in "renamed 1" is the card count of the older
        // save. Player 8 must not get that from player 7, so the count stays 3 there.
        if (damaged == "OfflineUserData")
            Manager.SaveUserName("renamed");
        File.WriteAllText(Manager.CreateFilePath(damaged), "damaged");
        // The second start has to come to the same result as the first, whatever the first one
        // wrote.
        for (var start = 0; start < 2; start++)
        {
            game.Restart();
            Assert.True(Load());
            Assert.Equal(expected, Seen());
        }
    }

    [Fact]
    public void EachStartThatLoadsWellKeepsTheSaveAsItWasAndThereAreNeverMoreThanTwo()
    {
        game.Host.ExpectsErrors = true;
        Manager.SaveUserData(Copy(7, "", 1));
        // Round n loads the name given in round n - 1 and then changes it. After round 3 the
        // current save says "start 3", and the one kept beside it is as round 3 found it, "start
        // 2".
        for (var start = 0; start < 4; start++)
        {
            Assert.True(Load());
            Manager.SaveUserName($"start {start}");
            game.Restart();
        }
        Assert.Equal(2, Directory.GetDirectories(Path.GetDirectoryName(Manager.outputFolderPath)!).Length);
        // With all files of the current save emptied, only the kept one can answer.
        foreach (var file in Directory.GetFiles(Manager.outputFolderPath))
            File.WriteAllText(file, "");
        Assert.True(Load());
        Assert.Equal("start 2 1", Seen());
    }

    /// <summary>Another program holds it. That says nothing about what is in it. The player can play unsaved meanwhile.</summary>
    [Theory]
    [InlineData("OfflineUserData")]
    [InlineData("OfflineUserInfo")]
    public void AFileThatCannotBeReadNowStopsTheStartAndNothingIsTouched(string held)
    {
        game.Host.ExpectsErrors = true;
        Manager.SaveUserData(Copy(7, "old", 1));
        Manager.SaveUserData(Copy(7, "new", 3));
        var before = Files();
        // FileShare.None makes other attempts to open the file fail while this block runs,
        // although its content is whole.
        using (new FileStream(Manager.CreateFilePath(held), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            // The question is not agreed to this time, so the game resets. The second GoHome runs
            // with an Answer that agrees, and goes on to the opening page.
            Manager.GoHome();
            Assert.Equal(["! offline_error 9 {0}", "? save_error 4 {0}", "reset"], game.Shown.Log);
            game.Shown.Answer = static text => text.StartsWith("save_error", StringComparison.Ordinal);
            Manager.GoHome();
            Assert.Equal("page Opening", game.Shown.Log[^1]);
            // The rename reports success, yet the comparison after the block shows that no file
            // was written.
            Assert.True(Manager.SaveUserName("guest"));
        }
        Assert.Equal(before, Files());
        game.Restart();
        Assert.True(Load());
        Assert.Equal("new 3", Seen());
    }

    /// <summary>The server may know less of a player than this device, or nothing yet.</summary>
    [Theory]
    [InlineData(7, "new", 0, "new 0")]
    [InlineData(7, "", 3, "renamed 3")]
    [InlineData(8, "", 0, " 0")]
    public void AServersCopyIsTakenWhateverIsInItAndTheSaveBeforeIsPutAside(int player, string name, int cards, string expected)
    {
        Manager.SaveUserData(Copy(7, "old", 1));
        Load();
        Manager.SaveUserName("renamed");
        // An empty name from the server leaves the same player's name alone, hence "renamed 3".
        // Player 8 gets it as it is, hence " 0" with nothing before the space.
        Assert.Equal("saved", Fetch(Copy(player, name, cards)));
        game.Restart();
        Assert.True(Load());
        Assert.Equal(expected, Seen());
        // Assert.Single also checks that one fetch puts aside exactly one save.
        PutBack(Assert.Single(OldSaves()));
        Assert.True(Load());
        Assert.Equal("renamed 1", Seen());
    }

    [Fact]
    public void HalfOfACopyReplacesNothing()
    {
        Manager.SaveUserData(Copy(7, "old", 1));
        var half = Copy(7, "new", 3);
        // Null makes Fetch leave the key out of the reply.
        half.user_story_infos = null;
        Assert.Equal("warning -1", Fetch(half));
        Assert.True(Load());
        Assert.Equal("old 1", Seen());
    }

    /// <summary>Nothing was ever saved here.</summary>
    [Fact]
    public void WhereThereIsNothingToDeleteNothingHappens() => Manager.DeleteUserData();

    [Fact]
    public void AfterADeletionOnlyTheServersCopyIsLeftAndNothingIsLoaded()
    {
        game.Host.ExpectsErrors = true;
        Manager.SaveUserData(Copy(-1, "first", 1));
        Manager.SaveUserData(Copy(-1, "second", 1));
        Manager.DeleteUserData();
        Assert.False(Manager.isValidUserData);
        // The one file that is left holds the newer of the two copies. ReadFile gives an empty
        // string for the one that is gone.
        Assert.Contains("second", Manager.ReadFile("OfflineUserData"));
        Assert.Equal("", Manager.ReadFile("OfflineUserInfo"));
        Assert.Single(Directory.GetFiles(Manager.outputFolderPath));

        Manager.SaveUserData(Copy(-1, "third", 1));
        // A save has to load without OfflineUserData too. "third" shows that nothing from before
        // the deletion has come back.
        File.Delete(Manager.CreateFilePath("OfflineUserData"));
        Assert.True(Load());
        Assert.Equal("third", UserManager.instance.username);
    }

    [Fact]
    public void AnIncompleteCopyChangesNothing()
    {
        Manager.SaveUserData(Copy(7, "old", 1));
        Assert.False(Manager.SaveUserData(null));
        Assert.False(Manager.SaveUserData(new GetOfflineUserInfoReceiveData()));
        Assert.True(Load());
        Assert.Equal("old 1", Seen());
    }

    [Fact]
    public void ACopyIsCompletedAndItsItemsAreNumbered()
    {
        var copy = Copy(7, "old", 0);
        copy.user_story_infos = [new UserStoryInfo { storyid = 12, state = StoryState.Played }];
        // The ids are out of order on purpose: items are numbered 1, 2, 3 by their place in the
        // copy and keep their itemid, so the first becomes "1 500".
        copy.user_item_infos = [.. new[] { 500, 12, 7 }.Select(id => new UserItemInfo { uniqid = id, itemid = id })];
        copy.user_favorites =
            [new OfflineUserFavoriteInfo { charaid = 1 }, new OfflineUserFavoriteInfo { charaid = 2, costume_anime_on = 1 }];
        copy.user_profile_info.arena_trinity_info.best_rank = 9;
        Manager.SaveUserData(copy);
        Assert.True(Load());
        var store = PlayerData.Store!;
        // Only story 12 was in the copy. Story 11 is added to it as open.
        Assert.Equal(["12 Played", "11 Open"], store.user_story.Select(row => $"{row.storyid} {row.state}"));
        Assert.Equal(["1 500", "2 12", "3 7"], store.user_item.Select(row => $"{row.uniqid} {row.itemid}"));
        // Favourites fill the numbered fields by their place in the list, so the flag of the
        // second lands in favorite_costume_anime_on2, and the third field stays 0.
        Assert.Equal((1, 2, 0, 1),
            (store.user_status!.favorite_charaid1, store.user_status.favorite_charaid2, store.user_status.favorite_charaid3,
            (int)store.user_status.favorite_costume_anime_on2));
        Assert.Equal(9, store.user_arena.datas[store.user_arena.FindIndexByKeys(ArenaType.Trinity)].arena_best_rank);
    }

    [Fact]
    public void FileNamesAre64DigitsAndTellNothing()
    {
        var names = new[] { "OfflineUserData", "OfflineUserInfo", "OfflineUserStatusInfo" }.Select(Manager.CreateFilePath)
            .Select(Path.GetFileName).ToArray();
        Assert.All(names, name => Assert.Matches("^[0-9a-f]{64}$", name));
        Assert.Equal(3, names.Distinct().Count());
        Assert.Equal("", Manager.ReadFile("OfflineUserData"));
    }

    /// <summary>
    /// Cards get the ids 1 to cards, and 0 gives none. The story list is empty but not null,
    /// because a copy without it is turned down.
    /// </summary>
    internal static GetOfflineUserInfoReceiveData Copy(int player, string name, int cards) => new()
    {
        user_story_infos = [],
        user_battle_card_infos = [.. Enumerable.Range(1, cards).Select(id => new UserBattleCardInfo { battle_card_uniqid = id })],
        user_profile_info = new OfflineUserProfileInfo { user_inviteid = player, name = name },
    };

    private static bool Load() => Manager.InitializeUserData();

    private static string Seen() => $"{UserManager.instance.username} {PlayerData.Store!.user_battle_card.Count}";

    /// <summary>What the player is told of it.</summary>
    private static string Fetch(GetOfflineUserInfoReceiveData reply)
    {
        Qel.HttpClient.RecvFunc? answer = null;
        // The hook only keeps the callback, so the answer comes after the sending call has
        // returned.
        SocialsvProtoGen.SendHook server = (_, _, recv) =>
        {
            answer = recv;
            return 0;
        };
        var told = "";
        SocialsvProtoGen.onSendCall = server;
        Manager.SendGetOfflineUserInfo(_ => told = "saved", (code, _) => told = $"warning {code}");
        SocialsvProtoGen.onSendCall = null;
        // What is absent has no key.
        var text = Json.Write(reply);
        // The data stands on the second line of the reply, after an empty first one. A missing
        // story list is cut out of the text together with its key.
        answer!(
            200, "\n" + (reply.user_story_infos is null ? text.Replace("\"user_story_infos\":[],", "", StringComparison.Ordinal) : text));
        return told;
    }

    private static string[] OldSaves() => Directory.GetDirectories(Path.Combine(Folders.Private, "old-saves"));

    /// <summary>As a person would do it.</summary>
    private void PutBack(string save)
    {
        var folder = Path.Combine(Folders.Private, "saves");
        // Directory.Move does not replace a folder that exists, so the current save has to go
        // first.
        Directory.Delete(folder, true);
        Directory.Move(save, folder);
        game.Restart();
    }

    /// <summary>
    /// The write time is part of each entry, so a file rewritten with the same content is noticed
    /// as well. Sorting makes two lists comparable, as the order of listing is not fixed.
    /// </summary>
    private string[] Files() =>
        [.. Directory.GetFiles(Folders.Private, "*", SearchOption.AllDirectories)
            .Select(file => $"{file} {File.GetLastWriteTimeUtc(file):O}").Order()];

    /// <summary>From that step on nothing reaches the disk any more.</summary>
    private bool Until(int step, Func<bool> work)
    {
        wasKilled = false;
        // The counter is this call's own copy of step. With step 2 the first two disk steps pass
        // and the third throws. The counter keeps falling below zero, so every later step throws
        // too, even if the work catches the first exception.
        Manager.saves.BeforeStep = () =>
        {
            wasKilled = step-- <= 0;
            if (wasKilled)
                throw new IOException("killed");
        };
        var result = work();
        Manager.saves.BeforeStep = null;
        return result;
    }
}
