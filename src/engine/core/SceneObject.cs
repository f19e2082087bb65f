using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// A thing in a scene: a name, a place in the tree and the components that make it what it is.
/// A template is a scene object outside every scene; none of its hooks runs.
/// </summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> components = new();
    private bool active = true;

    /// <summary>Creates an active object in the current scene, or below <paramref name="parent"/>.</summary>
    public SceneObject(string name = "", Transform? parent = null, bool rect = false)
        : this(name, rect)
    {
        if (parent != null)
        {
            Transform.SetParent(parent, false);
            Layer = parent.SceneObject.Layer;
            return;
        }

        Scenes.Current.Add(this);
        ActiveInScene = true;
    }

    private SceneObject(string name, bool rect)
    {
        Name = name;
        Transform = rect ? new RectTransform() : new Transform();
        Transform.Attach(this);
        components.Add(Transform);
    }

    public Transform Transform { get; private set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public int Layer { get; set; }

    /// <summary>The object's own switch.</summary>
    public bool Active => active;

    /// <summary>Whether the object and everything above it is active, in a scene.</summary>
    public bool ActiveInScene { get; private set; }

    /// <summary>The scene this object belongs to; none for a template.</summary>
    public Scene? Scene => Transform.Root.scene;

    public bool IsTemplate => Scene is null;

    public IReadOnlyList<Component> Components => components;

    /// <summary>The names from the root down to this object, joined by "/".</summary>
    public string Path => Transform.Parent is { } parent ? $"{parent.SceneObject.Path}/{Name}" : Name;

    /// <summary>A new object outside every scene.</summary>
    public static SceneObject CreateTemplate(string name, bool rect = false) => new(name, rect);

    /// <summary>The first active object at the path "a/b" in the loaded scenes.</summary>
    public static SceneObject? Find(string path)
    {
        foreach (var scene in Scenes.Loaded)
        {
            for (int i = 0; i < scene.RootCount; i++)
            {
                var root = scene.GetRoot(i);
                if (root == null || !root.ActiveInScene)
                    continue;
                if (FindAt(root, path) is { } found)
                    return found;
            }
        }

        return null;
    }

    public void SetActive(bool value)
    {
        if (active == value || IsGone)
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
    public void KeepAcrossScenes() => Scenes.Kept.Add(Transform.Root.SceneObject);

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component by the bare name of a registered class.</summary>
    public Component Add(string className) => Add(TypeRegistry.CreateComponent(className));

    public Component Add(Component component)
    {
        component.Attach(this);
        components.Add(component);
        component.Sync();
        return component;
    }

    public T? Get<T>() where T : class
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is T found && Exists(found))
                return found;
        }

        return null;
    }

    public void GetAll<T>(List<T> into) where T : class
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is T found && Exists(found))
                into.Add(found);
        }
    }

    /// <summary>Looks here first, then up the tree.</summary>
    public T? GetInParents<T>(bool includeInactive = false) where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
        {
            if ((includeInactive || at.SceneObject.active) && at.SceneObject.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Looks here first, then down the tree in hierarchy order.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (IsGone || (!includeInactive && !active))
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

    public void GetAllInChildren<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (IsGone || (!includeInactive && !active))
            return;
        GetAll(into);
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.GetAllInChildren(into, includeInactive);
    }

    /// <summary>Runs <see cref="Component.OnFrame"/> of this object's own active components at once.</summary>
    public void RunFrame()
    {
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.IsActiveAndEnabled || !component.hooks.Has(Hook.Frame))
                continue;
            try
            {
                if (!component.started)
                    component.Start();
                component.OnFrame();
            }
            catch (Exception error)
            {
                Log.Exception(error, component);
            }
        }
    }

    internal void Forget(Component component) => components.Remove(component);

    internal void CallHook(Hook hook, bool value = false)
    {
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.IsGone && component.WasCreated && component.hooks.Has(hook))
                component.Call(hook, value);
        }
    }

    internal void CallHookDeep(Hook hook, bool value = false)
    {
        CallHook(hook, value);
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.CallHookDeep(hook, value);
    }

    /// <summary>Takes up what a move in the tree or a switch has changed: first every state, then the hooks.</summary>
    internal void RefreshActivity()
    {
        bool parentActive = Transform.Parent is { } parent ? parent.SceneObject.ActiveInScene : Scene is not null;
        if (MarkActivity(parentActive))
            SyncComponents();
    }

    /// <summary>Wakes a tree that was put together while no hook could run.</summary>
    internal void SyncComponents()
    {
        for (int i = 0; i < components.Count; i++)
            components[i].Sync();
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.SyncComponents();
    }

    internal override void Doom()
    {
        MarkDoomed();
        Graveyard.Add(this);
    }

    internal override void Bury()
    {
        if (life != Life.Doomed)
            return;
        BeginFarewell();
        SwitchOffComponents();
        SayFarewell();
        Transform.Detach();
    }

    private static SceneObject? FindAt(SceneObject root, string path)
    {
        if (path == root.Name)
            return root;
        if (!path.StartsWith(root.Name, StringComparison.Ordinal) || path.Length <= root.Name.Length || path[root.Name.Length] != '/')
            return null;
        return root.Transform.Find(path[(root.Name.Length + 1)..]) is { } found && found.SceneObject.ActiveInScene ? found.SceneObject : null;
    }

    private bool MarkActivity(bool parentActive)
    {
        bool now = active && parentActive;
        if (now == ActiveInScene)
            return false;
        ActiveInScene = now;
        if (!now)
        {
            foreach (var component in components)
                Routines.StopAll(component);
        }

        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.MarkActivity(now);
        return true;
    }

    private void MarkDoomed()
    {
        if (life != Life.Alive)
            return;
        life = Life.Doomed;
        foreach (var component in components)
        {
            if (component.life != Life.Alive)
                continue;
            component.life = Life.Doomed;
            component.Silence();
        }

        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.MarkDoomed();
    }

    private void BeginFarewell()
    {
        life = Life.Leaving;
        foreach (var component in components)
        {
            if (component.life == Life.Doomed)
                component.life = Life.Leaving;
        }

        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.BeginFarewell();
    }

    private void SwitchOffComponents()
    {
        for (int i = 0; i < components.Count; i++)
            components[i].SwitchOffForGood();
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.SwitchOffComponents();
    }

    private void SayFarewell()
    {
        for (int i = 0; i < components.Count; i++)
            components[i].SayFarewell();
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.SayFarewell();
        ActiveInScene = false;
        life = Life.Dead;
    }
}
