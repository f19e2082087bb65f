/*
 * Checks which of six slots HomeManager starts from and turns to when some are empty or hold a
 * character the player no longer has. The slots arrive as a received status and the last index as
 * a preference; both have to be in place before Initialize.
 */
using System;
using Engine;
using proto;
using Xunit;

namespace Paperlight.Tests.Pages.Home;

/// <summary>Who is at home, of the six that the player keeps.</summary>
public sealed class FavoriteTests : IDisposable
{
    private readonly StoredPlayer player = new();
    private readonly SceneObject root = new("root");

    public void Dispose()
    {
        EngineObject.DestroyNow(root);
        PlayerDataHooks.CreateCharaReactionData = null;
        player.Dispose();
    }

    /// <summary>Each digit is the character of a slot; character 9 is not the player's any more.</summary>
    [Theory]
    [InlineData("100200", 0, 0, "303")]
    [InlineData("100200", 4, 0, "303")]
    [InlineData("010000", 1, 1, "111")]
    [InlineData("000000", 2, 2, "222")]
    [InlineData("190200", 0, 0, "303")]
    public void TurningPassesOverSlotsWithoutAnybody(string slots, int stored, int first, string turns)
    {
        player.Store.user_chara.SetList([new() { charaid = 1 }, new() { charaid = 2 }]);
        var status = new UserStatusInfo
        {
            favorite_charaid1 = slots[0] - '0', favorite_charaid2 = slots[1] - '0', favorite_charaid3 = slots[2] - '0',
            favorite_charaid4 = slots[3] - '0', favorite_charaid5 = slots[4] - '0', favorite_charaid6 = slots[5] - '0',
        };
        SocialsvProtoGen.onDiffResultRecvCall(new DiffResultReceiveData { user_status = [new DiffUserStatus { modify = [status] }] });
        root.Add<UserManager>().GetUserOffline();
        // A stored index on an empty slot is not kept if somebody lives elsewhere: 4 becomes 0
        // with "100200". With all six empty, 2 stays 2.
        Preferences.Set("private_chara_index", stored);
        var home = root.Add<HomeManager>();
        home.Initialize();
        Assert.Equal(first, home.favoriteIndex);

        string seen = "";
        // For "100200" the way goes from slot 0 on to 3, round the end to 0, and back round to 3,
        // which is written as "303".
        foreach (bool isNext in new[] { true, true, false })
        {
            if (isNext)
                home.IncFavoriteIndex();
            else
                home.DecFavoriteIndex();
            seen += home.favoriteIndex;
        }

        Assert.Equal(turns, seen);
    }
}
