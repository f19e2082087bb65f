using System;
using Engine;
using Quarn.Collections;
using static Quarn.UIOnScreen;

namespace Quarn;

/// <summary>
/// Keeps touches from what lies behind an open screen. For each kind of blocker one stands right behind the frontmost screen that
/// wants it; a tap on it sends the page event "BLOCKER". One more lies in front of everything while the system is busy.
/// </summary>
public partial class UISystemManager
{
    protected CanvasItem clearBlocker;
    protected CanvasItem colorBlocker;
    protected CanvasItem effectBlocker;

    /// <summary>How much of the darkness shows.</summary>
    protected MoveFloat colorBlockerFade = new(0f, 0f, 6f);

    private const int BlockerKinds = 3;

    private readonly SystemBlocker systemBlocker = new();
    private readonly Canvas?[] blockerTargets = new Canvas?[BlockerKinds];
    private Blocker colorBlockerGraphic = null!;

    /// <summary>The framework's own reasons to take every touch, by bit.</summary>
    public enum QuarnBlokcerFlag
    {
        PageSystem = 0,
    }

    public static Color normalBlockerColor { get; set; } = new(0f, 0f, 0f, 0.5f);

    /// <summary>Leaves the blockers where they are while pages change.</summary>
    public static bool ignoreUpdateBlocker { get; set; }

    /// <summary>One more reason to take all touches.</summary>
    public static Func<bool>? isEnableSystemBlockerInquiry { get; set; }

    public bool isSystemBlocking => systemBlocker.IsShown;

    /// <summary>To be called when one of the reasons to take every touch has changed.</summary>
    public static void UpdateSystemBlocker()
    {
        if (isValid && instance.systemBlocker.Exists)
            instance.systemBlocker.Show(instance.IsEnableSystemBlocker());
    }

    /// <summary>Whether there is a reason to take every touch.</summary>
    public virtual bool IsEnableSystemBlocker() =>
        systemBlocker.HasReason || UITweenManager.isPlayingRequest || isEnableSystemBlockerInquiry?.Invoke() == true;

    /// <summary>Sets one of the game's 32 reasons.</summary>
    public void SetSystemBlockerFlag(int flag_id, bool enable)
    {
        if (systemBlocker.SetFlag(flag_id, enable))
            UpdateSystemBlocker();
    }

    public void SetQuarnSystemBlockerFlag(QuarnBlokcerFlag flag_id, bool enable)
    {
        if (systemBlocker.SetQuarnFlag(flag_id, enable))
            UpdateSystemBlocker();
    }

    public int GetSystemBlockerFlags() => systemBlocker.Flags;

    public void IncSystemBlockerCount() => CountSystemBlocker(1);

    public void DecSystemBlockerCount() => CountSystemBlocker(-1);

    public int GetSystemBlockerCounter() => systemBlocker.Counter;

    /// <summary>Puts each blocker where it belongs. What was blurred is drawn sharply again only with the argument.</summary>
    public void UpdateBlockers(bool effect_end_update_camera)
    {
        if (ignoreUpdateBlocker || !colorBlocker.isValid)
            return;
        GetBlockerTargets(blockerTargets);
        PlaceBlocker(clearBlocker, blockerTargets[(int)BlockerType.Clear]);
        if (blockerTargets[(int)BlockerType.Color] is { } darkened)
            PlaceBlocker(colorBlocker, darkened);
        colorBlockerFade.target = blockerTargets[(int)BlockerType.Color] != null ? 1f : 0f;

        var blurred = blockerTargets[(int)BlockerType.Effect];
        if (effectBlocker.isValid)
        {
            int old = GetPlace(effectBlocker);
            PlaceBlocker(effectBlocker, blurred);
            int now = GetPlace(effectBlocker);
            if (now != old)
                OnEffectBlockerChanged(old, now);
        }

        blockerEffectFade.target = blurred != null ? 1f : 0f;
        if (blurred != null || effect_end_update_camera)
            UpdateCanvasCameras(blockerTargets);
    }

