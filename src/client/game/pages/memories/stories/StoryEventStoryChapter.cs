using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The event whose stories are listed.</summary>
public class StoryEventStoryChapter : Component
{
    public TextEx txt_Title = null!;
    public ButtonEx btn_SummaryBtn = null!;

    /// <summary>The title without what is added in brackets at its end.</summary>
    internal static string CutNote(string title) =>
        title.LastIndexOf('[') is var start and >= 0 && title.LastIndexOf(']') is var end && end > start
            ? title.Remove(start, end - start + 1) : title;

    public void Setup(int book_id)
    {
        var settings = OutGameSettings.instance;
        var book = StoryBookContainer.instance.Get(book_id);
        btn_SummaryBtn.SceneObject.SetActive(book is { summary.Length: > 0 });
        if (book is null)
        {
            BackGroundManager.instance.LoadImage(settings.bgFadeTime, settings.story.bg_name_event_story_chapter);
            return;
        }

        string title = CutNote(book.title);
        // All battles of guilds share their first words.
        txt_Title.Content = StoryUtility.GetGuildRaidBookFlag(book_id) != 0 ? title[int.Max(title.LastIndexOf(' '), 0)..] : title;
        int llll = StoryId.LargeIdForBookId(book_id);
        StoryManager.instance.LoadEventBackground(false, book, FindEvent(llll), llll);
    }

    protected override void OnFrame() => StoryManager.instance.UpdateEventBackGround(null);

    /// <summary>The event, or the one in which it came back.</summary>
    internal static EventTopCacheInfo? FindEvent(int id)
    {
        foreach (var top in PlayerData.Store?.event_top_cache ?? [])
        {
            if (top.event_topid == id
                || top.story_republishes is [{ } again, ..] && StoryId.LargeIdForBookId(again.event_info.eventid) == id)
                return top;
        }

        return null;
    }
}
