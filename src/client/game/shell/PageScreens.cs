/*
 * Answers the calls made on GameScreens.Current by passing them to the one PageManager it was
 * built with. The manager installs it while initializing and puts a plain GameScreens back when
 * destroyed. It keeps no state of its own, so each answer reflects the manager at that moment, and
 * most calls that need a missing context do nothing.
 */
using System;
using System.Linq;
using Quarn;

namespace Paperlight;

/// <summary>Shows what the layers below have to say, and tells them where the player is.</summary>
internal sealed class PageScreens(PageManager manager) : GameScreens
{
    private const string Home = "HomeTop";

    public override bool IsBusy => manager.isBusyTotal;

    public override bool IsLoadError => manager.loadErrorContext is { isActive: true };

    public override bool IsOpenWebView => manager.IsOpenWebView();

    /// <summary>
    /// Empty when there is no main context, no current scene or no page in it.
    /// </summary>
    public override string FirstPage => manager.mainContext?.currentSceneData?.pages.FirstOrDefault()?.name ?? "";

    /// <summary>
    /// Passing true makes a running story count as a pop-up, so a story played over the home page
    /// is not at home.
    /// </summary>
    public override bool IsAtHome => manager.mainContext?.history.last == Home && !manager.IsOpenPopup(true);

    /// <summary>
    /// Lets a manager that is being destroyed leave the screens alone if another manager has
    /// installed its own since.
    /// </summary>
    public bool Belongs(PageManager to) => ReferenceEquals(manager, to);

    public override void Message(string page, string text, Action? closed, string? title = null)
    {
        // The campaign page is matched first and gets no title. Otherwise the start of the name
        // decides which of the two openers is used.
        if (page == "CommonCampaignInfomation")
            manager.OpenSystemCampaignInfo(text, closed);
        else if (page.StartsWith("SystemTop", StringComparison.Ordinal))
            manager.OpenSystemTopPage(page, _ => closed?.Invoke(), text, [title, null]);
        else
            manager.OpenSystemPage(page, _ => closed?.Invoke(), text, [title, null]);
    }

    public override void Question(string text, Action<bool> answer) => manager.OpenSystemTopYesNo(text, answer);

    /// <summary>
    /// Only the event "[YES]" tries again; any other way of closing runs left, if there is one.
    /// </summary>
    public override void SaveError(string text, Action again, Action? left) =>
        manager.OpenSystemPage("SaveError", ev => (ev.name == "[YES]" ? again : left)?.Invoke(), text);

    public override void WebPage(WebViewSetting page, Action closed) => Utility.ShowWebsite(page, closed, false);

    public override void Browser(string? title, string? subTitle, string url, Action? closed, bool isReturnTop) =>
        manager.OpenSystemBrowser(title, subTitle, url, closed, isReturnTop);

    public override void CheckAccess(string url, Action<bool> answer)
    {
        // A bundled page is answered before this method returns, any other one by the routine that
        // sends the request.
        if (BundledPage.IsBundled(url))
            answer(true);
        else
            manager.CheckURLAccess(url, answer);
    }

    public override void CloseWebView() => manager.systemContext?.PostEvent("[BACK]");

    public override void ChangePage(string page, bool alone = false)
    {
        var ev = (PageEvent?)PageEvent.Get();

        // What is left behind, such as the title, is not seen again soon.
        ev!.SetChangeControlFlag(PageEvent.ChangeControlType.ResetMemory, true);
        if (alone)
            ev.SetChangeControlFlag(PageEvent.ChangeControlType.DestroyAllPage, true);
        // The event is released here after the call, even when there is no main context to use it.
        manager.mainContext?.Change(page, ev);
        PageEvent.Release(ref ev);
    }

    public override void OpenProfile(int userid)
    {
        var ev = (PageEvent?)PageEvent.Get(null, null, userid);
        manager.mainContext?.Change("ProfileOther", ev);
        PageEvent.Release(ref ev);
    }

    /// <summary>
    /// Without a main context, arrived is not called.
    /// </summary>
    public override void BackToHome(Action arrived) => manager.mainContext?.BackToCallback(Home, arrived);

    public override void ForceReset() => manager.ForceReset();

    public override void OpenSystemReset() => manager.OpenSystemReset();

    /// <summary>
    /// The true also empties the asset cache, so done waits until that request has been carried
    /// out.
    /// </summary>
    public override void ClearMemory(Action? done = null) => manager.ClearMemoryLight(true, done);
}
