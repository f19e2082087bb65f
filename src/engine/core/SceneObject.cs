using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// A thing in a scene: a name, a place in the tree and the components that make it what it is.
/// A template is a scene object outside every scene; none of its hooks runs.
/// </summary>
public sealed class SceneObject : EngineObject
{
    // The transform is always the first.
    private readonly List<Component> components = new();
    private bool active = true;
    private bool activeInTree = true;
    private bool live;

    /// <summary>Creates an active object in the current scene, or below <paramref name="parent"/>.</summary>
    public SceneObject(string name = "", Transform? parent = null, bool rect = false)
        : this(name, rect)
    {
        if (parent != null)
            Layer = parent.SceneObject.Layer;
        Place(parent);
    }

    private SceneObject(string name, bool rect)
    {
        Name = name;
        Transform = rect ? new RectTransform() : new Transform();
        Transform.Attach(this);
        components.Add(Transform);
    }

    public Transform Transform { get; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public int Layer { get; set; }

    /// <summary>The object's own switch.</summary>
    public bool Active => active;

    /// <summary>Whether the object and everything above it is active, in a scene.</summary>
    public bool ActiveInScene => live && activeInTree;

    /// <summary>The scene this object belongs to; none for a template.</summary>
    public Scene? Scene => Transform.Root.scene;

    public bool IsTemplate => !live;

    public IReadOnlyList<Component> Components => components;

    /// <summary>The names from the root down to this object, joined by "/".</summary>
    public string Path => Transform.Parent is { } parent ? $"{parent.SceneObject.Path}/{Name}" : Name;

    /// <summary>A new object outside every scene.</summary>
    public static SceneObject CreateTemplate(string name, bool rect = false) => new(name, rect);

    /// <summary>
    /// The first object with this name, or at the path "a/b" with "a" anywhere in the loaded scenes.
    /// Inactive objects are not found.
    /// </summary>
    public static SceneObject? Find(string path)
    {
        foreach (var scene in Scenes.Loaded)
        {
            for (int i = 0; i < scene.RootCount; i++)
            {
                if (scene.GetRoot(i).Transform.FindActive(path) is { } found)
                    return found.SceneObject;
            }
        }

        return null;
    }

    public void SetActive(bool value)
    {
        if (active == value || life != Life.Alive)
            return;
        active = value;
        RefreshActivity();
    }

    public void SetLayerDeep(int layer)
    {
        Layer = layer;
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.SetLayerDeep(layer);
    }

    /// <summary>Keeps the object's whole tree when scenes are replaced.</summary>
    public void KeepAcrossScenes()
    {
        if (live && life == Life.Alive)
            Scenes.Kept.Add(Transform.Root.SceneObject);
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component that belongs to no object yet.</summary>
    public Component Add(Component component)
    {
        if (life is Life.Doomed or Life.Dead)
            throw new InvalidOperationException($"{component.GetType().Name} cannot be added to {Path}, which is destroyed.");
        if (component is Transform || component.SceneObject is not null)
            throw new InvalidOperationException($"{component.GetType().Name} cannot be added to {Path}: it has an object of its own.");
        Hold(component);
        component.Sync();
        return component;
    }

    public T? Get<T>() where T : class
    {
        if (IsGone)
            return null;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is T found)
                return found;
        }

        return null;
    }

