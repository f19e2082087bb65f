/*
 * Asks for consent to copy the player's data and, on yes, sends the player back to the title to go
 * on with the transfer.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>Tells that the player's data is about to be copied to this machine.</summary>
public class OfflineMigrate : CommonDialog
{
    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        WebButtons.Show(this, "Info", OutGameSettings.instance.news);
        ev.objects.Clear();
        var steps = base.OnInitialize(ev);
        // Written after the base call, so a message set by that call is replaced.
        TemplateParts.Write(txt_Message, Utility.Text("offline_migrate", 1));
        return steps;
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "[YES]":
                // Must come before the way back: TitleTop.TransferOffline opens this page again
                // while the step is still Agreed.
                OfflineManager.instance.SetStepTransfer(OfflineManager.TransferStep.DataHandover);
                PageManager.instance.mainContext?.BackToAndSendEvent("TitleTop", "TransferOffline", 0);
                return true;
            case "Info":
                Busy();
                Utility.ShowWebsiteAddQuery(OutGameSettings.instance.news, _Unbusy);
                break;
        }

        return base.OnEvent(ev);
    }
}
