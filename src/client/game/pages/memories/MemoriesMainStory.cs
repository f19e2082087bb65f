/*
 * Adds the series and the prologue to the chapter and part lists that MemoriesBooks provides. A
 * "Series" event goes through SelectSeries, which picks a chapter of the new series and redraws by
 * UpdateDisplay. FindChapters and FindParts first let the base fill Stories.middleItems and
 * Stories.smallItems, then append the prologue, whose id is of the Tutorial category and not of
 * Main. The two builders read those shared lists by index.
 */
using System.Collections;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The main story, to be read again. The first series begins with the prologue, which is the last of its chapters.</summary>
public sealed class MemoriesMainStory : MemoriesBooks
{
    private const int FirstSeries = (int)StoryMainSeriesType.Velmora;

    /// <summary>Shown where there are several series.</summary>
    public SceneObject go_SeriesButtonList = null!;
    public DynamicList lst_SeriesButtonList = null!;

    protected override StoryType Category => StoryType.Main;

    protected override StoryListItem1.IBuilder ChapterBuilder { get; } = new MemoriesMainStoryMiddleBuilder();

    protected override StoryListItem1.IBuilder PartBuilder { get; } = new MemoriesMainStorySmallBuilder();

    protected override (string Chapter, string Part) Items => ("StoryTopListItem", "StoryChapterListItem");

    /// <summary>The first of the scripts that it plays.</summary>
    private static int Prologue => OutGameSettings.instance.tutorial.StoryId;

    private static bool IsPrologueSelected => StoryId.CategoryId(Stories.selectStoryId) == (int)StoryType.Tutorial;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        selectSeries = FirstSeries;
        return base.OnPretreat(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "Series")
            return base.OnEvent(ev);
        // A press on the series already shown, or on a locked one, changes nothing but still
        // counts as handled.
        if (ev.id != selectSeries && Stories.IsUnlockSeries(ev.id))
            SelectSeries(ev.id);
        return true;
    }

    protected override void LoadBackground() => BackGroundManager.instance.LoadImageMainStoryBG(selectSeries, false);

    protected override void UpdateDisplay()
    {
        ShowSeries();
        base.UpdateDisplay();
    }

    protected override void FindChapters()
    {
        base.FindChapters();
        if (selectSeries == FirstSeries)
            Stories.middleItems.Add(
                new Detail.MiddleItem(StoryId.CategoryId(Prologue), StoryId.LargeId(Prologue), StoryId.MiddleId(Prologue), false));
    }

    protected override void FindParts(int mm)
    {
        base.FindParts(mm);
        // The selected id decides here, not mm. The entry is made by hand and carries just an id
        // and a state.
        if (IsPrologueSelected)
            Stories.smallItems.Add(new UserStoryInfo { storyid = Prologue, state = StoryState.OnceRewardNone });
    }

    protected override void ShowChapterTitle(int mm)
    {
        base.ShowChapterTitle(mm);
        if (!IsPrologueSelected)
            return;
        // The prologue borrows the title of book 1, with 0 as its number.
        txt_ChapterTitle.Content = Utility.Text("story_title", 2, FindBook(1)?.title, 0);
        PyxUIUtility.ShowButtonDisable(btn_SummaryButton, true);
    }

    private void SelectSeries(int series)
    {
        selectSeries = series;
        // Ends as the highest mm that is not coming soon: of 1, 2 and 3 with 3 coming soon, it is
        // 2. It stays 0 outside the story display or when nothing qualifies.
        int chapter = 0;
        if (display == DISPLAY.STORY)
        {
            // The loop reads middleItems, so they have to be those of the new series first.
            FindChapters();
            foreach (var item in Stories.middleItems)
                chapter = item.isComingSoon ? chapter : int.Max(chapter, item.mm);
        }

        Stories.selectStoryId = GetChapterId(chapter);
        UpdateDisplay();
    }

    private void ShowSeries()
    {
        int all = Stories.GetSeriesNum();
        go_SeriesButtonList.SetActive(all > 1);
        if (all <= 1)
            return;
        int open = 0;
        for (int series = FirstSeries; series <= all; series++)
            open += Stories.IsUnlockSeries(series) ? 1 : 0;
        open = int.Max(open, 1);
        // SeriesNum is shared by the whole type and can match before this page's list was ever
        // filled, so the list's own count must match too.
        if (open == StorySeriesListItem.SeriesNum && open == lst_SeriesButtonList.settings.itemCount)
        {
            lst_SeriesButtonList.UpdateAllItem(true);
            return;
        }

        // The count and the callback are set before Initialize, so that items it creates already
        // get the Memories mode.
        StorySeriesListItem.SeriesNum = open;
        lst_SeriesButtonList.OnCreateItemCallback =
            static (item, _, _, _) => ((StorySeriesListItem)item).SetMode(StorySeriesListItem.Mode.Memories);
        lst_SeriesButtonList.Initialize(open);
    }
}
