using System;
using proto;
using Quarn;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>Shows what <see cref="OnAddUserStoryInfo"/> and the last home page have left to tell.</summary>
public partial class StoryManager
{
    /// <summary>The selected story had been cleared before it was played.</summary>
    public bool prevStoryClear { get; set; } = true;

    /// <summary>A story of a character that her rank has opened. It is told of once.</summary>
    public void OnAddCharacterStoryInfo(UserStoryInfo info)
    {
        if (!Has(addedCharaStory, info.storyid))
            addedCharaStory.Add(info);
    }

    /// <param name="cb">Told what closed the page; null when there was nothing to show.</param>
    public void ShowAdded(Action<PageEvent?>? cb)
    {
        if (!isAddStory)
        {
            cb?.Invoke(null);
            return;
        }

        PageManager.instance.OpenChapterUnlock(
            ev =>
            {
                ClearAddedStory();
                cb?.Invoke(ev);
            },
            addedStory);
    }

    /// <summary>Shows the first, and lets the server know. To be called again while there are more.</summary>
    /// <inheritdoc cref="ShowAdded"/>
    public void ShowAddedOriginalStory(Action<PageEvent?>? cb)
    {
        if (addedOriginalStory.Count == 0)
        {
            cb?.Invoke(null);
            return;
        }

        var announcement = addedOriginalStory.datas[0];
        addedOriginalStory.RemoveAt(0);
        PageManager.instance.OpenOriginalStoryUnlock(
            ev =>
            {
                // The page lets go of its event before the server answers.
                var closing = new PageEvent.Var(ev);
                SendOpenStoryOpenAnnounce(
                    announcement,
                    () =>
                    {
                        cb?.Invoke(closing.obj);
                        closing.Release();
                    },
                    (_, _) => closing.Release());
            },
            announcement);
    }

    public void SendOpenStoryOpenAnnounce(StoryOpenAnnounceInfo info, Action? cb, WarningCallback? cb_warning) => SocialsvProtoGen.Send(
        new OpenStoryOpenAnnounceSendData { reached_storyid = info.reached_storyid }, _ => cb?.Invoke(), cb_warning);

    public void SendOpenStoryMainSeries(StoryMainSeriesType series_type, Action? cb, WarningCallback? cb_warning) => SocialsvProtoGen.Send(
        new OpenStoryMainSeriesSendData { series_type = series_type }, _ => cb?.Invoke(), cb_warning);

    /// <summary>Says that more is to come, when the player has just cleared the last story that there is.</summary>
    public void ShowStoryStop(Action? cb)
    {
        bool isFirstTime = !prevStoryClear;
        prevStoryClear = true;
        int category = StoryId.CategoryId(selectStoryId);
        var book = selectStoryId > 0 && !isHard ? StoryBookContainer.instance.Get(StoryId.BookId(selectStoryId)) : null;
        bool hasEnd = (StoryType)category is StoryType.Main or StoryType.Side or StoryType.Chara or StoryType.Original;
        if (isFirstTime && hasEnd && book is { EndFlag: not 1 } && IsAllClearStory(selectStoryId, category == (int)StoryType.Main))
            OpenComingSoonMessage(category, category == (int)StoryType.Original ? "" : book.title, cb);
        else
            cb?.Invoke();
    }

    public void OpenComingSoonMessage(int category, string title, Action? cb) => PageManager.instance.OpenSystemMessage(
        Utility.Text("story_caming_soon", 2, $"{Utility.Text("story_type_name", category)} {title}".TrimEnd()), cb);

    public void OpenCommingSoonBeltMessage(Action<PageEvent>? cb) =>
        PageManager.instance.OpenSystemMessageBelt(Utility.Text("story_caming_soon", 3), cb);
}
