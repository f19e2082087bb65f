/*
 * Compiles each shipped settings template, loads and instantiates it, and then checks the values
 * through the static instances. One test looks at ranges and sizes that the interface, sound and
 * run game depend on. The other loads a few tables and checks that the ids in the offline settings
 * lead to existing rows.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Engine.Testing;
using Paperlight.Tests.MasterData;
using Xunit;

namespace Paperlight.Tests.Settings;

/// <summary>The templates that come with the game, made as start-up makes them.</summary>
public sealed class ShippedSettingsTests : IDisposable
{
    private readonly TestHost host = new();

    public ShippedSettingsTests()
    {
        var compiler = new TemplateCompiler(_ => null, (_, _) => true);
        foreach (string file in Directory.GetFiles(Repository.Find("content/xor/one/settings"), "*.xml"))
        {
            var packed = compiler.Compile(TemplateSource.Parse(Path.GetFileName(file), File.ReadAllText(file)));
            // Every sprite is replaced by a blank one of a single pixel, so these tests say
            // nothing about images.
            EngineObject.Instantiate((SceneObject)TemplateLoader.Load(file, packed.Bytes, _ => new Sprite(new Texture(1, 1))));
        }
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void NothingIsSilentInvisibleOrClosed()
    {
        var global = GlobalSettings.instance;
        var option = global.optionDefault;
        Assert.All([option.volumeBGM, option.volumeSE, option.volumeVoice], volume => Assert.InRange(volume, 1, 10));
        Assert.All(global.cardIcon.ArrowColor, color => Assert.Equal(1f, color.A));
        // The enum's last member serves as a count, so a new element without an arrow colour fails
        // here.
        Assert.Equal((int)ElementType.SizeofElementType, global.cardIcon.ArrowColor.Length);
        // Single throws unless there is exactly one server in the list.
        Assert.Equal(GlobalSettings.ProductServerName, global.serverInfos.Single().name);
        Assert.NotNull(OutGameSettings.instance.linkResources.commonAtlas.GetAwakenIcon(ElementType.PurpleEx));
        Assert.Equal(1f, OutGameSettings.instance.uiSettings.commonFadeCurve.Evaluate(1f));
        Assert.True(InGameSettings.isValid && InGameQualitySettings.isValid && SoundSettings.isValid);

        var run = RunGameSettings.instance;
        // Speed may stay the same from one level to the next but must not fall; the loop reaches
        // index 99, the last of the 100 entries.
        Assert.All(Enumerable.Range(1, 99), level => Assert.True(run.common.moveSpeeds[level] >= run.common.moveSpeeds[level - 1]));
        Assert.All(run.common.laneMoveTimes, time => Assert.InRange(time, 0.1f, 0.3f));
        // Distinct X values make sure that no two of the three lanes lie on top of each other.
        Assert.Equal((100, 3), (run.common.moveSpeeds.Length, run.character.selfPoss.Select(lane => lane.X).Distinct().Count()));
    }

    [Fact]
    public void ANewPlayerStartsWithWhatExists()
    {
        var offline = OfflineSettings.instance;
        // The end time has to be in the past already, but not an unset date, which would fall
        // before 2000.
        Assert.InRange(offline.common.serverEndTime, new DateTime(2000, 1, 1), DateTime.UtcNow);
        var constants = offline.serverConst;
        Assert.All(
            [constants.run_game_life_point_start, constants.card_power_hp_rate, constants.user_rank_max],
            value => Assert.NotEqual(0, value));

        // The containers below are looked up while this set is alive; it is disposed when the test
        // ends.
        using var tables = new TableSet();
        foreach (string name in new[] { "battlecard", "assistcard", "usertitle", "costume", "factionrankstatus" })
            tables.Add(name + ".csv", File.ReadAllLines(Repository.Find($"content/xor/one/container/{name}.csv")));
        // The profile card and the viewer's enemies are both looked up as battle cards, so they
        // share one check.
        int[] battleCards = [offline.playerData.profileCard, .. offline.motionViewer.enemyIds];
        Assert.All(battleCards, card => Assert.NotNull(BattleCardContainer.instance.Get(card)));
        Assert.All(offline.playerData.grownCards, card => Assert.NotNull(CardContainerEx.Find(card)));
        Assert.All(offline.playerData.userTitles, title => Assert.NotNull(UserTitleContainer.instance.Get(title)));
        Assert.All(offline.playerData.favorites, costume => Assert.NotNull(CostumeContainer.instance.Get(costume)));
        // The highest rank needs a row of its own in the rank table, so raising the constant means
        // extending the table too.
        Assert.NotNull(FactionRankStatusContainer.instance.Get(constants.user_rank_max));
    }
}
