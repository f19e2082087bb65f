using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Small things that many screens do with their controls and pictures.</summary>
public static partial class PyxUIUtility
{
    private const string DisableName = "Disable";
    private const float ReferenceAspect = 16f / 9f;

    /// <summary>Pictures of cards are a little narrower than that.</summary>
    private const float CardAspect = 1.775f;

    /// <summary>Shows or hides the cover that a control wears while it cannot be used: its own child "Disable".</summary>
    public static void ShowButtonDisable(SceneObject? go_btn, bool is_active)
    {
        for (int i = 0; go_btn != null && i < go_btn.Transform.ChildCount; i++)
        {
            var child = go_btn.Transform.GetChild(i).SceneObject;
            if (child.Name != DisableName)
                continue;
            child.SetActive(is_active);
            return;
        }
    }

    public static void ShowButtonDisable(Selectable? selectable, bool is_active) =>
        ShowButtonDisable(selectable != null ? selectable.SceneObject : null, is_active);

    /// <summary>Covers the control exactly while it cannot be used.</summary>
    public static void ShowButtonDisable(Selectable button) => ShowButtonDisable(button, !button.Interactable);

    /// <summary>A button that cannot be used looks so.</summary>
    public static void Enable(Selectable? button, bool isUsable)
    {
        if (button == null)
            return;
        button.Interactable = isUsable;
        ShowButtonDisable(button);
    }

    /// <summary>Has pointers hit, or pass, everything that is shown from here down.</summary>
    public static void SetRaycastTarget(SceneObject? target, bool is_on)
    {
        if (target == null)
            return;
        using var loan = Temporary.Borrow<Graphic>(out var graphics);
        target.GetAllInChildren(graphics);
        foreach (var graphic in graphics)
            graphic.TakesPointers = is_on;
    }

    /// <summary>The point of a rectangle on which a point of the world is seen.</summary>
    public static Vector2 WorldPointToLocalPointRectangle(Vector3 world_pos, RectTransform rect)
    {
        var camera = UISystemManager.instance.uiCamera;
        var point = camera.WorldToScreen(world_pos);
        return Screen.TryGetLocalPoint(rect, new Vector2(point.X, point.Y), camera, out var local) ? local : Vector2.Zero;
    }

    /// <summary>Whether a movement is under way that never ends by itself.</summary>
    public static bool IsPlayingLoop(this TweenGroup self) =>
        Array.Exists(self.tweenArray, static tween => tween.isPlaying && tween.animType != Tween.AnimType.Once);

    /// <summary>Gives an image the size of its sprite.</summary>
    public static void FitSpriteSize(this ImageEx self) => self.SetNativeSize();

    /// <summary>Stretches a picture made for 16:9 so that it covers the screen.</summary>
    public static void FitSize(Transform target)
    {
        if (OutGameSettings.isValid)
            target.LocalScale = GetCoveringScale();
    }

    /// <summary>Stretches an effect made for 16:9, which lies on its back, so that it covers the screen.</summary>
    public static void FitSizeEffect(Transform target)
    {
        if (OutGameSettings.isValid)
            target.LocalScale = new Vector3(1f, 1f, GetStretch(out _));
    }

    /// <summary>The scale at which a picture of 16:9 that fills the screen keeps its shape and covers it.</summary>
    internal static Vector3 GetCoveringScale()
    {
        float stretch = GetStretch(out bool isWide);
        return isWide ? new Vector3(1f, stretch, 1f) : new Vector3(stretch, 1f, 1f);
    }

    /// <summary>Stretches the picture of a card further, so that it covers the screen.</summary>
    internal static void FitCard(Transform target)
    {
        float stretch = GetStretch(out bool isWide, CardAspect);
        target.LocalScale *= isWide ? new Vector3(1f, stretch, 1f) : new Vector3(stretch, 1f, 1f);
    }

    private static float GetStretch(out bool isWide, float aspect = ReferenceAspect)
    {
        var size = UIUtility.realScreenSize;
        float ratio = size.X / size.Y / aspect;
        isWide = ratio >= 1f;
        return isWide ? ratio : 1f / ratio;
    }
}
