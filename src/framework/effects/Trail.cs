using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Quarn;

/// <summary>
/// Draws a ribbon behind its object: as wide as a blade that lies along an axis of the object, and round where the object flies round a
/// corner. Width and colour follow the age of each place.
/// </summary>
[ExecutionOrder(UpdateOrder.Trail)]
public class Trail : QuarnSceneBase
{
    public Material? material;

    /// <summary>Which way the ribbon is wide, seen from the object.</summary>
    public Vector3 axis = Vector3.UnitZ;

    /// <summary>How many points the ribbon has at most.</summary>
    public int limitTrail = 32;

    /// <summary>Seconds until a point is forgotten.</summary>
    public float life = 0.5f;

    /// <summary>Where the ribbon begins on the axis.</summary>
    public float offset;
    public float width = 1f;

    /// <summary>Where the near edge lies on the width, from the newest point to the oldest.</summary>
    public Curve startPointAnim = new(new CurveKey(0f, 0f));

    /// <summary>Where the far edge lies on the width, from the newest point to the oldest.</summary>
    public Curve endPointAnim = new(new CurveKey(0f, 1f));

    /// <summary>From the newest point to the oldest.</summary>
    public Gradient color = new();

    /// <summary>The oldest point is not drawn.</summary>
    public bool isComplementThreePoint;

    /// <summary>Moves on with the fixed steps instead of the frames.</summary>
    public bool isUpdateWithFixedUpdate;

    /// <summary>Points are put between those that the object passes, so that the ribbon runs in curves.</summary>
    public bool isComplement = true;

    /// <summary>At most so many between two.</summary>
    public int complementDivisionMax = 2;

    /// <summary>How far the object goes until the next point, at its own scale.</summary>
    public float minVertexDistance = 0.1f;

    /// <summary>The oldest first.</summary>
    private readonly Collections.List<TrailPoint> pointList = new();

    private MeshRenderer? ribbon;
    private Mesh? mesh;
    private Vector3 prevPos;
    private bool _active = true;

    /// <summary>Whether the ribbon grows. What there is of it plays out; when it grows again, it begins anew.</summary>
    public bool active
    {
        get => _active;
        set
        {
            if (_active == value)
                return;
            _active = value;
            if (value)
                Begin();
        }
    }

    /// <summary>Whether anything is left of the ribbon.</summary>
    public bool isAlive => pointList.Count > 0;

    private int Limit => int.Max(limitTrail, 2);

    protected override void OnEnabled()
    {
        ribbon = Get<MeshRenderer>();
        if (ribbon == null)
            ribbon = SceneObject.Add<MeshRenderer>();
        ribbon.SharedMaterial = material;
        mesh = ObjectPool<Mesh>.Get();
        Begin();
    }

    protected override void OnDisabled()
    {
        pointList.Clear();
        ribbon!.Mesh = null;
        mesh!.Clear();
        ObjectPool<Mesh>.Release(ref mesh);
    }

    protected override void OnFixedFrame()
    {
        if (isUpdateWithFixedUpdate)
            Advance(Time.Delta);
    }

    protected override void OnLateFrame()
    {
        if (!isUpdateWithFixedUpdate)
            Advance(Time.Delta);
    }

    private void Begin()
    {
        pointList.Clear();
        prevPos = EdgeOf(CreatePoint(), endPointAnim, 0f);
    }

    private void Advance(float seconds)
    {
        while (pointList.Count > 0 && pointList.datas[0].Elapsed >= life - seconds)
            pointList.RemoveAt(0);
        foreach (ref var point in pointList.AsSpan())
            point.Elapsed += seconds;
        if (_active)
            Emit();
        BuildMesh();
    }

    private TrailPoint CreatePoint() => new(Transform.Position, Transform.TransformDirection(axis), 0f, false);

    private void Emit()
    {
        if (pointList.Count >= Limit)
            pointList.RemoveAt(0);
        var point = CreatePoint();
        var edge = EdgeOf(point, endPointAnim, 0f);
        var scale = Transform.WorldScale;
        float step = minVertexDistance * (scale.X + scale.Y + scale.Z) / 3f;
        if (Vector3.DistanceSquared(edge, prevPos) <= step * step)
            return;
        if (isComplement)
            ComplementTo(point, step);
        pointList.Add(point);
        prevPos = edge;
    }

