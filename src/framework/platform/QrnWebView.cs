using System;
using Engine;

namespace Quarn;

/// <summary>A web page that the platform shows over the game.</summary>
public sealed class QrnWebView : QrnPlatformView, INativeListener
{
    public const string PluginName = "jp.corvane.quarn.QrnWebViewPlugin";

    public string url = "about:blank";
    public bool longClickDisable;
    public bool addressLinkDisable;
    public string userAgent = "";

    /// <summary>The page asks the game for something, by an address that the plug-in has caught.</summary>
    public Action<string>? cbHookLoadRequest { get; set; }

    public Action<string>? cbShouldStartLoad { get; set; }

    public Action<string>? cbDidFinishLoad { get; set; }

    /// <summary>Nothing on this machine could open the page.</summary>
    public bool HasFailed { get; private set; }

    protected override string PluginClass => PluginName;

    /// <param name="_body">Sent with the first request, where there is one.</param>
    /// <param name="remove_all_cookies">Forgets who was logged in.</param>
    public bool Init(string? _body = null, bool remove_all_cookies = false) => InitAndSettings(
        url, _body, manualWidth, manualHeight, longClickDisable, addressLinkDisable, userAgent, true, remove_all_cookies);

    public bool InitAndSettings(
        string set_url,
        string? set_body = null,
        int manual_width = 0,
        int manual_height = 0,
        bool long_click_disable = false,
        bool address_link_disable = false,
        string? user_agent = null,
        bool is_show = true,
        bool remove_all_cookies = false)
    {
        if (!InitPlugin())
            return false;
        longClickDisable = long_click_disable;
        addressLinkDisable = address_link_disable;
        userAgent = user_agent ?? "";
        Call("Init", Name, longClickDisable, addressLinkDisable, userAgent.Length > 0 ? userAgent : null);
        InitCommonParam(manual_width, manual_height, is_show);
        if (remove_all_cookies)
            RemoveAllCookies();
        LoadURL(set_url, set_body);
        return true;
    }

    public void LoadURL(string _url, string? _body = null)
    {
        url = _url;
        HasFailed = (_body is null ? Call("LoadURL", url) : Call("LoadURL", url, _body)) is false;
    }

    public void ReloadURL(string _url) => LoadURL(_url);

    /// <summary>Runs a script in the page.</summary>
    public void EvaluateJS(string js) => Call("LoadURL", $"javascript:{js}");

    public void RemoveAllCookies() => Call("removeAllCookies");

    public void OnHookLoadRequest(string msg) => cbHookLoadRequest?.Invoke(msg);

    public void OnShouldStartLoad(string url) => cbShouldStartLoad?.Invoke(url);

    public void OnDidFinishLoad(string msg) => cbDidFinishLoad?.Invoke(msg);

    void INativeListener.OnNativeCall(string operation, string text)
    {
        switch (operation)
        {
            case nameof(OnHookLoadRequest): OnHookLoadRequest(text); break;
            case nameof(OnShouldStartLoad): OnShouldStartLoad(text); break;
            case nameof(OnDidFinishLoad): OnDidFinishLoad(text); break;
        }
    }

    protected override void OnStarted() => Init();

    /// <summary>The page has no keyboard of its own.</summary>
    protected override void OnFrame()
    {
        if (!HasPlugin)
            return;
        foreach (var press in Input.KeyPresses)
        {
            if (press.Key == Key.Escape)
                Call("CloseKeyboard");
            else if (CodeOf(press.Key) is > 0 and var code)
                Call("PushKeyEvent", code);
        }

        foreach (char character in Input.TypedText)
            Call("PushStrKeyEvent", character.ToString());
    }

    protected override void OnDestroyed()
    {
        Call("CloseKeyboard");
        base.OnDestroyed();
    }

    /// <summary>The platform's codes of the keys that pages need besides typed text.</summary>
    private static int CodeOf(Key key) => key switch
    {
        Key.Left => 21,
        Key.Right => 22,
        Key.Backspace => 67,
        _ => 0,
    };
}
