/*
 * Checks the asset names that LoadSupportUtility builds. One test finds the name-giving methods by
 * reflection and calls each with made-up arguments from Sample, changing one argument at a time.
 * Others compare chosen names with their exact text, and see which figure a card gets when the
 * costume table is missing or empty.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.UI;

public sealed class CatalogueTests : IDisposable
{
    private readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>A path holds 64 characters. What is cut off from a longer one is its end, which tells the pictures apart.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryNameFitsAndTellsItsPicturesApart(bool eventsHaveFolders)
    {
        new SceneObject("Settings").Add<GlobalSettings>().isEventSpriteLoadDir = eventsHaveFolders;
        // A new public static method that returns a string or an AssetPath is tested here without
        // being listed.
        var names = typeof(LoadSupportUtility).GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
            .Where(method => method.ReturnType == typeof(string) || method.ReturnType == typeof(AssetPath))
            .ToArray();
        // Guards the filter: if it matched next to nothing, the loop would pass without having
        // tested much.
        Assert.True(names.Length > 100);
        foreach (var name in names)
        {
            var parameters = name.GetParameters();
            object[] arguments = [.. parameters.Select(parameter => Sample(parameter, 0))];
            string usual = Call(name, arguments);
            Assert.InRange(usual.Length, 1, AsciiString.Capacity);
            for (int i = 0; i < parameters.Length; i++)
            {
                // Starts from the usual arguments each time, so only one differs and the message
                // can name the parameter that has no effect.
                object[] others = [.. arguments];
                others[i] = Sample(parameters[i], 1);
                Assert.True(usual != Call(name, others), $"{name.Name} gives {usual} whatever its {parameters[i].Name} is.");
            }
        }
    }

    /// <summary>
    /// Expected text first, then the name as built. The property is static, so the names are made
    /// while xUnit gathers the cases, outside the test body. Numbers are padded, as card 7 to
    /// 000000007, and a cutin index of 2 adds "_s" where -1 adds nothing.
    /// </summary>
    public static IEnumerable<object[]> Names =>
    [
        ["xor/one/card_icon/card_icon_000000001_e", LoadSupportUtility.GetCardIconImagePath(1, true)],
        ["xor/one/card_cutin/card_cutin_000000007_s_e", $"{LoadSupportUtility.GetCardCutinImageAssetPath(7, true, 2)}"],
        ["xor/one/card_cutin/card_cutin_000000007_e", $"{LoadSupportUtility.GetCardCutinImageAssetPath(7, true, -1)}"],
        ["xor/dir/face/001000101/character_face_001000101_10", $"{LoadSupportUtility.GetFaceImageAssetPath(1000101, 10)}"],
        ["deck_thumbnail_bg_06", LoadSupportUtility.GetCardIconBGName(true, ElementType.None)],
        ["series_image_100020001", LoadSupportUtility.GetStorySeriesIconAssetName(2)],
        ["xor/one/recapturebattle/bg_0000031000", $"{LoadSupportUtility.GetRecaptureBattleResultBGPath(1000)}"],
        ["xor/one/event_img/mission_icon_000000005", $"{LoadSupportUtility.GetEventMissionIconAssetPath(5)}"],
        ["xor/one/arenaleague/arenaleague_img_frame_03_r2", LoadSupportUtility.GetArenaLeagueClassFrameImagePath(ArenaClassClass.Silver2)],
    ];

    [Theory]
    [MemberData(nameof(Names))]
    public void NamesFollowTheirRules(string expected, string name) => Assert.Equal(expected, name);

    [Fact]
    public void WithoutTablesTheUsualFigureStandsForAll()
    {
        new SceneObject("Settings").Add<OutGameSettings>().uiSettings.defaultStoryCharaID = 7;
        Assert.Equal(7, LoadSupportUtility.GetStoryCharaIDFromChara(1));
        // No table and a table without entries must give the same answer, the 7 set above.
        foreach (var costumes in new[] { null, new CostumeContainer() })
        {
            CostumeContainer.instance = costumes!;
            Assert.All([100_000_001, 200_000_001, 1], static card => Assert.Equal(7, LoadSupportUtility.GetStoryCharaIDFromCard(card)));
        }

        // The container is static, and the loop leaves the empty one in it.
        CostumeContainer.instance = null!;
    }

    /// <summary>
    /// Formatting makes strings and AssetPaths comparable. A null result becomes an empty string,
    /// which the lower bound of the length check refuses.
    /// </summary>
    private static string Call(MethodInfo name, object[] arguments) => $"{name.Invoke(null, arguments)}";

    /// <summary>
    /// Gives two different values for a parameter, by which being 0 or 1: 98 and 99 for an int,
    /// false and true for a bool. Types not named here must be enums with at least three values,
    /// because the second and third are taken; another type makes Enum.GetValues throw, and needs a
    /// branch of its own.
    /// </summary>
    private static object Sample(ParameterInfo parameter, int which)
    {
        var type = parameter.ParameterType;
        return parameter.Name == "combination_index" ? 1 + which
            : type == typeof(int) ? 98 + which
            : type == typeof(bool) ? which > 0
            : type == typeof(string) ? $"name_{which}"
            : type == typeof(EventRewardBonusType) ? EventRewardBonusType.GuildBattleScorePointPer + which
            : Enum.GetValues(type).GetValue(1 + which)!;
    }
}
