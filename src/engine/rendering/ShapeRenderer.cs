using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Draws squares that are made anew for each picture, since they move or turn to whoever looks at them.</summary>
public abstract class ShapeRenderer : Renderer
{
    private static readonly List<ShapeRenderer> living = new();
    private static DrawVertex[] room = new DrawVertex[256];
    private static uint[] corners = [];

    private readonly Geometry geometry = new();
    private int indexedQuads;
    private int drawnQuads;
    private int picture = -1;

    private protected ShapeRenderer()
    {
    }

    /// <summary>Taken in place of the material's own.</summary>
    [Authored]
    public Texture? Texture { get; set; }

    /// <summary>Moves on while game time is stretched or stands still.</summary>
    [Authored]
    public bool IsRealTime { get; set; }

    internal override Matrix4x4 Place => Matrix4x4.Identity;

    /// <summary>Lets everything that lives move on by one frame.</summary>
    internal static void RunFrame()
    {
        foreach (var shape in living)
            shape.Advance(shape.IsRealTime ? Time.UnscaledDelta : Time.Delta);
    }

    internal override void Draw(int part, int pass, Material? material, in DrawValues values)
    {
        if (part != 0)
            return;
        if (picture != DrawList.Picture || !geometry.IsValid)
            Send();
        if (drawnQuads == 0)
            return;
        var own = values;
        own.MainTexture = Shown;
        if (pass < 0)
            Painter.DrawAll(geometry, 0, drawnQuads * 6, material, Properties, own);
        else
            Painter.Draw(geometry, 0, drawnQuads * 6, material, pass, Properties, own);
    }

    internal override void OnSwitched(bool nowOn)
    {
        if (nowOn)
            living.Add(this);
        else
            living.Remove(this);
        if (nowOn && Used.Length == 0)
            SharedMaterial = Painter.CanvasMaterial;
        base.OnSwitched(nowOn);
    }

    protected internal override void OnDestroyed() => geometry.Free();

    private protected virtual Texture? Shown => Texture;

    private protected virtual void Advance(float seconds)
    {
    }

    /// <summary>Writes the squares into <see cref="Room"/>, in the world, and gives their number.</summary>
    private protected abstract int Build(in ViewAxes view);

    /// <summary>Four vertices for each square: lower left, lower right, upper left, upper right.</summary>
    private protected static Span<DrawVertex> Room(int quads)
    {
        if (room.Length < quads * 4)
            room = new DrawVertex[Math.Max(quads * 4, room.Length * 2)];
        return room.AsSpan(0, quads * 4);
    }

    private static ReadOnlySpan<uint> Corners(int quads)
    {
        if (corners.Length < quads * 6)
        {
            corners = new uint[quads * 6];
            for (int i = 0; i < quads; i++)
            {
                for (int j = 0; j < 6; j++)
                    corners[i * 6 + j] = (uint)(i * 4) + (uint)(0x321120 >> (j * 4) & 0xf);
            }
        }

        return corners.AsSpan(0, quads * 6);
    }

    internal void Send()
    {
        bool isNew = !geometry.IsValid;
        picture = DrawList.Picture;
        drawnQuads = Build(ViewAxes.Of(DrawList.Viewer));
        if (drawnQuads == 0)
            return;
        geometry.SetVertices(room.AsSpan(0, drawnQuads * 4));
        if (!isNew && drawnQuads <= indexedQuads)
            return;
        indexedQuads = (int)BitOperations.RoundUpToPowerOf2((uint)drawnQuads);
        geometry.SetIndices(Corners(indexedQuads));
    }
}

/// <summary>Which ways are right, up and forward for whoever looks.</summary>
internal readonly record struct ViewAxes(Vector3 Place, Vector3 Right, Vector3 Up, Vector3 Forward)
{
    internal static ViewAxes Of(Camera? viewer) =>
        viewer == null ? new(Vector3.Zero, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ) : Of(viewer.Transform);

    internal static ViewAxes Of(Transform place) => new(place.Position, place.Right, place.Up, place.Forward);
}
