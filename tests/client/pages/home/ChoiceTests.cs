/*
 * Checks the lists of characters, costumes and voices that HomeManager builds from small tables
 * and a stored player. The constructor fills the store and then adds the managers; each test sets
 * filters or ownership, calls the matching Update method and reads the list it left behind. What
 * counts as new is remembered between calls, so the order of the updates within a test matters.
 */
using System;
using System.Linq;
using Engine;
using proto;
using Xunit;
using static Paperlight.HomeManager;

namespace Paperlight.Tests.Pages.Home;

/// <summary>What the lists offer from which the player chooses who lives at home, and what can be heard of them.</summary>
public sealed class ChoiceTests : IDisposable
{
    private readonly StoredPlayer player = new StoredPlayer()
        .Add("chara.csv", "key,name,kana,faction", "4,Dora,どら,Other", "9,Eno,えの,Science", "12,Aki,あき,Magic", "15,Ina,イナ,MagicAndScience")
        .Add("charaalias.csv", "key,type,name,kana")
        .Add("costume.csv", "key,charaid", "400,4", "401,4", "402,4", "900,9")
        .Add("costumecombination.csv", "key,costumeid1,costumeid2", "401,400,900")
        .Add("chararankbenefit.csv", "key,charaRankOpenRewardType1,charaRankOpenRewardIndexName1", "8,ReactionVoice,a",
            "10,ReactionVoice,b", "15,ReactionVoice,c", "20,ReactionVoice,d")
        .Add("charareactionvoice.json", """
            { "4": [ { "name": "open", "reactionVoiceid": 1 }, { "name": "a", "reactionVoiceid": 2, "indexName": "a" }, { "name": "d", "reactionVoiceid": 5, "indexName": "d" },
                     { "name": "b", "reactionVoiceid": 3, "indexName": "b" }, { "name": "c", "reactionVoiceid": 4, "indexName": "c" }, { "name": "never", "reactionVoiceid": 6, "indexName": "x" } ] }
            """);
    private readonly SceneObject root = new("root");
    private readonly HomeManager home;

    public ChoiceTests()
    {
        // Character 99 has no row in chara.csv, and no list expected below contains it. Characters
        // 9 and 12 share rank 5, which shows how ties are ordered.
        player.Store.user_chara.SetList([
            new() { charaid = 4, chara_rank = 8 }, new() { charaid = 9, chara_rank = 5 }, new() { charaid = 12, chara_rank = 5 },
            new() { charaid = 15, chara_rank = 1 },
            new() { charaid = 99 },
        ]);
        root.Add<OutGameSettings>();
        root.Add<UserManager>();
        home = root.Add<HomeManager>();
    }

    public void Dispose()
    {
        // The hook is static and would outlive this test, so it is cleared before the objects go.
        PlayerDataHooks.CreateCharaReactionData = null;
        EngineObject.DestroyNow(root);
        player.Dispose();
    }

    /// <summary>
    /// Each list starts with an entry of id -1, whatever the filter. Flags 0 and 7 both let
    /// everybody through; 3 drops character 4 of faction Other, and 1 keeps 9 and also 15, who
    /// belongs to two factions. By rank, 9 stands before 12 in both directions, so turning the
    /// order round does not turn ties round. The name "E n" finds Eno despite the space.
    /// </summary>
    [Theory]
    [InlineData(0u, MyCharaSortType.Popularity, CardSortDir.Up, "", "-1 4 9 12 15")]
    [InlineData(7u, MyCharaSortType.Popularity, CardSortDir.Down, "", "-1 15 12 9 4")]
    [InlineData(3u, MyCharaSortType.Syllabary, CardSortDir.Up, "", "-1 12 15 9")]
    [InlineData(1u, MyCharaSortType.CpRank, CardSortDir.Up, "", "-1 15 9")]
    [InlineData(4u, MyCharaSortType.CpRank, CardSortDir.Up, "", "-1 4")]
    [InlineData(0u, MyCharaSortType.CpRank, CardSortDir.Up, "", "-1 15 9 12 4")]
    [InlineData(0u, MyCharaSortType.CpRank, CardSortDir.Down, "", "-1 4 9 12 15")]
    [InlineData(0u, MyCharaSortType.Popularity, CardSortDir.Up, "E n", "-1 9")]
    public void CharactersAreFilteredAndSorted(uint factions, MyCharaSortType sort, CardSortDir direction, string name, string expected)
    {
        (home.filterFlags, home.sortChara, home.sortDir, home.filterCharacterName) = (factions, sort, direction, name);
        home.UpdateCharaList();
        Assert.Equal(expected, string.Join(' ', home.charaList.Select(static chara => chara.charid)));
    }

    [Fact]
    public void WhatIsSeenForTheFirstTimeIsNewOnce()
    {
        // Building the list also marks its characters as seen: four are new now, the entry with id
        // -1 not among them, and none the next time.
        home.UpdateCharaList();
        Assert.Equal(4, home.charaList.Count(static chara => chara.isNew));
        home.UpdateCharaList();
        Assert.DoesNotContain(home.charaList, static chara => chara.isNew);

        // Costume 900 belongs to character 9, and 402 has flag 1, without the 4 that is contained
        // in the flags of 400 and 401. Neither is listed for character 4.
        player.Store.user_costume.SetList(
            [new() { costumeid = 401, flag = 4 }, new() { costumeid = 400, flag = 5 }, new() { costumeid = 402, flag = 1 },
                new() { costumeid = 900, flag = 4 }]);
        foreach (bool isNew in new[] { true, true, false })
        {
            home.UpdateCostumeList(4, true);
            // Deleting the mark makes 400 new again for the next update. This happens after the
            // first and second rounds, so the third finds 400 new and 401, whose mark stayed,
            // already seen.
            if (isNew)
                Preferences.Delete("private_costume_new_400");
            Assert.Equal([(400, false), (401, true)], home.costumeList.Select(static choice => (choice.costumeid, choice.isCombi)));
        }

        Assert.Equal([true, false], home.costumeList.Select(static choice => choice.isNew));
    }

    /// <summary>The player has reached rank 8 with this character.</summary>
    [Fact]
    public void OfTheVoicesThatWaitForACloserBondOnlyTheNextIsTold()
    {
        // Initialize comes after the status has arrived, so that character 4 is at home when the
        // voices are listed. At rank 8, "a" is open and "b", which needs 10, is the one locked
        // voice told; 15 and 20 are left out, and so is "never", whose index name has no row. The
        // list runs from the highest rank needed down to 0, not in the order of the JSON.
        SocialsvProtoGen.onDiffResultRecvCall(
            new DiffResultReceiveData { user_status = [new DiffUserStatus { modify = [new UserStatusInfo { favorite_charaid1 = 4 }] }] });
        UserManager.instance.GetUserOffline();
        home.Initialize();
        home.UpdateVoiceList((int)VOICE_CATEGORY.SECRET);
        Assert.Equal([("b", true, 10), ("a", false, 8), ("open", false, 0)],
            home.voiceList.Select(static voice => (voice.name, voice.isLock, voice.needRank)));
    }
}
