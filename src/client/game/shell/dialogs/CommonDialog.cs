using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>The base of the game's dialogs.</summary>
public class CommonDialog : CommonDialogBase
{
    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        var steps = base.OnInitialize(ev);
        // The message breaks its lines where the language allows it.
        if (txt_Message != null && txt_Message.Get<TextProhibition>() is { } lines)
            lines.text = txt_Message.Content;
        return steps;
    }

    /// <summary>Features can keep a dialog open while the player taps beside it.</summary>
    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "OpenItemDetail" && ItemManager.isValid)
            ItemManager.instance.OpenItemDatail(ev);
        return (ev.name == "BLOCKER" && PageManager.instance.disableBlockerClose) || base.OnEvent(ev);
    }

    protected override IEnumerator? OnLeave(PageEvent ev)
    {
        PageManager.instance.disableBlockerClose = false;
        return base.OnLeave(ev);
    }
}
