using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Shows elements of a <see cref="DynamicElements"/>, one after another. It lies on a model and on every copy of it.</summary>
public class DynamicElementBase : Component
{
    public RectTransform _rectTransform => RectTransform;

    public SceneObject _sceneObject => SceneObject;

    /// <summary>Its place in the content, whose y axis points down.</summary>
    public Rect elementRect
    {
        get
        {
            var (size, pivot, position) = (RectTransform.Size, RectTransform.Pivot, RectTransform.LocalPosition);
            return new Rect(position.X - size.X * pivot.X, -position.Y - size.Y * (1f - pivot.Y), size.X, size.Y);
        }
        set
        {
            var pivot = RectTransform.Pivot;
            RectTransform.SetSize(value.Size);
            RectTransform.LocalPosition = new Vector3(value.XMin + value.Width * pivot.X, -value.YMin - value.Height * (1f - pivot.Y), 0f);
        }
    }

    /// <summary>Goes to an element's place, or to where the element is repeated.</summary>
    public virtual void Setup(DynamicElements elements, uint element_index, Vector2 offset)
    {
        Transform.LocalScale = Vector3.One;
        var rect = elements.elements.datas[element_index].rect;
        elementRect = new Rect(rect.Position + offset, rect.Size);
    }

    /// <summary>Has to show this element from now on, or to show it anew.</summary>
    public virtual void Refresh(DynamicElements elements, uint element_index, DynamicElements.Element element)
    {
    }

    /// <summary>Shows the element no longer.</summary>
    public virtual void Release(DynamicElements elements, uint element_index)
    {
    }

    /// <summary>Lets a text of this object grow as the element has grown with it. Without a text the element brings its own.</summary>
    public void UpdateStretchText(
        TextEx instance_text, TextEx model_text, DynamicElements elements, uint element_index, DynamicElements.Element element,
        string? str = null)
    {
        var grown = RectTransform.Size - elements.GetModelElementSize(element.modelIndex);
        instance_text.RectTransform.SetSize(model_text.RectTransform.Size + grown);
        instance_text.Content = str ?? element.obj as string ?? "";
    }
}
