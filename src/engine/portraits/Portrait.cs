/*
 * Bends the flat parts of a picture by parameter values and draws them as one geometry. Prepare
 * lays out the arrays for a set of shapes; then Pose, in each late frame, copies the set values,
 * lets the drivers change the copy, clamps it, and calls Bend if anything differs from last time.
 * Bend only fills the vertices in memory, and Draw uploads them when they are new. The arrays
 * values, driven and posed share the index of Shapes.Parameters, while parts and places share that
 * of Shapes.Parts.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// A living picture: parts of one texture that parameters bend. Clips move the parameters by their names. The parts are objects two
/// levels below, so that they can be found and switched off; all of them are drawn together, at one sorting order.
/// </summary>
public sealed class Portrait : Renderer, INamedValues
{
    private readonly Geometry geometry = new();
    private readonly List<IPortraitDriver> drivers = new();
    private PortraitShapes? shapes;
    private Texture? texture;
    private float[] values = [];
    /// <summary>
    /// Working copy that drivers write to, so that their changes never flow back into the values
    /// set by clips.
    /// </summary>
    private float[] driven = [];
    /// <summary>
    /// The clamped values that the vertices were last bent by; Pose compares against them.
    /// </summary>
    private float[] posed = [];
    private PortraitPart?[] parts = [];
    /// <summary>
    /// Bent corners in the portrait's own space, touch areas included, which FindTouched tests
    /// against.
    /// </summary>
    private Vector2[][] places = [];
    /// <summary>
    /// Drawn parts are packed from the front in the order of the shapes; touch areas are left out,
    /// so an index here is not one into places.
    /// </summary>
    private DrawVertex[] vertices = [];
    private int indexCount;
    /// <summary>
    /// False once the vertices have changed, so that several draws of the same pose share one
    /// upload.
    /// </summary>
    private bool isSent;
    private Bounds bounds;

    [Authored]
    public PortraitShapes? Shapes
    {
        get => shapes;
        set
        {
            shapes = value;
            Prepare();
        }
    }

    [Authored]
    public Texture? Texture
    {
        get => texture;
        set
        {
            texture = value;
            SharedMaterial = value == null ? null : new Material(Shader.Find("Canvas")) { Name = "Portrait", MainTexture = value };
        }
    }

    public override Bounds Bounds => bounds.Transform(Transform.LocalToWorld);

    /// <summary>Finds a parameter by its name; below 0 when there is none.</summary>
    public int FindParameter(string name)
    {
        // The first of equal names wins, and without shapes the answer is -1. Check it before use:
        // the indexer does no check of its own and would throw.
        for (int i = 0; shapes != null && i < shapes.Parameters.Length; i++)
        {
            if (shapes.Parameters[i].Name == name)
                return i;
        }

        return -1;
    }

    /// <summary>What clips or others have set, without what follows the pointer, the voice or the wind.</summary>
    public float this[int parameter]
    {
        get => values[parameter];
        set => values[parameter] = value;
    }

    /// <summary>Takes up the parameters now. It happens by itself in every frame.</summary>
    public void Pose()
    {
        if (shapes == null)
            return;
        values.CopyTo(driven, 0);
        drivers.Clear();
        SceneObject.GetAll(drivers);
        foreach (var driver in drivers)
        {
            if (((Component)driver).IsActiveAndEnabled)
                driver.Drive(this, driven);
        }

        bool isSame = true;
        for (int i = 0; i < driven.Length; i++)
        {
            // Clamped after the drivers, so neither they nor clips can leave the range; Least must
            // not exceed Most, or Clamp throws. With a range up to 1, going from 1.4 to 1.7 gives
            // 1 both times and bends nothing.
            float value = Math.Clamp(driven[i], shapes.Parameters[i].Least, shapes.Parameters[i].Most);
            isSame &= posed[i] == value;
            posed[i] = value;
        }

        // The single | is needed: parts are asked even when a parameter has moved, so that their
        // change is not left over for the next frame.
        if (!isSame | NoticeParts())
            Bend();
    }

    int INamedValues.FindValue(string name) => FindParameter(name);

    float INamedValues.GetValue(int index) => values[index];

    void INamedValues.SetValue(int index, float value) => values[index] = value;

    internal override void Draw(int part, int pass, Material? material, in DrawValues drawn)
    {
        if (vertices.Length == 0)
            return;
        // Indices go first, as SendTriangles also clears isSent and so makes the vertices follow
        // into the fresh geometry.
        if (!geometry.IsValid)
            SendTriangles();
        if (!isSent)
            geometry.SetVertices(vertices);
        isSent = true;
        if (pass < 0)
            Painter.DrawAll(geometry, 0, indexCount, material, Properties, drawn);
        else
            Painter.Draw(geometry, 0, indexCount, material, pass, Properties, drawn);
    }

    /// <summary>The part of this number when it is a touch area that holds a point of the portrait's own space.</summary>
    internal PortraitPart? FindTouched(int index, Vector2 point)
    {
        var form = shapes!.Parts[index];
        // A form without a matching part object cannot be touched, though it can be drawn.
        if (!form.IsTouchArea || parts[index] is not { IsShown: true } part)
            return null;
        for (int i = 0; i + 2 < form.Triangles.Length; i += 3)
        {
            if (IsInside(point, places[index][form.Triangles[i]], places[index][form.Triangles[i + 1]],
                places[index][form.Triangles[i + 2]]))
                return part;
        }

        return null;
    }

    protected internal override void OnCreated() => Prepare();

    protected internal override void OnLateFrame() => Pose();

    protected internal override void OnDestroyed() => geometry.Free();

    private void Prepare()
    {
        // Shapes may be set before the component has its object; OnCreated then calls this again.
        // Templates are never laid out.
        if (shapes == null || SceneObject == null || SceneObject.IsTemplate)
            return;
        // Starting from rest drops whatever was set before, as parameter numbers of other shapes
        // mean nothing here.
        values = Array.ConvertAll(shapes.Parameters, static parameter => parameter.Rest);
        (driven, posed) = (new float[values.Length], new float[values.Length]);
        // NaN equals nothing, so with at least one parameter the Pose below is sure to bend.
        posed.AsSpan().Fill(float.NaN);
        places = Array.ConvertAll(shapes.Parts, static part => (Vector2[])part.Vertices.Clone());
        parts = new PortraitPart?[places.Length];
        int count = 0;
        foreach (var part in shapes.Parts)
            count += part.Uv.Length;
        vertices = new DrawVertex[count];
        // Makes Draw send the triangles again, since the old indices belong to the former shapes.
        geometry.Free();
        FindParts();
        Pose();
    }

    private void FindParts()
    {
        var found = new List<PortraitPart>();
        SceneObject.GetAllInChildren(found, true);
        foreach (var part in found)
        {
            // Parts are tied to forms by object name, once per Prepare. Unknown names are skipped,
            // and of two objects with one name the later found stays.
            int index = Array.FindIndex(shapes!.Parts, form => form.Name == part.SceneObject.Name);
            if (index >= 0)
                parts[index] = part;
        }
    }

    /// <summary>Whether any part was switched on or off since the last time.</summary>
    private bool NoticeParts()
    {
        bool changed = false;
        foreach (var part in parts)
            changed |= part != null && part.NoticeChange();
        return changed;
    }

    private void Bend()
    {
        int first = 0;
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (int i = 0; i < places.Length; i++)
        {
            var form = shapes!.Parts[i];
            // A form without a living part object counts as switched on and fades by its keys
            // alone.
            float opacity = parts[i].Alive is { } part && !part.IsShown ? 0f : OpacityOf(form);
            // Hidden parts keep their last corners, which still count towards the bounds below.
            if (opacity > 0f)
                Bend(form, places[i]);
            if (form.IsTouchArea)
                continue;
            Fill(form, places[i], opacity, vertices.AsSpan(first, form.Uv.Length));
            first += form.Uv.Length;
            foreach (var place in places[i])
                (least, most) = (Vector2.Min(least, place), Vector2.Max(most, place));
        }

        // With nothing drawn, least and most still hold their extreme starting values and must not
        // be used.
        bounds = first == 0 ? default : Bounds.FromCorners(new Vector3(least, 0f), new Vector3(most, 0f));
        isSent = false;
        Drawing.MarkStale();
    }

    /// <summary>
    /// Factors of all parameters multiply: one halfway between 0 and 1 gives 0.5, and another at
    /// 0.5 makes it 0.25. Keys without opacities leave it alone.
    /// </summary>
    private float OpacityOf(PortraitForm form)
    {
        float opacity = 1f;
        foreach (var keys in form.Keys)
        {
            if (keys.Opacity.Length == 0)
                continue;
            var (key, next, share) = keys.Find(posed[keys.Parameter]);
            opacity *= float.Lerp(keys.Opacity[key], keys.Opacity[next], share);
        }

        return opacity;
    }

    private void Bend(PortraitForm form, Vector2[] into)
    {
        // Starts from the resting corners each time, or the moves would pile up from pose to pose.
        form.Vertices.CopyTo(into, 0);
        foreach (var keys in form.Keys)
        {
            if (keys.Moves.Length == 0)
                continue;
            var (key, next, share) = keys.Find(posed[keys.Parameter]);
            // Moves holds one offset per corner, key after key: with 4 corners, key 2 owns entries
            // 8 to 11. Offsets 2 and 6 at a share of 0.25 add 3.
            var from = keys.Moves.AsSpan(key * into.Length, into.Length);
            var to = keys.Moves.AsSpan(next * into.Length, into.Length);
            for (int i = 0; i < into.Length; i++)
                into[i] += from[i] + (to[i] - from[i]) * share;
        }
    }

    /// <summary>
    /// The point is inside when it lies on the same side of all three edges, whichever way the
    /// triangle turns; edges count as inside. For (0,0), (4,0), (0,4) and the point (1,1) the
    /// products are 4, 8 and 4.
    /// </summary>
    private static bool IsInside(Vector2 point, Vector2 a, Vector2 b, Vector2 c)
    {
        float first = Vector2.Cross(b - a, point - a);
        float second = Vector2.Cross(c - b, point - b);
        float third = Vector2.Cross(a - c, point - c);
        return (first >= 0f && second >= 0f && third >= 0f) || (first <= 0f && second <= 0f && third <= 0f);
    }

    /// <summary>What is not seen shrinks to a point, which costs nothing to draw.</summary>
    private static void Fill(PortraitForm form, Vector2[] places, float opacity, Span<DrawVertex> into)
    {
        uint color = new Color(1f, 1f, 1f, opacity).ToBytes();
        // Hidden parts keep their vertices, so the offsets of later parts and the index list stay
        // valid when one is switched.
        for (int i = 0; i < into.Length; i++)
            into[i] = new DrawVertex { Place = opacity > 0f ? new Vector3(places[i], 0f) : Vector3.Zero, Color = color, Uv = form.Uv[i] };
    }

    /// <summary>
    /// Joins the triangles of all drawn parts into one list. Each part counts from 0, so after a
    /// part of 4 vertices index 2 becomes 6. It must skip the same forms in the same order as Bend,
    /// or triangles would reach into other parts.
    /// </summary>
    private void SendTriangles()
    {
        var indices = new List<uint>();
        uint first = 0;
        foreach (var part in shapes!.Parts)
        {
            if (part.IsTouchArea)
                continue;
            foreach (ushort index in part.Triangles)
                indices.Add(first + index);
            first += (uint)part.Uv.Length;
        }

        indexCount = indices.Count;
        geometry.SetIndices(indices.ToArray());
        isSent = false;
    }
}
