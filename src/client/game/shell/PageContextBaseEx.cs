using System;
using Quarn;
using static Quarn.PageBase;

namespace Paperlight;

/// <summary>Goes back several pages, one after another, and then goes on.</summary>
public static class PageContextBaseEx
{
    private const string Back = "[BACK]";

    /// <summary>Calls back at once when there is no step to go.</summary>
    public static bool BackToCallback(this PageContextBase context, int back_count, Action? cb, bool need_fadeout = false)
    {
        if (back_count > 0)
            context.PlayAutoEvents(GoBack(back_count), cb, need_fadeout);
        else
            cb?.Invoke();
        return true;
    }

    /// <summary>To a page by its name; one step without a name. False when it is not open, which calls back too.</summary>
    public static bool BackToCallback(this PageContextBase context, string page_name, Action? cb, bool need_fadeout = false)
    {
        int steps = CountSteps(context, page_name);
        context.BackToCallback(steps, cb, need_fadeout);
        return steps >= 0;
    }

    /// <summary>Goes back to a page and gives it an event. False when it is not open: then nothing happens.</summary>
    public static bool BackToAndSendEvent(this PageContextBase context, string page_name, AutoEventData ev, Action? cb = null)
    {
        int steps = CountSteps(context, page_name);
        if (steps < 0)
            return false;
        context.PlayAutoEvents([.. GoBack(steps), ev], cb);
        return true;
    }

    public static bool BackToAndSendEvent(this PageContextBase context, string page_name, string ev_name, int id, Action? cb = null) =>
        context.BackToAndSendEvent(page_name, new AutoEventData { eventName = ev_name, eventID = id }, cb);

    /// <summary>Below 0 when the page is not open.</summary>
    private static int CountSteps(PageContextBase context, string page)
    {
        if (page.Length == 0)
            return 1;
        int index = context.hierarchy.GetIndex(page);
        return index < 0 ? -1 : context.hierarchy.count - 1 - index;
    }

    private static AutoEventData[] GoBack(int steps)
    {
        var events = new AutoEventData[steps];
        Array.Fill(events, new AutoEventData { eventName = Back });
        return events;
    }
}
