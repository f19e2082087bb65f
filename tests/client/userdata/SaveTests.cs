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
    private bool wasKilled;

    private static OfflineManager Manager => OfflineManager.instance;

    public void Dispose() => game.Dispose();

    /// <summary>What is loaded afterwards is the whole old save, with the change made to it, or the whole new one.</summary>
    [Fact]
    public void ASaveThatIsKilledAtAnyStepLosesNothing()
    {
        game.Host.ExpectsErrors = true;
        var step = 0;
        bool isSaved;
        do
        {
            Assert.True(Manager.SaveUserData(Copy(7, "old", 1)));
            Assert.True(Load());
            Assert.True(Manager.SaveUserName("renamed"));

            isSaved = SaveUntil(step++, Copy(7, "new", 3));
            game.Restart();
            Assert.True(Load());
            Assert.Contains(Seen(), isSaved ? ["new 3"] : new[] { "renamed 1", "new 3" });
        }
        while (wasKilled);
        Assert.True(step > 10);
    }

    [Fact]
    public void AFirstSaveCountsOnlyWhenItIsWhole()
    {
        game.Host.ExpectsErrors = true;
        for (var step = 0; !SaveUntil(step, Copy(7, "new", 3)); step++)
        {
            Assert.False(Manager.isValidUserData);
            game.Restart();
        }
        Preferences.DeleteAll();
        game.Restart();
        Assert.True(Manager.isValidUserData);
    }

    [Theory]
    [InlineData(7, "OfflineUserData", "old 1")]
    [InlineData(8, "OfflineUserData", null)]
    [InlineData(8, "OfflineUserInfo", "new 3")]
    public void ADamagedSaveGivesWayToTheOneBeforeOfTheSamePlayerOnly(int secondPlayer, string damaged, string? expected)
    {
        game.Host.ExpectsErrors = true;
        Manager.SaveUserData(Copy(7, "old", 1));
        Manager.SaveUserData(Copy(secondPlayer, "new", 3));
        File.WriteAllText(Manager.CreateFilePath(damaged), "damaged");
        game.Restart();
        Assert.Equal(expected is not null, Load());
        Assert.Equal(expected, expected is null ? null : Seen());
        // The way back is lasting.
        game.Restart();
        Assert.Equal(expected is not null, Load());
    }

    [Fact]
    public void AfterADeletionOnlyTheServersCopyIsLeftAndNothingIsLoaded()
    {
        game.Host.ExpectsErrors = true;
        Manager.SaveUserData(Copy(-1, "first", 1));
        Manager.SaveUserData(Copy(-1, "second", 1));
        Manager.DeleteUserData();
        Assert.False(Manager.isValidUserData);
        Assert.Contains("second", Manager.ReadFile("OfflineUserData"));
        Assert.Equal("", Manager.ReadFile("OfflineUserInfo"));
        Assert.Single(Directory.GetFiles(Manager.outputFolderPath));

        Manager.SaveUserData(Copy(-1, "third", 1));
        File.Delete(Manager.CreateFilePath("OfflineUserData"));
        Assert.False(Load());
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
        copy.user_item_infos = [.. new[] { 500, 12, 7 }.Select(id => new UserItemInfo { uniqid = id, itemid = id })];
        copy.user_favorites = [new OfflineUserFavoriteInfo { charaid = 1 }, new OfflineUserFavoriteInfo { charaid = 2, costume_anime_on = 1 }];
        copy.user_profile_info.arena_trinity_info.best_rank = 9;
        Manager.SaveUserData(copy);
        Assert.True(Load());
        var store = PlayerData.Store!;
        Assert.Equal(["12 Played", "11 Open"], store.user_story.Select(row => $"{row.storyid} {row.state}"));
        Assert.Equal(["1 500", "2 12", "3 7"], store.user_item.Select(row => $"{row.uniqid} {row.itemid}"));
        Assert.Equal((1, 2, 0, 1), (store.user_status!.favorite_charaid1, store.user_status.favorite_charaid2, store.user_status.favorite_charaid3,
            (int)store.user_status.favorite_costume_anime_on2));
        Assert.Equal(9, store.user_arena.datas[store.user_arena.FindIndexByKeys(ArenaType.Trinity)].arena_best_rank);
    }

    [Fact]
    public void FileNamesAre64DigitsAndTellNothing()
    {
        var names = new[] { "OfflineUserData", "OfflineUserInfo", "OfflineUserStatusInfo" }.Select(Manager.CreateFilePath).Select(Path.GetFileName).ToArray();
        Assert.All(names, name => Assert.Matches("^[0-9a-f]{64}$", name));
        Assert.Equal(3, names.Distinct().Count());
        Assert.Equal("", Manager.ReadFile("OfflineUserData"));
    }

    internal static GetOfflineUserInfoReceiveData Copy(int player, string name, int cards) => new()
    {
        user_story_infos = [],
        user_battle_card_infos = [.. Enumerable.Range(1, cards).Select(id => new UserBattleCardInfo { battle_card_uniqid = id })],
        user_profile_info = new OfflineUserProfileInfo { user_inviteid = player, name = name },
    };

    private static bool Load() => Manager.InitializeUserData();

    private static string Seen() => $"{UserManager.instance.username} {PlayerData.Store!.user_battle_card.Count}";

    /// <summary>From that step on nothing reaches the disk any more.</summary>
    private bool SaveUntil(int step, GetOfflineUserInfoReceiveData copy)
    {
        wasKilled = false;
        Manager.saves.BeforeStep = () =>
        {
            wasKilled = step-- <= 0;
            if (wasKilled)
                throw new IOException("killed");
        };
        var saved = Manager.SaveUserData(copy);
        Manager.saves.BeforeStep = null;
        return saved;
    }
}
