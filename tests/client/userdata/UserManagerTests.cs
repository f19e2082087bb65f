/*
 * Checks what UserManager does with the server's home replies, rank changes, experience and
 * favourites, and how times are written. The constructor puts recording screens and a sending hook
 * in place, fills the string and rank tables, and then adds the manager to a scene. Requests
 * gather in sent and stay open until a test calls their reply, so a test decides when and how the
 * server answers. The screens, the hook and the banner pictures are static, so Dispose has to put
 * them back.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Threading;
using Engine;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

public sealed class UserManagerTests : IDisposable
{
    /// <summary>A picture of one pixel.</summary>
    private const string Dot = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";

    private readonly StoredPlayer player = new();
    private readonly Game.Screens screens = new();
    private readonly List<(string body, Qel.HttpClient.RecvFunc reply)> sent = [];
    private readonly UserManager manager;

    public UserManagerTests()
    {
        GameScreens.Current = screens;
        SocialsvProtoGen.onSendCall = (body, _, reply) =>
        {
            sent.Add((body, reply));
            return 0;
        };
        player.Tables.Add("string.json", """
            {
              "plv_support_campaign": { "2": "{0} of {1}" }, "guild_lock_warn": { "1": "locked" },
              "remain": { "11": "{0}:{1}:{2}", "12": "{0}:{1}" }, "ago_time": { "1": "{0}m", "2": "{0}h", "3": "{0}d" },
              "event_deadline": { "1": "{0} to {1}" }, "event_deadline_format": { "1": "M/d(ddd) H:mm", "2": "yyyy/M/d H:mm" }
            }
            """).Add("userrank.csv", "key,totalExp,maxStamina", "1,10,50", "2,110,52", "3,300,54");
        var root = new SceneObject("root");
        // Three locked answers are allowed before the manager gives up.
        root.Add<OutGameSettings>().guildSettings.contenLockWarnResendCount = 3;
        manager = root.Add<UserManager>();
    }

    public void Dispose()
    {
        UserManager.bannerTextureDic.Clear();
        SocialsvProtoGen.onSendCall = null;
        GameScreens.Current = new GameScreens();
        player.Dispose();
    }

    [Fact]
    public void ALockedGuildIsAskedAgainBeforeTheGameStartsAnew()
    {
        var answers = 0;
        manager.GetHome((_, rest) => answers += rest is null ? 1 : 100, true);
        Assert.Equal("""{"is_logined_first":[1]}""", sent[0].body);
        // The good answer to the first request brings on a second one, and that is the one that
        // meets the lock.
        sent[0].reply(200, "{}\n{}");
        for (var count = 1; count <= 3; count++)
        {
            // Each locked answer but the last leads to one more request, without a word on the
            // screen. After the third there are still only 4 requests, the message is shown and
            // the game goes back to its start.
            Assert.Equal((count + 1, 0), (sent.Count, screens.Log.Count));
            sent[count].reply(403, """{"err_no":-10190000}""");
        }
        // The caller hears nothing of a lock. Adding 100 would show a call with data, adding 1 a
        // call without.
        Assert.Equal((4, 0), (sent.Count, answers));
        Assert.Equal(["SystemMessage: locked", "page SystemReset"], screens.Log);

        manager.GetHome2(null, (_, _) => answers++, 1);
        // Another error is not asked again but handed to the callback at once.
        sent[4].reply(403, """{"err_no":-10011000}""");
        Assert.Equal(1, answers);
    }

    [Fact]
    public void ABannersPictureIsLoadedOnceAndAgainAfterAFailure()
    {
        manager.SceneObject.Add<UIManager>();
        using var web = new HttpListener();
        string address = $"http://127.0.0.1:{LocalPort.Find()}/";
        web.Prefixes.Add(address);
        web.Start();
        foreach (int status in new[] { 404, 200 })
        {
            AskHome();
            // Blocks until the picture is asked for. In the second round this also proves that the
            // failure was not kept, or the test would hang here.
            var request = web.GetContext();
            request.Response.StatusCode = status;
            request.Response.Close(Convert.FromBase64String(Dot), false);
            // The downloaded picture is taken in by the game's own steps, so they have to run
            // while the download ends.
            for (int i = 0; i < 200; i++)
            {
                player.Host.Step();
                Thread.Sleep(1);
            }
        }

        var picture = UserManager.bannerTextureDic[address]!;
        Assert.Equal((1, 1), (picture.Width, picture.Height));
        AskHome();
        player.Host.Step();
        // The picture is known by now, so no request may come in within 200 milliseconds.
        Assert.False(web.BeginGetContext(null, null).AsyncWaitHandle.WaitOne(200));

        void AskHome()
        {
            manager.GetHome(null, false);
            // The second banner has no address and must do no harm.
            sent[^1].reply(200, $"{{}}\n{{\"banners\":[{{\"image_url\":\"{address}\"}},{{}}]}}");
        }
    }

    [Theory]
    [InlineData(9, 12, "12 of 10")]
    [InlineData(10, 12, "12 of 10")]
    [InlineData(11, 12, null)]
    [InlineData(9, 10, null)]
    public void ANewRankIsShownOnceWithTheCampaignThatItEnds(int before, int after, string? campaign)
    {
        // A campaign ends when the rank goes from its target or below to above it. From 9 to 12
        // passes 10, but from 9 to 10 is still inside. From 11 to 12 passes only the target of
        // campaign 2, which is already over.
        player.Store.event_top_cache.SetList([Campaign(1, 10, isRunning: true), Campaign(2, 11, isRunning: false)]);
        manager.OnModifyUserStatus(new UserStatusInfo { rank = before }, new UserStatusInfo { rank = after });
        var done = 0;
        manager.ShowRankup(() => done++);
        // The first call used up the new rank. The second shows nothing but still has to call
        // back, or its caller would wait for ever.
        manager.ShowRankup(() => done++);
        Assert.Equal(campaign is null ? ["CommonLevelUp: "] : ["CommonLevelUp: ", "CommonCampaignInfomation: " + campaign], screens.Log);
        Assert.Equal(2, done);
    }

    [Theory]
    [InlineData(9, null)]
    [InlineData(10, 1)]
    [InlineData(109, 1)]
    [InlineData(110, 2)]
    [InlineData(9999, 3)]
    public void ExperienceReachesARank(int exp, int? rank) => Assert.Equal(rank, manager.GetUserRank(exp)?.key);

    [Fact]
    public void TheStatusTellsRankAndFavourites()
    {
        player.Store.SetMemberByName("_user_status", new UserStatusInfo
        {
            rank = 1,
            total_exp = 35,
            favorite_charaid1 = 5,
            favorite_charaid6 = 7,
            favorite_cardid6 = 77,
            favorite_costume_anime_on6 = 1,
        });
        manager.GetUserOffline();
        // Rank 1 runs from 10 to 110, so 35 is (35 - 10) / 100 = 0.25 of the way. Two of the
        // favourite fields hold a character.
        Assert.Equal((0.25f, 50, 2), (manager.ExpRate(), manager.GetMaxStamina(), manager.GetFavoriteCount()));

        player.Store.user_assist_card.SetList([new() { assist_cardid = 77, card_grow_limit_break_count = 6 }]);
        manager.SceneObject.Add<CardManager>();
        // The index counts from 0, so 5 reads the fields that end in 6. Index 6 lies behind the
        // last and gives an empty result.
        Assert.Equal(new UserManager.FavoriteInfo(7, 77, 0, 1, 1), manager.GetFavoriteInfo(5));
        Assert.Equal(0, manager.GetFavoriteIsEffect(0));
        manager.SaveFavoriteIsEffectFlag(5, false);
        Assert.Equal(0, manager.GetFavoriteIsEffect(5));
        Assert.Equal(default, manager.GetFavoriteInfo(6));
    }

    [Fact]
    public void TimesAreWrittenAlikeOnEveryMachine()
    {
        // 1 January 2024, 02:00 UTC, and 2 January, 15:00 UTC. At nine hours ahead the end falls
        // on midnight of the 3rd.
        var schedule = new cache.ScheduleSimple { start_time = 1704074400, end_time = 1704207600 };
        Assert.Equal("1/1(月) 11:00 to 1/3(水) 0:00", ScheduleSimpleEx.GetTermString(schedule));
        Assert.Equal("2024/1/1 11:00 to 1/3(水) 0:00", ScheduleSimpleEx.GetEndYearOmittedTermString(schedule, true));
        // Parts of a unit are dropped and not rounded: 59 seconds are 0 minutes, and 47 hours are
        // 1 day.
        Assert.Equal(["23h", "0m", "1d"],
            new[] { new TimeSpan(23, 59, 0), TimeSpan.FromSeconds(59), TimeSpan.FromHours(47) }.Select(TimeSpanEx.AgoText));
        // With seconds the days are counted into the hours, 24 + 2 = 26. Without seconds the day
        // is left out and only 2 remains.
        Assert.Equal(("26:3:0", "2:3"),
            (TimeSpanEx.RemainTimeHMSText(new TimeSpan(1, 2, 3, 0)), TimeSpanEx.RemainTimeHMText(new TimeSpan(1, 2, 3, 0))));
    }

    private static EventTopCacheInfo Campaign(int id, int target, bool isRunning) => new()
    {
        event_topid = id,
        main_schedule = { end_time = isRunning ? 0 : 1 },
        battle_boosts = [new() { event_info = { event_type = PyxEventType.BattleBoostExpUser }, target_user_rank = [target] }],
    };
}
