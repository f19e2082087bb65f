/*
 * Fills an event with strings, ints, floats and objects and sends it with a page name to the
 * system context, the one in front of it or, for a few, the main context. Nearly all openers end
 * in Open, which makes the event, starts the change and releases the event again. The page finds
 * its values by their position, so the order in each array must match what that page reads. Then,
 * ThenYes and PassOn turn the caller's callback into one that takes the closing event.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>
/// Opens the system's pages. Each opener packs what its page reads into one event; the callback hears of the event that closes the
/// page. Those that have a callback come one after another.
/// </summary>
public partial class PageManager
{
    /// <summary>
    /// The single text becomes an array of one; Open leaves it out when it is null or empty.
    /// </summary>
    public void OpenSystemPage([PageName] string page_name, Action<PageEvent>? on_complete, string? message, object?[]? args = null) =>
        Open(systemContext, page_name, on_complete, [message], null, args);

    public void OpenSystemPage([PageName] string page_name, Action<PageEvent>? on_complete, string[]? messages, object?[]? args = null) =>
        Open(systemContext, page_name, on_complete, messages, null, args);

    /// <summary>
    /// The ints travel apart from the args, which land among the objects.
    /// </summary>
    public void OpenSystemPage(
        [PageName] string page_name, Action<PageEvent>? on_complete, IEnumerable<int> ints, string? message, object?[]? args = null) =>
        Open(systemContext, page_name, on_complete, [message], ints, args);

    /// <summary>Flags travel as 1 and 0.</summary>
    public void OpenSystemPage(
        [PageName] string page_name, Action<PageEvent>? on_complete, string[]? messages, bool[] flags, object?[]? args = null) =>
        Open(systemContext, page_name, on_complete, messages, Array.ConvertAll(flags, static flag => flag ? 1 : 0), args);

    /// <summary>In front of everything else.</summary>
    public void OpenSystemTopPage([PageName] string page_name, Action<PageEvent>? on_complete, string? message, object?[]? args = null) =>
        Open(systemTopContext, page_name, on_complete, [message], null, args);

    /// <summary>
    /// Without a callback null is handed on, so the message does not wait for other pages unless it
    /// is itself open or coming. The overload with an array wraps even a missing callback and
    /// therefore waits its turn.
    /// </summary>
    public void OpenSystemMessage(string? message, Action? on_complete = null, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemMessage", on_complete is null ? null : Then(on_complete), message, [title, sub_title]);

    public void OpenSystemMessage(string[] messages, Action? on_complete = null, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemMessage", Then(on_complete), messages, [title, sub_title]);

    /// <summary>Closes by itself.</summary>
    public void OpenSystemMessageBelt(string message, Action<PageEvent>? on_complete = null) =>
        OpenSystemPage("SystemMessageBelt", on_complete, message);

    /// <summary>
    /// Waits its turn even when nobody wants the answer, since ThenYes never gives null.
    /// </summary>
    public void OpenSystemYesNo(string? message, Action<bool>? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemYesNo", ThenYes(on_complete), message, [title, sub_title]);

    public void OpenSystemYesNo(string[] messages, Action<bool>? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemYesNo", ThenYes(on_complete), messages, [title, sub_title]);

    public void OpenSystemTopYesNo(string? message, Action<bool>? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemTopPage("SystemTopYesNo", ThenYes(on_complete), message, [title, sub_title]);

    /// <summary>Answers 1 for yes, 0 for no and -1 when neither was chosen.</summary>
    public void OpenSystemYesNoCancel(string? message, Action<int>? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemYesNoCancel", ev => on_complete?.Invoke(GetYesNoCancel(ev)), message, [title, sub_title]);

    /// <inheritdoc cref="OpenSystemYesNoCancel(string?, Action{int}?, string?, string?)"/>
    public void OpenSystemYesNoCancel(string[] messages, Action<int>? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemYesNoCancel", ev => on_complete?.Invoke(GetYesNoCancel(ev)), messages, [title, sub_title]);

    /// <summary>
    /// The change is the second object, after the title, even when the title is null.
    /// </summary>
    public void OpenSystemChange(string title, object? change, Action? on_complete, string? message = null) =>
        OpenSystemPage("SystemChange", Then(on_complete), message, [title, change]);

    /// <summary>For long texts.</summary>
    public void OpenSystemScrollMessage(string message, Action? on_complete = null, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemScrollMessage", Then(on_complete), message, [title, sub_title]);

    /// <summary>
    /// The anchor is the first int. A missing callback stays null here, unlike in the overload
    /// without an anchor.
    /// </summary>
    public void OpenSystemScrollMessage(
        string message, Action? on_complete, TextAnchor anchor, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemScrollMessage", on_complete is null ? null : Then(on_complete), [(int)anchor], message, [title, sub_title]);

    /// <summary>
    /// Opens the same page as OpenSystemScrollMessage; what differs is the array of texts and that
    /// the closing event is read as yes or no.
    /// </summary>
    public void OpenSystemScrollYesNo(string[] messages, Action<bool>? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemScrollMessage", ThenYes(on_complete), messages, [title, sub_title]);

    public void OpenSystemTopScrollMessage(string message, Action? on_complete = null, string? title = null, string? sub_title = null) =>
        OpenSystemTopPage("SystemTopScrollMessage", Then(on_complete), message, [title, sub_title]);

    /// <summary>Says that something is closed for now. Then the player may be taken home.</summary>
    public void OpenSystemTopMaintenanceContent(Action? on_complete, bool jump_home) =>
        OpenSystemTopPage(
            "SystemTopMaintenanceContent",
            ev =>
            {
                // The caller's callback comes first, so it still runs before the change to the
                // home page starts. That change gets the closing event handed on.
                on_complete?.Invoke();
                if (jump_home)
                    mainContext?.Change("HomeTop", ev);
            },
            null);

    /// <summary>
    /// The item id goes in as the second object, not among the ints.
    /// </summary>
    public void OpenSystemItemUse(string message, object? change, int itemId, Action<bool>? on_complete) =>
        OpenSystemPage("SystemItemUse", ThenYes(on_complete), message, [change, itemId]);

    public void OpenSkipSummary(string message, Action<bool>? on_complete, string? title = null) =>
        OpenSystemPage("SkipSummary", ThenYes(on_complete), message, [title]);

    public void OpenStorySummary(string message, Action? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemPage("StorySummary", Then(on_complete), message, [title, sub_title]);

    /// <summary>
    /// Three openers share this page and differ in their first object: a number here, a list for
    /// chapters, an announcement for original stories. The cast picks the overload, as a bare null
    /// would fit a string and an array alike.
    /// </summary>
    public void OpenSeriesUnlock(Action<PageEvent>? on_complete, int series) =>
        OpenSystemPage("CommonStoryChapterUnlock", PassOn(on_complete), (string?)null, [series]);

    public void OpenChapterUnlock(Action<PageEvent>? on_complete, Lenient.List<UserStoryInfo> addedStory) =>
        OpenSystemPage("CommonStoryChapterUnlock", PassOn(on_complete), (string?)null, [addedStory]);

    public void OpenOriginalStoryUnlock(Action<PageEvent>? on_complete, StoryOpenAnnounceInfo info) =>
        OpenSystemPage("CommonStoryChapterUnlock", PassOn(on_complete), (string?)null, [info, 10]);

    public void OpenAnnounceStoryUnlock(Action<PageEvent>? on_complete) =>
        OpenSystemPage("StoryChapterUnlock", PassOn(on_complete), (string?)null);

    /// <summary>
    /// Four objects in fixed order: title, subtitle, address, and whether to return to the top.
    /// There are no strings.
    /// </summary>
    public void OpenSystemBrowser(string? title, string? subTitle, string url, Action? on_complete, bool isReturnTop) =>
        OpenSystemPage("SystemBrowser", Then(on_complete), (string?)null, [title, subTitle, url, isReturnTop]);

    public void OpenSystemLevelUp(Action? on_complete) => OpenSystemPage("CommonLevelUp", Then(on_complete), (string?)null);

    /// <summary>
    /// The message travels as the first object, so the event's strings stay empty.
    /// </summary>
    public void OpenSystemCampaignInfo(string message, Action? on_complete) =>
        OpenSystemPage("CommonCampaignInfomation", Then(on_complete), (string?)null, [message]);

    public void OpenAppReview(Action<bool>? on_complete) => OpenSystemPage("CommonAppReview", ThenYes(on_complete), (string?)null);

    /// <summary>
    /// Goes past Open: no event, no callback, and no check whether the page is already open.
    /// </summary>
    public void OpenLimitedShopPopup() => systemContext?.Change("LimitedShopPopup");

    /// <summary>A list beside the control that asked for it. Answers the chosen index.</summary>
    public void OpenPulldownList(Vector3 world_pos, string[] texts, int default_index, Action<int>? cb) =>
        OpenPulldown("CommonPulldownList", world_pos, texts, default_index, cb);

    /// <inheritdoc cref="OpenPulldownList"/>
    public void OpenPulldownLargeList(Vector3 world_pos, string[] texts, int default_index, Action<int>? cb) =>
        OpenPulldown("CommonPulldownLargeList", world_pos, texts, default_index, cb);

    /// <summary>As large as it has to be; it scrolls when there are too many.</summary>
    public void OpenPulldownDynamicList(Vector3 world_pos, string[] texts, int default_index, Action<int>? cb) =>
        OpenPulldown(
            texts.Length > OutGameSettings.instance.uiSettings.pullDownMax ? "CommonPulldownScrollList" : "CommonPulldownDynamicList",
            world_pos, texts, default_index, cb);

    /// <summary>
    /// Changes the context directly and without a callback, so it does not queue up behind other
    /// pages as those with one do.
    /// </summary>
    public void PlayGetCharacter(int cardid, bool is_new)
    {
        var ev = (PageEvent?)PageEvent.Get(null, null, cardid);
        ev!.ints.Add(is_new ? 1 : 0);
        systemContext?.Change("CommonGetCharacter", ev);
        PageEvent.Release(ref ev);
    }

    public void PlayCharacterLimitBreak(int cardid, int limit_break_num, bool is_skip_grow_effect)
    {
        var ev = (PageEvent?)PageEvent.Get();
        // Read by position: card 12 at limit break 3 with the effect skipped gives 12, 3, 1.
        ev!.ints.AddArray([cardid, limit_break_num, is_skip_grow_effect ? 1 : 0]);
        // Has to be set before Change, which is handed the event; afterwards it is released.
        ev.SetChangeControlFlag(PageEvent.ChangeControlType.IgnoreSceneChange, true);
        // Opens in the main context, among the game's own pages, not in front of them.
        mainContext?.Change("CharacterLimitBreakResult", ev);
        PageEvent.Release(ref ev);
    }

    /// <summary>
    /// Never null, even for a missing callback, and Open takes any callback as a reason to wait.
    /// </summary>
    private static Action<PageEvent> Then(Action? on_complete) => _ => on_complete?.Invoke();

    /// <summary>
    /// Only the event "[YES]" counts as yes. Whatever else closes the page, going back included,
    /// answers false.
    /// </summary>
    private static Action<PageEvent> ThenYes(Action<bool>? on_complete) => ev => on_complete?.Invoke(ev.name == "[YES]");

    /// <summary>
    /// Keeps the event as it is; the wrapping makes the page wait its turn even without a callback.
    /// </summary>
    private static Action<PageEvent> PassOn(Action<PageEvent>? on_complete) => ev => on_complete?.Invoke(ev);

    /// <summary>
    /// The preselected index is the first int; the answer comes back as the id of the closing
    /// event.
    /// </summary>
    private void OpenPulldown([PageName] string page, Vector3 at, string[] texts, int index, Action<int>? chosen) =>
        Open(systemContext, page, ev => chosen?.Invoke(ev.id), texts, [index], null, at);

    /// <param name="context">Where the page opens.</param>
    /// <param name="page">Its name.</param>
    /// <param name="on_complete">Makes it wait until the context is empty.</param>
    /// <param name="messages">A single one may be missing.</param>
    /// <param name="ints">Copied: the event empties its own lists in the end.</param>
    /// <param name="args">Each in its place, also one that is missing.</param>
    /// <param name="at">Where on the screen, for what opens beside something.</param>
    private static void Open(
        PageContextBase? context,
        [PageName] string page,
        Action<PageEvent>? on_complete,
        string?[]? messages,
        IEnumerable<int>? ints,
        object?[]? args,
        Vector3? at = null)
    {
        // Nothing opens then, and the callback is never called.
        if (context is null)
            return;
        // A page that is open would not open again: what it has to say comes after it.
        if (on_complete is null && context.IsOpenOrComing(page))
            on_complete = static _ => { };
        var ev = (PageEvent?)PageEvent.Get();
        // Only a lone null or empty text is dropped. In a longer array it keeps its place: "A" and
        // "" arrive as two strings.
        if (messages is not [null or ""])
            ev!.strings.AddArray(messages!);
        foreach (int value in ints ?? [])
            ev!.ints.Add(value);
        // Only X and Y are passed on; Z is dropped.
        if (at is { } place)
            ev!.floats.AddArray([place.X, place.Y]);
        ev!.objects.AddArray(args);
        context.Change(page, ev, on_complete);
        // Clears the local reference too, so the event must be filled completely before Change and
        // not touched after this.
        PageEvent.Release(ref ev);
    }
}
