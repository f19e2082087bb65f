using System;
using System.Collections;
using Engine;

namespace Quarn;

/// <summary>
/// A message with up to three buttons. Its texts come from the event that opened it, or else from the page's strings. What it
/// answers carries the opener's number and data.
/// </summary>
public class CommonDialogBase : PageBase
{
    public Text? txt_Message;
    public Text? txt_Button1;
    public Text? txt_Button2;
    public Text? txt_Button3;

    protected internal override IEnumerator? OnInitialize(PageEvent ev)
    {
        SetTextAndEvent(txt_Message, 0, "MESSAGE");
        SetTextAndEvent(txt_Button1, 1, "BUTTON1");
        SetTextAndEvent(txt_Button2, 2, "BUTTON2");
        SetTextAndEvent(txt_Button3, 3, "BUTTON3");
        return null;
    }

    protected internal override void OnQuery(PageEvent ev)
    {
        base.OnQuery(ev);
        if (initEvent is not { } opening)
            return;
        ev.id = opening.id;
        ev.pageData = opening.pageData;
        ev.sceneData = opening.sceneData;
    }

    /// <summary>Page strings may stand for texts of the game's tables.</summary>
    protected override string ProcessString(string text) =>
        CommandData.resolveText is { } resolve && text.Contains("STR[", StringComparison.Ordinal) ? resolve(text) : text;

    /// <summary>The label of button 1 to 3 where nobody gives one.</summary>
    protected virtual string GetDefaultButtonString(int index) => "";

    private void SetTextAndEvent(Text? text, int index, string key)
    {
        if (text == null || initEvent is not { } opening)
            return;
        string content = opening.GetString(index);
        if (content.Length == 0)
            content = GetString(key);
        if (content.Length == 0 && index != 0)
            content = GetDefaultButtonString(index);
        if (content.Length == 0)
            return;
        if (index == 0 && opening.objects.Count > 0)
            content = Fill(content, [.. opening.objects]);
        text.Content = content;
    }
}
