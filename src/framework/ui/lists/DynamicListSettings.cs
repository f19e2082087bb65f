using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>What a <see cref="DynamicList"/> shows and how. It takes changes up when it is initialised.</summary>
[Authored]
public class DynamicListSettings
{
    /// <summary>Carries a <see cref="DynamicListItemBase"/>. Its size is that of a cell.</summary>
    public SceneObject? itemTemplate;

    /// <summary>The number of entries.</summary>
    public int itemCount;

    public DynamicList.Direction direction;

    /// <summary>The entries in a row, or in a column if those are filled first; 0 for all.</summary>
    public int constraintCount;

    /// <summary>Makes the items a few each frame.</summary>
    public bool useInstantiateManager;

    public float instantiateWeight = -1f;
    public bool initializeOnStart;

    /// <summary>Whether cells and items have another size than the template.</summary>
    public bool useCustomItemSize;

    public Vector2 customSize;

    /// <summary>Begins at the first entry each time it is initialised.</summary>
    public bool isRepositionWhenInitialize = true;

    public void SetCustomItemSize(Vector2 size)
    {
        useCustomItemSize = true;
        customSize = size;
    }
}
