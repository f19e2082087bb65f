using System;
using Engine;

namespace Paperlight;

/// <summary>Web pages, inside the game or in the system's browser.</summary>
public static partial class Utility
{
    /// <summary>What the addresses of pages begin with that come with the game.</summary>
    internal const string BundledPages = "file:///android_asset/";

    public static void ShowWebsite(WebViewSetting setting, Action? on_complete, bool check_access = true) =>
        ShowWebsite(setting, "", on_complete, check_access);

    /// <summary>The path counts only for pages of the login server.</summary>
    public static void ShowWebsite(WebViewSetting setting, string path = "", Action? on_complete = null, bool check_access = true) =>
        ShowWebsite(setting.title, setting.subTitle, GetAddress(setting, path), setting.isWebView, setting.isReturnTop, on_complete,
            check_access);

    /// <summary>
    /// A page inside the game is opened only when it can be reached, unless nobody checks or it comes with the game. However it ends, the
    /// caller hears of it, also when there is no address.
    /// </summary>
    public static void ShowWebsite(
        string? title,
        string? subTitle,
        string? url,
        bool is_webview = true,
        bool isReturnTop = false,
        Action? on_complete = null,
        bool check_access = true)
    {
        if (string.IsNullOrEmpty(url))
            on_complete?.Invoke();
        else if (is_webview && check_access)
            GameScreens.Current.CheckAccess(url, Show);
        else if (is_webview)
            Show(true);
        else if (Machine.OpenAddress(url))
            on_complete?.Invoke();
        else
            GameScreens.Current.Message("SystemMessage", Text("webview_error", 2), on_complete);

        void Show(bool isReachable)
        {
            if (isReachable)
                GameScreens.Current.Browser(title, subTitle, url, on_complete, isReturnTop);
            else
                GameScreens.Current.Message("SystemMessage", Text("webview_error", 1), on_complete);
        }
    }

    /// <summary>A page that comes with the game, by its path.</summary>
    public static void ShowWebsiteLocal(string? title, string? subTitle, string url, Action? on_complete = null) =>
        ShowWebsite(title, subTitle, BundledPages + url, true, false, on_complete, false);

    public static void ShowWebsiteAddQuery(WebViewSetting setting, Action? on_complete, bool check_access = true) =>
        ShowWebsiteAddQuery(setting, "", on_complete, check_access);

    /// <summary>The page learns who asks.</summary>
    public static void ShowWebsiteAddQuery(WebViewSetting setting, string path = "", Action? on_complete = null, bool check_access = true)
    {
        string url = GetAddress(setting, path);
        if (url.Length > 0)
            url += (url.Contains('?') ? "&" : "?") + GetQueryParam();
        ShowWebsite(setting.title, setting.subTitle, url, setting.isWebView, setting.isReturnTop, on_complete, check_access);
    }

    /// <summary>The account's tag, when it has one, and whether the player is logged in.</summary>
    public static string GetQueryParam()
    {
        string tag = Qel.Network.ilogin is { isNativeTagName: true } login ? $"tagname={Uri.EscapeDataString(login.nativeTagName)}&" : "";
        return $"{tag}is_login={(Qel.Network.isoc?.DiffMgr is null ? 0 : 1)}";
    }

    /// <summary>Has the player write a post on the social network, in the system's browser.</summary>
    public static void ShowTwitter(string? text, string? hashtags)
    {
        string query = "";
        foreach (var (name, value) in new[] { ("text", text), ("hashtags", hashtags) })
        {
            if (!string.IsNullOrEmpty(value))
                query += $"{(query.Length == 0 ? '?' : '&')}{name}={Uri.EscapeDataString(value)}";
        }

        Machine.OpenAddress($"https://{NetworkSettings.PostHost}/intent/tweet{query}");
    }

    public static void ShowRefundInfo(Action? on_complete) => ShowWebsite(OutGameSettings.instance.refundInfo, on_complete);

    /// <summary>A page's whole address. Those of the login server have none until that has said where they are.</summary>
    internal static string GetAddress(WebViewSetting setting, string path = "")
    {
        if (!setting.isUrlJoinSv || Qel.Network.ilogin is not { } login)
            return setting.url;
        return login.webUrl.Length > 0 ? login.webUrl + setting.url + path : "";
    }
}
