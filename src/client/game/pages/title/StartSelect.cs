/*
 * Keeps the id that the page was opened with and returns it with the player's choice.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>A new player, or one from another device?</summary>
public class StartSelect : CommonMessage
{
    private int agreement;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        agreement = ev.id;
        var steps = base.OnInitialize(ev);
        TemplateParts.Write(txt_Message, Utility.Text("start_select", 1));
        return steps;
    }

    protected override bool OnEvent(PageEvent ev)
    {
        // TitleTop.OnReturn casts this id back to AGREEMENT to learn whether the menu or the game
        // was wanted.
        if (ev.name is "[New]" or "[DataTakeoverAdd]")
            ev.id = agreement;
        return base.OnEvent(ev);
    }
}
