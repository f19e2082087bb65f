/*
 * Drives CharacterAwardManager without a server. The constructor hooks the static send call, so
 * that each request only leaves its reply handler in a list, then stores one vote with two
 * categories and lets the manager pick it up through UpdateCache. A test sends a request, may
 * change the manager's state while the answer is outstanding, and then calls Reply, which runs the
 * newest handler with JSON made from rows. The hook is shared by the whole process, so Dispose has
 * to clear it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using cache;
using Engine;
using proto;
using Xunit;
using static Paperlight.CharacterAwardManager;

namespace Paperlight.Tests.Cards;

/// <summary>A vote in two categories that began on the first of January, seen on the fifth.</summary>
public sealed class CharacterAwardTests : IDisposable
{
    private readonly StoredPlayer player = new("2024-01-05T04:00:00");
    private readonly List<Qel.HttpClient.RecvFunc> sent = [];
    private readonly CharacterAwardManager manager;

    public CharacterAwardTests()
    {
        // Must be in place before a test sends anything, since Reply can only answer a request
        // whose handler was caught here.
        SocialsvProtoGen.onSendCall = (_, _, reply) =>
        {
            sent.Add(reply);
            return 0;
        };
        player.Tables.Add("chara.csv", "key,name,kana,lyrinBookSortID", "1,Suzu,すず,9", "2,Kaede,かえで,0", "3,Ren,れん,9", "4,Toma,とうま,1")
            .Add("charaalias.csv", "key,name");
        var root = new SceneObject("root");
        root.Add<OutGameSettings>();
        manager = root.Add<CharacterAwardManager>();
        var schedule = new ScheduleSimple { start_time = At(1, 3), open_time = At(1, 3), end_time = At(30, 3), close_time = At(30, 3) };
        // Event 10 holds the vote and names 11 and 12 as its categories. The events are stored out
        // of order, so the categories have to be found by number and not by position.
        player.Store.event_top_cache.SetList(
        [
            new() { event_topid = 12, schedule = schedule, main_schedule = schedule, vote_category = [new()] },
            new() { event_topid = 10, schedule = schedule, main_schedule = schedule,
                vote = [new() { event_topids = [11, 12], result_start_time = At(30, 3) }] },
            new() { event_topid = 11, schedule = schedule, main_schedule = schedule, vote_category = [new()] },
        ]);
        manager.UpdateCache(-1);
    }

    public void Dispose()
    {
        // Left set, the static hook would keep catching requests for an instance that is already
        // disposed of.
        SocialsvProtoGen.onSendCall = null;
        player.Dispose();
    }

    /// <summary>Votes as "DAY:CHARACTER", days as "=DAY"; all in the order of the list. The day that is on has no heading yet.</summary>
    [Theory]
    [InlineData(5, "=3 3:7 =1 1:6 1:5")]
    [InlineData(3, "3:7 =1 1:6 1:5")]
    public void VotesAreListedByDay(int today, string expected)
    {
        // The clock moves first and server time is set up after it, as the player began on the
        // fifth. With today at 3, the vote of the third loses its heading "=3" but stays in the
        // list.
        player.Clock.Utc = DateTimeOffset.FromUnixTimeSeconds(At(today, 6));
        SvTime.Setup(0);
        manager.SendGetEventVoteCategoryHistory(null);
        // The rows arrive unsorted, so the expected order, newest first, has to come from the
        // manager.
        Reply(Vote(6, At(1, 5)), Vote(7, At(3, 4)), Vote(5, At(1, 4)));
        Assert.Equal(expected, string.Join(' ', manager.voteCategoryHistoryData!.itemList.Select(static item =>
            item.type == HistoryItemData.TYPE.DATE ? $"={item.day}" : $"{item.day}:{item.info!.charaid}")));
    }

    /// <summary>The player may have gone on to another category, or to another vote.</summary>
    [Fact]
    public void AnAnswerBelongsToWhatWasAsked()
    {
        // The first answer lands in category 0, for which it was asked, although category 1 is
        // selected by then. The second comes after UpdateCache has emptied both places: it is
        // dropped and its callback is not run, so the count stays at 1.
        int answers = 0;
        manager.SendEventVoteCategoryEntryCharaTop(_ => answers++);
        manager.selectCategoryIndex = 1;
        Reply();
        Assert.Equal([false, true], manager.voteCategoryEntryCharaDatas!.Select(static data => data is null));
        manager.SendEventVoteCategoryEntryCharaTop(_ => answers++);
        manager.UpdateCache(10);
        Reply();
        Assert.Equal((1, 0), (answers, manager.voteCategoryEntryCharaDatas!.Count(static data => data is not null)));
    }

    /// <summary>
    /// Character 4 leads with self_count 3. The rest have 2 each, so sort_order puts 2 (1) before 1
    /// and 3 (both 5), and the lower number settles that tie. The space in the typed name is
    /// ignored when it is matched with the kana.
    /// </summary>
    [Theory]
    [InlineData(FilterSortData.Sort.Vote, "", "4 2 1 3")]
    [InlineData(FilterSortData.Sort.CharaID, "", "4 2 1 3")]
    [InlineData(FilterSortData.Sort.Vote, "れ ん", "3")]
    public void WhoCanBeVotedForIsSorted(FilterSortData.Sort sort, string name, string expected)
    {
        manager.SendEventVoteCategoryEntryCharaTop(null);
        Reply("""{"charaid":3,"self_count":2,"sort_order":5}""", """{"charaid":1,"self_count":2,"sort_order":5}""",
            """{"charaid":2,"self_count":2,"sort_order":1}""", """{"charaid":4,"self_count":3,"sort_order":9}""");
        (manager.filterSortDatas![0].sort, manager.filterSortDatas[0].filter_name) = (sort, name);
        // Sort and name are read when the list is made, so they must be set before this call.
        manager.CreateFilterSortEntryCharaList();
        Assert.Equal(expected, string.Join(' ', manager.filterSortCharaList.Select(static entry => entry.charaid)));
    }

    private static long At(int day, int hour) => new DateTimeOffset(2024, 1, day, hour, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

    private static string Vote(int chara, long time) => $$"""{"charaid":{{chara}},"history_time":{{time}},"num":1}""";

    /// <summary>
    /// Answers the latest request with status 200. The body has two lines, an empty object and then
    /// the payload; the rows stand under both keys, so one helper serves the history and the list
    /// of characters.
    /// </summary>
    private void Reply(params string[] rows)
    {
        string list = $"[{string.Join(',', rows)}]";
        sent[^1](200, $$"""{}{{"\n"}}{"histories":{{list}},"chara_infos":{{list}}}""");
    }
}
