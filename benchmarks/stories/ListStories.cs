/*
 * Times StoryManager's lists against a plain loop over the same 5,000 stories. Setup makes the
 * story ids, feeds matching tables to the containers, fills the player's store and creates the
 * managers. List picks the case in both PlainLoop and Manager, so a change to a filter or a number
 * in one must be made in the other. Both return how many entries they found.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Testing;
using proto;
using Quarn;

namespace Paperlight.Benchmarks.Stories;

/// <summary>
/// The lists of a player with 5,000 stories, beside a plain loop with the same tests and the same sort. A list may take three times as
/// long.
/// </summary>
[MemoryDiagnoser]
public class ListStories
{
    private const int Stories = 5000;
    private const int Groups = 50;
    private const int Chapters = 10;
    private const int Parts = 10;

    private readonly DiffResultDataManager store = new();
    /// <summary>
    /// The player's story ids again, as a set, for the ownership test in the "chapters" case.
    /// </summary>
    private readonly HashSet<int> ids = new();
    private TestHost host = null!;
    private StoryManager stories = null!;

    /// <summary>Which list.</summary>
    [Params("groups", "names", "chapters", "parts", "events")]
    public string List { get; set; } = "";

    private static IEnumerable<UserStoryInfo> Own => PlayerData.Store!.user_story;

    private static StoryType Kind => StoryType.Side;

    [GlobalSetup]
    public void Setup()
    {
        host = new TestHost();
        // Splits i into group, chapter and part: 1234 gives group 13, chapter 4, part 5. Groups
        // run to 50, the others to 10. Every fifth story is an event, so parts 1 and 6 of a
        // chapter are events and the other eight are of Kind.
        int[] all = [.. Enumerable.Range(0, Stories).Select(i =>
            StoryId.CreateStoryId(
                (int)(i % 5 == 0 ? StoryType.Event : Kind), i / (Chapters * Parts) + 1, i / Parts % Chapters + 1, i % Parts + 1))];
        ids.UnionWith(all);
        SetTable("story.csv", ["key,hasScriptIntro", .. all.Order().Select(static id => $"{id},true")]);
        // The remainder by 97 makes the sort number differ from the key, so sorting by one is not
        // sorting by the other.
        SetTable("storybook.csv",
            ["key,title,sortid", .. all.Select(StoryId.BookId).Distinct().Order().Select(static id => $"{id},Book {id},{id % 97}")]);
        SetTable("charaorganization.csv",
            ["key,name,ruby", .. Enumerable.Range(1, Groups).Select(static id => $"{id},Group,{(char)('あ' + id * 7 % 80)}{id}")]);
        PlayerData.Store = store;
        store.user_story.SetList([.. all.Select(static id => new UserStoryInfo { storyid = id, state = StoryState.Open })]);
        // Tables and store are in place before the managers are created.
        var root = new SceneObject("stories");
        root.Add<UserManager>();
        root.Add<TutorialManager>();
        stories = root.Add<StoryManager>();
    }

    [GlobalCleanup]
    public void Cleanup()
    {
        // The static reference goes first, so that nobody finds a disposed store through it.
        PlayerData.Store = null;
        store.Dispose();
        host.Dispose();
    }

    [Benchmark(Baseline = true)]
    public int PlainLoop()
    {
        var found = new List<int>();
        var keys = new List<string>();
        foreach (var story in Own)
        {
            int id = story.storyid;
            int group = StoryId.LargeId(id);
            switch (List)
            {
                // A story that fails the condition after "when" falls through to no other case and
                // is skipped. Contains searches the list from the start, but there are at most 50
                // groups.
                case "groups" when StoryId.CategoryId(id) == (int)Kind && !found.Contains(group):
                    found.Add(group);
                    break;
                case "names" when StoryId.CategoryId(id) == (int)Kind && UserStoryInfoEx.IsOpen(story):
                    // The table's readings are hiragana and the range below is katakana, so the
                    // test relies on Fold to bring them to one script. The range spans the a, ka
                    // and sa rows, as AToSa does in Manager.
                    string reading = FoldedText.Fold(CharaOrganizationContainer.instance.Get(group)!.ruby);
                    if (reading[0] is >= 'ァ' and <= 'ゾ' && !found.Contains(group))
                    {
                        found.Add(group);
                        // Added only with a new group, so there is one key for each group found.
                        keys.Add(FoldedText.GetSortKey(reading));
                    }

                    break;
                case "chapters" when StoryId.CategoryId(id) == (int)Kind && group == 7 && !StoryManager.IsTypeFilter(id, 3)
                    && !found.Contains(StoryId.MiddleId(id)):
                    found.Add(StoryId.MiddleId(id));
                    break;
                // Ids are unique, so no search for duplicates is needed. Chapter 3 of group 7 has
                // eight parts of Kind before the type filter.
                case "parts" when StoryId.CategoryId(id) == (int)Kind && group == 7 && StoryId.MiddleId(id) == 3
                    && !StoryManager.IsTypeFilter(id, 3):
                    found.Add(id);
                    break;
                // The book must be in the table and belong to neither a guild raid nor an arena
                // league.
                case "events" when StoryId.CategoryId(id) == (int)StoryType.Event
                    && StoryBookContainer.instance.Get(StoryId.BookId(id)) is { } book
                    && StoryUtility.GetGuildRaidBookFlag(book.key) == 0 && StoryUtility.GetArenaLeagueBookFlag(book.key) == 0
                    && !found.Contains(group):
                    found.Add(group);
                    break;
            }
        }

        // Only the work counts here, and the result is thrown away. All 5,000 rows are walked, but
        // the tests stop early: just the 80 stories of Kind in group 7 get as far as the schedule.
        if (List == "chapters")
        {
            // Each tells how far the player has come.
            foreach (var row in StoryContainer.instance.Rows())
                _ = StoryId.CategoryId(row.key) == (int)Kind && StoryId.LargeId(row.key) == 7 && StoryUtility.IsScheduleAvailable(row.key)
                    && ids.Contains(row.key);
        }

        // Keys exist only for "names", which is ordered by reading; the other lists are ordered by
        // id.
        if (keys.Count > 0)
            keys.Sort(StringComparer.Ordinal);
        else
            found.Sort();
        return found.Count;
    }

    [Benchmark]
    public int Manager()
    {
        // The calls leave their result in the manager's own lists, whose length is read
        // afterwards. Group 7, chapter 3 and type filter 3 repeat the conditions of PlainLoop.
        switch (List)
        {
            case "groups":
                stories.GetLargeItems((int)Kind, null);
                return stories.largeItems.Count;
            case "names":
                stories.GetSideStoryLargeItems((int)Kind, StoryManager.TitleFilter.AToSa, null);
                return stories.largeItems.Count;
            case "chapters":
                stories.GetMiddleItems((int)Kind, 7, false, null, false, 3);
                return stories.middleItems.Count;
            case "parts":
                stories.GetSmallItems((int)Kind, 7, 3, null, 3);
                return stories.smallItems.Count;
            default:
                stories.GetEventStoryLargeItems((int)StoryType.Event, null);
                return stories.largeItems.Count;
        }
    }

    /// <summary>
    /// The first line names the columns. _SetInstance makes the imported table the one that the
    /// container's static instance returns, so this has to run before anything reads it.
    /// </summary>
    private static void SetTable(string file, string[] lines) =>
        ((ISingletonAsset)new TableImporter().Import(file, string.Join('\n', lines))!)._SetInstance();
}
