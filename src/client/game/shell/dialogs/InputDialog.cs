/*
 * Fills the message and the field from the opening event, then appends the field's text to each
 * later event, which is how the callback given to PageSystemManagerEx.OpenInputDialog can read it
 * as string 0.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Asks for a text. Each event that reaches it carries what has been typed.</summary>
public class InputDialog : Page
{
    public Text? txt_Message;
    public InputFieldEx? txt_InputField;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        if (txt_Message != null && ev.strings.Count > 0)
            txt_Message.Content = ev.GetString(0);
        if (txt_InputField != null)
        {
            if (ev.objects.Count > 0)
                txt_InputField.Text = ev.GetObject(0) as string ?? "";
            // Null settings fail this match, so the field keeps the limit and content type it
            // already has.
            if (ev.GetObject(1) is InputDialogSettings settings)
            {
                txt_InputField.CharacterLimit = settings.characterLimit;
                txt_InputField.ContentType = settings.contentType;
            }
        }

        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        ev.strings.Add(txt_InputField != null ? txt_InputField.Text : "");
        return base.OnEvent(ev);
    }
}
