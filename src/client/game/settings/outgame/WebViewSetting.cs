using Engine;

namespace Paperlight;

/// <summary>A web page that the game opens.</summary>
[Authored]
public class WebViewSetting
{
    /// <summary>Inside the game; otherwise in the system's browser.</summary>
    public bool isWebView;

    /// <summary>The address is a path on the login server.</summary>
    public bool isUrlJoinSv;

    public string url = "";
    public string title = "";
    public string subTitle = "";
    public bool isReturnTop;

    public WebViewSetting Clone() => (WebViewSetting)MemberwiseClone();
}
