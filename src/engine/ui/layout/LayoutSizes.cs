using System;

namespace Engine;

/// <summary>What the components of an object say about the size it should have.</summary>
public readonly record struct LayoutSizes(float Min, float Preferred, float Flexible)
{
    private enum Wish
    {
        Min,
        Preferred,
        Flexible,
    }

    /// <summary>Along an axis: 0 for x, 1 for y.</summary>
    public static LayoutSizes Of(RectTransform rect, int axis)
    {
        float min = Find(rect, axis, Wish.Min);
        return new LayoutSizes(min, MathF.Max(min, Find(rect, axis, Wish.Preferred)), Find(rect, axis, Wish.Flexible));
    }

    /// <summary>The largest wish among those of the highest priority that have one.</summary>
    private static float Find(RectTransform rect, int axis, Wish wish)
    {
        float found = 0f;
        int priority = int.MinValue;
        var components = rect.SceneObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].IsActiveAndEnabled || element.LayoutPriority < priority)
                continue;
            float value = Ask(element, axis, wish);
            if (value < 0f)
                continue;
            found = element.LayoutPriority > priority ? value : MathF.Max(found, value);
            priority = element.LayoutPriority;
        }

        return found;
    }

    private static float Ask(ILayoutElement element, int axis, Wish wish) => wish switch
    {
        Wish.Min => axis == 0 ? element.MinWidth : element.MinHeight,
        Wish.Preferred => axis == 0 ? element.PreferredWidth : element.PreferredHeight,
        _ => axis == 0 ? element.FlexibleWidth : element.FlexibleHeight,
    };
}
