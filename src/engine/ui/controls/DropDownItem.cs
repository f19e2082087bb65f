namespace Engine;

/// <summary>Stands on the item of a drop-down's template and names the parts that show a choice.</summary>
public sealed class DropDownItem : Component
{
    [Authored]
    public Toggle? Toggle { get; set; }

    [Authored]
    public Text? Text { get; set; }

    [Authored]
    public Image? Picture { get; set; }
}
