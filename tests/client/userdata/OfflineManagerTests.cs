/*
 * Plays through the life of a save: creating or importing a player, going home, changing things,
 * failing to write and starting again. GoHome brings the saved data into PlayerData.Store, so
 * settings, tables and copies must be prepared before it is called. Tests that call game.Restart
 * afterwards show what really reached the disk. Manager and Store are looked up at each use
 * because a restart replaces what they return.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Paperlight.Tests.MasterData;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

public sealed class OfflineManagerTests : IDisposable
{
    private readonly Game game = new();

    private static OfflineManager Manager => OfflineManager.instance;

    private static DiffResultDataManagerGen Store => PlayerData.Store!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewPlayerIsNamedOnceAndKeepsEverythingTheyChange()
    {
        Manager.CreateUser(null);
        Manager.GoHome();
        // Cards are numbered in one sequence across both kinds: three battle cards take 1 to 3,
        // even with one card given twice, and the assist card goes on with 4.
        Assert.Equal(["1 100111001", "2 100211001", "3 100111001"],
            Store.user_battle_card.Select(row => $"{row.battle_card_uniqid} {row.battle_cardid}"));
        Assert.Equal(4, Assert.Single(Store.user_assist_card).assist_card_uniqid);
        Assert.Equal([1, 2, 3], Store.user_chara.Select(row => row.charaid));
        Assert.Equal(4, Store.server_const!.date_change_hour);

        Assert.True(Manager.SaveUserName("Suzu"));
        Assert.True(Manager.SaveUserComment("\"quoted\"\nすず"));
        Assert.True(Manager.SaveProfileCardId(100211001));
        Assert.True(Manager.SaveUserTitle(5));
        // Places count from 0, so 5 ends up in favorite_charaid6. Removing place 6 must therefore
        // leave it alone, while removing place 0 empties favorite_charaid1.
        Assert.True(Manager.SaveFavoriteCharas([new FavoriteCharaInfo { idx = 5, charaid = 3, costume_anime_on = 1 }]));
        Assert.True(Manager.RemoveFavoriteChara(0));
        Assert.True(Manager.RemoveFavoriteChara(6));
        // The last argument switches the mark on or off. Two cards are marked and the first is
        // unmarked again, which leaves 100211001 in the stored list.
        Assert.True(Manager.SaveFavoriteCard(100111001, false, true));
        Assert.True(Manager.SaveFavoriteCard(100211001, false, true));
        Assert.True(Manager.SaveFavoriteCard(100111001, false, false));
        Assert.True(Manager.SaveRunGameScore(new EndRunGameSendData { total_score = 500, bread_get_count = 2 }));
        // An equal score does not replace the best one, so the bread count stays 2 and not 9,
        // though the call still succeeds.
        Assert.True(Manager.SaveRunGameScore(new EndRunGameSendData { total_score = 500, bread_get_count = 9 }));

        game.Restart();
        Manager.GoHome();
        // The log outlives the restart. The opening appears on the first visit, when the player
        // has no name yet, and the second visit goes straight home.
        Assert.Equal(["page Opening", "page HomeTop"], game.Shown.Log);
        var (user, status) = (UserManager.instance.userinfo!, UserManager.instance.status!);
        Assert.Equal(("Suzu", "\"quoted\"\nすず", 100211001, -1), (user.name, user.comment, user.profile_cardid, user.userid));
        Assert.Equal((5, 0, 3, 1),
            (status.select_user_titleid, status.favorite_charaid1, status.favorite_charaid6, (int)status.favorite_costume_anime_on6));
        Assert.Equal("""{"ids":[100211001]}""", Store.user_favorite_card!.battle_cardids);
        Assert.Equal((500, 2),
            (Manager.GetRunGameScore()!.best_score_info.high_score, Manager.runGameBestScore!.best_score_info.bread_get_count));
    }

    [Fact]
    public void WhatASaveHoldsIsNoNews()
    {
        // The manager has to exist before the save is loaded, or it could not have noticed the
        // stories and the check would prove nothing.
        var stories = new SceneObject("stories").Add<StoryManager>();
        OfflineSettings.instance.userStory.storyOpenIds = [300010102, 800010101];
        Manager.GoHome();
        Assert.Equal((2, 0), (Store.user_story.Count, stories.addedStory.Count));
    }

    /// <summary>Also one that was written after the save.</summary>
    [Fact]
    public void EveryStoryIsOpenUnlessTheSettingsChoose()
    {
        Manager.SaveUserData(SaveTests.Copy(-1, "Mio", 1));
        // An empty list means no choice, so the story table decides what is open. Stories 11 and
        // 12 are in neither, and come with the copied save.
        OfflineSettings.instance.userStory.storyOpenIds = [];
        using var tables = new TableSet().Add("story.csv", "key", "100010101", "200030103");
        Manager.GoHome();
        Assert.Equal([11, 12, 100010101, 200030103], Store.user_story.Select(row => row.storyid).Order());
    }

    [Fact]
    public void AnEarlySaveKeepsItsTitles()
    {
        var copy = SaveTests.Copy(7, "Mio", 1);
        copy.user_user_title_infos = [new() { user_titleid = 2001 }, new() { user_titleid = 30011001 }];
        copy.user_profile_info.select_user_titleid = 2001;
        Manager.SaveUserData(copy);
        Manager.GoHome();
        // Title 2001 has become 50003001 while 30011001 stays as it was. The selected title has to
        // follow, or the profile would point to a title the player no longer owns.
        Assert.Equal([30011001, 50003001], Store.user_user_title.Select(row => row.user_titleid).Order());
        Assert.Equal((50003001, 50003001), (UserManager.instance.userTitle, Manager.userProfile!.user!.user_titleid));
    }

    /// <summary>The encore has another number since; another tale and the past events came later.</summary>
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(7, 0)]
    public void AnEarlySaveHasWhatIsThereForEveryone(int player, int events)
    {
        var copy = SaveTests.Copy(player, "Mio", 1);
        copy.user_story_infos = [new() { storyid = 1100010101, state = StoryState.Played }];
        Manager.SaveUserData(copy);
        OfflineSettings.instance.userStory.storyOpenIds = [900010101, 900020101];
        OfflineSettings.instance.playerData.pastEvents = new TextAsset("""{"voteCeremonies":[{}]}"""u8.ToArray());
        Manager.GoHome();
        // The state moves along with the number: 1100010101 was played, so 900010101 is played
        // too. The story missing from the save is added as open. The past vote is given to the
        // player with id -1 and not to player 7.
        Assert.Equal(
            [(11, StoryState.Open), (12, StoryState.Open), (900010101, StoryState.Played), (900020101, StoryState.Open)],
            Store.user_story.Select(row => (row.storyid, row.state)).Order());
        Assert.Equal(events, Manager.ceremonie!.voteCeremonies?.Length ?? 0);
    }

    [Fact]
    public void AChangeThatTheDiskWillNotTakeIsToldAndUndone()
    {
        game.Host.ExpectsErrors = true;
        Manager.GoHome();
        Manager.SaveUserName("Suzu");
        // Going home has already logged a page, so the log is emptied to leave the error message
        // alone in it.
        game.Shown.Log.Clear();
        // Set after the first name was saved, so there is a good value to fall back on when the
        // second write fails.
        Manager.saves.BeforeStep = () => throw new IOException("full");
        Assert.False(Manager.SaveUserName("Kaede"));
        Assert.Equal("Suzu", UserManager.instance.username);
        Assert.StartsWith("SystemMessage: ", Assert.Single(game.Shown.Log));
    }

    [Fact]
    public void WhatAFullDiskWouldNotTakeIsSavedWhenThePlayerTriesAgain()
    {
        game.Host.ExpectsErrors = true;
        // Answering the question also clears the fault, so the next attempt can succeed. Without
        // that, each retry would fail again.
        game.Shown.Answer = _ =>
        {
            Manager.saves.BeforeStep = null;
            return true;
        };
        // Going home and saving a score repeat themselves after a yes. Saving a name instead runs
        // the callback it was given, which here makes the same call again.
        foreach (var save in new Action[]
        {
            Manager.GoHome,
            static () => Manager.SaveUserName("Suzu", static () => Manager.SaveUserName("Suzu")),
            static () => Manager.SaveRunGameScore(new EndRunGameSendData { total_score = 500 }),
        })
        {
            // Set anew for each action, because the answer to the previous question removed it.
            // The code given to this exception sets it apart from a plain failure, which shows a
            // message and asks nothing.
            Manager.saves.BeforeStep = static () => throw new IOException("full", 28);
            save();
        }

        Assert.Equal(["! save_error 1 {0}", "page Opening", "! save_error 1 {0}", "! save_error 1 {0}"], game.Shown.Log);
        game.Restart();
        Manager.GoHome();
        Assert.Equal(("Suzu", 500), (UserManager.instance.username, Manager.GetRunGameScore()!.best_score_info.high_score));
    }

    [Fact]
    public void FavouriteCardsStayWithTheirPlayerWhenTheServersCopyComesAgain()
    {
        Manager.SaveUserData(SaveTests.Copy(7, "Mio", 1));
        Manager.GoHome();
        Manager.SaveFavoriteCards([1, 2], [3]);
        // A newer copy of the same player replaces the save but keeps the favourites chosen on the
        // device. The copy for player 8 must not inherit them.
        Manager.SaveUserData(SaveTests.Copy(7, "Mio", 2));
        Manager.LoadUserData();
        Assert.Equal("""{"ids":[1,2]}""", Store.user_favorite_card!.battle_cardids);
        Manager.SaveUserData(SaveTests.Copy(8, "Ren", 2));
        Manager.LoadUserData();
        Assert.NotEqual("""{"ids":[1,2]}""", Store.user_favorite_card!.battle_cardids);
    }

    [Theory]
    [InlineData("2024-03-31T05:59:59", "http://127.0.0.1/login", true)]
    [InlineData("2024-03-31T06:00:00", "http://127.0.0.1/login", false)]
    [InlineData("1970-01-01T00:00:00", "", false)]
    public void TheServiceEndsOnJapansClockAndIsOverWhereNoServerIsNamed(string now, string server, bool isAvailable)
    {
        NetworkSettings.Replace("login_server = " + server);
        // The end is 15:00 in Japan, which is 06:00 UTC. One second earlier the service is
        // available, and at that second it is over. The device's zone, seven hours behind UTC,
        // must not shift this.
        var common = OfflineSettings.instance.common;
        (common.serverEndYear, common.serverEndMonth, common.serverEndDay, common.serverEndHour) = (2024, 3, 31, 15);
        using var clock = new DeviceClock(-7, now);
        // With no server named the service counts as finished even in 1970, long before its end.
        Assert.Equal((isAvailable, !isAvailable), (Manager.isAvailableServer, Manager.isFinishNetwork));
    }

    [Fact]
    public void AnsweredCallsTakeOneFrameAndChangeNothing()
    {
        Manager.GoHome();
        GetRefundFormInfoReceiveData? answer = null;
        Manager.SendGetRefundFormInfo(data => answer = data, null);
        // The answer must not arrive inside the call itself, so callers can rely on their own code
        // finishing first; the next step delivers it.
        Assert.Null(answer);
        game.Host.Step();
        Assert.Equal(0, answer!.paypoint_yen);
        Assert.Same(answer, Manager.recvRefundFormInfo);
    }
}
