/*
 * Checks what the game chooses to download: that three asset lists name only bundles that exist,
 * and that a selected deck asks for exactly the bundles its cards need. Both tests run in a game
 * that the constructor has brought to its title. The first loads a list through an AssetLoader and
 * looks up its entries in AssetLoadManager; the second gives DownloadManager a small manifest and
 * a filled player store, then reads back the names it added.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using proto;
using Paperlight.Tests.Boot;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Download;

public sealed class ListTests : IDisposable
{
    private readonly Run run = new();

    public ListTests() => run.WaitForTitle();

    public void Dispose()
    {
        PlayerData.Store?.Dispose();
        // The store is static, so it is cleared lest a later test meet a disposed one.
        PlayerData.Store = null;
        run.Dispose();
    }

    /// <summary>A name that no manifest lists is passed over in silence, so nobody would notice.</summary>
    [Theory]
    [InlineData("copybasicassetbundlesettings")]
    [InlineData("copyfirstloadassetbundlesettings")]
    [InlineData("copytutorialassetbundlesettings")]
    public void EveryBundleOfAListExists(string name)
    {
        var loader = new SceneObject("Lists").Add<AssetLoader>();
        var load = loader.Load<CopyAssetBundleSettings>(new AssetPath("xor/one/bundle_settings/" + name));
        run.WaitFor("the list", () => !loader.isLoading);
        var bundles = load.GetAsset<CopyAssetBundleSettings>()!.assetPathList;
        // Assert.All passes on an empty collection, so an empty list has to be ruled out first.
        Assert.NotEmpty(bundles);
        Assert.All(bundles, static bundle => Assert.True(AssetLoadManager.instance.CheckBundleExist(bundle), bundle));
    }

    /// <summary>
    /// Quests do with the decks of stories. The second one is selected: it has a card of battle in its second pair, with a special move,
    /// and one that helps in its last.
    /// </summary>
    [Fact]
    public void ADeckNeedsTheModelsMotionsAndVoicesOfItsCards()
    {
        string[] needed =
        [
            "xor/one/chara_model_base/model_base_001000101",
            "off/one/chara_anim_battle/motion_battle_001000101",
            "off/one/chara_anim_battle/motion_battle_001000101_sp01",
            "off/one/chara_anim_battle/camera_battle_001000101_sp01",
            "off/one/chara_event_battle/anim_event_001000101",
            "off/one/chara_event_battle/anim_event_001000101_sp01",
            "xor/dir/voice_chara/0010000004",
            "xor/dir/voice_chara/0030000004",
        ];
        // Near misses in the same manifest. The first is a needed name with _x added, which a
        // match by prefix would wrongly take.
        string[] others =
        [
            "off/one/chara_anim_battle/motion_battle_001000101_sp01_x", "xor/one/chara_model_base/model_base_002000101",
            "xor/dir/voice_chara/0020000004",
        ];
        var writer = new AssetBundleDataWriter();
        foreach (string bundle in needed.Concat(others))
            writer.Add(bundle, new Int4(1, 2, 3, 4), default, 1);
        var files = new AssetBundleFiles(writer.Build(), default);

        var store = PlayerData.Store = new DiffResultDataManager();
        // The unique ids 7 and 8 tie the owned cards to the slots of the second deck below; 9 in
        // the first deck belongs to no card here.
        store.user_battle_card!.SetList([new UserBattleCardInfo { battle_card_uniqid = 7, battle_cardid = 100111001 }]);
        store.user_assist_card!.SetList([new UserAssistCardInfo { assist_card_uniqid = 8, assist_cardid = 200311001 }]);
        store.user_deck!.SetList(
        [
            new UserDeckInfo { deck_type = DeckType.Story, deckid = 1, battle_card_uniqid1 = 9 },
            new UserDeckInfo { deck_type = DeckType.Story, deckid = 2, battle_card_uniqid2 = 7, assist_card_uniqid6 = 8 },
        ]);
        DeckManager.instance.deckType = DeckType.Quest;
        // The index counts from zero, so 1 picks deckid 2. Both decks are stored as Story though
        // the type set is Quest.
        DeckManager.instance.selectDeckIndex = 1;
        DownloadManager.instance.AddSelectDeckData(files);

        // Sorting both sides leaves order out of it, but a missing, surplus or doubled name still
        // fails.
        Assert.Equal(needed.Order(StringComparer.Ordinal), Names(files).Order(StringComparer.Ordinal));
    }

    private static IEnumerable<string> Names(AssetBundleFiles files)
    {
        // Next comes before the first read, so an empty set yields nothing.
        for (var each = files.iterator; each.Next();)
        {
            each.file.GetAssetBundleName(out var name);
            yield return name.ToString();
        }
    }
}
