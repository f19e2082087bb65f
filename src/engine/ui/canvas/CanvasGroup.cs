namespace Engine;

/// <summary>
/// Fades, or switches for pointers, all that lies below it. Groups above count too unless <see cref="IgnoreParents"/> is set.
/// </summary>
public sealed class CanvasGroup : Component, IPointerFilter
{
    private float alpha = 1f;
    private bool interactable = true;
    private bool blocksPointers = true;
    private bool ignoreParents;

    [Authored]
    public float Alpha
    {
        get => alpha;
        set => Set(ref alpha, value);
    }

    [Authored]
    public bool Interactable
    {
        get => interactable;
        set => Set(ref interactable, value);
    }

    /// <summary>Whether graphics below it can be hit.</summary>
    [Authored]
    public bool BlocksPointers
    {
        get => blocksPointers;
        set => Set(ref blocksPointers, value);
    }

    [Authored]
    public bool IgnoreParents
    {
        get => ignoreParents;
        set => Set(ref ignoreParents, value);
    }

    public bool LetsThrough(System.Numerics.Vector2 point, Camera? camera) => blocksPointers;

    internal override void OnSwitched(bool nowOn) => Tell();

    private void Set<T>(ref T field, T value)
    {
        if (System.Collections.Generic.EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsActiveAndEnabled)
            Tell();
    }

    private void Tell()
    {
        Canvas.MarkOrderStale(Transform);
        SceneObject.CallHookDeep(Hook.CanvasGroupChanged);
    }
}
