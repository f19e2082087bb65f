using System.Collections;
using System.Collections.Generic;
using Engine;
using Quarn;
using static Paperlight.Detail;

namespace Paperlight;

/// <summary>
/// The base of pages on which stories are chosen. They have one list and one panel at a time; which ones, and what a tap does, is up to the
/// sub-page on top of the stack.
/// </summary>
public abstract partial class StoryBase : Page
{
    protected const int None = -1;
    private const string DeckBuild = "DeckBuildTop";
    private const string Player = "SkitTop";

    public DynamicList lst_Items = null!;

    /// <summary>The panels beside the list, by their names.</summary>
    public SceneObject[] go_Menus = [];

    /// <summary>The page that the player came from.</summary>
    private string prevPageName = "";

    /// <summary>A story that was left in its midst is being taken up.</summary>
    private bool isComeback;

    /// <summary>A level of the lists.</summary>
    public enum ListType
    {
        Large,
        Middle,
        Small,
    }

    /// <summary>The story that was selected last, or one that stands for its group; -1 for none.</summary>
    public int selectId { get; set; } = None;

    public DynamicList dynamicList => lst_Items;

    protected Stack<ISubPage> pageStack { get; } = new();

    protected static StoryManager Stories => StoryManager.instance;

    public void PushPage(ISubPage sub_page, bool is_show)
    {
        pageStack.Push(sub_page);
        if (is_show)
            sub_page.Show();
    }

    /// <summary>Shows one panel, and none where there is no such one.</summary>
    public SceneObject? ShowMenu(string name)
    {
        SceneObject? shown = null;
        foreach (var menu in go_Menus)
        {
            menu.SetActive(menu.Name == name);
            shown = menu.Active ? menu : shown;
        }

        return shown;
    }

    /// <summary>The list begins with what was selected last.</summary>
    public void FocusSelectItem(ListType type)
    {
        int index = type switch
        {
            ListType.Large => Stories.GetIndexLargeList(selectId),
            ListType.Middle => Stories.GetIndexMiddleList(selectId),
            _ => Stories.GetIndexSmallList(selectId),
        };
        if (index >= 0)
            lst_Items.FocusIndex(index, true);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        if (ev.name != StoryId.ResumeStoryName(ev.id))
            ev.name = GetStoryEventName();
        (Stories.listUpdateFlag, isComeback, prevPageName) = (false, false, ev.page ?? "");
        if (prevPageName == DeckBuild && Stories.selectStoryId != 0)
        {
            selectId = Stories.selectStoryId;
            JumpTo(selectId);
        }
        else if (ev.id != 0)
        {
            selectId = Stories.isAddStory ? None : ev.id;
            JumpTo(ev.id);
            if (ev.name == StoryId.ResumeStoryName(ev.id))
                ResumeStory(ev);
        }
        else if (GetListNumber(ev.name) is { } list)
        {
            SwitchList(list);
        }

        yield return null;
        while (AssetLoadManager.instance.isLoading)
            yield return null;
        yield return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        if (prevPageName == DeckBuild && Stories.selectStoryId != 0)
        {
            OpenStoryDetail(Stories.selectStoryId);
            prevPageName = "";
        }
        else if (!isComeback)
        {
            Notice();
        }

        if (GlobalMenu.Instance is { } menu)
            menu.ShowMenu(true, false);
        base.OnPageStart();
        SetGlobalMenu();
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        if (ev.page == Player)
        {
            selectId = Stories.isAddStory ? None : ev.id;
            Notice();
            JumpTo(ev.id);
        }
        else if (ev is { name: ['S', 't', 'o', 'r', 'y', ':', 'T', 'a', 'b', ':', ..], id: not 0 })
        {
            JumpTo(ev.id);
        }
        else if (GetListNumber(ev.name) is { } list)
        {
            SwitchList(list);
        }
        else if (ev.page == "StoryDetail" && Stories.listUpdateFlag && pageStack.TryPeek(out var top))
        {
            top.UpdateList();
            Stories.listUpdateFlag = false;
        }

        return base.OnReturn(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "[BACK]":
                pageStack.TryPop(out _);
                if (!pageStack.TryPeek(out var below))
                    break;
                below.Show();
                return true;
            case "Play":
                ev.ints.Clear();
                ev.ints.Add(ev.id);
                SetPrevStoryClear();
                StoryManager.OpenIfThere(PageManager.instance.mainContext, DeckBuild, ev);
                break;
            case "ComingSoon":
                Stories.OpenCommingSoonBeltMessage(null);
                return true;
            default:
                if (pageStack.TryPeek(out var top))
                    top.OnEvent(ev);
                break;
        }

        return base.OnEvent(ev);
    }

    protected override void OnQuery(PageEvent ev)
    {
        if (pageStack.TryPeek(out var top))
            top.OnQuery(ev);
        base.OnQuery(ev);
    }

    /// <summary>Shows where a story is.</summary>
    protected virtual void JumpTo(int story_id)
    {
    }

    protected virtual void SwitchList(int list)
    {
        pageStack.Clear();
    }

    /// <summary>What the page shows when it is opened without a story.</summary>
    protected virtual string GetStoryEventName() => "";

    protected virtual void SetGlobalMenu() => GlobalMenu.SetGlobalMenu(GlobalMenu.MenuType.Quest);

    private static int? GetListNumber(string? name)
    {
        string[] lists = ["ToMainStory", "ToSideStory", "ToEvolution", "ToEvent", "ToOriginal"];
        int list = System.Array.FindIndex(lists, start => name?.StartsWith(start, System.StringComparison.Ordinal) == true);
        return list < 0 ? null : list;
    }
}
