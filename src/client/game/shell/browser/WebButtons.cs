using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Buttons that open pages to read.</summary>
internal static class WebButtons
{
    /// <summary>Where a page has no address, its button does not show.</summary>
    /// <param name="page">Where the button is.</param>
    /// <param name="event_name">What the button sends.</param>
    /// <param name="web">What it opens.</param>
    public static void Show(PageBase page, string event_name, WebViewSetting web)
    {
        bool hasAddress = Utility.GetAddress(web).Length > 0;
        using var loan = Temporary.Borrow<ButtonEx>(out var buttons);
        page.SceneObject.GetAllInChildren(buttons, true);
        foreach (var button in buttons)
        {
            if (button.clickEventName == event_name)
                button.SceneObject.SetActive(hasAddress);
        }
    }
    /// <summary>Opens a page that comes with the game. Its opener takes no touches until it is closed.</summary>
    public static void ReadLocal(PageBase opener, WebViewSetting titles, string path)
    {
        opener.Busy();
        Utility.ShowWebsiteLocal(titles.title, titles.subTitle, path, opener._Unbusy);
    }
}
