/*
 * Lists the characters, groups or events that have stories and opens the chapter page of the one
 * tapped. Show sets up tabs and panel and calls Fill, where a subclass chooses the static builder
 * and asks StoryManager for entries. These arrive in the other Show, which sizes the list and
 * moves it to the last selection. OnQuery puts the page from CreateChapter on top of the stack, so
 * going back pops it and shows this one again.
 */
using Engine;
using Quarn;

namespace Paperlight;

public static partial class Detail
{
    /// <summary>The characters, groups or events that have stories.</summary>
    public abstract class GroupPage(StorySideBase page, StoryType type) : ISubPage
    {
        protected StorySideBase Page { get; } = page;

        protected virtual bool HasTabs => true;

        protected virtual string ItemName => "StoryTopListItem";

        /// <summary>The stories of one of them.</summary>
        public abstract ChapterPage CreateChapter(int llll, int mm);

        public void Show()
        {
            Page.ShowTab(HasTabs);
            if (Page.ShowMenu("StorySide") is { } menu && menu.Get<StorySide>() is { } panel)
            {
                panel.Setup(type);
                panel.UpdateUI(type);
            }

            Fill();
        }

        public void OnEvent(PageEvent ev)
        {
        }

        public void OnQuery(PageEvent ev)
        {
            if (ev.name is not ("Story" or "ToEventStoryTop"))
                return;
            // The last part is 0 because no story is chosen yet: the id stands for the whole
            // group. It is set before the push, since the chapter's Show leads to a focus that
            // reads it.
            Page.selectId = StoryId.CreateStoryId((int)type, ev.id, 1, 0);
            if (type != StoryType.Side)
                StoryManager.instance.unlockEffectStoryId = 0;
            Page.PushPage(CreateChapter(ev.id, 1), true);
        }

        public void UpdateList() => Page.dynamicList.UpdateAllItem(true);

        /// <summary>Asks for the entries, and has them shown.</summary>
        protected abstract void Fill();

        protected void Show(LargeItems entries)
        {
            // The selection is read when the list is ready, not when this is assigned.
            Page.dynamicList.OnInitialized = () => Page.FocusSelectItem(StoryBase.ListType.Large);
            Page.dynamicList.InitializeToFit(entries.Count, Page.GetPrefab(ItemName));
        }
    }

    public sealed class CharacterStoryLarge(StorySideBase page) : GroupPage(page, StoryType.Chara)
    {
        public override ChapterPage CreateChapter(int llll, int mm) => new CharacterChapter(Page, llll, mm);

        protected override void Fill()
        {
            // Chosen before the request, so that the rows find it whenever the entries arrive.
            StoryListItem1.builder = new CharacterStoryMiddleBuilder();
            StoryManager.instance.GetCharacterStoryLargeItems((int)StoryType.Chara, StoryManager.instance.currentSideTab, Show);
        }
    }

    public sealed class SideStoryLarge(StorySideBase page) : GroupPage(page, StoryType.Side)
    {
        public override ChapterPage CreateChapter(int llll, int mm) => new SideChapter(Page, llll, mm);

        protected override void Fill()
        {
            StoryListItem1.builder = new SideStoryMiddleBuilder();
            StoryManager.instance.GetSideStoryLargeItems((int)StoryType.Side, StoryManager.instance.currentSideTab, Show);
        }
    }

    public sealed class EventStoryLarge(StorySideBase page) : GroupPage(page, StoryType.Event)
    {
        protected override bool HasTabs => false;

        /// <summary>
        /// Goes together with StoryListItem2.builder, which Fill sets in place of the builder of
        /// StoryListItem1. Change both or neither.
        /// </summary>
        protected override string ItemName => "StoryListItem2";

        public override ChapterPage CreateChapter(int llll, int mm) => new EventStoryChapter(Page, llll, mm);

        protected override void Fill()
        {
            StoryListItem2.builder = new EventSideTopBuilder();
            StoryManager.instance.GetEventStoryLargeItems((int)StoryType.Event, entries =>
            {
                // Set for both outcomes, so that a notice left by an empty list goes away once
                // there are entries.
                Page.go_Infomation.SetActive(entries.Count == 0);
                Show(entries);
            });
        }
    }
}
