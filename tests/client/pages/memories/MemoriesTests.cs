/*
 * Walks through the pages of memories, plays tales and ceremonies from them, and checks that the
 * player ends up where the replay began. Shown turns the current page and its visible list into
 * one text, which is taken before an action and compared afterwards. Send and TapItem act on the
 * top page, and Settle waits until pages, tales and loading are done. AssertIsOver joins these and
 * also looks at the state that a replay sets in the managers.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Paperlight.Tests.Story;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages.Memories;

/// <summary>The memories as they ship, by the taps of a new player.</summary>
public sealed class MemoriesTests : IDisposable
{
    private readonly Theatre theatre = new(false);

    public MemoriesTests()
    {
        // The offline user and its data must exist before the first page opens, as the lists are
        // filled for that player.
        OfflineManager.instance.SetOfflineUser(true);
        Assert.True(OfflineManager.instance.InitializeUserData());
        Main.Change("MemoriesTop");
        Settle();
    }

    private static PageContext Main => (PageContext)PageManager.instance.mainContext!;

    /// <summary>The page, and what its list says.</summary>
    private static string Shown
    {
        get
        {
            var page = Main.hierarchy.last!;
            var items = new List<DynamicListItemBase>();
            page.page!.SceneObject.GetAllInChildren(items);
            // Inactive items are left out, and the rest are put in the order of their index, which
            // need not be their order among the children. An item of another type appears as "?".
            return $"{page.name}: "
                + string.Join(", ", items.Where(static item => item.SceneObject.ActiveInScene).OrderBy(static item => item.nowIndex)
                .Select(static item => item switch
                {
                    StoryListItem1 story => story.txt_Title.Content,
                    StoryListItem2 group => group.txt_LabelMain.Content,
                    MemoriesSpotStoryListItem tale => tale.txt_Name.Content,
                    MemoriesLyrinBookListItem character => character.txt_Name.Content,
                    _ => "?",
                }));
        }
    }

    public void Dispose() => theatre.Dispose();

    /// <summary>
    /// The cast holds on the MemoriesExtra page alone and throws on others.
    /// </summary>
    private static DynamicList List => ((MemoriesExtra)Main.topPage!).lst_Items;

    private static List<T> Items<T>() where T : DynamicListItemBase
    {
        var items = new List<T>();
        Main.topPage!.SceneObject.GetAllInChildren(items);
        return items;
    }

    private void TapItem(int index)
    {
        // The list is moved to the entry first and gets 0.2 seconds to lay it out; Single then
        // demands that exactly one item carries this index.
        List.FocusIndex(index, true);
        theatre.Run(0.2f);
        theatre.Tap(Items<DynamicListItemBase>().Single(item => item.nowIndex == index).RectTransform);
        Settle();
    }

    /// <summary>Each tap of a level, and then back through all of them.</summary>
    [Theory]
    [InlineData("ToMainStory Chapter:2")]
    [InlineData("ToOriginal Chapter:0")]
    [InlineData("ToSideStory Story:3")]
    [InlineData("ToSpot ToSpotStorySelect:1")]
    [InlineData("ToExtra Chapter:0")]
    [InlineData("ToExtra LyrinBook Select:2")]
    public void BackLeadsToWhereThePlayerWas(string taps)
    {
        var seen = new Stack<string>();
        foreach (string tap in taps.Split(' '))
        {
            seen.Push(Shown);
            Send(tap);
            // A tap that changed nothing visible would make the way back meaningless, so each
            // level has to look different from all before it.
            Assert.DoesNotContain(Shown, seen);
        }

        // A stack is walked from the last one pushed, so for two taps the first "[BACK]" must show
        // the middle level and the second the top page.
        foreach (string before in seen)
        {
            Send("[BACK]");
            Assert.Equal(before, Shown);
        }
    }

    /// <summary>
    /// A tale is read to its end, or skipped, or cannot be loaded. Then the page is as before, and what is played next is no replay.
    /// </summary>
    [Theory]
    [InlineData("ToMainStory Chapter:1", "ToStory:100010103")]
    [InlineData("ToOriginal Chapter:0", "ToStory:1000010102")]
    [InlineData("ToSpot ToSpotStorySelect:1", "ToStory:600020101")]
    [InlineData("ToExtra Chapter:0", "ToStory:900010101")]
    [InlineData("ToSideStory Story:3", "ToAdventure:500030101")]
    public void AfterATaleEverythingIsAsBefore(string taps, string tale)
    {
        foreach (string tap in taps.Split(' '))
            Send(tap);
        string before = Shown;
        foreach (bool isSkipped in new[] { false, true })
        {
            // Settling here would wait for the tale to finish, since Settle does not return while
            // one is playing.
            Send(tale, false);
            theatre.WaitFor("the tale", () => theatre.Words.Length > 0);
            Assert.Equal(!tale.StartsWith("ToAdventure", StringComparison.Ordinal), StoryManager.instance.isMemories);
            // A skip may not end the whole tale, so it is repeated each second until nothing plays
            // any more. In the first round the loop does not run, and the tale is read below.
            while (isSkipped && SkitTop.isPlaying)
            {
                SkitTop.Skip();
                theatre.Run(1f);
            }

            theatre.Read([]);
            AssertIsOver(before);
        }
    }

    /// <summary>With nothing but a finger that taps as fast as it can: to the event, through its ceremony and back.</summary>
    [Theory]
    [InlineData("League of Guilds", "Good night, all. Half of you: softly.")]
    [InlineData("Autumn Tournament", "Next autumn I shall play too. As somebody else, naturally.")]
    [InlineData("Spring Season", "We leave at dawn. So does the ladder, then.")]
    [InlineData("The Audience’s Favourite", "The hat was mine.")]
    public void APastEventIsSeenToItsEnd(string name, string lastWords)
    {
        Send("ToExtra");
        // The groups are opened in turn until one lists the event; those without it are left again
        // with "[BACK]".
        for (int group = 0; group < List.settings.itemCount; group++)
        {
            TapItem(group);
            if (Items<StoryListItem1>().Find(item => item.txt_Title.Content == name) is not { } past || past == null)
            {
                if (Main.topPage is MemoriesExtra)
                    Send("[BACK]");
                continue;
            }

            string before = Shown;
            theatre.Tap(past.RectTransform);
            string words = "";
            theatre.WaitFor("the ceremony", static () => SkitTop.isPlaying);
            theatre.WaitFor("its end", () =>
            {
                // The words can be empty between lines and at the end, so the last ones that were
                // not are kept for the comparison.
                if (theatre.Words.Length > 0)
                    words = theatre.Words;
                theatre.Host.Click(852f, 600f);
                return !SkitTop.isPlaying;
            });
            Assert.Equal(lastWords, words);
            AssertIsOver(before);
            return;
        }

        Assert.Fail($"{name} is nowhere: {Shown}");
    }

    [Fact]
    public void ACeremonyThatCannotBeLoadedIsOverAtOnce()
    {
        // The failure is provoked from a settled page. The replay is marked as begun right after
        // the call, and AssertIsOver then demands that the mark is gone and the same page is
        // shown.
        string before = Shown;
        theatre.Host.ExpectsErrors = true;
        TaleReplay.PlayCeremony(7, (Page)Main.topPage!);
        Assert.True(StoryManager.instance.isMemories);
        AssertIsOver(before);
    }

    private void AssertIsOver(string before)
    {
        Settle();
        Assert.Equal((before, false, 0, false),
            (Shown, StoryManager.instance.isMemories, StoryManager.instance.storyId, UISystemManager.instance.isFadeOut));
        // Shown begins with the name of the page, so this asks for the way home only where that
        // name starts with StorySide; elsewhere it holds in any case.
        Assert.True(GameManager.instance.isCanHomeReturn || !before.StartsWith("StorySide", StringComparison.Ordinal));
    }

    private void Send(string tap, bool settles = true)
    {
        // "Chapter:2" sends the event Chapter with 2, and a tap without a colon sends 0. The page
        // has to accept it, or the test fails at this step.
        string[] parts = tap.Split(':');
        Assert.True(Main.topPage!.SendEvent(parts[0], parts.Length > 1 ? int.Parse(parts[1]) : 0));
        if (settles)
            Settle();
    }

    private void Settle()
    {
        // What a tap has started may not show as busy at once. Without this short run the wait
        // could find the old page still quiet and return too early.
        theatre.Run(0.1f);
        theatre.WaitFor("the page",
            static () => PageManager.instance.isQuiet && !SkitTop.isPlaying && !AssetLoadManager.instance.isLoading);
        theatre.Run(0.1f);
    }
}
