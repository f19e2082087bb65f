using System.Collections.Generic;
using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Draws the frame: brings the canvases up to date, then lets each camera draw, the lowest depth first.
/// When nothing that is seen has changed, the last picture stays.
/// </summary>
internal static class Drawing
{
    private static readonly List<Camera> cameras = new();
    private static Window? window;
    private static bool isStale;

    /// <summary>Whether the last frame has drawn a new picture, which the window is to show.</summary>
    internal static bool HasNewPicture { get; private set; }

    internal static void Open(Window target)
    {
        window = target;
        isStale = true;
        Gpu.Open();
        Screen.Fit(window.PixelSize);
    }

    /// <summary>
    /// Something has changed that pictures may show: the content of a texture or material, who draws, or what was destroyed.
    /// Cameras and canvases notice by themselves that they moved.
    /// </summary>
    internal static void MarkStale() => isStale = true;

    /// <summary>Lists what pictures depend on, for as long as it is switched on.</summary>
    internal static void TakePart<T>(List<T> active, T part, bool nowOn)
    {
        if (nowOn)
            active.Add(part);
        else
            active.Remove(part);
        MarkStale();
    }

    /// <summary>Frames that follow one another without a pause are not all shown; their canvases are kept up to date.</summary>
    internal static void Run(bool isShown)
    {
        HasNewPicture = false;
        if (window is not null && Screen.Fit(window.PixelSize))
            isStale = true;
        Canvas.UpdateAll();
        if (!Gpu.IsOpen || !isShown)
            return;
        Gpu.FreeDiscarded();
        TemporaryTextures.Trim();
        if (!FindChanges())
            return;
        PixelBudget.BeginPicture();
        DrawCameras();
        HasNewPicture = true;

        // What the cameras' own commands have set is no news.
        isStale = false;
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
        Shader.Reset();
        Gpu.Close();
        window = null;
        // Without a window, one pixel is one of the screen's.
        Screen.Fit(Screen.Size);
    }

    /// <summary>Renderers in the world move, and shaders may follow the time: both are always drawn anew.</summary>
    private static bool FindChanges()
    {
        bool found = isStale || Painter.FollowsTime || Renderer.Active.Count > 0;
        foreach (var canvas in Canvas.Active)
            found |= canvas.TakeChanges();
        for (int i = 0; i < Camera.Active.Count; i++)
            found |= Camera.Active[i].TakeChanges();
        return found;
    }

    private static void DrawCameras()
    {
        Painter.DrawCount = 0;
        Painter.FollowsTime = false;
        if (window is not null && window.PixelSize != Screen.Viewport.Size)
            Painter.ClearWindow();

        cameras.AddRange(Camera.Active);
        cameras.Sort(static (left, right) => left.Depth != right.Depth
            ? left.Depth.CompareTo(right.Depth) : left.InstanceId.CompareTo(right.InstanceId));
        foreach (var camera in cameras)
        {
            if (camera.IsActiveAndEnabled && !camera.IsCovered)
                camera.DrawFrame();
        }

        cameras.Clear();
        ReportRefusals();
    }

    [Conditional("DEBUG")]
    private static void ReportRefusals()
    {
        var refusal = Gpu.Gl.GetError();
        if (refusal != GLEnum.NoError)
            Log.Error($"The graphics driver refused a call: {refusal}.");
    }
}
