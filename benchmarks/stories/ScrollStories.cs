using System.Linq;
using BenchmarkDotNet.Attributes;
using Paperlight.Tests.Story;
using proto;
using Quarn;

namespace Paperlight.Benchmarks.Stories;

/// <summary>
/// A frame in which a list of 500 stories moves on by a row, beside one in which it stands still. It may take 3.3 ms more, a tenth of a
/// frame.
/// </summary>
[MemoryDiagnoser]
public class ScrollStories
{
    private const int Stories = 500;

    private Theatre theatre = null!;
    private DynamicList list = null!;
    private int place;

    [GlobalSetup]
    public void Open()
    {
        theatre = new Theatre(false);
        OfflineManager.instance.InitializeUserData();
        var pages = (PageContext)PageManager.instance.mainContext!;
        pages.Change("MemoriesMainStory");
        theatre.WaitFor("the page",
            () => pages is { isChanging: false, topPage: MemoriesMainStory } && !AssetLoadManager.instance.isLoading);
        var page = (MemoriesMainStory)pages.topPage!;
        page.SendEvent("Chapter", 0);
        theatre.Run(1f);
        var parts = StoryManager.instance.smallItems;
        parts.SetArray([.. Enumerable.Range(0, Stories).Select(i => new UserStoryInfo { storyid = parts.datas[i % parts.Count].storyid })]);
        list = page.lst_Items;
        list.OnInitialized = null;
        list.InitializeToFit(Stories, page.GetPrefab("StoryChapterListItem"));
        theatre.Run(1f);
    }

    [GlobalCleanup]
    public void Close() => theatre.Dispose();

    [Benchmark(Baseline = true)]
    public void Still() => theatre.Host.Step();

    [Benchmark]
    public void Scrolled()
    {
        place = (place + 2) % (Stories - 8);
        list.FocusIndex(place, true);
        theatre.Host.Step();
    }
}
