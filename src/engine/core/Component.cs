using System;
using System.Collections;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// A part of a <see cref="SceneObject"/>. Override the hooks you need; only those are called.
/// </summary>
public abstract class Component : EngineObject
{
    internal readonly Hooks hooks;
    internal int fixedSlot = -1;
    internal int frameSlot = -1;
    internal int lateSlot = -1;
    internal bool started;
    internal List<Routine>? routines;

    private SceneObject owner = null!;
    private bool enabled = true;
    private bool created;
    private bool waking;
    private bool on;

    protected Component()
    {
        hooks = Hooks.Of(GetType());
    }

    public SceneObject SceneObject => owner;

    public Transform Transform => owner.Transform;

    /// <summary>The transform of an object that lies on a canvas.</summary>
    public RectTransform RectTransform => (RectTransform)owner.Transform;

    public override string Name
    {
        get => owner.Name;
        set => owner.Name = value;
    }

    /// <summary>The component's own switch.</summary>
    [Authored]
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            Sync();
        }
    }

    /// <summary>Whether the component is switched on and its object is active in the scene.</summary>
    public bool IsActiveAndEnabled => on && !IsGone;

    internal bool WasCreated => created;

    public T? Get<T>() where T : class => owner.Get<T>();

    public T? GetInParents<T>(bool includeInactive = false) where T : class => owner.GetInParents<T>(includeInactive);

    public T? GetInChildren<T>(bool includeInactive = false) where T : class => owner.GetInChildren<T>(includeInactive);

    /// <summary>
    /// Runs the first segment inside this call and the rest frame by frame, until it ends, is stopped,
    /// the component is destroyed or its object is switched off.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(this, steps);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>
    /// Inside the call that made the component, once all authored fields are set; on an inactive object when it first wakes.
    /// </summary>
    protected internal virtual void OnCreated()
    {
    }

    protected internal virtual void OnEnabled()
    {
    }

    protected internal virtual void OnDisabled()
    {
    }

    /// <summary>Once, before the first frame hook.</summary>
    protected internal virtual void OnStarted()
    {
    }

    protected internal virtual void OnFixedFrame()
    {
    }

    protected internal virtual void OnFrame()
    {
    }

    protected internal virtual void OnLateFrame()
    {
    }

    /// <summary>At the end of the frame in which it was destroyed, if it ever woke.</summary>
    protected internal virtual void OnDestroyed()
    {
    }

    /// <summary>The window was minimised or hidden, or came back.</summary>
    protected internal virtual void OnPaused(bool paused)
    {
    }

    protected internal virtual void OnFocused(bool focused)
    {
    }

    protected internal virtual void OnQuit()
    {
    }

    /// <summary>A scene has replaced the current one.</summary>
    protected internal virtual void OnSceneLoaded()
    {
    }

    protected internal virtual void OnParentChanged()
    {
    }

    /// <summary>The rectangle of this object's <see cref="Engine.RectTransform"/> has a new size or pivot.</summary>
    protected internal virtual void OnRectChanged()
    {
    }

    /// <summary>A camera is about to draw a renderer of this object.</summary>
    protected internal virtual void OnBeforeDraw(Camera camera)
    {
    }

    /// <summary>A collider came to touch one of this object, and at least one of the two is a trigger.</summary>
    protected internal virtual void OnTriggerEntered(Collider other)
    {
    }

    /// <summary>
    /// After each step of this object's <see cref="Animator"/>. Where it is overridden, the animator leaves the object's place alone
    /// and only tells how far it would have moved it.
    /// </summary>
    protected internal virtual void OnAnimatorMove()
    {
    }

    protected internal virtual void OnCanvasChanged()
    {
    }

    protected internal virtual void OnCanvasGroupChanged()
    {
    }

    /// <summary>
    /// For the engine's own lists: called when the component begins or ends to take part, before the hooks.
    /// It ends at once when the component is destroyed, while the hooks wait for the end of the frame.
    /// </summary>
    internal virtual void OnSwitched(bool nowOn)
    {
    }

    internal void Attach(SceneObject newOwner) => owner = newOwner;

    /// <summary>Brings the component's state in line with its object and its own switch, calling what is due.</summary>
    internal void Sync()
    {
        if (waking || life != Life.Alive || owner is null)
            return;
        if (!created)
        {
            if (!owner.ActiveInScene)
                return;
            created = true;
            if (hooks.Has(Hook.Created))
            {
                waking = true;
                Call(Hook.Created);
                waking = false;
                if (life != Life.Alive)
                    return;
            }
        }

        bool wanted = enabled && owner.ActiveInScene;
        if (wanted == on)
            return;
        on = wanted;
        OnSwitched(wanted);
        if (wanted)
            FrameLists.Add(this);
        else
            FrameLists.Remove(this);
        var hook = wanted ? Hook.Enabled : Hook.Disabled;
        if (hooks.Has(hook))
            Call(hook);
    }

    internal void Start()
    {
        started = true;
        if (hooks.Has(Hook.Started))
            Call(Hook.Started);
    }

    internal override bool Doom()
    {
        if (!base.Doom())
            return false;
        owner.Forget(this);
        Silence();
        return true;
    }

    /// <summary>Takes a doomed component out of the frame; its last hooks come later.</summary>
    internal void Silence()
    {
        if (on)
        {
            FrameLists.Remove(this);
            OnSwitched(false);
        }

        Routines.StopAll(this);
    }

    internal override void Bury()
    {
        if (life != Life.Doomed)
            return;
        life = Life.Leaving;
        SwitchOffForGood();
        SayFarewell();
    }

    internal void SwitchOffForGood()
    {
        if (!on)
            return;
        on = false;
        if (hooks.Has(Hook.Disabled))
            Call(Hook.Disabled);
    }

    internal void SayFarewell()
    {
        if (created && hooks.Has(Hook.Destroyed))
            Call(Hook.Destroyed);
        life = Life.Dead;
        Release();
    }

    /// <summary>Calls one hook; an exception is logged with the object's path and goes no further.</summary>
    internal void Call(Hook hook, bool value = false)
    {
        try
        {
            switch (hook)
            {
                case Hook.Created: OnCreated(); break;
                case Hook.Enabled: OnEnabled(); break;
                case Hook.Disabled: OnDisabled(); break;
                case Hook.Started: OnStarted(); break;
                case Hook.Destroyed: OnDestroyed(); break;
                case Hook.Paused: OnPaused(value); break;
                case Hook.Focused: OnFocused(value); break;
                case Hook.Quit: OnQuit(); break;
                case Hook.SceneLoaded: OnSceneLoaded(); break;
                case Hook.ParentChanged: OnParentChanged(); break;
                case Hook.RectChanged: OnRectChanged(); break;
                case Hook.CanvasChanged: OnCanvasChanged(); break;
                case Hook.CanvasGroupChanged: OnCanvasGroupChanged(); break;
                case Hook.AnimatorMove: OnAnimatorMove(); break;
                default: throw new ArgumentOutOfRangeException(nameof(hook), hook, "This hook is called by the frame.");
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    internal void CallTriggerEntered(Collider other)
    {
        try
        {
            OnTriggerEntered(other);
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }
}
