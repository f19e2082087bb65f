namespace Paperlight;

/// <summary>The page that plays stories.</summary>
public partial class SkitTop : Page
{
    /// <summary>A choice of the script itself is open, not one of the page's buttons.</summary>
    public bool isChoiceWaitBusy { get; set; }

    /// <summary>The story waits for the player's choice.</summary>
    public bool IsChoice() => isChoiceWaitBusy;
}
