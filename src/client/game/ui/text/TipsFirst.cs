using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Leaves taps on explained words to these, though their text lies behind what it stands on.</summary>
public class TipsFirst : Component, IPointerFilter
{
    public TextEx? text;

    public bool LetsThrough(Vector2 point, Camera? camera)
    {
        if (text is not { IsActiveAndEnabled: true } || text.Get<TextSpeed>() is { } speed && !speed.IsEnd())
            return true;
        for (int i = 0; i < text.Transform.ChildCount; i++)
        {
            if (text.Transform.GetChild(i).Get<TipsArea>() is { } area && Screen.Contains(area.RectTransform, point, camera))
                return false;
        }

        return true;
    }
}
