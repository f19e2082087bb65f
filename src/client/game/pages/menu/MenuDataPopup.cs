using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>What can be done about the game's data.</summary>
public class MenuDataPopup : Page
{
    public ButtonEx? btn_DataTakeover;
    public ButtonEx? btn_DataTakeoverLift;
    public ButtonEx btn_DataRepair = null!;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        PyxUIUtility.Enable(btn_DataRepair, DataRepair.IsPossible);
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "ToDataRepair")
            DataRepair.Ask(this);
        return base.OnEvent(ev);
    }
}
