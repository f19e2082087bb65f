using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Buttons that open web pages. Where a page has no address, its button does not show.</summary>
internal static class WebButtons
{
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
}
