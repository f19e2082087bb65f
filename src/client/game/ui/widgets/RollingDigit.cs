using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// A digit of a number that rolls. It moves behind a window of its own size, and the next digit follows above it. The digit of the template
/// is put into that window.
/// </summary>
internal sealed class RollingDigit
{
    private readonly SceneObject window;
    private readonly TextEx digit;
    private readonly TextEx next;

    /// <param name="owner">Holds the window.</param>
    /// <param name="digit">Stays where it is seen.</param>
    /// <param name="index">0 for the units.</param>
    internal RollingDigit(Transform owner, TextEx digit, int index)
    {
        this.digit = digit;
        var place = digit.RectTransform;
        var (size, position, sibling) = (place.Rect.Size, place.Position, place.SiblingIndex);
        window = new SceneObject($"Connect{index}", owner, true);
        window.Transform.SiblingIndex = sibling;
        var frame = (RectTransform)window.Transform;
        frame.SetSize(size);
        frame.Pivot = place.Pivot;
        frame.Position = position;
        window.Add<RectMask>();
        place.SetParent(frame, false);
        place.AnchorMin = place.AnchorMax = new Vector2(0.5f);
        place.SetSize(size);
        next = EngineObject.Instantiate(digit.SceneObject, place).Get<TextEx>()!;
        next.RectTransform.LocalPosition = new Vector3(0f, size.Y, 0f);
        Rest();
    }

    internal float Alpha
    {
        set => digit.Color = digit.Color with { A = value };
    }

    internal void ShowWindow(bool b) => window.SetActive(b);

    /// <summary>Shows a digit that stands still; null for an empty place.</summary>
    internal void Show(string? now)
    {
        Rest();
        digit.Enabled = now is not null;
        if (now is not null)
            digit.Content = now;
    }

    /// <summary>Shows the digit that follows, so far into the window that 1 takes the place of the first.</summary>
    internal void Roll(string? following, float way, float alpha)
    {
        next.SceneObject.SetActive(following is not null);
        if (following is not null)
        {
            next.Content = following;
            next.Color = next.Color with { A = alpha };
        }

        digit.RectTransform.LocalPosition = new Vector3(0f, -digit.RectTransform.Rect.Size.Y * way, 0f);
    }

    private void Rest()
    {
        digit.RectTransform.LocalPosition = Vector3.Zero;
        next.SceneObject.SetActive(false);
    }
}
