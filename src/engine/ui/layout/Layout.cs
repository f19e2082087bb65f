using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Works out the rectangles below layout groups and content fitters, once a frame and only where something changed:
/// widths first, from the inside out and back, then heights, which may depend on them.
/// </summary>
public static class Layout
{
    // A layout that still changes after this many rounds would change for ever.
    private const int MostRounds = 10;

    private static List<RectTransform> marked = new();
    private static List<RectTransform> running = new();

    /// <summary>Has the layout that this rectangle takes part in worked out before the next picture.</summary>
    public static void MarkDirty(RectTransform rect)
    {
        bool takesPart = IsController(rect);
        var root = rect;
        while (root.Parent is RectTransform parent && FindGroup(parent) != null)
        {
            root = parent;
            takesPart = true;
        }

        if (takesPart && !marked.Contains(root))
            marked.Add(root);
    }

    /// <summary>Works out the layout of everything below a rectangle at once.</summary>
    public static void Rebuild(RectTransform root)
    {
        for (int axis = 0; axis < 2; axis++)
        {
            Measure(root, axis);
            Arrange(root, axis);
        }
    }

    internal static LayoutGroup? FindGroup(RectTransform rect) =>
        rect.SceneObject.Get<LayoutGroup>() is { IsActiveAndEnabled: true } group ? group : null;

    private static bool IsController(RectTransform rect) =>
        FindGroup(rect) != null || rect.SceneObject.Get<ContentSizeFitter>() is { IsActiveAndEnabled: true };

    internal static void Run()
    {
        for (int round = 0; marked.Count > 0 && round < MostRounds; round++)
        {
            (running, marked) = (marked, running);
            foreach (var root in running)
            {
                if (root != null && root.SceneObject.ActiveInScene)
                    Rebuild(root);
            }

            running.Clear();
        }

        marked.Clear();
    }

    internal static void Reset() => marked.Clear();

    private static void Measure(RectTransform rect, int axis)
    {
        for (int i = 0; i < rect.ChildCount; i++)
        {
            if (rect.GetChild(i) is RectTransform { SceneObject.Active: true } child)
                Measure(child, axis);
        }

        if (FindGroup(rect) is { } group)
            group.Measure(axis);
    }

    private static void Arrange(RectTransform rect, int axis)
    {
        if (rect.SceneObject.Get<ContentSizeFitter>() is { IsActiveAndEnabled: true } fitter)
            fitter.Fit(axis);
        if (FindGroup(rect) is { } group)
            group.Arrange(axis);
        for (int i = 0; i < rect.ChildCount; i++)
        {
            if (rect.GetChild(i) is RectTransform { SceneObject.Active: true } child)
                Arrange(child, axis);
        }
    }
}
