using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Takes taps on words that have an explanation.</summary>
public class TipsArea : Selectable, IPointerClick
{
    private Rect rect;
    private string tips = "";

    /// <summary>The place has changed since the last frame. While its text is drawn it must stay as it is.</summary>
    private bool rebuild = true;

    /// <summary>Told the key of the explanation.</summary>
    public static Action<string>? OnClickTips { get; set; }

    /// <param name="rect">The place in the text's own space.</param>
    /// <param name="tips">The key; without one taps do nothing.</param>
    public void Setup(Rect rect, string tips)
    {
        this.rect = rect;
        this.tips = tips;
        rebuild = true;
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (tips.Length > 0)
            OnClickTips?.Invoke(tips);
    }

    protected override void OnStarted() => SceneObject.Add<ImageEx>().Color = default;

    protected override void OnFrame()
    {
        if (!rebuild)
            return;
        rebuild = false;
        RectTransform.Pivot = Vector2.Zero;
        RectTransform.SetSize(rect.Size);
        RectTransform.LocalPosition = new Vector3(rect.Position, 0f);
    }
}
