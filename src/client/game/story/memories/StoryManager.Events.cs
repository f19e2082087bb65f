using System;
using proto;
using Quarn;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>The pages of events, and what happens to a player who is on one when the event ends.</summary>
public partial class StoryManager
{
    private const string EventStories = "StoryEventBase";

    /// <summary>Opens the page of an event.</summary>
    /// <returns>Whether the player's data knows the event, and there is a page for it.</returns>
    public bool ChangeEventTop(int event_topid, PageEvent? ev)
    {
        if (FindEventTop(event_topid) is not { } top)
            return false;
        string page = top switch
        {
            { raids: [_, ..] } => "RaidTop",
            { guild_battles: [_, ..] } => "GuildBattleTop",
            { worlds: [_, ..] } => "WorldStepupCountTop",
            _ => EventStories,
        };
        return OpenEventPage(page, page == EventStories ? GetTopStoryId(event_topid) : event_topid, ev);
    }

    /// <summary>
    /// Whether the event, or the part of it that is played, is over. The player is told so and taken to where it goes on.
    /// </summary>
    public bool CheckEventEnd(int event_topid)
    {
        if (FindEventTop(event_topid) is not { } top)
            return false;
        bool isOver = !ScheduleSimpleEx.Available(top.schedule);
        if (!isOver && ScheduleSimpleEx.Available(top.main_schedule))
            return false;
        unlockEffectStoryId = 0;
        string message = Utility.Text("event_deadline_caution", 2);
        if (isOver)
            PageManager.instance.OpenSystemMessageAndChangeHomeTop(message);
        else
            PageManager.instance.OpenSystemMessage(message, () =>
            {
                if (!OpenEventPage(EventStories, GetTopStoryId(event_topid), null))
                    PageManager.instance.mainContext?.Change("HomeTop");
            });
        return true;
    }

    public void GetEventStoryTopSend(int event_topid, Action<GetEventStoryTopReceiveData>? cb, WarningCallback? cb_warning) =>
        SocialsvProtoGen.Send(new GetEventStoryTopSendData { event_topid = event_topid }, data => cb?.Invoke(data), cb_warning);

    /// <summary>How many tickets the boss of an event takes.</summary>
    public int GetUseBossTicketNum(int story_id, BossType boss_type)
    {
        if (StoryId.GetTicketCache(story_id, boss_type) is { boss_ticket_num: >= 0 } ticket)
            return ticket.boss_ticket_num;
        return PlayerData.Store?.server_const is not { } costs ? 0 : boss_type switch
        {
            BossType.Normal => costs.use_event_boss_ticket_normal,
            BossType.Hard => costs.use_event_boss_ticket_hard,
            BossType.VeryHard => costs.use_event_boss_ticket_very_hard,
            BossType.VeryHardNoLimit => costs.use_event_boss_ticket_very_hard_no_limit,
            _ => 0,
        };
    }

    internal static EventTopCacheInfo? FindEventTop(int event_topid) =>
        PlayerData.Store?.event_top_cache is { } tops && tops.FindIndexByKeys(event_topid) is var place and >= 0 ? tops.datas[place] : null;

    private static int GetTopStoryId(int event_topid) => StoryId.CreateStoryId((int)StoryType.Event, event_topid, 0, 0);

    private static bool OpenEventPage(string page, int id, PageEvent? ev)
    {
        var own = ev is null ? PageEvent.Get() : null;
        var sent = ev ?? own!;
        sent.id = id;
        bool isThere = OpenIfThere(PageManager.instance.mainContext, page, sent);
        PageEvent.Release(ref own);
        return isThere;
    }

    /// <summary>Not every version of the game has all kinds of events and battles.</summary>
    internal static bool OpenIfThere(PageContextBase? context, string page, PageEvent ev)
    {
        if (context is null || PageManager.instance.sceneContainer.FindPage(page) is null)
            return false;
        context.Change(page, ev);
        return true;
    }
}