    public void GetAll<T>(List<T> into) where T : class
    {
        if (IsGone)
            return;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is T found)
                into.Add(found);
        }
    }

    /// <summary>Looks here first, then up the tree.</summary>
    public T? GetInParents<T>(bool includeInactive = false) where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
        {
            if ((includeInactive || at.SceneObject.activeInTree) && at.SceneObject.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Looks here first, then down the tree in hierarchy order.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !activeInTree)
            return null;
        if (Get<T>() is { } own)
            return own;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i).SceneObject.GetInChildren<T>(includeInactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Adds to the list what is found here and below, in hierarchy order.</summary>
    public void GetAllInChildren<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !activeInTree)
            return;
        GetAll(into);
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.GetAllInChildren(into, includeInactive);
    }

    public override bool Restore()
    {
        using var all = new Gathered();
        GetAllInChildren(all.List, true);
        bool isWhole = true;
        foreach (var component in all.List)
            isWhole &= component.Restore();
        return isWhole;
    }

    /// <summary>Runs <see cref="Component.OnFrame"/> of this object's own active components at once.</summary>
    public void RunFrame()
    {
        using var own = new Gathered();
        own.List.AddRange(components);
        foreach (var component in own.List)
        {
            if (!component.IsActiveAndEnabled || !component.hooks.Has(Hook.Frame))
                continue;
            try
            {
                if (!component.started)
                    component.Start();
                if (component.IsActiveAndEnabled)
                    component.OnFrame();
            }
            catch (Exception error)
            {
                Log.Exception(error, component);
            }
        }
    }

    /// <summary>Creates an object that belongs nowhere yet, for a tree that is put together before it wakes.</summary>
    internal static SceneObject CreateLoose(string name, bool rect) => new(name, rect);

    /// <summary>Puts a finished tree into the current scene or below a parent, and wakes it where that is live.</summary>
    internal void Place(Transform? parent)
    {
        if (parent != null)
            parent.Adopt(Transform);
        else
            Scenes.Current.Add(this);
        Transform.OnPlaced();
        RefreshActivity();
    }

    /// <summary>Takes up a component without waking it.</summary>
    internal void Hold(Component component)
    {
        component.Attach(this);
        components.Add(component);
    }

    /// <summary>Grows whenever the object comes into the active scene.</summary>
    internal int Activation { get; private set; }

    internal void Forget(Component component) => components.Remove(component);

    /// <summary>Sets the switch of an object that does not live yet, below another such object or none.</summary>
    internal void Prepare(bool isActive, SceneObject? above)
    {
        active = isActive;
        activeInTree = isActive && (above is null || above.activeInTree);
    }

    internal void CallHook(Hook hook, bool value = false)
    {
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.hooks.Has(hook) || !component.WasCreated)
                continue;
            component.Call(hook, value);
            // The hook may have taken components away.
            if (i >= components.Count || !ReferenceEquals(components[i], component))
                i--;
        }
    }

    internal void CallHookDeep(Hook hook, bool value = false)
    {
        using var all = new Gathered();
        Gather(all.List, hook);
        foreach (var component in all.List)
        {
            if (component.WasCreated && !component.IsGone)
                component.Call(hook, value);
        }
    }

    /// <summary>Takes up what a move in the tree or a switch has changed: first every state, then the hooks.</summary>
    internal void RefreshActivity()
    {
        if (!MarkActivity())
            return;
        using var all = new Gathered();
        Gather(all.List);
        Sync(all.List);
    }

    /// <summary>Wakes the roots of a new scene as one: in its first hook each finds all the others.</summary>
    internal static void Wake(IReadOnlyList<SceneObject> roots)
    {
        using var all = new Gathered();
        foreach (var root in roots)
            root.MarkActivity();
        foreach (var root in roots)
            root.Gather(all.List);
        Sync(all.List);
    }

    internal override bool Doom()
    {
        if (life != Life.Alive)
            return false;
        Transform.LeaveSiblings();
        using var all = new Gathered();
        Enter(Life.Doomed, all.List);
        foreach (var component in all.List)
            component.Silence();
        return true;
    }

    internal override void Bury()
    {
        if (life != Life.Doomed)
            return;
        using var all = new Gathered();
        Enter(Life.Leaving, all.List);
        foreach (var component in all.List)
            component.SwitchOffForGood();
        foreach (var component in all.List)
            component.SayFarewell();
        End();
        Transform.Forget();
    }

    /// <summary>Lists the components here and below that have the hook, in hierarchy order.</summary>
    private void Gather(List<Component> into, Hook hook = Hook.None)
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (hook == Hook.None || components[i].hooks.Has(hook))
                into.Add(components[i]);
        }

        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.Gather(into, hook);
    }

    private static void Sync(List<Component> components)
    {
        foreach (var component in components)
        {
            if (!component.SceneObject.ActiveInScene)
                Routines.StopAll(component);
        }

        foreach (var component in components)
            component.Sync();
    }

    private bool MarkActivity()
    {
        var above = Transform.Parent?.SceneObject;
        return above is null ? MarkActivity(Transform.scene is not null, true) : MarkActivity(above.live, above.activeInTree);
    }

    private bool MarkActivity(bool nowLive, bool aboveActive)
    {
        bool nowActive = active && aboveActive;
        if (nowLive == live && nowActive == activeInTree)
            return false;
        live = nowLive;
        activeInTree = nowActive;
        if (ActiveInScene)
            Activation++;
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.MarkActivity(nowLive, nowActive);
        return true;
    }

    /// <summary>Begins a stage of life for all from here down, and writes down the components.</summary>
    private void Enter(Life stage, List<Component> into)
    {
        life = stage;
        foreach (var component in components)
            component.life = stage;
        into.AddRange(components);
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.Enter(stage, into);
    }

    private void End()
    {
        life = Life.Dead;
        live = false;
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.End();
    }
}
