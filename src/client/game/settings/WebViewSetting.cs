namespace Paperlight;

/// <summary>One web page that the client opens.</summary>
public class WebViewSetting
{
    /// <summary>In the in-app browser, not in the system's.</summary>
    public bool isWebView;

    /// <summary>The address follows the one that the login server gives for its pages.</summary>
    public bool isUrlJoinSv;

    public string url = "";
    public string title = "";
    public string subTitle = "";
    public bool isReturnTop;

    public WebViewSetting Clone() => (WebViewSetting)MemberwiseClone();
}
