using System;
using Engine;
using static Quarn.UIOnScreen;

namespace Quarn;

/// <summary>
/// A canvas taken from the <see cref="CanvasContainer"/>, with how it opens and closes. Copies stand for the same canvas.
/// </summary>
public struct CanvasItem
{
    public string name;

    /// <summary>None in an empty item; nothing else of it is there either then.</summary>
    public Canvas canvas;

    public SceneObject sceneObject;
    public RectTransform transform;
    public CanvasScalerEx scaler;
    public GraphicRaycasterEx raycaster;

    /// <summary>The canvas is open while this is interactable.</summary>
    public CanvasGroup canvasGroup;

    public TweenType tweenType;
    public BlockerType blockerType;
    public bool backCanvasesNoRendering;

    public readonly bool isValid => canvas != null;

    /// <summary>False while any canvas moves.</summary>
    public readonly bool isOpen => !isPlaying && canvasGroup != null && canvasGroup.Interactable;

    /// <summary>Whether any canvas opens or closes.</summary>
    public readonly bool isPlaying => UITweenManager.isPlayingRequest;

    /// <summary>A canvas that is not visible stays open, but is neither drawn nor hit.</summary>
    public readonly bool visible
    {
        get => sceneObject != null && sceneObject.Layer != 0;
        set
        {
            if (sceneObject == null)
                return;
            if (!value)
            {
                sceneObject.Layer = 0;
            }
            else if (sceneObject.Layer == 0)
            {
                sceneObject.Layer = UIUtility.uiLayer;
                if (UISystemManager.isEffectedLayerEnabled)
                    UISystemManager.instance.SetEffectedLayer(sceneObject, canvas.SortingOrder);
            }

            if (raycaster != null)
                raycaster.Enabled = value;
        }
    }

    public SceneObject InstantiateUI(SceneObject template, int sort_id, bool open_instant = false) =>
        UISystemManager.instance.InstantiateUI(template, sort_id, out this, open_instant);

    public void AttachUI(SceneObject obj, int sort_id, bool open_instant = false) =>
        this = UISystemManager.instance.AttachUI(obj, sort_id, open_instant);

    /// <summary>The screen on the canvas.</summary>
    public readonly Transform? GetUI() => transform != null && transform.ChildCount > 0 ? transform.GetChild(0) : null;

    /// <summary>Puts the canvas in its place among the others, also in depth.</summary>
    public readonly void SetSortingOrder(int order)
    {
        if (canvas == null)
            return;
        canvas.SortingOrder = order;
        if (canvas.Camera is { } camera)
            canvas.PlaneDistance = (1f - order / (float)CanvasContainer.maxSortingOrder) * (camera.Far - camera.Near);
    }

    public readonly void ChangeSortID(int sort_id)
    {
        if (canvas != null)
            UISystemManager.instance.canvasContainer.ChangeSortID(this, sort_id);
    }

    public readonly void MoveFront()
    {
        if (canvas != null)
            UISystemManager.instance.canvasContainer.MoveFront(canvas.SortingOrder);
    }

    /// <summary>Opens the canvas with its movement, after those that wait already.</summary>
    public readonly void OpenUI(Action? on_complete = null, bool need_update_blocker = true) =>
        UITweenManager.Play(this, true, on_complete, null, need_update_blocker);

    /// <summary>Closes the canvas with its movement, and gives it back on request before it calls back.</summary>
    public readonly void CloseUI(bool with_release = false, Action? on_complete = null, bool need_update_blocker = true)
    {
        if (with_release)
        {
            var (closed, callback) = (this, on_complete);
            on_complete = () =>
            {
                closed.Release();
                callback?.Invoke();
            };
        }

        UITweenManager.Play(this, false, on_complete, null, need_update_blocker);
    }

    public readonly void OpenUIInstant() => SetOpen(true);

    public readonly void CloseUIInstant() => SetOpen(false);

    /// <summary>Does nothing when it is so already.</summary>
    public readonly void SetOpenCloseInstant(bool open)
    {
        if (canvasGroup != null && canvasGroup.Interactable != open)
            SetOpen(open);
    }

    /// <summary>Gives a registered canvas back, with the screen on it. This item is empty then.</summary>
    public void Release()
    {
        if (canvas != null && UISystemManager.isValid)
            UISystemManager.instance.canvasContainer.Release(canvas.SortingOrder);
        canvas = null!;
    }

    private readonly void SetOpen(bool open)
    {
        if (canvas == null || canvasGroup == null)
            return;
        UITweenManager.Forget(canvas);
        canvas.Enabled = open;
        canvasGroup.Interactable = open;
        if (!UISystemManager.isValid)
            return;
        UISystemManager.instance.UpdateBlockers(false);
        UISystemManager.instance.UpdateNoRenderingCanvases();
    }
}
