/*
 * Offers the maintenance news on a website and turns a touch on the blocker into a close event.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>The server is closed for now, and says why.</summary>
public class Maintenance : CommonMessage
{
    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        WebButtons.Show(this, "Info", OutGameSettings.instance.maintenanceNews);
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Info":
                // The page stays busy after this method returns; _Unbusy is handed over as the
                // callback that releases it.
                Busy();
                Utility.ShowWebsite(OutGameSettings.instance.maintenanceNews, _Unbusy);
                return true;
            case "BLOCKER":
                PostEvent("[CLOSE]");
                return true;
            default:
                return base.OnEvent(ev);
        }
    }
}
