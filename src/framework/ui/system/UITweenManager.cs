using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Opens and closes canvases one after another, with the movements that all share and that lie on its own object. Meanwhile no
/// touch reaches anything. It is switched on exactly as long as something is to be done.
/// </summary>
public class UITweenManager : SceneSingleton<UITweenManager>
{
    private readonly List<Request> requests = new(4);
    private readonly Action _OnCompleteRequest;
    private bool isCompleting;

    public UITweenManager()
    {
        _OnCompleteRequest = OnCompleteRequest;
    }

    /// <summary>What has just been done, while its callback runs; empty otherwise.</summary>
    public static Request currentRequest { get; private set; }

    public static bool isPlayingRequest => isValid && instance.requests.Count > 0;

    /// <summary>The shared movements by their names.</summary>
    public Dictionary<string, TweenGroup> tweens { get; set; } = new();

    public bool isPlayingManagedTweens
    {
        get
        {
            foreach (var entry in tweens.list)
            {
                if (entry.value.Enabled)
                    return true;
            }

            return false;
        }
    }

    /// <summary>Whether this object is, or will be, opened or closed.</summary>
    public static bool IsPlayingRequest(EngineObject obj) =>
        isValid && instance.requests.Any(static (request, obj) => request.switchObject == obj, obj);

    /// <summary>
    /// Opens or closes a canvas in its turn. False when it was done at once, since the canvas has no movement or there is no queue.
    /// </summary>
    public static bool Play(CanvasItem item, bool is_open, Action? on_complete, object? data, bool need_update_blocker)
    {
        if (item.canvas == null)
            return false;
        item.canvasGroup.Interactable = is_open;
        if (item.tweenType == UIOnScreen.TweenType.None || !isValid)
        {
            Forget(item.canvas);
            item.canvas.Enabled = is_open;
            UpdateBlockers(need_update_blocker);
            on_complete?.Invoke();
            if (!isPlayingRequest)
                UpdateNoRenderingCanvases();
            return false;
        }

        string name = (is_open ? UIOnScreen.openNames : UIOnScreen.closeNames)[(int)item.tweenType];
        var screen = item.GetUI();
        bool isShared = item.tweenType != UIOnScreen.TweenType.AttachedTweenGroup;
        var request = new Request
        {
            tweenGroup = isShared ? instance.tweens[name] : screen != null ? TweenGroup.Find(screen.SceneObject, name) : null,
            target = isShared ? screen : null,
            onComplete = on_complete,
            data = data,
            switchObject = item.canvas,
            switchFlag = is_open,
        };
        UpdateBlockers(need_update_blocker);
        instance.Play(request);
        UpdateNoRenderingCanvases();
        return true;
    }

    /// <summary>What was opened or closed at once, or given back, stays so, whatever still moves or waits for its turn.</summary>
    internal static void Forget(EngineObject obj)
    {
        if (!isValid)
            return;
        var requests = instance.requests;
        for (int i = 0; i < requests.Count; i++)
        {
            if (requests.datas[i].switchObject == obj)
                requests.datas[i].switchObject = null;
        }
    }

    public void Play(Request request)
    {
        requests.Add(request);
        if (requests.Count == 1 && !isCompleting)
            PlayFrontRequest();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Enabled = false;
        using var loan = Temporary.Borrow<TweenGroup>(out var groups);
        SceneObject.GetAll(groups);
        foreach (var group in groups)
        {
            group.Enabled = false;
            group.resetOnDisable = false;
            group.SetTargetObjectCheck(true);
            tweens.Add(group.groupName, group);
        }
    }

    /// <summary>A movement that cannot come to its end, since its screen is gone or it was cut short, holds nothing up.</summary>
    protected override void OnLateFrame()
    {
        if (requests.Count > 0 && !IsMoving(requests.Front.tweenGroup))
            OnCompleteRequest();
    }

    /// <summary>Shared movements let go of screens that may be destroyed.</summary>
    protected override void OnDisabled()
    {
        foreach (var entry in tweens.list)
        {
            if (!entry.value.isPlaying)
                entry.value.ClearTargetObject();
        }
    }

    private static void UpdateBlockers(bool isNeeded)
    {
        if (isNeeded && UISystemManager.isValid)
            UISystemManager.instance.UpdateBlockers(false);
    }

    private static void UpdateNoRenderingCanvases()
    {
        if (UISystemManager.isValid)
            UISystemManager.instance.UpdateNoRenderingCanvases();
    }

    private static bool IsMoving(TweenGroup? group) => group != null && group.IsActiveAndEnabled && group.isPlaying;

    private static void Switch(EngineObject? target, bool on)
    {
        if (target is SceneObject obj)
            obj.SetActive(on);
        else if (target is Component component)
            component.Enabled = on;
    }

    private void PlayFrontRequest()
    {
        var request = requests.Front;
        if (request.switchFlag)
            Switch(request.switchObject, true);
        if (request.tweenGroup != null)
            request.tweenGroup.Enabled = true;
        if (request.tweenGroup == null || !request.tweenGroup.IsActiveAndEnabled)
        {
            OnCompleteRequest();
            return;
        }

        // Its end is not the end of this request, and once it is over the screen stays as it then is.
        var group = request.tweenGroup;
        group.onComplete = null;
        group.resetOnDisable = false;
        if (group.isPlaying)
            group.FinishImmediate(true);
        if (request.target != null)
            group.SetupTargetObject(request.target);
        group.PlayTweens(_OnCompleteRequest);
        if (!Enabled)
        {
            Enabled = true;
            UISystemManager.UpdateSystemBlocker();
        }

        // Nobody sees what moves behind the fader; anything else must not show the old state for a frame.
        if (UISystemManager.isValid && UISystemManager.instance.isCovered)
            group.FinishImmediate(true);
        else
            group.UpdateImmediate();
    }

    private void OnCompleteRequest()
    {
        var request = requests.PopFront();
        if (!request.switchFlag)
            Switch(request.switchObject, false);
        CallBack(request);
        if (requests.Count > 0)
        {
            PlayFrontRequest();
            return;
        }

        Enabled = false;
        UISystemManager.UpdateSystemBlocker();
        UpdateNoRenderingCanvases();
    }

    /// <summary>What the callback asks for begins when this request is wholly done.</summary>
    private void CallBack(in Request request)
    {
        var outer = (currentRequest, isCompleting);
        (currentRequest, isCompleting) = (request, true);
        try
        {
            request.onComplete?.Invoke();
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }

        if (request.tweenGroup != null)
            request.tweenGroup.Enabled = false;
        (currentRequest, isCompleting) = outer;
    }

    public struct Request
    {
        /// <summary>The movement; without one all is done at once.</summary>
        public TweenGroup? tweenGroup;

        /// <summary>The screen that a shared movement is to move.</summary>
        public Component? target;

        public Action? onComplete;

        /// <summary>For the callback, which finds it in <see cref="currentRequest"/>.</summary>
        public object? data;

        /// <summary>An object or a component that is switched on before it opens, or off after it has closed.</summary>
        public EngineObject? switchObject;

        public bool switchFlag;
    }
}
