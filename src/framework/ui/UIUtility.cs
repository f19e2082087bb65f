using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>What all of the user interface agrees on, and helpers that build it, measure it and fit it to the screen.</summary>
public static partial class UIUtility
{
    public const int uiLayer = 5;

    /// <summary>Squared distances below this count as none.</summary>
    internal const float Tolerance = 9.99999944e-11f;

    private static Texture? whiteTexture;
    private static Texture? grayTexture;
    private static Texture? blackTexture;

    /// <summary>The size for which every canvas is laid out.</summary>
    public static Vector2 screenSize { get; set; } = new(1136f, 640f);

    /// <summary>Takes over how buttons and other controls show their state. Answering false leaves the state unshown.</summary>
    public static Func<Selectable, ControlState, bool, bool>? onStateTransition { get; set; }

    public static Vector2 realScreenSize => Screen.Size;

    public static Texture GetWhiteTexture() => Load(ref whiteTexture, "Textures/QuarnWhite");

    public static Texture GetGrayTexture() => Load(ref grayTexture, "Textures/QuarnGray");

    public static Texture GetBlackTexture() => Load(ref blackTexture, "Textures/QuarnBlack");

    /// <summary>A size of the screen's shape whose longer side is given.</summary>
    public static Vector2 CalcResolution(float longSide)
    {
        var size = realScreenSize;
        return size * longSide / float.Max(size.X, size.Y);
    }

    internal static bool AllowsTransition(Selectable control, ControlState state, bool instant) =>
        onStateTransition?.Invoke(control, state, instant) != false;

    private static Texture Load(ref Texture? known, string path)
    {
        if (known != null)
            return known;
        known = Resources.Load<Texture>(path);
        if (known == null)
            known = Texture.White;
        known.KeepsPixels = true;
        return known;
    }
}
