using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Lends monitors their scenes, up to 64 at a time. They lie apart, and on two layers in turn, so that no camera sees another one's.
/// </summary>
public class MonitorSceneContainer
{
    private const int Row = 8;
    private const int MostScenes = 64;

    private readonly List<MonitorItem> pools = new();

    /// <summary>One bit for each id that is lent.</summary>
    private ulong usingFlags;

    public static Vector2 rootBase { get; set; } = new(0f, -50f);

    public static Vector2 rootStep { get; set; } = new(25f, -25f);

    public static int assignLayerStart { get; set; } = 6;

    public static int assignLayerEnd { get; set; } = 7;

    /// <summary>Gives an empty item when all are lent.</summary>
    public MonitorItem Get(Monitor monitor)
    {
        int id = GetID();
        if (id < 0)
            return default;
        var item = pools.Count > 0 ? pools.PopBack() : Create();
        item.id = id;
        item.monitor = monitor;
        item.rootTransform.LocalPosition = new Vector3(rootBase + rootStep * new Vector2(id % Row, id / Row), 0f);
        item.rootObject.SetActive(false);
        item.camera.Enabled = false;
        item.camera.SceneObject.Layer = GetLayer(id);
        item.camera.LayerMask = 1 << GetLayer(id);
        item.SetCameraParamsFromMonitor();
        return item;
    }

    /// <summary>Destroys what was shown and keeps the scene for the next monitor. The caller's item is empty then.</summary>
    public void Release(ref MonitorItem item)
    {
        if (item.rootObject == null)
            return;
        item.rootObject.SetActive(false);
        item.camera.Enabled = false;
        for (int i = item.rootTransform.ChildCount - 1; i >= 0; i--)
        {
            if (item.rootTransform.GetChild(i) != item.cameraTransform)
                EngineObject.Destroy(item.rootTransform.GetChild(i).SceneObject);
        }

        ReleaseID(ref item.id);
        item.monitor = null;
        pools.Add(item);
        item = default;
    }

    public int GetID()
    {
        int id = BitOperations.TrailingZeroCount(~usingFlags);
        if (id >= MostScenes)
            return -1;
        usingFlags |= 1ul << id;
        return id;
    }

    public void ReleaseID(ref int id)
    {
        if (id is >= 0 and < MostScenes)
            usingFlags &= ~(1ul << id);
        id = -1;
    }

    public int GetLayer(int id) => assignLayerStart + id % (assignLayerEnd - assignLayerStart + 1);

    public void ClearPools()
    {
        foreach (var item in pools)
            EngineObject.Destroy(item.rootObject);
        pools.Clear();
    }

    private static MonitorItem Create()
    {
        var root = new SceneObject("Monitor", UISystemManager.instance.monitorSceneRoot);
        return new MonitorItem { rootObject = root, camera = new SceneObject("Camera", root.Transform).Add<Camera>() };
    }
}
