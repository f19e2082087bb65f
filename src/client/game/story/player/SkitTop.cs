namespace Paperlight;

/// <summary>The page that plays stories.</summary>
public partial class SkitTop : Page
{
    /// <summary>A story plays, or a page lies over it that belongs to one.</summary>
    public static bool isPlaying => PageManager.isValid && PageManager.instance.skitContext is { hierarchy.count: > 0 };

    /// <summary>A choice of the script itself is open, not one of the page's buttons.</summary>
    public bool isChoiceWaitBusy { get; set; }

    /// <summary>The story waits for the player's choice.</summary>
    public bool IsChoice() => isChoiceWaitBusy;
}
