/*
 * Base for tests that judge a canvas by its pixels. The constructor loads the shaders and opens a
 * canvas on a host as large as the screen; derived tests add components with Add, draw with Look
 * and read colours with At.
 */
using System;
using System.IO;
using System.Numerics;
using Engine;
using Engine.Testing;

namespace Quarn.Tests.UI;

/// <summary>Draws a canvas with the framework's shaders. Places are units from its middle, one for each pixel.</summary>
public abstract class PictureTests : UITests
{
    protected PictureTests()
        : base(new TestHost(Screen.Width, Screen.Height))
    {
        foreach (string file in Directory.EnumerateFiles(
            Path.Combine(AppContext.BaseDirectory, "Shaders"), "*.glsl", SearchOption.AllDirectories))
            Shader.Load(File.ReadAllText(file));
        // Set before the canvas is opened, so that one unit is one pixel, on which At relies.
        UIUtility.screenSize = Screen.Size;
        manager.uiCamera.Background = new Color(0f, 0f, 0.4f);
        Canvas = Open("canvas", 5);
    }

    protected CanvasItem Canvas { get; }

    protected T Add<T>(float x, float y, float width, float height, Transform? parent = null) where T : Component, new()
    {
        var obj = new SceneObject(typeof(T).Name, parent != null ? parent : Canvas.transform, true);
        obj.RectTransform.AnchoredPosition = new Vector2(x, y);
        obj.RectTransform.SizeDelta = new Vector2(width, height);
        return obj.Add<T>();
    }

    /// <summary>
    /// Colours are handed over as they lie in memory, so on a little-endian machine the lowest byte
    /// of a number comes first. Point filtering keeps neighbouring pixels from blending.
    /// </summary>
    protected static Texture Pixels(int width, int height, params uint[] colors)
    {
        var texture = new Texture(width, height) { Filter = TextureFilter.Point };
        texture.SetPixels(System.Runtime.InteropServices.MemoryMarshal.AsBytes(colors.AsSpan()));
        return texture;
    }

    /// <summary>
    /// Runs a frame before reading, so each call also moves fades and other animations on.
    /// </summary>
    protected Picture Look()
    {
        host.Step();
        return host.ReadScreen();
    }

    /// <summary>
    /// Shifts the origin from the middle to the picture's corner and drops fractions.
    /// </summary>
    protected static Color32 At(Picture picture, float x, float y) => picture[(int)(Screen.Width / 2 + x), (int)(Screen.Height / 2 + y)];
}
