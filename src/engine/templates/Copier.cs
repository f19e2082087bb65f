/*
 * Copying a tree takes three walks over the original: Build makes the objects and components and
 * notes each copy in its original's twin, Fill copies the authored fields, and Part clears the
 * twins. Fill goes through AuthoredClass, whose copiers call back into CopyReference and
 * CopyValue. Because the twins sit on the originals themselves, one tree must not be copied by two
 * callers at once. A copied tree is placed and woken only after its twins are gone.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Makes live copies of templates, objects and assets. Every original holds its copy while the tree is being built,
/// so that references inside the copy lead into the copy.
/// </summary>
internal static class Copier
{
    internal static T Copy<T>(T original, Transform? parent) where T : EngineObject
    {
        if (original == null)
            throw new ArgumentNullException(nameof(original), "What is to be copied does not exist.");
        // For a component the whole tree of its object is copied, and the caller gets the matching
        // component in that copy.
        EngineObject copy = original switch
        {
            SceneObject tree => CopyTree(tree, tree),
            Component component => CopyTree(component.SceneObject, component),
            _ => original.CopyAsset(),
        };
        var root = copy as SceneObject ?? (copy as Component)?.SceneObject;
        root?.Place(parent);
        return (T)copy;
    }

    /// <summary>
    /// What has no twin, being outside the tree that is copied, is returned as it is, so original
    /// and copy then share it.
    /// </summary>
    [return: NotNullIfNotNull(nameof(value))]
    internal static T? CopyReference<T>(T? value) where T : EngineObject =>
        value is { twin: { } copy } ? Unsafe.As<T>(copy) : value;

    internal static T CopyValue<T>(T value) => ValueCopier<T>.Copy(value);

    /// <summary>Copies all that lies below a template into a scene.</summary>
    internal static void CopyInto(Scene scene, SceneObject template)
    {
        var holder = (SceneObject)CopyTree(template, template);
        // Gathered before any is moved, so that the loop below does not depend on the holder's
        // list of children.
        var roots = new SceneObject[holder.Transform.ChildCount];
        for (int i = 0; i < roots.Length; i++)
            roots[i] = holder.Transform.GetChild(i).SceneObject;
        foreach (var root in roots)
        {
            root.Transform.Forget();
            scene.Add(root);
            root.Transform.OnPlaced();
        }

        SceneObject.Wake(roots);
    }

    /// <summary>Copies a tree that does not live yet, and gives the copy of what was asked for: its root or a component of it.</summary>
    private static EngineObject CopyTree(SceneObject original, EngineObject asked)
    {
        try
        {
            Build(original, null);
            Fill(original);
            return asked.twin!;
        }
        finally
        {
            // Also after a failure: a twin left behind would lead later copies into this one.
            Part(original);
        }
    }

    private static SceneObject Build(SceneObject original, SceneObject? above)
    {
        var copy = SceneObject.CreateLoose(original.Name, original.Transform is RectTransform);
        copy.Layer = original.Layer;
        copy.Prepare(original.Active, above);
        original.twin = copy;
        var components = original.Components;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (i == 0)
            {
                // The first component is the transform, which the new object already has, so it is
                // only linked and not created.
                component.twin = copy.Transform;
                continue;
            }

            var twin = (Component)TypeRegistry.Create(component.GetType());
            component.twin = twin;
            copy.Hold(twin);
        }

        copy.Transform.CopyPlace(original.Transform);
        for (int i = 0; i < original.Transform.ChildCount; i++)
            copy.Transform.Adopt(Build(original.Transform.GetChild(i).SceneObject, copy).Transform);
        return copy;
    }

    private static void Fill(SceneObject original)
    {
        var components = original.Components;
        // Starts at 1, since Build has already copied the transform's place.
        for (int i = 1; i < components.Count; i++)
            AuthoredClass.Of(components[i].GetType()).Copy(components[i], components[i].twin!);
        for (int i = 0; i < original.Transform.ChildCount; i++)
            Fill(original.Transform.GetChild(i).SceneObject);
    }

    private static void Part(SceneObject original)
    {
        original.twin = null;
        var components = original.Components;
        for (int i = 0; i < components.Count; i++)
            components[i].twin = null;
        for (int i = 0; i < original.Transform.ChildCount; i++)
            Part(original.Transform.GetChild(i).SceneObject);
    }
}
