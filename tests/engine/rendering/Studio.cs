using System;
using System.Numerics;
using Engine.Testing;

namespace Engine.Tests.Rendering;

/// <summary>A host that draws at half the logical size, with a camera for canvases.</summary>
internal sealed class Studio : IDisposable
{
    internal Studio(int width = Screen.Width / 2, int height = Screen.Height / 2)
    {
        Host = new TestHost(width, height);
        Camera = AddCamera("UICamera", 0);
    }

    internal TestHost Host { get; }

    internal Camera Camera { get; }

    public void Dispose() => Host.Dispose();

    internal static Camera AddCamera(string name, float depth)
    {
        var camera = new SceneObject(name).Add<Camera>();
        camera.Orthographic = true;
        camera.Near = 0f;
        camera.Far = 10f;
        camera.Depth = depth;
        return camera;
    }

    internal Canvas AddCanvas(int order = 0)
    {
        var canvas = new SceneObject($"Canvas{order}", rect: true).Add<Canvas>();
        canvas.Camera = Camera;
        canvas.PlaneDistance = 5f;
        canvas.SortingOrder = order;
        return canvas;
    }

    /// <summary>Adds a graphic whose middle lies at this place, seen from the middle of its parent.</summary>
    internal static T Add<T>(Component parent, float x, float y, float width, float height, Color? color = null) where T : Graphic, new()
    {
        var graphic = new SceneObject(typeof(T).Name, parent.Transform, rect: true).Add<T>();
        graphic.RectTransform.AnchoredPosition = new Vector2(x, y);
        graphic.RectTransform.SizeDelta = new Vector2(width, height);
        graphic.Color = color ?? Color.White;
        return graphic;
    }

    /// <summary>Runs a frame and gives the colour at a logical place, seen from the middle of the screen.</summary>
    internal Color32 Look(float x, float y)
    {
        Host.Step();
        return Read(x, y);
    }

    /// <summary>The same without another frame.</summary>
    internal Color32 Read(float x, float y)
    {
        var picture = Host.ReadScreen();
        var point = (Screen.Size * 0.5f + new Vector2(x, y)) * Screen.PixelScale;
        return picture[(int)point.X, (int)point.Y];
    }
}
