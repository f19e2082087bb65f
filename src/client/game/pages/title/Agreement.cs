/*
 * Remembers which agreement was asked about, from the id of the opening event, and puts it into
 * the "[YES]" event before the base handles it.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>Asks whether the player agrees to the terms, which can be read first.</summary>
public class Agreement : CommonMessage
{
    private TitleTop.AGREEMENT agreement;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        agreement = (TitleTop.AGREEMENT)ev.id;
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "Agreement")
        {
            // Reading does not answer the question, so the base does not see this event.
            WebButtons.ReadLocal(this, OutGameSettings.instance.agreement, OfflineSettings.instance.web.agreement);
            return true;
        }

        if (ev.name == "[YES]")
            ev.id = (int)agreement;
        return base.OnEvent(ev);
    }
}
