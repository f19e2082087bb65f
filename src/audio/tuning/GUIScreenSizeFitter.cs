using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace DWAL;

/// <summary>Lays panels out on a virtual screen, which is fitted into the middle of the real one.</summary>
public static class GUIScreenSizeFitter
{
    private static readonly List<Matrix4x4> stack = new();
    private static float m_Width = 1280f;
    private static float m_Height = 720f;

    public static float Width
    {
        get => m_Width;
        set => m_Width = value;
    }

    public static float Height
    {
        get => m_Height;
        set => m_Height = value;
    }

    /// <summary>From where a panel says it is to the screen, both from the upper left. For row vectors.</summary>
    public static Matrix4x4 Matrix { get; private set; } = Matrix4x4.Identity;

    public static void BeginGUI()
    {
        stack.Add(Matrix);
        Matrix = FitInto(Screen.Size) * Matrix;
    }

    public static void EndGUI()
    {
        Matrix = stack[^1];
        stack.RemoveAt(stack.Count - 1);
    }

    internal static Matrix4x4 FitInto(Vector2 screen)
    {
        float scale = float.Min(screen.X / m_Width, screen.Y / m_Height);
        var offset = (screen - scale * new Vector2(m_Width, m_Height)) * 0.5f;
        return Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(offset.X, offset.Y, 0f);
    }
}
