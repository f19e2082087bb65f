using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Points at something, and says what to do with it.</summary>
public class SkitArrow : Component
{
    public ImageEx? img_Text;
    public RectTransform? rt_Text;
    public Sprite? spr_Tap;
    public Sprite? spr_Slide;

    public enum TextType
    {
        Tap = 0,
        Slide = 1,
    }

    /// <summary>Points up instead of down. The words stay upright.</summary>
    public void Reverse(bool enable)
    {
        var turn = new Vector3(0f, 0f, enable ? 180f : 0f);
        Transform.LocalEulerAngles = turn;
        if (rt_Text != null)
            rt_Text.LocalEulerAngles = -turn;
    }

    public void SetTextType(TextType type)
    {
        var sprite = type switch { TextType.Tap => spr_Tap, TextType.Slide => spr_Slide, _ => null };
        if (img_Text != null && sprite != null)
            img_Text.Sprite = sprite;
    }
}
