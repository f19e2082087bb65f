using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A message that may be long: it scrolls only when it has to.</summary>
public class CommonScrollMessage : CommonMessage
{
    public ScrollView? scl_Scroll;

    /// <summary>Takes the message where it fits.</summary>
    public Text? txt_StaticMessage;

    public SceneObject? go_ScrollBase;

    private Action? onEnd;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        onEnd = ev.GetObject(0) as Action;
        base.OnInitialize(ev);
        return Settle(ev);
    }

    protected override void SetTitle(PageEvent ev)
    {
        base.SetTitle(ev);
        TemplateParts.Show(go_TitleBase, txt_Title != null && txt_Title.Content.Length > 0);
    }

    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        onEnd?.Invoke();
        return base.OnFinalize(ev);
    }

    /// <summary>Once the text is laid out, which a closed page does not do by itself, the bar tells whether it fits.</summary>
    private IEnumerator Settle(PageEvent ev)
    {
        if (scl_Scroll is not { } scroll || txt_Message is not { } message)
            yield break;
        scroll.Content!.AnchoredPosition = Vector2.Zero;
        Layout.Rebuild(RectTransform);
        yield return null;
        yield return null;
        TextAnchor? anchor = ev.ints.Count > 0 ? (TextAnchor)ev.GetInt(0) : null;
        if (scroll.VerticalBar is { SceneObject.ActiveInScene: true })
        {
            TemplateParts.Show(txt_StaticMessage, false);
            message.Anchor = anchor ?? message.Anchor;
            yield break;
        }

        if (txt_StaticMessage != null)
        {
            txt_StaticMessage.Content = message.Content;
            txt_StaticMessage.Anchor = anchor ?? txt_StaticMessage.Anchor;
        }

        TemplateParts.Show(go_ScrollBase, false);
    }
}
