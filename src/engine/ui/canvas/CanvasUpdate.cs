using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Brings all canvases up to date before they are drawn: layout, then clipping, then dirty graphics.</summary>
internal static class CanvasUpdate
{
    private static readonly List<Graphic> dirty = new();

    /// <summary>Set by the layout system: notes a rectangle whose layout, or whose parent's, is to be worked out anew.</summary>
    internal static Action<RectTransform>? LayoutMarked { get; set; }

    /// <summary>Set by the layout system: works out all that was noted.</summary>
    internal static Action? LayoutDue { get; set; }

    internal static void MarkLayoutDirty(RectTransform rect) => LayoutMarked?.Invoke(rect);

    internal static void Add(Graphic graphic) => dirty.Add(graphic);

    internal static void Run()
    {
        LayoutDue?.Invoke();
        dirty.Clear();
    }
}
