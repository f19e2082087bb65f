using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Tells touches and flicks over living models apart. Whoever shows models sets the handlers, which all models share. What lies on
/// buttons and dialogs is not theirs.
/// </summary>
public class Portrait2dHitTest : Component
{
    private const int MostHits = 4;

    /// <summary>The end of a stroke. Whoever turns with a mouse often stops for a moment before they let go.</summary>
    private const double StrokeTime = 1.0 / 6.0;

    /// <summary>Units of the interface a second.</summary>
    public float flickThresholdSpeed = 300f;

    private readonly PortraitHit[] hits = new PortraitHit[MostHits];
    private PortraitRaycaster? raycaster;

    /// <summary>The finger was pressed here, and on nothing else.</summary>
    private bool isOwn;

    private Camera? cacheCamera;

    /// <summary>Told the model's name and the name of the part, the foremost part first.</summary>
    public static Action<string, string>? OnTouch { get; set; }

    /// <summary>Told a direction one long.</summary>
    public static Action<Vector2>? OnFlick { get; set; }

    private Camera? MainCamera => cacheCamera != null ? cacheCamera : cacheCamera = FindCamera(this);

    public static void ClearHandlers() => (OnTouch, OnFlick) = (null, null);

    /// <summary>Whether something of the interface lies there.</summary>
    public static bool CheckBlocker(int pointerId)
    {
        if (EventSystem.Current is not { } events)
            return false;
        using var loan = Temporary.Borrow<PointerHit>(out var found);
        foreach (var pointer in events.Pointers)
        {
            if (pointer.Id == pointerId)
                events.RaycastAll(pointer, found);
        }

        return found.Exists(
            static hit => hit.Object != null
                && (hit.Object.Get<Blocker>() != null || hit.Object.Get<ImageEx>() is { TakesPointers: true }));
    }

    /// <summary>The camera that sees the model.</summary>
    internal static Camera? FindCamera(Component model)
    {
        if (model.Transform.Parent is not { } scene)
            return null;
        for (int i = 0; i < scene.ChildCount; i++)
        {
            if (scene.GetChild(i).SceneObject.Get<Camera>() is { } camera)
                return camera;
        }

        return null;
    }

    protected override void OnCreated() => raycaster = SceneObject.Get<PortraitRaycaster>();

    protected override void OnFrame()
    {
        int down = 0;
        PointerState? main = null;
        foreach (var pointer in Input.Pointers)
        {
            down += pointer.IsDown ? 1 : 0;
            if (main is null && pointer.Phase != PointerPhase.Hovering)
                main = pointer;
        }

        if (down > 1 || main is not { } touch || touch.Phase == PointerPhase.Cancelled)
            isOwn = false;
        else if (touch.Phase == PointerPhase.Pressed)
            isOwn = !CheckBlocker(touch.Id);
        else if (touch.Phase == PointerPhase.Released)
            Release(touch);
    }

    /// <summary>A flick is no touch, and what began on a button stays there.</summary>
    private void Release(PointerState touch)
    {
        if (!isOwn || CheckBlocker(touch.Id))
            return;
        var way = touch.GetWay(StrokeTime);
        if (way.Length() >= flickThresholdSpeed * StrokeTime)
            OnFlick?.Invoke(Vector2.Normalize(way));
        else
            Touch(touch.Position);
    }

    private void Touch(Vector2 position)
    {
        if (MainCamera is not { } camera || raycaster == null || SceneObject.Get<Portrait2dLookTarget>() is not { } look)
            return;
        int count = raycaster.Raycast(camera.ScreenToRay((position - look.offset) * camera.PictureSize / Screen.Size), hits);
        for (int i = 0; i < count; i++)
        {
            var part = hits[i].Part.Transform;
            OnTouch?.Invoke(part.Parent!.Parent!.Name, part.Name);
        }
    }
}
