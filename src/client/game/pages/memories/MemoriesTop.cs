/*
 * Opens or locks the books of spot stories and original stories by what the player's data holds.
 * UpdateDisplay runs when the page is initialised and again on each return to it, so a story
 * gained in between can open its book.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The shelf with all that can be read again. Its books lead on by the page's transitions.</summary>
public class MemoriesTop : Page
{
    public ButtonEx btn_SpotStory = null!;
    public SceneObject go_SpotStoryLock = null!;
    public ButtonEx btn_OriginalStory = null!;
    public SceneObject go_OriginalStoryLock = null!;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        UpdateDisplay();
        return base.OnInitialize(ev);
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        UpdateDisplay();
        return base.OnReturn(ev);
    }

    protected override void OnPageStart()
    {
        if (header is { } bar)
            (bar.help, bar.subTutorial) = (Header.Help.Memories, Header.SubTutorial.None);
        // The instance is touched only once it is known to be valid.
        if (StoryManager.isValid)
            StoryManager.instance.ResetEventBackGround();
        base.OnPageStart();
    }

    /// <summary>A book opens when the player has one of its stories.</summary>
    private void UpdateDisplay()
    {
        Show(btn_SpotStory, go_SpotStoryLock, StoryType.Spot);
        Show(btn_OriginalStory, go_OriginalStoryLock, StoryType.Original);
    }

    private static void Show(ButtonEx book, SceneObject cover, StoryType kind)
    {
        // Without stored data the loop runs over nothing and the book stays locked.
        bool isOpen = false;
        foreach (var story in PlayerData.Store?.user_story ?? [])
        {
            // One story is enough. It must be of this kind, be found in StoryContainerEx, and be
            // either open or cleared.
            isOpen |= StoryId.CategoryId(story.storyid) == (int)kind && StoryContainerEx.Find(story.storyid) is not null
                && (UserStoryInfoEx.IsOpen(story) || UserStoryInfoEx.IsClear(story));
        }

        book.Interactable = isOpen;
        cover.SetActive(!isOpen);
    }
}
