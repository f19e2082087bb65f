using System;
using Engine;

namespace Paperlight;

/// <summary>Web pages, inside the game or in the system's browser.</summary>
public static partial class Utility
{
    public static void ShowWebsite(WebViewSetting setting, Action? on_complete, bool check_access = true) =>
        ShowWebsite(setting, "", on_complete, check_access);

    /// <summary>The path counts only for pages of the login server.</summary>
    public static void ShowWebsite(WebViewSetting setting, string path = "", Action? on_complete = null, bool check_access = true) =>
        ShowWebsite(setting.title, setting.subTitle, GetAddress(setting, path), setting.isWebView, setting.isReturnTop, on_complete, check_access);

    /// <summary>Does nothing without an address. A page inside the game is opened only when it can be reached, unless nobody checks.</summary>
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
            return;
        if (!is_webview)
        {
            Machine.OpenAddress(url);
            on_complete?.Invoke();
        }
        else if (check_access)
        {
            PageManager.instance.CheckURLAccess(url, Show);
        }
        else
        {
            Show(true);
        }

        void Show(bool isReachable)
        {
            if (isReachable)
                PageManager.instance.OpenSystemBrowser(title, subTitle, url, on_complete, isReturnTop);
            else
                PageManager.instance.OpenSystemMessage(Text("webview_error", 1), on_complete);
        }
    }

    /// <summary>A page's whole address.</summary>
    internal static string GetAddress(WebViewSetting setting, string path = "") =>
        setting.isUrlJoinSv && Qel.Network.ilogin is { } login ? login.webUrl + setting.url + path : setting.url;
}
