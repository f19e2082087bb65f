using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// What cameras without a target draw to. Its logical size never changes; the picture fills the window at real pixels,
/// with bars where the shapes differ. Points are logical, from the lower left.
/// </summary>
public static class Screen
{
    public const int Width = 1704;
    public const int Height = 960;

    public static Vector2 Size => new(Width, Height);

    /// <summary>The part of the screen that no bar, notch or rounded corner of the device hides.</summary>
    public static Rect SafeArea => new(0f, 0f, Width, Height);

    /// <summary>Where the picture lies in the window, in real pixels from the lower left.</summary>
    public static Rect Viewport { get; private set; } = new(0f, 0f, Width, Height);

    /// <summary>Real pixels for each logical one.</summary>
    public static float PixelScale => Viewport.Width / Width;

    /// <summary>Turns a place in the window, from its upper left and as a share of its size, into a point on the screen.</summary>
    public static Vector2 FromWindow(Vector2 share, Vector2 windowPixels)
    {
        var pixel = new Vector2(share.X * windowPixels.X, (1f - share.Y) * windowPixels.Y);
        return (pixel - Viewport.Position) / PixelScale;
    }

    /// <summary>
    /// Finds the place in a rectangle's own space that a point of the camera's picture falls on. Without a camera the point
    /// is taken as a place in the world. False when the camera looks past the rectangle's plane.
    /// </summary>
    public static bool TryGetLocalPoint(RectTransform rect, Vector2 point, Camera? camera, out Vector2 local)
    {
        var ray = camera != null ? camera.ScreenToRay(point) : new Ray(new Vector3(point, 0f), Vector3.UnitZ);
        var toLocal = rect.WorldToLocal;
        var origin = Vector3.Transform(ray.Origin, toLocal);
        var direction = Vector3.TransformNormal(ray.Direction, toLocal);
        local = default;
        if (MathF.Abs(direction.Z) < 1e-9f)
            return false;
        var hit = origin - direction * (origin.Z / direction.Z);
        local = new Vector2(hit.X, hit.Y);
        return true;
    }

    public static bool Contains(RectTransform rect, Vector2 point, Camera? camera) =>
        TryGetLocalPoint(rect, point, camera, out var local) && rect.Rect.Contains(local);

    /// <summary>Fits the picture into a window of this many real pixels. True when that has changed its place.</summary>
    internal static bool Fit(Vector2 windowPixels)
    {
        float scale = MathF.Max(MathF.Min(windowPixels.X / Width, windowPixels.Y / Height), 1f / Height);
        var size = new Vector2(MathF.Round(Width * scale), MathF.Round(Height * scale));
        var corner = (windowPixels - size) * 0.5f;
        var fitted = new Rect(new Vector2(MathF.Floor(corner.X), MathF.Floor(corner.Y)), size);
        if (fitted == Viewport)
            return false;
        Viewport = fitted;
        return true;
    }
}
