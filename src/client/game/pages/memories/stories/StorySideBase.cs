/*
 * Runs the side story pages as a stack: at the bottom a GroupPage that lists characters, groups or
 * events, above it the chapter of the one chosen. Page events arrive in OnEvent, which switches
 * the kind, turns to a neighbour, opens other pages or leaves the rest to StoryBase. Whatever
 * changes the kind or the filter goes through ShowGroups, which empties the stack and starts again
 * from the list. Filter and list items are shared through StoryManager.
 */
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.Detail;

namespace Paperlight;

/// <summary>Stories of characters, of groups and of events: first who or what they are about, then the stories themselves.</summary>
public class StorySideBase : StoryBase
{
    /// <summary>The tabs over the lists.</summary>
    public SceneObject go_Tab = null!;

    /// <summary>Says that there is nothing in the list.</summary>
    public SceneObject go_Infomation = null!;

    /// <summary>Turn to the stories of the next one, where there are several.</summary>
    public SceneObject[] go_Turns = [];

    /// <summary>
    /// Remembered so that "UpdateList" can rebuild the same kind, and so that Turn can form the ids
    /// it looks up.
    /// </summary>
    private StoryType selectStoryType = StoryType.Chara;

    public void ShowTab(bool is_show) => go_Tab.SetActive(is_show);

    internal void ShowTurns()
    {
        foreach (var button in go_Turns)
            button.SetActive(Stories.largeItems.Count > 1);
    }

    /// <summary>
    /// Starts on the New tab; StorySide falls back to All if the kind has nothing there.
    /// </summary>
    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        (Stories.currentSideTab, Stories.isShowSideStory) = (StoryManager.TitleFilter.New, false);
        return base.OnInitialize(ev);
    }

    protected override IEnumerator? OnPostProcess(PageEvent ev)
    {
        Stories.isShowSideStory = false;
        return base.OnPostProcess(ev);
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        // Back from an event's page, the player lands in the chapter that its id names instead of
        // going through the usual return.
        if (ev.page == "StoryEventBase")
        {
            JumpTo(ev.id);
            return null;
        }

        Stories.isShowSideStory = false;
        return base.OnReturn(ev);
    }

    protected override void OnPageStart()
    {
        if (header is { } bar)
            (bar.help, bar.subTutorial) = (Header.Help.StorySide, Header.SubTutorial.StorySide_Chara);
        base.OnPageStart();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        go_Infomation.SetActive(false);
        // On an empty stack top is null. The casts below then give null too, and Turn and
        // OpenEvent do nothing with that.
        pageStack.TryPeek(out var top);
        switch (ev.name)
        {
            case "Right":
                Turn(top as ChapterPage, -1);
                return true;
            case "Left":
                Turn(top as ChapterPage, 1);
                return true;
            case "Side":
                ShowGroups(StoryType.Side);
                return true;
            case "Character":
                ShowGroups(StoryType.Chara);
                return true;
            case "Event":
                if (!TutorialManager.instance.CheckContentLock(TutorialType.Event, true))
                    ShowGroups(StoryType.Event);
                return true;
            case "UpdateList":
                ShowGroups(selectStoryType);
                return true;
            case "ShowCaution":
                Open("StorySideCaution", ev);
                return true;
            case "ShowChara":
                Open("StorySideStoryCharacter", ev);
                return true;
            case "UnlockChara":
                ev.id = (top as SideChapter)?.llll ?? 0;
                Open("StorySideStoryUnlock", ev);
                return true;
            case "ToEventTop":
                OpenEvent(top as EventStoryChapter, ev);
                return true;
            // Only from the bottom list does going back leave for the memories menu; from a
            // chapter the base class handles it.
            case "[BACK]" when top is GroupPage:
                PageManager.instance.mainContext?.Change("MemoriesTop");
                return true;
            default:
                return base.OnEvent(ev);
        }
    }

    protected override void SwitchList(int list)
    {
        base.SwitchList(list);
        if (list == 1)
            ShowGroups(StoryType.Chara);
    }

    protected override void JumpTo(int story_id)
    {
        // The list must be on the stack first, because it creates the chapter that goes on top. A
        // category other than the three leaves the stack empty, and a group number of 0 stops at
        // the list.
        ShowGroups((StoryType)StoryId.CategoryId(story_id));
        if (pageStack.TryPeek(out var groups) && StoryId.LargeId(story_id) > 0)
            PushPage(((GroupPage)groups).CreateChapter(StoryId.LargeId(story_id), StoryId.MiddleId(story_id)), true);
    }

    protected override string GetStoryEventName() => "ToSideStory";

    protected override void SetGlobalMenu() => GlobalMenu.SetGlobalMenu(GlobalMenu.MenuType.Memories);

    /// <summary>Not every version of the game has these pages.</summary>
    private static void Open(string page, PageEvent ev) => StoryManager.OpenIfThere(PageManager.instance.mainContext, page, ev);

    /// <summary>Leads to where the event itself is played. Those of guilds have no such place.</summary>
    private static void OpenEvent(EventStoryChapter? chapter, PageEvent ev)
    {
        if (chapter is null || StoryUtility.GetGuildRaidBookFlag(StoryId.BookId((int)StoryType.Event, chapter.llll, 1)) != 0
            || StoryEventStoryChapter.FindEvent(chapter.llll) is not { } top)
            return;
        // A raid's page is given the event's own id, the other page a story id made from it. Both
        // use the id of the event found, which differs from the chapter's when the stories came
        // back within another event.
        bool isRaid = top.raids is { Length: > 0 };
        ev.id = isRaid
            ? top.event_topid : StoryId.CreateStoryId((int)StoryType.Event, top.event_topid, StoryManager.EVENT_BATTLE_MIDDLE_NUM, 1);
        Open(isRaid ? "RaidTop" : "StoryEventBase", ev);
    }

    /// <summary>
    /// Drops all open chapters, so the new list is the only page left. An unknown kind still clears
    /// the stack but pushes nothing.
    /// </summary>
    private void ShowGroups(StoryType type)
    {
        selectStoryType = type;
        pageStack.Clear();
        GroupPage? groups = type switch
        {
            StoryType.Chara => new CharacterStoryLarge(this),
            StoryType.Side => new SideStoryLarge(this),
            StoryType.Event => new EventStoryLarge(this),
            _ => null,
        };
        if (groups is not null)
            PushPage(groups, true);
    }

    /// <summary>Goes on to the next group in the list. After the last comes the first.</summary>
    private void Turn(ChapterPage? chapter, int step)
    {
        int count = Stories.largeItems.Count;
        if (chapter is null || count == 0 || AssetLoadManager.instance.isLoading)
            return;
        // Items are looked up by an id whose last two parts are 0, that of the group as a whole.
        int index = Stories.GetIndexLargeList(StoryId.CreateStoryId((int)selectStoryType, chapter.llll, 0, 0));
        // One that is not there lies before the first and after the last.
        index = index < 0 ? (step < 0 ? count - 1 : 0) : (index + step + count) % count;
        chapter.llll = Stories.largeItems.datas[index].llll;
        chapter.Show();
    }
}
