using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A message with a title and up to three buttons. Buttons without a label do not show.</summary>
public class CommonMessage : CommonDialog
{
    /// <summary>Higher than this, a message would push the title and the buttons off the screen.</summary>
    private const float HighestMessage = 376f;

    private const int SmallestLetters = 8;

    public ButtonEx? btn_Button1;
    public ButtonEx? btn_Button2;
    public ButtonEx? btn_Button3;
    public SceneObject? go_TitleBase;
    public Text? txt_Title;
    public Text? txt_SubTitle;

    public void SetTitle(string title)
    {
        TemplateParts.Write(txt_Title, title);
        TemplateParts.Show(go_TitleBase, title.Length > 0);
    }

    public void SetSubTitle(string text) => TemplateParts.Write(txt_SubTitle, text);

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        SetTitle(ev);
        // The message takes no part of them.
        ev.objects.Clear();
        var steps = base.OnInitialize(ev);
        ShowButtons();
        FitMessage();
        return steps;
    }

    protected virtual void SetTitle(PageEvent ev)
    {
        if ((ev.GetObject(0) as string ?? GetText("TITLE")) is { } title)
            SetTitle(title);
        if ((ev.GetObject(1) is string { Length: > 0 } given ? given : GetText("SUBTITLE")) is { } subTitle)
            SetSubTitle(subTitle);
    }

    protected void ShowButtons()
    {
        Show(btn_Button1, txt_Button1);
        Show(btn_Button2, txt_Button2);
        Show(btn_Button3, txt_Button3);
    }

    /// <summary>The sheet grows with the message; where it cannot grow any more, the letters become smaller.</summary>
    private void FitMessage()
    {
        if (txt_Message == null || txt_Message.GetInParents<ScrollView>(true) != null)
            return;
        Layout.Rebuild(RectTransform);
        while (txt_Message.RectTransform.Size.Y > HighestMessage && txt_Message.FontSize > SmallestLetters)
        {
            txt_Message.FontSize--;
            Layout.Rebuild(RectTransform);
        }
    }

    private static void Show(ButtonEx? button, Text? label) => TemplateParts.Show(button, label != null && label.Content.Length > 0);

    private string? GetText(string key) => GetString(key) is { Length: > 0 } text ? text : null;
}
