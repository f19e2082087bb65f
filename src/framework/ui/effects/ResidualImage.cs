using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Leaves copies of its picture behind where it moves over its canvas. They change and fade, and then they are gone.</summary>
public class ResidualImage : SplitAlphaImage
{
    /// <summary>Long before the clock becomes too coarse for the steps.</summary>
    private const float LongestTime = 86400f;

    /// <summary>Also shows the picture itself, on top.</summary>
    public bool drawBase = true;

    /// <summary>Runs on while game time is stretched or stands still.</summary>
    public bool realTime;

    public bool emitActive = true;

    /// <summary>Leaves copies also while it stands still.</summary>
    public bool emitAlways;

    /// <summary>Seconds from copy to copy; 0 leaves none.</summary>
    public float emitSpan = 0.05f;

    /// <summary>How far the picture has to move from one moment to the next to leave a copy.</summary>
    public float emitDistance;

    /// <summary>Seconds that a copy lives.</summary>
    public float life = 0.5f;

    public Color beginColor = Color.White;
    public Color endColor = new(1f, 1f, 1f, 0f);
    public Vector2 endScale = Vector2.One;
    public Vector2 endOffset;

    private readonly List<ResidualData> residualList = new();
    private float time;
    private float emitTime;
    private RectTransform? canvasRectTransform;

    /// <summary>Where the picture was when it last might have left copies, and at the last moment for one.</summary>
    private Bounds boundsOnCanvas;
    private Bounds lastBounds;

    public void Clear()
    {
        foreach (var data in residualList)
        {
            ResidualData? free = data;
            ObjectPool<ResidualData>.Release(ref free);
        }

        residualList.Clear();
        time = emitTime = 0f;
        boundsOnCanvas = GetBounds();
        lastBounds = default;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    protected override void OnLateFrame()
    {
        if (Canvas is not { } canvas)
            return;
        if (canvasRectTransform == null)
        {
            canvasRectTransform = canvas.RectTransform;
            Clear();
        }

        float dt = realTime ? Time.UnscaledDelta : Time.Delta;
        float before = time;
        time += dt;
        if (OverrideSprite == null || time >= LongestTime)
        {
            Clear();
            return;
        }

        var now = GetBounds();
        bool moved = !IsSame(now.Center, boundsOnCanvas.Center) || !IsSame(now.Extents, boundsOnCanvas.Extents);
        if (emitActive && emitSpan > 0f && (moved || emitAlways))
            Emit(now, before, dt);
        else
            emitTime = time + emitSpan;
        if (moved || residualList.Count > 0)
            SetVerticesDirty();
    }

    protected override void BuildMesh(MeshBuilder mesh)
    {
        if (OverrideSprite is not { } sprite || canvasRectTransform == null)
        {
            base.BuildMesh(mesh);
            return;
        }

        var ratio = (canvasRectTransform.WorldScale / Transform.WorldScale).ToVector2();
        var pivot = RectTransform.Pivot;
        for (int i = 0; i < residualList.Count;)
        {
            ResidualData? data = residualList.datas[i];
            if (time >= data.endTime)
            {
                residualList.RemoveAt(i);
                ObjectPool<ResidualData>.Release(ref data);
                continue;
            }

            float age = float.Clamp((time - (data.endTime - life)) / life, 0f, 1f);
            var size = ratio * data.bounds.Size.ToVector2() * Vector2.Lerp(Vector2.One, endScale, age);
            var place = ratio * (data.bounds.Center - boundsOnCanvas.Center).ToVector2() + endOffset * age - pivot * size;
            Add(mesh, sprite, new Rect(place, size), Color.Lerp(beginColor, endColor, age) * Color);
            i++;
        }

        if (drawBase)
            Add(mesh, sprite, GetPixelAdjustedRect(), Color);
    }

    private static bool IsSame(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < UIUtility.Tolerance;

    /// <summary>Leaves the copies of this frame, at even steps of time, where the picture was at each.</summary>
    private void Emit(Bounds now, float before, float dt)
    {
        for (; emitTime <= time; emitTime += emitSpan)
        {
            if (life <= emitTime - before)
                continue;
            var bounds = Math.Lerp(boundsOnCanvas, now, dt > 0f ? (emitTime - before) / dt : 1f);
            if (emitDistance <= 0f || Vector3.DistanceSquared(bounds.Center, lastBounds.Center) >= emitDistance * emitDistance)
            {
                var data = ObjectPool<ResidualData>.Get();
                data.bounds = bounds;
                data.endTime = emitTime + life;
                residualList.Add(data);
            }

            lastBounds = bounds;
        }

        boundsOnCanvas = now;
    }

    /// <summary>The rectangle on the canvas, around its pivot.</summary>
    private Bounds GetBounds()
    {
        if (canvasRectTransform == null)
            return default;
        var bounds = UIUtility.CalculateRelativeRectTransformBounds(canvasRectTransform, Transform);
        return bounds with { Center = bounds.Center + bounds.Size * (RectTransform.Pivot - new Vector2(0.5f)).ToVector3() };
    }

    private void Add(MeshBuilder mesh, Sprite sprite, Rect rect, Color color) =>
        UIUtility.AddSimpleSprite(mesh, PreserveAspect, sprite, RectTransform.Pivot, rect, color, mesh.VertexCount);

    /// <summary>One copy.</summary>
    public class ResidualData
    {
        public Bounds bounds;
        public float endTime;
    }
}
