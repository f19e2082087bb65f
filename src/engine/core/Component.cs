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

    public void StopAllRoutines() => Routines.StopAll(this);

    protected internal virtual void OnCreated()
    {
    }

    protected internal virtual void OnEnabled()
    {
    }

    protected internal virtual void OnDisabled()
    {
    }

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

    /// <summary>The rectangle of this object's <see cref="Engine.RectTransform"/> has a new size.</summary>
    protected internal virtual void OnRectChanged()
    {
    }

    protected internal virtual void OnCanvasChanged()
    {
    }

    protected internal virtual void OnCanvasGroupChanged()
    {
    }

    /// <summary>Called by the engine when the component begins or ends to take part, before the hooks.</summary>
    internal virtual void OnSwitched(bool nowOn)
    {
    }

    internal void Attach(SceneObject newOwner) => owner = newOwner;

    /// <summary>Brings the component's state in line with its object and its own switch, calling what is due.</summary>
    internal void Sync()
    {
        if (waking || owner is null || owner.IsTemplate)
            return;
        if (!created)
        {
            if (!IsMeantToLive())
                return;
            created = true;
            waking = true;
            if (hooks.Has(Hook.Created))
                Call(Hook.Created);
            waking = false;
        }

        bool wanted = enabled && IsMeantToLive();
        if (wanted == on)
            return;
        on = wanted;
        Switch(wanted);
    }

    internal void Start()
    {
        started = true;
        if (hooks.Has(Hook.Started))
            Call(Hook.Started);
    }

    /// <summary>Takes the component out of the frame; its last hooks come later.</summary>
    internal void Silence()
    {
        FrameLists.Remove(this);
        Routines.StopAll(this);
    }

    internal override void Doom()
    {
        life = Life.Doomed;
        Silence();
        Graveyard.Add(this);
    }

    internal override void Bury()
    {
        if (life != Life.Doomed)
            return;
        life = Life.Leaving;
        SwitchOffForGood();
        SayFarewell();
        owner.Forget(this);
    }

    internal void SwitchOffForGood()
    {
        if (!on)
            return;
        on = false;
        Switch(false);
    }

    internal void SayFarewell()
    {
        if (created && hooks.Has(Hook.Destroyed))
            Call(Hook.Destroyed);
        life = Life.Dead;
        OnReleased();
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
                default: throw new ArgumentOutOfRangeException(nameof(hook), hook, "This hook is called by the frame.");
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    private bool IsMeantToLive() => life == Life.Alive && owner.ActiveInScene;

    private void Switch(bool nowOn)
    {
        OnSwitched(nowOn);
        if (nowOn)
        {
            FrameLists.Add(this);
            if (hooks.Has(Hook.Enabled))
                Call(Hook.Enabled);
            return;
        }

        FrameLists.Remove(this);
        if (hooks.Has(Hook.Disabled))
            Call(Hook.Disabled);
    }
}
