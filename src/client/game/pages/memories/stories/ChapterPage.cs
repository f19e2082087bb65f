/*
 * Shows the stories of one book and answers taps on them. Show sets up tabs and panel, chooses the
 * builder of the rows and asks StoryManager for the stories; the callback sizes the list, which
 * then calls Focus. The subclasses supply the story type, the panel and the builder, and the one
 * for events also has its own focus and a query for the summary. The builder is static and shared
 * with other pages, so Show has to run again when the player comes back to this level.
 */
using Engine;
using Quarn;

namespace Paperlight;

public static partial class Detail
{
    /// <summary>The stories of a character, a group or an event.</summary>
    public abstract class ChapterPage(StorySideBase page, StoryType type, int llll, int mm) : ISubPage
    {
        /// <summary>Which one. The page turns to others.</summary>
        public int llll = llll;

        protected StorySideBase Page { get; } = page;

        /// <summary>
        /// Worked out at each read, so it follows a change of llll. The panel and the list follow
        /// only when Show runs again.
        /// </summary>
        protected int BookId => StoryId.BookId((int)type, llll, mm);

        protected virtual bool HasTabs => true;

        protected abstract StoryListItem1.IBuilder Builder { get; }

        public void Show()
        {
            Page.ShowTab(HasTabs);
            Page.ShowTurns();
            SetupPanel();
            StoryListItem1.builder = Builder;
            StoryManager.instance.GetSmallItems((int)type, llll, mm, stories =>
            {
                // Set before the list is initialized, so that Focus is in place by the time the
                // rows are there.
                Page.dynamicList.OnInitialized = Focus;
                Page.dynamicList.InitializeToFit(stories.Count, Page.GetPrefab("StoryChapterListItem"));
            });
        }

        public void OnEvent(PageEvent ev)
        {
        }

        public virtual void OnQuery(PageEvent ev)
        {
            switch (ev.name)
            {
                case "ToDeckSelect":
                    // FocusSelectItem looks for selectId, while selectStoryId is what StoryBase
                    // reads when the player returns from building a deck.
                    Page.selectId = StoryManager.instance.selectStoryId = ev.id;
                    ev.ints.Add((int)StoryId.GetWorkerType(ev.id));
                    // Looks at selectId, so it has to come after the assignment above.
                    Page.SetPrevStoryClear();
                    break;
                case "ToAdventure":
                    StoryManager.instance.isShowSideStory = true;
                    Page.selectId = ev.id;
                    Page.PlayStory(ev.id);
                    break;
            }
        }

        public void UpdateList() => Page.dynamicList.UpdateAllItem(true);

        protected virtual void Focus() => Page.FocusSelectItem(StoryBase.ListType.Small);

        protected abstract void SetupPanel();

        /// <summary>
        /// A panel is found by the name of its class, so its object in go_Menus must bear that
        /// name. Without one the result is null, and the other panels are hidden all the same.
        /// </summary>
        protected T? ShowPanel<T>() where T : Component => Page.ShowMenu(typeof(T).Name) is { } menu ? menu.Get<T>() : null;
    }

    public sealed class SideChapter(StorySideBase page, int llll, int mm) : ChapterPage(page, StoryType.Side, llll, mm)
    {
        protected override StoryListItem1.IBuilder Builder { get; } = new MainStoryChapterBuilder();

        protected override void SetupPanel()
        {
            if (ShowPanel<StorySideChapter>() is { } panel)
                panel.Setup(BookId);
        }
    }

    public sealed class CharacterChapter(StorySideBase page, int llll, int mm) : ChapterPage(page, StoryType.Chara, llll, mm)
    {
        protected override StoryListItem1.IBuilder Builder { get; } = new MainStoryChapterBuilder();

        protected override void SetupPanel()
        {
            if (ShowPanel<StoryCharaChapter>() is not { } panel)
                return;
            panel.Setup(BookId);
            panel.SetAddedChapterData(llll);
        }
    }

    public sealed class EventStoryChapter(StorySideBase page, int llll, int mm) : ChapterPage(page, StoryType.Event, llll, mm)
    {
        protected override bool HasTabs => false;

        protected override StoryListItem1.IBuilder Builder { get; } = new EventChapterBuilder();

        public override void OnQuery(PageEvent ev)
        {
            // Without a book the query goes to the base, which has no case for this name and does
            // nothing.
            if (ev.name == "Summary" && StoryBookContainer.instance.Get(BookId) is { } book)
                PageManager.instance.OpenStorySummary(book.summary, null, StoryEventStoryChapter.CutNote(book.title));
            else
                base.OnQuery(ev);
        }

        protected override void SetupPanel()
        {
            if (ShowPanel<StoryEventStoryChapter>() is { } panel)
                panel.Setup(BookId);
        }

        /// <summary>Without a selected story the list begins with the first one that the player has yet to clear.</summary>
        protected override void Focus()
        {
            if (Page.selectId > 0)
            {
                base.Focus();
                return;
            }

            var stories = StoryManager.instance.smallItems;
            int next = 0;
            for (int i = 0, first = int.MaxValue; i < stories.Count; i++)
            {
                var story = stories.datas[i];
                // Here first is the smallest SmallId met so far among open stories not yet
                // cleared. If those have 3, 2 and 5 in list order, 3 is taken, then 2, and 5 is
                // passed over. If none qualifies, next stays 0 and the list begins at its top.
                if (!UserStoryInfoEx.IsOpen(story) || UserStoryInfoEx.IsClear(story) || StoryId.SmallId(story.storyid) > first)
                    continue;
                (next, first) = (i, StoryId.SmallId(story.storyid));
            }

            Page.dynamicList.FocusIndex(next, true);
        }
    }
}
