using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A set of object trees that are loaded and dropped together.</summary>
public sealed class Scene
{
    // Last hooks that always make something new must not hold up the end for ever.
    private const int MostFarewells = 8;

    private readonly List<SceneObject> roots = new();

    internal Scene(string name)
    {
        Name = name;
    }

    public string Name { get; }

    /// <summary>The light that comes from everywhere, and the fog. They are drawn as long as this scene is the current one.</summary>
    public Atmosphere Atmosphere { get; set; } = Atmosphere.Plain;

    public int RootCount => roots.Count;

    public SceneObject GetRoot(int index) => roots[index];

    public override string ToString() => $"{Name} ({RootCount} roots)";

    /// <summary>Takes up a root object, out of its former scene if it had one.</summary>
    internal void Add(SceneObject root)
    {
        if (root.Transform.scene == this)
            return;
        root.Transform.scene?.Remove(root);
        root.Transform.scene = this;
        roots.Add(root);
    }

    internal void Remove(SceneObject root) => roots.Remove(root);

    internal int IndexOf(SceneObject root) => roots.IndexOf(root);

    internal void Move(SceneObject root, int index)
    {
        roots.Remove(root);
        roots.Insert(Math.Clamp(index, 0, roots.Count), root);
    }

    internal void CallHook(Hook hook, bool value = false)
    {
        foreach (var root in roots.ToArray())
        {
            if (root.ActiveInScene)
                root.CallHookDeep(hook, value);
        }
    }

    /// <summary>Destroys everything with its hooks, also what these still make here.</summary>
    internal void DestroyAllNow()
    {
        for (int i = 0; i < MostFarewells && roots.Count > 0; i++)
        {
            foreach (var root in roots.ToArray())
                EngineObject.DestroyNow(root);
        }
    }
}
