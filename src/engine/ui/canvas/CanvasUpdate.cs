using System.Collections.Generic;

namespace Engine;

/// <summary>Brings all canvases up to date before they are drawn: layout, then clipping, then dirty graphics.</summary>
internal static class CanvasUpdate
{
    /// <summary>A graphic may make others dirty while it is built, such as texts whose font needs more room.</summary>
    private const int MostRounds = 4;

    private static List<Graphic> dirty = new();
    private static List<Graphic> building = new();

    internal static void Add(Graphic graphic) => dirty.Add(graphic);

    internal static void Run()
    {
        var canvases = Canvas.Active;
        for (int i = 0; i < canvases.Count; i++)
            canvases[i].Place();
        Layout.Run();
        for (int i = 0; i < canvases.Count; i++)
            canvases[i].Root.GatherIfStale();
        RectMask.ClipAll();
        for (int round = 0; round < MostRounds && dirty.Count > 0; round++)
        {
            (dirty, building) = (building, dirty);
            foreach (var graphic in building)
                graphic.Rebuild();
            building.Clear();
        }
    }

    internal static void Reset()
    {
        dirty.Clear();
        building.Clear();
        Layout.Reset();
        Text.DefaultFont = null;
    }
}
