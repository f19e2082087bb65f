using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>What can be done about the game's data.</summary>
public class MenuDataPopup : Page
{
    public ButtonEx? btn_DataTakeover;
    public ButtonEx? btn_DataTakeoverLift;

    /// <summary>Seen only while there are servers that could mend something.</summary>
    public ButtonEx? btn_DataRepair;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        TemplateParts.Show(btn_DataRepair, DataRepair.IsPossible);
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "ToDataRepair")
            DataRepair.Ask(this);
        return base.OnEvent(ev);
    }
}
