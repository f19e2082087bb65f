using System.Collections.Generic;

namespace Engine;

/// <summary>Draws the frame: brings the canvases up to date, then lets each camera draw, the lowest depth first.</summary>
internal static class Drawing
{
    private static readonly List<Camera> cameras = new();
    private static Window? window;

    internal static void Open(Window target)
    {
        window = target;
        Gpu.Open();
        Screen.Fit(window.PixelSize);
    }

    /// <summary>Frames that follow one another without a pause are not all shown; their canvases are kept up to date.</summary>
    internal static void Run(bool isShown)
    {
        if (window is not null)
            Screen.Fit(window.PixelSize);
        Canvas.UpdateAll();
        if (!Gpu.IsOpen || !isShown)
            return;
        Gpu.FreeDiscarded();
        TemporaryTextures.Trim();
        Painter.DrawCount = 0;
        if (window is not null && window.PixelSize != Screen.Viewport.Size)
            Painter.ClearWindow();

        cameras.AddRange(Camera.Active);
        cameras.Sort(static (left, right) => left.Depth != right.Depth ? left.Depth.CompareTo(right.Depth) : left.InstanceId.CompareTo(right.InstanceId));
        foreach (var camera in cameras)
        {
            if (camera.IsActiveAndEnabled)
                camera.Draw();
        }

        cameras.Clear();
    }

    /// <summary>What the last frame has drawn on the screen, at real pixels.</summary>
    internal static Picture ReadScreen()
    {
        Painter.SetTarget(default);
        return Painter.Read(Screen.Viewport);
    }

    internal static void Close()
    {
        TemporaryTextures.Trim(all: true);
        Gpu.Close();
        window = null;
    }
}
