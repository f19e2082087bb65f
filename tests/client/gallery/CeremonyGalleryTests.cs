/*
 * Plays ceremonies in a Theatre and compares the screen at chosen moments with stored pictures.
 * Badges and the login wheel and diary are made straight from their templates by Make, while the
 * season and the fortune are started by skit commands and found with Await. Time moves only when a
 * test calls Run or WaitFor, so each picture depends on the seconds run before it. Compare lets
 * loading finish first.
 */
using System;
using System.Linq;
using System.Numerics;
using cache;
using Engine;
using Paperlight.Tests.Story;
using Paperlight.Tests.UserData;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>What ceremonies have that no screen leads to yet.</summary>
public sealed class CeremonyGalleryTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the theatre is there before the loader's
    /// object is made.
    /// </summary>
    private readonly Theatre theatre = new();
    private readonly AssetLoader loader = new SceneObject("loader").Add<AssetLoader>();

    public void Dispose() => theatre.Dispose();

    [Fact]
    public void ClassesAndGuildsHaveBadges()
    {
        theatre.Run(1f);
        var sheet = Add("wall", PageManager.instance.mainContext!.topPage!.Transform);
        sheet.Add<ImageEx>().Color = new Color(0.33f, 0.28f, 0.54f);
        int place = 0;
        // Each pair is a class number and what PlayAnim is given; the first badge alone gets
        // false.
        foreach (var (reached, isShown) in new[] { (13, false), (20, true), (34, true), (42, true), (51, true), (64, true) })
        {
            // Six places 184 apart run from -460 to 460.
            var icon = Make<ArenaLeagueClassIcon>("arenaleagueclassicon", sheet.Transform, new Vector2(-460f + 184f * place++, 190f), 0.9f);
            icon.PlayAnim(isShown);
            icon.Set((ArenaClassClass)reached);
        }

        for (int i = 0; i < 6; i++)
        {
            var symbol = Make<ArenaLeagueClassIconSymbol>(
                "arenaleagueclassiconsymbol", sheet.Transform, new Vector2(-460f + 184f * i, -30f), 1f);
            // The second number runs from 1 to 5 and then starts again, so the sixth symbol has 1.
            symbol.Set((ArenaClassClassGroup)(i + 1), i % 5 + 1);
            symbol.Big(i == 2);
            // Only the last two, at 4 and 5, are locked; the third was made big above.
            symbol.Lock(i > 3);
        }

        place = 0;
        foreach (var (title, param) in new[] { (10011001, 0), (20013001, 2), (20013001, 57), (20013001, 0), (30014001, 1), (30014001, 0) })
        {
            // Three to a row. Arguments are evaluated from left to right, so the column is read
            // before place is raised: the fourth icon has place 3 and lands at -350, -256.
            var icon = Make<GuildTitleIcon>(
                "guildtitleicon", sheet.Transform, new Vector2(-350f + 350f * (place % 3), -180f - 76f * (place++ / 3)), 1f);
            // The medal of another one may still be on its way.
            icon.Setup(30014001, 3);
            icon.Setup(title, param);
        }

        Compare("badges");
    }

    [Fact]
    public void ASeasonIsSummedUp()
    {
        // The result is put in HomeManager before the skit starts, since the skit's text carries
        // only commands and small numbers.
        HomeManager.instance.arenaLeagueCeremonyInfos.Add(SampleLeague.Create());
        SkitTop.PlayInstance("stage,bg_007001001\n+fade,in,0\nalena_league_result,2,1\nalena_league_result,3,1\n", "", null);
        var page = Await<SkitTop>(static () => PageManager.instance.skitContext!.FindPage<SkitTop>());
        theatre.Run(4f);
        Compare("opponents");
        page.SendEvent("BLOCKER", 0);
        // The new class is shown by a page of the system context, not of the skit context that was
        // just tapped.
        Await<ArenaLeagueDirectingClass>(static () => PageManager.instance.systemContext!.FindPage<ArenaLeagueDirectingClass>());
        theatre.Run(5f);
        Compare("newclass");
        // Going back from the class page leads to the last picture, that of the season.
        PageManager.instance.systemContext!.SendEvent("[BACK]");
        theatre.Run(1.5f);
        Compare("season");
    }

    [Fact]
    public void TheWheelTellsWhatWasWon()
    {
        // The schedule below runs from 14 to 26 November 2023 in UTC, so this noon lies within it.
        using var clock = new DeviceClock(0, "2023-11-19T12:00:00");
        SkitTop.PlayInstance("stage,bg_007001001\n+fade,in,0\ntouch\n", "1,Ren,3000101,Day five! I’d keep the lantern.,,11,\n", null);
        var page = Await<SkitTop>(static () => PageManager.instance.skitContext!.FindPage<SkitTop>());
        theatre.Run(1f);
        // Eight rewards in all: four that were received, with icons 1, 2, 2 and 3, then two empty
        // ones, one with a fixed icon 3, and another empty one.
        var info = new NoticeLotteryRouletteInfo
        {
            schedule = new() { start_time = 1700000000, end_time = 1701000000 },
            play_count = 5,
            reward_iconid = 4,
            roulettes_reward =
                [.. new[] { 1, 2, 2, 3 }.Select(static icon => new NoticeLotteryRouletteRewardInfo { received_iconid = [icon] }),
                new(), new(), new() { fixed_iconid = [3] }, new()],
        };
        var wheel = Make<LoginBonusRouletteDirection>("loginbonusroulette", page.Transform, Vector2.Zero, 1f);
        wheel.Setup(info, 0);
        wheel.Play();
        theatre.Run(1.5f);
        page.SendEvent("RoulettePlayTouch", 0);
        // The picture is taken 5.2 seconds after the touch, before the wheel goes away by itself.
        theatre.Run(5.2f);
        Compare("wheel");
        // The local is never assigned again, so this turns true through the engine's comparison,
        // for which a destroyed object equals null.
        theatre.WaitFor("the way of the wheel", () => wheel == null);

        var diary = Make<LoginBonusRouletteDialy>("loginbonusroulettedialy", page.Transform, Vector2.Zero, 1f);
        diary.Setup(info, 1, 3000101, 11, 1);
        diary.Show();
        theatre.Run(1f);
        page.SendEvent("RouletteDailyTouch", 0);
        theatre.Run(3f);
        Compare("diary");
        page.SendEvent("RouletteDailyTouch", 0);
        theatre.WaitFor("the end of the diary", () => diary == null);
    }

    /// <summary>Somebody comes from an advertisement with two things.</summary>
    [Fact]
    public void AFortuneCanComeWithGifts()
    {
        // The gifts have to wait in the manager before the skit opens the result, which is to take
        // them.
        RewardManager.instance.AddReward(
            [new RewardSimple { type = RewardType.Item, id = 110001001, num = 3 },
                new RewardSimple { type = RewardType.Money, num = 500 }]);
        PageManager.instance.mainContext!.hierarchy.last!.name = "Ads";
        SkitTop.PlayInstance(
            "stage,bg_007001002\n+fade,in,0\nomikuji_result,show,0,3000101,12\nomikuji_talk,1\n",
            "1,Ren,3000101,And there was something in the box.,,12,\n", null);
        Await<OmikujiResult>(static () => OmikujiResult.instanse);
        theatre.Run(3f);
        // By now the gifts must have left the manager.
        Assert.False(RewardManager.instance.hasRewards);
        // Sets a known text just before the picture, so the comparison doesn't depend on which
        // lucky thing came up.
        OmikujiResult.instanse!.omikujiResultData[0].txt_LuckyItem!.Content = "Lucky thing: a wooden button";
        theatre.Run(0.1f);
        Compare("gifts");
    }

    /// <summary>
    /// Anchors at the corners with no offsets stretch the new part over its whole parent.
    /// </summary>
    private static SceneObject Add(string name, Transform parent)
    {
        var part = new SceneObject(name, parent, true);
        var rect = (RectTransform)part.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax) = (Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);
        return part;
    }

    /// <summary>
    /// Runs the theatre until the template is loaded, then places a copy under the parent. A place
    /// of zero leaves the template's own position as it is, so a part can't be moved to the exact
    /// middle this way.
    /// </summary>
    private T Make<T>(string template, Transform parent, Vector2 place, float scale) where T : Component
    {
        var load = loader.Load<SceneObject>(new AssetPath($"xor/one/ui_prefab/{template}"));
        theatre.WaitFor(template, () => !load.isLoading);
        var made = EngineObject.Instantiate(load.GetAsset<SceneObject>()!, parent);
        if (place != Vector2.Zero)
            ((RectTransform)made.Transform).AnchoredPosition = place;
        made.Transform.LocalScale = new Vector3(scale, scale, 1f);
        return made.Get<T>()!;
    }

    /// <summary>
    /// Asks again as the theatre runs until something is found. The assignment inside the condition
    /// keeps what ended the wait, so there is no second search.
    /// </summary>
    private T Await<T>(Func<T?> find) where T : Component
    {
        T? found = null;
        theatre.WaitFor(typeof(T).Name, () => (found = find()) != null);
        return found!;
    }

    private void Compare(string name)
    {
        // Pictures that load late would make the result vary, so loading ends first and a further
        // 0.1 seconds bring them onto the screen.
        theatre.WaitFor("the pictures", static () => !AssetLoadManager.instance.isLoading);
        theatre.Run(0.1f);
        StoredPictures.Compare(name, StoredPictures.Halve(theatre.Host.ReadScreen()));
    }
}
