using System;
using System.Numerics;
using Engine;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>
/// Tells touches and flicks over living models apart. Whoever shows models sets the handlers, which all models share. What lies on
/// buttons and dialogs is not theirs.
/// </summary>
public class Portrait2dHitTest : Component
{
    private const int MostHits = 4;

    /// <summary>Of the frames of a stroke. Whoever turns with a mouse often stops for a moment before they let go.</summary>
    private const int Remembered = 6;

    /// <summary>Units of the interface a second.</summary>
    public float flickThresholdSpeed = 300f;

    /// <summary>How many frames a flick takes at least.</summary>
    public int flickCheckFrameCount = 3;

    // The newest first.
    private readonly List<Vector2> positionRecords = new();
    private readonly List<float> timeRecords = new();
    private readonly PortraitHit[] hits = new PortraitHit[MostHits];
    private PortraitRaycaster? raycaster;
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

        return found.Exists(static hit => hit.Object != null && (hit.Object.Get<Blocker>() != null || hit.Object.Get<ImageEx>() is { TakesPointers: true }));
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

    /// <summary>The way of a stroke that is a flick; none for a slow or short one.</summary>
    internal Vector2? FindFlick()
    {
        if (positionRecords.Count < flickCheckFrameCount)
            return null;
        var way = positionRecords.Front - positionRecords.Back;
        float time = timeRecords.Front - timeRecords.Back;
        float length = way.Length();
        return length > 0f && length >= flickThresholdSpeed * time ? way / length : null;
    }

    internal void Record(Vector2 position, float time)
    {
        positionRecords.Insert(0, position);
        timeRecords.Insert(0, time);
        if (positionRecords.Count <= int.Max(Remembered, flickCheckFrameCount))
            return;
        positionRecords.PopBack();
        timeRecords.PopBack();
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
            Forget();
        else if (touch.Phase == PointerPhase.Released)
            Release(touch);
        else if (positionRecords.Count > 0 || (touch.Phase == PointerPhase.Pressed && !CheckBlocker(touch.Id)))
            Record(touch.Position, Time.UnscaledNow);
    }

    /// <summary>A flick is no touch, and what began on a button stays there.</summary>
    private void Release(PointerState touch)
    {
        bool isOwn = positionRecords.Count > 0 && !CheckBlocker(touch.Id);
        var flick = isOwn ? FindFlick() : null;
        Forget();
        if (flick is { } way)
            OnFlick?.Invoke(way);
        else if (isOwn)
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

    private void Forget()
    {
        positionRecords.Clear();
        timeRecords.Clear();
    }
}
