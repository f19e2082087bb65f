using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// A scroll view of elements that lie anywhere and have any size. Only those that are seen have an object, and objects that leave
/// the view show what comes in. Begin with <see cref="ClearElements"/>, add elements, and end with <see cref="ApplyElements"/>.
/// Places are counted from the upper left of the content, to the right and down.
/// </summary>
public partial class DynamicElements : HeldScrollRect
{
    /// <summary>After the last element comes the first one again, if the view scrolls along one axis only.</summary>
    public bool isLoop;

    /// <summary>What the objects are copies of.</summary>
    public DynamicElementBase[] elementModels = [];

    /// <summary>Switches objects off that are not needed. Otherwise they wait far outside, which costs less when they come back.</summary>
    [NotAuthored]
    public bool isCacheWithDisabled;

    private ScrollMovement initMovementType;
    private bool enabledLoop;

    /// <summary>The size in which all elements have their place once.</summary>
    private Vector2 contentSize;

    /// <summary>For views made from now on.</summary>
    public static bool isDefaultCacheWithDisabled { get; set; }

    public IElementInstance? elementInstanceListener { get; set; }

    public IElementRefresh? elementRefreshListener { get; set; }

    public IElementRelease? elementReleaseListener { get; set; }

    public IElementSnapCheck? elementSnapCheckListener { get; set; }

    public List<Element> elements { get; set; } = new();

    public RectTransform rectTransform => RectTransform;

    public Vector2 viewportSize => Viewport.Size;

    /// <summary>The upper left corner of what is seen.</summary>
    public Vector2 elementViewPosition
    {
        get => Content == null ? default : Content.AnchoredPosition * new Vector2(-1f, 1f);
        private set
        {
            if (Content != null)
                Content.AnchoredPosition = value * new Vector2(-1f, 1f);
        }
    }

    public Rect elementViewRect => new(elementViewPosition, viewportSize);

    private bool repeatsSideways => enabledLoop && Horizontal;

    private bool repeatsDownwards => enabledLoop && Vertical;

    protected override void OnCreated()
    {
        base.OnCreated();
        initMovementType = Movement;
        isCacheWithDisabled = isDefaultCacheWithDisabled;
        ValueChanged += OnValueChanged;
        foreach (var model in elementModels)
        {
            if (model != null && model.Transform.Parent != null)
                model.SceneObject.SetActive(false);
        }

        if (Content == null)
            return;
        Content.AnchorMin = Content.AnchorMax = Content.Pivot = new Vector2(0f, 1f);
        elementViewPosition = Vector2.Zero;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        elementInstanceListener = null;
        elementRefreshListener = null;
        elementReleaseListener = null;
        elementSnapCheckListener = null;
        elementInstances.Clear();
        leaving.Clear();
        cached.Clear();
        elements.Clear();
        buckets.Clear();
    }

    protected override void OnHeld() => EndFocus();

    /// <summary>Makes and keeps the objects in place of the view.</summary>
    public interface IElementInstance
    {
        DynamicElementBase? GetDynamicElementInstance(DynamicElements elements, int model_index);

        void ReleaseDynamicElementInstance(DynamicElements elements, int model_index, DynamicElementBase instance);
    }

    /// <summary>Lets an object show its element.</summary>
    public interface IElementRefresh
    {
        void RefreshDynamicElement(DynamicElements elements, uint element_index, DynamicElementBase instance, Element element);
    }

    /// <summary>Is told that an object no longer shows an element.</summary>
    public interface IElementRelease
    {
        void ReleaseDynamicElement(DynamicElements elements, uint element_index, DynamicElementBase instance);
    }

    /// <summary>Is told that the view has come to rest somewhere else.</summary>
    public interface IElementSnapCheck
    {
        void SnapCheckDynamicElements(DynamicElements elements);
    }

    /// <param name="rect">Its place in the content, with the y axis pointing down.</param>
    /// <param name="modelIndex">What its object is a copy of.</param>
    /// <param name="id">The caller's.</param>
    /// <param name="obj">The caller's.</param>
    public readonly record struct Element(Rect rect, int modelIndex, int id, object? obj);
}
