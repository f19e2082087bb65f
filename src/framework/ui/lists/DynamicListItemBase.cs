using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>An item of a <see cref="DynamicList"/>. It shows one entry after another as the list scrolls.</summary>
public class DynamicListItemBase : Component
{
    public RectTransform _rectTransform => RectTransform;

    /// <summary>The entry that it shows.</summary>
    public int nowIndex { get; private set; }

    /// <summary>Its cell, counted from the upper left. In a list without an end there are cells before that.</summary>
    public int xIndex { get; private set; }

    /// <inheritdoc cref="xIndex"/>
    public int yIndex { get; private set; }

    /// <summary>Holds the pictures of the item.</summary>
    protected AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>Called when the item comes into view or leaves it.</summary>
    public virtual void SetActive(bool is_active)
    {
        if (SceneObject.Active != is_active)
            SceneObject.SetActive(is_active);
    }

    /// <summary>Has to show another entry, or the same one anew. Overrides call the base, which puts the item into its cell.</summary>
    public virtual void UpdateItem(int index, int x_index, int y_index) => BaseUpdate(index, x_index, y_index);

    public void BaseUpdate(int index, int x_index, int y_index)
    {
        SetIndex(index, x_index, y_index);
        var size = _rectTransform.Size;
        var pivot = _rectTransform.Pivot;
        _rectTransform.LocalPosition = new Vector3((x_index + pivot.X) * size.X, (pivot.Y - 1f - y_index) * size.Y, 0f);
    }

    public void SetIndex(int index, int x_index, int y_index)
    {
        nowIndex = index;
        xIndex = x_index;
        yIndex = y_index;
    }
}