    /// <summary>Rounds the way to a new point through the last one that the object passed.</summary>
    private void ComplementTo(in TrailPoint end, float step)
    {
        int last = FindPassed(pointList.Count - 1);
        int first = FindPassed(last - 1);
        if (first < 0)
            return;
        var (begin, middle) = (pointList.datas[first], pointList.datas[last]);
        if (pointList.Count == 2)
        {
            pointList.RemoveAt(last);
            Complement(begin, middle, end, step, 0f);
            pointList.Add(middle);
        }

        Complement(begin, middle, end, step, 0.5f);
    }

    private int FindPassed(int index)
    {
        while (index >= 0 && pointList.datas[index].IsComplement)
            index--;
        return index;
    }

    private void Complement(in TrailPoint begin, in TrailPoint middle, in TrailPoint end, float step, float from)
    {
        int count = int.Min(complementDivisionMax, (int)(Math.Distance(middle.Place, end.Place) / step));
        var place = Math.CalcWayOfSpline(begin.Place, middle.Place, end.Place);
        var way = Math.CalcWayOfSpline(begin.Way, middle.Way, end.Way);
        for (int i = 1; i <= count; i++)
        {
            float share = i / (count + 1f);
            float at = share * 0.5f + from;
            var across = Math.CalcSpline(begin.Way, way, end.Way, at);
            Math.Normalize(ref across);
            if (pointList.Count >= Limit - 2)
                pointList.RemoveAt(0);
            float elapsed = middle.Elapsed + share * (end.Elapsed - middle.Elapsed);
            pointList.Add(new TrailPoint(Math.CalcSpline(begin.Place, place, end.Place, at), across, elapsed, true));
        }
    }

    private Vector3 EdgeOf(in TrailPoint point, Curve edge, float age) => point.Place + point.Way * (offset + width * edge.Evaluate(age));

    private void BuildMesh()
    {
        int first = isComplementThreePoint ? 1 : 0;
        int quads = pointList.Count - 1 - first;
        ribbon!.Mesh = quads > 0 ? mesh : null;
        if (quads <= 0)
            return;
        PrepareMesh();
        var vertices = CollectionsMarshal.AsSpan(mesh!.Vertices);
        var colors = CollectionsMarshal.AsSpan(mesh.Colors);
        var uvs = CollectionsMarshal.AsSpan(mesh.Uv);
        var toLocal = Transform.WorldToLocal;
        float newest = pointList.Back.Elapsed;
        float range = pointList.Front.Elapsed - newest;
        for (int i = 0; i <= quads; i++)
        {
            ref readonly var point = ref pointList.datas[first + i];

            // While time stands still all are of the same age.
            float age = range > 0f ? (point.Elapsed - newest) / range : 0f;
            var near = Vector3.Transform(EdgeOf(point, startPointAnim, age), toLocal);
            var far = Vector3.Transform(EdgeOf(point, endPointAnim, age), toLocal);
            Color32 shade = color.Evaluate(age);
            if (i < quads)
                Set(i * 4 + 1, vertices, colors, uvs);
            if (i > 0)
                Set(i * 4 - 4, vertices, colors, uvs);

            void Set(int index, Span<Vector3> vertices, Span<Color32> colors, Span<Vector2> uvs)
            {
                (vertices[index], vertices[index + 2]) = (far, near);
                (colors[index], colors[index + 2]) = (shade, shade);
                (uvs[index], uvs[index + 2]) = (new Vector2(age, 1f), new Vector2(age, 0f));
            }
        }

        // The rest lies folded up at the end.
        vertices[(quads * 4)..].Fill(vertices[0]);
        mesh.Apply();
    }

    /// <summary>There is always room for the longest ribbon, so that nothing has to grow with it.</summary>
    private void PrepareMesh()
    {
        int most = Limit - 1;
        if (mesh!.Vertices.Count == most * 4)
            return;
        mesh.Clear();
        CollectionsMarshal.SetCount(mesh.Vertices, most * 4);
        CollectionsMarshal.SetCount(mesh.Colors, most * 4);
        CollectionsMarshal.SetCount(mesh.Uv, most * 4);
        int[] triangles = new int[most * 6];
        for (int i = 0; i < triangles.Length; i++)
            triangles[i] = i / 6 * 4 + (i % 6) switch { 0 or 3 => 2, 1 => 0, 5 => 3, _ => 1 };
        mesh.Triangles.Add(triangles);
    }

    /// <param name="Place">In the world.</param>
    /// <param name="Way">Which way the ribbon is wide there.</param>
    /// <param name="Elapsed">Its age in seconds.</param>
    /// <param name="IsComplement">The object did not pass it; it only rounds the way.</param>
    private record struct TrailPoint(Vector3 Place, Vector3 Way, float Elapsed, bool IsComplement);
}
