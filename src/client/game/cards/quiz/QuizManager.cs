using System;
using cache;
using proto;
using Quarn;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>The quizzes of events. An event id of <see cref="Any"/> stands for all of them where a quiz is looked up.</summary>
public partial class QuizManager : SceneSingleton<QuizManager>
{
    private const int Any = -1;

    /// <summary>The last answer about a quiz; null when nobody has asked.</summary>
    public GetEventQuizTopReceiveData? eventQuizTopInfo { get; private set; }

    /// <summary>The last answer about the quiz that is open now; null when nobody has asked.</summary>
    public GetEventNowQuizStoryidReceiveData? eventNowQuizStoryIdInfo { get; set; }

    /// <summary>That of the first event that is running; null for none.</summary>
    public EventQuizCache? GetQuizCache(int event_top_id) =>
        Find(top => IsMeant(top, event_top_id) && EventTopCacheInfoEx.IsOpen(top))?.quizzes[0];

    /// <summary>The quiz of the first such event, also when it is over or to come; null for none.</summary>
    public EventQuizCache? GetQuizCacheAll(int event_top_id) => Find(top => IsMeant(top, event_top_id))?.quizzes[0];

    public string GetQuizBannerName(int event_top_id) => GetQuizCache(event_top_id)?.event_info?.banner_name ?? "";

    /// <summary>How many are running.</summary>
    public int GetQuizEventCount()
    {
        int count = 0;
        Find(top =>
        {
            count += EventTopCacheInfoEx.IsOpen(top) ? 1 : 0;
            return false;
        });
        return count;
    }

    /// <summary>An event with a quiz of that number is running.</summary>
    public bool IsQuizEventTopId(int event_top_id) =>
        Find(top => top.event_topid == event_top_id && EventTopCacheInfoEx.IsOpen(top)) is not null;

    /// <summary>There is an event with a quiz of that number, which may be over or to come.</summary>
    public bool IsQuizEventTopIdAll(int event_top_id) => Find(top => top.event_topid == event_top_id) is not null;

    /// <summary>One with missions beside the quiz is running.</summary>
    public bool IsQuizMissionTopId(int event_top_id) => Find(
        top => top.event_topid == event_top_id && top.ui_missions is { Length: > 0 } && EventTopCacheInfoEx.IsOpen(top)) is not null;

    public void SendGetEventQuizTop(int event_top_id, Action? cb, WarningCallback? cb_warning) => SocialsvProtoGen.Send(
        new GetEventQuizTopSendData { event_topid = event_top_id },
        data =>
        {
            eventQuizTopInfo = data;
            cb?.Invoke();
        },
        cb_warning);

    public void SendGetEventNowQuizStoryId(int event_top_id, Action? cb, WarningCallback? cb_warning) => SocialsvProtoGen.Send(
        new GetEventNowQuizStoryidSendData { event_topid = event_top_id },
        data =>
        {
            eventNowQuizStoryIdInfo = data;
            cb?.Invoke();
        },
        cb_warning);

    public void ClearEventNowQuizStoryIdInfo() => eventNowQuizStoryIdInfo = null;

    private static bool IsMeant(EventTopCacheInfo top, int id) => id == Any || top.event_topid == id;

    /// <summary>The first event with a quiz that is meant.</summary>
    private static EventTopCacheInfo? Find(Func<EventTopCacheInfo, bool> isMeant)
    {
        foreach (var top in PlayerData.Store?.event_top_cache ?? [])
        {
            if (top.quizzes is { Length: > 0 } && isMeant(top))
                return top;
        }

        return null;
    }
}
