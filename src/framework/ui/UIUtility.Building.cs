using System.Numerics;
using Engine;

namespace Quarn;

public static partial class UIUtility
{
    public static float cameraNearClipPlane { get; set; }

    public static float cameraFarClipPlane { get; set; } = 10f;

    /// <summary>Canvases lie as far before their camera as this is behind them.</summary>
    public static Vector3 cameraLocalPosition { get; set; } = new(0f, -10f, -10f);

    /// <summary>How far a finger may stray before it drags, in pixels.</summary>
    public static int pixelDragThreshold { get; set; } = 30;

    private static float PlaneDistance => -cameraLocalPosition.Z;

    public static EventSystem CreateEventSystem(Transform? parent) => AddEventSystem(Create("EventSystem", parent));

    public static EventSystem AddEventSystem(SceneObject obj)
    {
        var system = obj.Add<EventSystemEx>();
        system.DragThreshold = pixelDragThreshold;
        return system;
    }

    public static Camera CreateCameraObject(string name, Transform? parent, float depth, CameraClear clear) =>
        AddCamera(Create(name, parent), depth, clear);

    /// <summary>Adds a camera that sees canvases and what stands between them.</summary>
    public static Camera AddCamera(SceneObject obj, float depth, CameraClear clear)
    {
        var camera = obj.Add<Camera>();
        camera.Depth = depth;
        camera.Clear = clear;
        camera.Background = Color.Black;
        camera.Orthographic = true;
        camera.Near = cameraNearClipPlane;
        camera.Far = cameraFarClipPlane;
        camera.LayerMask = 1 << uiLayer;
        obj.Transform.LocalPosition = cameraLocalPosition;
        return camera;
    }

    /// <summary>Makes a canvas with all that belongs to it. Its scale holds from the first picture on.</summary>
    public static CanvasItem CreateCanvasObject(Camera? camera, Transform? parent, CanvasMatchMode match)
    {
        var obj = new SceneObject("Canvas", parent, true) { Layer = uiLayer };
        var canvas = obj.Add<Canvas>();
        canvas.Camera = camera;
        canvas.PlaneDistance = PlaneDistance;
        var scaler = (CanvasScalerEx)obj.Add(new CanvasScalerEx
        {
            ScaleMode = CanvasScaleMode.ScaleWithScreenSize,
            ReferenceResolution = screenSize,
            MatchMode = match,
        });
        return new CanvasItem
        {
            name = obj.Name,
            canvas = canvas,
            sceneObject = obj,
            transform = obj.RectTransform,
            scaler = scaler,
            raycaster = obj.Add<GraphicRaycasterEx>(),
            canvasGroup = obj.Add<CanvasGroup>(),
        };
    }

    /// <summary>Makes a returned canvas like a new one.</summary>
    public static void ResetCanvasItem(CanvasItem item)
    {
        item.transform.AnchorMin = item.transform.AnchorMax = Vector2.Zero;
        item.transform.Pivot = new Vector2(0.5f);
        item.scaler.ScaleMode = CanvasScaleMode.ScaleWithScreenSize;
        item.scaler.ReferenceResolution = screenSize;
        item.scaler.MatchMode = CanvasMatchMode.Expand;
        item.SetSortingOrder(0);
        item.canvas.PlaneDistance = PlaneDistance;
    }

    /// <summary>Has all graphics without a material of their own drawn in another way.</summary>
    public static void SetDefaultGraphicShader(Shader? shader)
    {
        if (shader != null)
            Graphic.CommonMaterial.Shader = shader;
    }

    private static SceneObject Create(string name, Transform? parent) => new(name, parent);
}
