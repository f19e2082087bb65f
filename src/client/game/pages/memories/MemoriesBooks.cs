/*
 * Shows the chapters of a series and, once one is tapped, its parts in the same list. The state is
 * display together with selectStoryId, middleItems and smallItems in StoryManager; events change
 * it and UpdateDisplay draws everything from it. The chapters have to be found before a part view
 * opens, since moving between chapters goes by their index in middleItems. Subclasses supply the
 * category, the row builders and the templates.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Stories that are told in chapters: first all chapters of a series, then the parts of one, which play again when they are tapped.
/// </summary>
public abstract class MemoriesBooks : Page
{
    /// <summary>What is told, with or without a battle.</summary>
    protected const int STORY_TYPE_FILTER_BITS = 1 << (int)StoryManager.TypeFilter.Story | 1 << (int)StoryManager.TypeFilter.StoryAndBattle;

    /// <summary>What can be read.</summary>
    protected const int STORY_STATE_FILTER_BITS = 1 << (int)StoryManager.StateFilter.New | 1 << (int)StoryManager.StateFilter.Open;

    public DynamicList lst_Items = null!;

    /// <summary>What stands over the chapters, and what over the parts of one.</summary>
    public SceneObject[] go_Menus = [];

    public TextEx txt_Title = null!;
    public TextEx txt_ChapterTitle = null!;
    public ButtonEx btn_SummaryButton = null!;
    public SceneObject go_RightButton = null!;
    public SceneObject go_LeftButton = null!;

    /// <summary>
    /// Also the index of the menu in go_Menus that UpdateDisplay shows, so the order of the enum
    /// has to match that array.
    /// </summary>
    protected DISPLAY display;

    protected enum DISPLAY
    {
        CHAPTER,
        STORY,
    }

    /// <summary>The series whose chapters are shown.</summary>
    protected int selectSeries { get; set; } = 1;

    /// <summary>
    /// The first part of the story ids made here, and of every search for books, chapters and
    /// parts.
    /// </summary>
    protected abstract StoryType Category { get; }

    protected abstract StoryListItem1.IBuilder ChapterBuilder { get; }

    protected abstract StoryListItem1.IBuilder PartBuilder { get; }

    /// <summary>The templates of a chapter and of a part.</summary>
    protected abstract (string Chapter, string Part) Items { get; }

    protected static StoryManager Stories => StoryManager.instance;

    /// <summary>
    /// Worked out anew from selectStoryId at each use, so it cannot differ from the selected story.
    /// </summary>
    private int SelectedChapter => Stories.GetIndexMiddleList(Stories.selectStoryId);

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        display = DISPLAY.CHAPTER;
        Stories.selectStoryId = GetChapterId(0);
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        UpdateDisplay();
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Chapter":
                display = DISPLAY.STORY;
                SelectChapter(ev.id);
                return true;
            case "Right":
                // Right goes towards lower indexes and Left towards higher ones. Both stop at the
                // ends: from index 0 Right gives max(-1, 0) = 0, and with five chapters Left gives
                // min(5, 4) = 4 from the last.
                SelectChapter(int.Max(SelectedChapter - 1, 0));
                return true;
            case "Left":
                SelectChapter(int.Min(SelectedChapter + 1, Stories.middleItems.Count - 1));
                return true;
            case "Summary":
                ShowSummary();
                return true;
            case "ToStory":
                // Remembered before playing, because GetFocus looks for this part when the list is
                // drawn again.
                Stories.selectStoryId = ev.id;
                TaleReplay.Play(ev.id, this);
                return true;
            // Only the part view handles this itself. Among the chapters the event falls to the
            // default case and the base page. selectStoryId is kept, so the list can focus on the
            // chapter just left.
            case "[BACK]" when display == DISPLAY.STORY:
                display = DISPLAY.CHAPTER;
                UpdateDisplay();
                return true;
            default:
                return base.OnEvent(ev);
        }
    }

    protected abstract void LoadBackground();

    protected virtual void UpdateDisplay()
    {
        LoadBackground();
        for (int i = 0; i < go_Menus.Length; i++)
            go_Menus[i].SetActive(i == (int)display);
        // Set before the list is initialized below, as it is called from there.
        lst_Items.OnInitialized = FocusList;
        if (display == DISPLAY.CHAPTER)
        {
            txt_Title.Content = FindBook(1)?.title ?? "";
            FindChapters();
            // The builder is static and shared with other pages that use these rows, so it has to
            // be set before each filling of the list.
            StoryListItem1.builder = ChapterBuilder;
            lst_Items.InitializeToFit(Stories.middleItems.Count, GetPrefab(Items.Chapter));
            return;
        }

        ShowChapterTitle(StoryId.MiddleId(Stories.selectStoryId));
        int chapter = SelectedChapter;
        // Each button is hidden where its event could go no further: Left at the last chapter,
        // Right at the first.
        go_LeftButton.SetActive(chapter < Stories.middleItems.Count - 1);
        go_RightButton.SetActive(chapter > 0);
        FindParts(StoryId.MiddleId(Stories.selectStoryId));
        StoryListItem1.builder = PartBuilder;
        lst_Items.InitializeToFit(Stories.smallItems.Count, GetPrefab(Items.Part));
    }

    /// <summary>
    /// UpdateDisplay reads middleItems.Count right after this, so an override has to have filled
    /// the list when it returns.
    /// </summary>
    protected virtual void FindChapters() =>
        Stories.GetMiddleItems((int)Category, selectSeries, false, null, false, STORY_TYPE_FILTER_BITS, STORY_STATE_FILTER_BITS);

    /// <summary>
    /// The same holds here for smallItems.
    /// </summary>
    protected virtual void FindParts(int mm) =>
        Stories.GetSmallItems((int)Category, selectSeries, mm, null, STORY_TYPE_FILTER_BITS, STORY_STATE_FILTER_BITS);

    protected virtual void ShowChapterTitle(int mm)
    {
        txt_ChapterTitle.Content = FindBook(mm) is { } book ? Utility.Text("story_title", 2, book.title, book.volume) : "";
        PyxUIUtility.ShowButtonDisable(btn_SummaryButton, false);
    }

    /// <summary>Where the player was is at the top of the list.</summary>
    protected virtual int GetFocus() => display == DISPLAY.STORY ? Stories.GetIndexSmallList(Stories.selectStoryId) : SelectedChapter;

    protected StoryBookContainer.Item? FindBook(int mm) => StoryEntry.FindBook((int)Category, selectSeries, mm);

    protected int GetChapterId(int mm) => StoryId.CreateStoryId((int)Category, selectSeries, mm, 0);

    private void FocusList()
    {
        // A negative index means that there is nothing to focus on, and the list stays where it
        // is.
        if (GetFocus() is var index and >= 0)
            lst_Items.FocusIndex(index, true);
    }

    private void SelectChapter(int index)
    {
        // Without a chapter at this index the old selection stays. The display is still updated,
        // since the "Chapter" event has already changed it.
        if (StoryEntry.Get(Stories.middleItems, index) is { } chapter)
            Stories.selectStoryId = StoryId.CreateStoryId(chapter.x, chapter.llll, chapter.mm, 0);
        UpdateDisplay();
    }

    private void ShowSummary()
    {
        if (StoryBookContainer.instance.Get(StoryId.BookId(Stories.selectStoryId)) is { } book)
            PageManager.instance.OpenStorySummary(book.summary, null, Utility.Text("story_title", 2, book.title, book.volume));
        else
            PageManager.instance.OpenSystemMessageBelt(Utility.Text("story_title", 10));
    }
}