    /// <summary>Finds the frontmost open and visible canvas for each kind of blocker.</summary>
    public void GetBlockerTargets(Canvas?[] targets)
    {
        Array.Clear(targets);
        int missing = targets.Length;
        foreach (var item in new FrontToBack(canvasContainer))
        {
            if (missing == 0)
                return;
            if (!item.canvasGroup.Interactable || item.sceneObject.Layer == 0)
                continue;
            int type = (int)GetBlockerType(item);
            if ((uint)type >= (uint)targets.Length || targets[type] != null)
                continue;
            targets[type] = item.canvas;
            missing--;
        }
    }

    public virtual BlockerType GetBlockerType(CanvasItem item) => item.blockerType;

    /// <summary>The screen that a blocker, or anything on it, serves.</summary>
    public Transform? GetBlockerParent(SceneObject blocker)
    {
        if (blocker.GetInParents<Canvas>(true) is not { } canvas)
            return null;
        int slot = canvas.SortingOrder / CanvasContainer.depthStep * CanvasContainer.depthStep + CanvasContainer.depthStep;
        return canvasContainer.GetCanvasItem(slot, out var item) ? item.GetUI() : null;
    }

    /// <summary>Has taps on the object send the page event "BLOCKER".</summary>
    public void SetupBlockerButton(SceneObject obj)
    {
        var button = obj.Add<ButtonEx>();
        button.clickEventName = "BLOCKER";
        button.tweenType = ButtonEx.TweenType.None;
        button.Transition = ControlTransition.None;
    }

    /// <summary>The effect blocker was moved, shown (from -1) or hidden (to -1).</summary>
    protected virtual void OnEffectBlockerChanged(int old_sorting_order, int new_sorting_order)
    {
    }

    private static int GetPlace(in CanvasItem blocker) => blocker.sceneObject.Active ? blocker.canvas.SortingOrder : -1;

    private static void PlaceBlocker(in CanvasItem blocker, Canvas? target)
    {
        if (target != null)
            blocker.SetSortingOrder(target.SortingOrder - 1);
        blocker.sceneObject.SetActive(target != null);
    }

    private static Blocker AddBlocker(in CanvasItem item, float expand = 0f)
    {
        var graphic = item.sceneObject.Add<Blocker>();
        graphic.Color = Color.Clear;
        graphic.expand = expand;
        return graphic;
    }

    private void CountSystemBlocker(int change)
    {
        systemBlocker.Count(change);
        UpdateSystemBlocker();
    }

    private void CreateBlockers()
    {
        (clearBlocker, _) = CreateBlocker("ClearBlocker", 0f);
        (colorBlocker, colorBlockerGraphic) = CreateBlocker("ColorBlocker", 8f);
        systemBlocker.Begin(CreateBlocker("SystemBlocker", 0f).Item, uiCamera.Near);
        rendererList.Add(colorBlocker.canvas);
    }

    private (CanvasItem Item, Blocker Graphic) CreateBlocker(string name, float expand)
    {
        var item = canvasContainer.Get(name, -1, true, true, TweenType.None, BlockerType.None);
        var graphic = AddBlocker(item, expand);
        SetupBlockerButton(item.sceneObject);
        item.sceneObject.SetActive(false);
        return (item, graphic);
    }

    private void UpdateColorBlocker(float dt)
    {
        if (!colorBlocker.sceneObject.Active)
            return;
        float rate = colorBlockerFade.Update(dt);
        colorBlockerGraphic.Color = normalBlockerColor with { A = normalBlockerColor.A * rate };
        if (colorBlockerFade is { isMoving: false, target: 0f })
            colorBlocker.sceneObject.SetActive(false);
    }

    /// <summary>Walks the registered canvases that exist, the frontmost first.</summary>
    private ref struct FrontToBack(CanvasContainer container)
    {
        private readonly List<Dictionary<int, IntKeyDictionary<CanvasItem>>.KeyValuePair> blocks = container.sortings.list;
        private int block = container.sortings.list.Count;
        private int slot;

        public CanvasItem Current { get; private set; }

        public readonly FrontToBack GetEnumerator() => this;

        public bool MoveNext()
        {
            while (true)
            {
                if (slot == 0)
                {
                    if (block == 0)
                        return false;
                    slot = blocks.datas[--block].value.list.Count;
                    continue;
                }

                Current = blocks.datas[block].value.list.datas[--slot].value;
                if (Current.canvas != null)
                    return true;
            }
        }
    }
}
