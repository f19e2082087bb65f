using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// A scroll view of equal items that has only as many as are seen at a time, and lets them show other entries as it scrolls.
/// Set <see cref="settings"/> and call <see cref="Initialize"/>, again after each change.
/// </summary>
public partial class DynamicList : HeldScrollRect, IPointerClick
{
    public DynamicListSettings settings = new();

    /// <summary>After the last entry comes the first one again.</summary>
    public bool isLoop;

    private readonly List<DynamicListItemBase> itemList = new();
    private DynamicListInfo listInfo = new();

    /// <summary>Items that are still to be made.</summary>
    private int requestCount;

    /// <summary>Owns the requests for them: they end with it.</summary>
    private SceneObject? instantiateRequestMaster;

    private Routine? waitRequest;
    private bool isInitializeUpdate;
    private bool haveChildWhenInitialize;

    /// <summary>The entry to begin with once it is initialised.</summary>
    private int initializeFocusIndex;

    /// <summary>In which order the cells are filled.</summary>
    public enum Direction
    {
        /// <summary>Row by row.</summary>
        LeftToRight = 0,

        /// <summary>Column by column.</summary>
        TopToBottom = 2,
    }

    /// <summary>Called each time all items are there after <see cref="Initialize"/>.</summary>
    public Action? OnInitialized { get; set; }

    /// <summary>Called with each new item, the entry that it will show first, and its column and row.</summary>
    public Action<DynamicListItemBase, int, int, int>? OnCreateItemCallback { get; set; }

    public int virtualColumn => listInfo.virtualColumn;

    public int virtualRow => listInfo.virtualRow;

    public List<DynamicListItemBase> GetItemList() => itemList;

    /// <summary>
    /// Lays the list out anew and shows its entries as they are now. Items are made or destroyed only if their number changes.
    /// </summary>
    public void Initialize()
    {
        if (requestCount > 0)
        {
            waitRequest?.Stop();
            waitRequest = StartRoutine(InitializeInInitializing());
            return;
        }

        isInitializeUpdate = true;
        EndFocus(false, false);
        if (isLoop)
            Movement = ScrollMovement.Unrestricted;
        haveChildWhenInitialize = itemList.Count > 0;
        ValueChanged = OnValueChanged;
        FollowBars();
        if (settings.itemTemplate != null && settings.itemTemplate.Transform is RectTransform)
            InitializeList(settings.itemTemplate);
    }

    /// <summary>Destroys all items. <see cref="Initialize"/> makes new ones.</summary>
    public void DestroyList()
    {
        StopMovement();
        shown = default;
        if (requestCount > 0)
        {
            DestroyNow(instantiateRequestMaster);
            requestCount = 0;
            waitRequest?.Stop();
            waitRequest = null;
        }

        foreach (var item in itemList)
        {
            if (item != null)
                Destroy(item.SceneObject);
        }

        itemList.Clear();
        viewPosition = Vector2.Zero;
    }

    /// <summary>Has the items that are seen, or all of them, show their entries anew.</summary>
    public void UpdateAllItem(bool force_update_hide_item)
    {
        for (int i = 0; i < itemList.Count; i++)
        {
            var item = itemList.datas[i];
            if (force_update_hide_item || item.SceneObject.ActiveInScene)
                Show(item, item.nowIndex, item.xIndex, item.yIndex);
        }
    }

    /// <summary>The entry in the middle of the list, or this far right of it and above.</summary>
    public int GetShowCenterIndex(float adjust_x, float adjust_y, bool is_clamp)
    {
        var middle = viewPosition + RectTransform.Size * 0.5f + new Vector2(adjust_x, -adjust_y);
        int count = listInfo.realItemCount;
        if (!is_clamp || count == 0)
            return GetContentItemIndex(middle);
        int index = GetContentItemIndex(KeepInside(middle));
        return isLoop ? (index % count + count) % count : int.Min(index, count - 1);
    }

    /// <summary>How often the entries of an endless list have gone by.</summary>
    public int GetLoopCount()
    {
        if (!isLoop || listInfo.rectCount == 0)
            return 0;
        var passed = viewPosition / listInfo.contentSize;
        return (int)MathF.Floor(Horizontal ? passed.X : passed.Y);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Viewport.Get<Blocker>() is { } blocker)
            blocker.Color = default;
        if (Content == null)
            return;
        Content.AnchorMin = Content.AnchorMax = Content.Pivot = new Vector2(0f, 1f);
        Content.SizeDelta = Vector2.Zero;
        viewPosition = Vector2.Zero;
    }

    protected override void OnStarted()
    {
        if (settings.initializeOnStart)
            Initialize();
    }

    protected override void OnDestroyed()
    {
        DestroyList();
        base.OnDestroyed();
    }

    protected override void OnPaused(bool paused)
    {
        if (!paused)
            UpdateAllItem(true);
    }

    private IEnumerator InitializeInInitializing()
    {
        while (requestCount > 0)
            yield return null;
        waitRequest = null;
        Initialize();
    }
}
