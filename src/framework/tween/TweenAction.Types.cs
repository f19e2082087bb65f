/*
 * Ties action types to a value kind and a writer, and turns each computed value into a change of
 * the target. ActionTypeInit copies both from the builtIn table into the tween; from then on
 * Tween.Update works out the value and runs onUpdate, which is the writer. Writers hold no action
 * of their own: they are shared between actions and find the running one through Tween.current, so
 * they work only when a tween calls them. The numbers of ActionType also steer FindTarget, which
 * picks the target by range.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using static Quarn.TweenAction.ActionType;

namespace Quarn;

/// <summary>What an action can move, and how each of these is written.</summary>
public partial class TweenAction
{
    private static readonly PropertyName mainTexture = "_MainTex";

    /// <summary>
    /// Single-axis writers read the other axes back from the target on each write, so actions on X
    /// and Y of one object can run side by side. RendererColorAlpha and RendererDissolveEdge have
    /// no entry, so ActionTypeInit gives them no writer; SetCustomAction can.
    /// </summary>
    private static readonly Dictionary<ActionType, (ValueType Value, Action Write)> builtIn = new()
    {
        [LocalPosition] = (ValueType.Vector3, WriteTo<Transform>(static (t, a) => t.LocalPosition = a.value)),
        [LocalPositionX] = (ValueType.Float, WriteTo<Transform>(static (t, a) => t.LocalPosition = t.LocalPosition with { X = a.value })),
        [LocalPositionY] = (ValueType.Float, WriteTo<Transform>(static (t, a) => t.LocalPosition = t.LocalPosition with { Y = a.value })),
        [LocalPositionZ] = (ValueType.Float, WriteTo<Transform>(static (t, a) => t.LocalPosition = t.LocalPosition with { Z = a.value })),
        [LocalRotation] = (ValueType.EulerAnglesSlerp, WriteTo<Transform>(static (t, a) => t.LocalRotation = a.value)),
        [LocalAngles] = (ValueType.Vector3, WriteTo<Transform>(static (t, a) => t.LocalEulerAngles = a.value)),
        [LocalAngleX] = (ValueType.Float,
            WriteTo<Transform>(static (t, a) => t.LocalEulerAngles = t.LocalEulerAngles with { X = a.value })),
        [LocalAngleY] = (ValueType.Float,
            WriteTo<Transform>(static (t, a) => t.LocalEulerAngles = t.LocalEulerAngles with { Y = a.value })),
        [LocalAngleZ] = (ValueType.Float,
            WriteTo<Transform>(static (t, a) => t.LocalEulerAngles = t.LocalEulerAngles with { Z = a.value })),
        [LocalScale] = (ValueType.Vector3, WriteTo<Transform>(static (t, a) => t.LocalScale = a.value)),
        [LocalScaleX] = (ValueType.Float, WriteTo<Transform>(static (t, a) => t.LocalScale = t.LocalScale with { X = a.value })),
        [LocalScaleY] = (ValueType.Float, WriteTo<Transform>(static (t, a) => t.LocalScale = t.LocalScale with { Y = a.value })),
        [LocalScaleZ] = (ValueType.Float, WriteTo<Transform>(static (t, a) => t.LocalScale = t.LocalScale with { Z = a.value })),

        [UISize] = (ValueType.Vector2, WriteTo<RectTransform>(static (t, a) => t.SetSize(a.value))),
        [UISizeX] = (ValueType.Float, WriteTo<RectTransform>(static (t, a) => t.SetSize(t.Size with { X = a.value }))),
        [UISizeY] = (ValueType.Float, WriteTo<RectTransform>(static (t, a) => t.SetSize(t.Size with { Y = a.value }))),
        [UIAnchoredPosition] = (ValueType.Vector3, WriteTo<RectTransform>(static (t, a) => Place(t, a.value))),
        [UIAnchoredPositionX] = (ValueType.Float,
            WriteTo<RectTransform>(static (t, a) => t.AnchoredPosition = t.AnchoredPosition with { X = a.value })),
        [UIAnchoredPositionY] = (ValueType.Float,
            WriteTo<RectTransform>(static (t, a) => t.AnchoredPosition = t.AnchoredPosition with { Y = a.value })),

        [UIGraphicColor] = (ValueType.Clamp01_3, WriteTo<Graphic>(static (t, a) => t.Color = a.Recolor(t.Color))),
        [UIGraphicAlpha] = (ValueType.Clamp01_1, WriteTo<Graphic>(static (t, a) => t.Color = t.Color with { A = a.Alpha })),
        [UICanvasGroupAlpha] = (ValueType.Clamp01_1, WriteTo<CanvasGroup>(static (t, a) => t.Alpha = a.Alpha)),
        [UIImageFillAmount] = (ValueType.Clamp01_1, WriteTo<Image>(static (t, a) => t.FillAmount = a.value)),
        [UISpriteAnimation] = (ValueType.Float, WriteTo<SplitAlphaImage>(static (t, a) => ShowFrame(t, a))),
        [UIRawImageUVOffset] = (ValueType.Vector2, WriteTo<RawImage>(static (t, a) => t.UVRect = new Rect(a.value, t.UVRect.Size))),
        [UITextureAnimation] = (ValueType.Float, WriteTo<RawImageEx>(static (t, a) => ShowFrame(t, a))),

        [RendererColor] = (ValueType.Clamp01_3, WriteToMaterial(static (t, a) => t.Color = a.Recolor(t.Color))),
        [Renderer4Color] = (ValueType.FourKeyColor32, WriteToMaterial(static (t, a) => t.Color = a.Recolor(t.Color))),
        [RendererAlpha] = (ValueType.Clamp01_1, WriteToMaterial(static (t, a) => t.Color = t.Color with { A = a.Alpha })),
        [RendererUVScale] = (ValueType.Vector2, WriteToMaterial(static (t, a) => SetScale(t, a.value))),
        [RendererUVOffset] = (ValueType.Vector2, WriteToMaterial(static (t, a) => SetOffset(t, a.value))),

        [MaterialColor] = (ValueType.Clamp01_3, WriteTo<Material>(static (t, a) => t.Color = a.Recolor(t.Color))),
        [MaterialAlpha] = (ValueType.Clamp01_1, WriteTo<Material>(static (t, a) => t.Color = t.Color with { A = a.Alpha })),
        [MaterialUVScale] = (ValueType.Vector2, WriteTo<Material>(static (t, a) => SetScale(t, a.value))),
        [MaterialUVOffset] = (ValueType.Vector2, WriteTo<Material>(static (t, a) => SetOffset(t, a.value))),

        [SceneObjectActive] = (ValueType.Float, WriteTo<SceneObject>(static (t, a) => t.SetActive(a.value > 0.9999f))),
    };

    /// <summary>The ranges say where an action finds its target; each ends below a name that begins with "_".</summary>
    public enum ActionType
    {
        None = 0,

        LocalPosition = 1010,
        LocalPositionX = 1011,
        LocalPositionY = 1012,
        LocalPositionZ = 1013,
        LocalRotation = 1020,
        LocalAngles = 1030,
        LocalAngleX = 1031,
        LocalAngleY = 1032,
        LocalAngleZ = 1033,
        LocalScale = 1040,
        LocalScaleX = 1041,
        LocalScaleY = 1042,
        LocalScaleZ = 1043,
        /// <summary>
        /// An exclusive upper bound for FindTarget, which tests the bounds in ascending order:
        /// UISizeX, 1511, is not below 1044 but is below 1523, so it gets the RectTransform. A new
        /// type has to be numbered inside the range of its target.
        /// </summary>
        _Transform = 1044,

        /// <summary>
        /// On an object whose Transform is no RectTransform, FindTarget gives null and Prepare
        /// keeps the action from playing.
        /// </summary>
        UISize = 1510,
        UISizeX = 1511,
        UISizeY = 1512,
        UIAnchoredPosition = 1520,
        UIAnchoredPositionX = 1521,
        UIAnchoredPositionY = 1522,
        _RectTransform = 1523,

        UIGraphicColor = 2010,
        UIGraphicAlpha = 2020,
        _Graphic = 2021,

        UICanvasGroupAlpha = 3010,
        _CanvasGroup = 3011,

        UIImageFillAmount = 3110,
        /// <summary>
        /// FindTarget accepts any Image here, but the writer wants a SplitAlphaImage; with another
        /// Image the tween runs and writes nothing. UITextureAnimation depends on RawImageEx in the
        /// same way.
        /// </summary>
        UISpriteAnimation = 3120,
        _Image = 3121,

        UIRawImageUVOffset = 3210,
        UITextureAnimation = 3220,
        _RawImage = 3221,

        RendererColor = 4010,
        RendererColorAlpha = 4012,
        Renderer4Color = 4015,
        RendererAlpha = 4020,
        RendererUVScale = 4030,
        RendererUVOffset = 4040,
        RendererDissolveEdge = 4100,

        /// <summary>Also any other property of a renderer's material.</summary>
        _Renderer = 4101,

        /// <summary>
        /// The target is the material itself, taken once from the object's renderer, whereas the
        /// renderer types keep the renderer and ask for its material on each write.
        /// </summary>
        MaterialColor = 5010,
        MaterialAlpha = 5020,
        MaterialUVScale = 5030,
        MaterialUVOffset = 5040,
        _Material = 5041,

        SceneObjectActive = 6010,
        _SceneObject = 6011,
    }

    /// <summary>The alpha to write, as the processor leaves it.</summary>
    public float Alpha => ProcessAlpha(value.x);

    /// <summary>Takes up value kind and writer of a built-in type; other types change nothing.</summary>
    public void ActionTypeInit(ActionType type)
    {
        if (!builtIn.TryGetValue(type, out var action))
            return;
        // A new kind rewinds and stops the tween. Going from LocalPositionX to LocalPositionY
        // keeps the kind Float, so a running tween goes on with the new writer.
        valueType = action.Value;
        // The writer occupies onUpdate itself, so an on_update handed to Play replaces it and the
        // target is no longer moved.
        onUpdate = action.Write;
    }

    public float ProcessAlpha(float alpha) => alphaProcessor is { } processor ? processor.ProcessAlpha(alpha) : alpha;

    /// <summary>A callback that hands the running action and its target to a writer.</summary>
    public static Action WriteTo<T>(Action<T, TweenAction> write) where T : EngineObject => () =>
    {
        // Tween.Call sets current just for the length of the callback. Invoked outside it, this
        // finds null or some other tween, and the cast or the next line throws.
        var action = (TweenAction)current;
        if (action.enableTargetObjectCheck && action.targetObject == null)
            return;
        // A null target or one of another type is skipped silently, so a wrongly wired action
        // shows no error.
        if (action.targetObject is T target)
            write(target, action);
    };

    /// <summary>A callback that hands the running action, and the material that its renderer has for itself, to a writer.</summary>
    public static Action WriteToMaterial(Action<Material, TweenAction> write) => WriteTo<Renderer>((renderer, action) =>
    {
        if (renderer.Material is { } material)
            write(material, action);
    });

    /// <summary>The frame to show out of so many.</summary>
    public int GetFrame()
    {
        // The share of the way covered, counted in frames. From 0 to 1 with 4 images, 0.5 gives
        // 0.5 / 0.25 = 2, the third image. Running from 1 to 0 works too, as both differences
        // change sign.
        float place = (value.x - from.x) / (to.x - from.x) / (1f / images.Length);
        // The end value gives 4 of 4 images and is clamped to 3. Equal from and to divide by zero,
        // and the finite test turns that into frame 0. With no images the upper bound would be -1,
        // on which int.Clamp throws, so callers check the length first.
        return float.IsFinite(place) ? int.Clamp((int)place, 0, images.Length - 1) : 0;
    }

    private static void ShowFrame(SplitAlphaImage image, TweenAction action)
    {
        // Without frames the image keeps what it shows, and GetFrame is not called with an empty
        // array.
        if (action.images.Length == 0)
            return;
        var frame = action.images[action.GetFrame()];
        image.spriteData = new ImageEx.SpriteData(frame.sprite, frame.alpha);
    }

    private static void ShowFrame(RawImageEx image, TweenAction action)
    {
        if (action.images.Length > 0)
            image.Texture = action.images[action.GetFrame()].texture;
    }

    private static void Place(RectTransform rect, Vector3 position)
    {
        // AnchoredPosition carries only X and Y, so depth goes through LocalPosition, and only
        // when it differs. The anchored position is set last so that it has the final say on X and
        // Y.
        if (rect.LocalPosition.Z != position.Z)
            rect.LocalPosition = rect.LocalPosition with { Z = position.Z };
        rect.AnchoredPosition = position.ToVector2();
    }

    /// <summary>
    /// SetTextureFrame takes scale and offset together, so the offset is read back and passed
    /// along; SetOffset does the reverse. That lets a scale and an offset action share one
    /// material.
    /// </summary>
    private static void SetScale(Material material, Vector2 scale) =>
        material.SetTextureFrame(mainTexture, scale, material.GetTextureFrame(mainTexture).Offset);

    private static void SetOffset(Material material, Vector2 offset) =>
        material.SetTextureFrame(mainTexture, material.GetTextureFrame(mainTexture).Scale, offset);

    /// <summary>
    /// Keeps the target's own alpha, so a colour action does not undo an alpha action, and the w of
    /// from and to has no effect on the colour written.
    /// </summary>
    private Color Recolor(Color old) => new(value.x, value.y, value.z, old.A);
}

/// <summary>
/// The list in IsAlpha has to match the table entries that write Alpha; UIImageFillAmount writes
/// the plain value and is therefore left out.
/// </summary>
public static class TweenActionExtensions
{
    /// <summary>Whether the action writes an alpha that a processor may change.</summary>
    public static bool IsAlpha(this TweenAction.ActionType type) => type
        is UIGraphicAlpha or UICanvasGroupAlpha or RendererAlpha or MaterialAlpha;
}
