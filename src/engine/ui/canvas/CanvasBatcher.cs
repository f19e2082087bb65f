using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One call to the driver, or an inner canvas that draws itself at this point.</summary>
internal struct CanvasDraw
{
    internal Material? Material;
    internal Texture? Texture;
    internal Texture? AlphaTexture;
    internal Vector4 ClipRect;
    internal Canvas? Inner;
    internal int FirstIndex;
    internal int IndexCount;

    /// <summary>Around all that it covers, and the last renderer that joined it.</summary>
    internal Rect Area;
    internal int LastMember;
}

/// <summary>
/// Puts graphics of the same look into one draw. One may go back past others to join a draw, if it covers none of them.
/// </summary>
internal sealed class CanvasBatcher
{
    private const int FarthestBack = 24;
    private const int MostComparisons = 256;

    private readonly List<CanvasDraw> draws = new();
    private readonly List<Member> members = new();
    private uint[] indices = [];
    private int barrier;

    internal ReadOnlySpan<CanvasDraw> Draws => CollectionsMarshal.AsSpan(draws);

    /// <summary>Whether some went back past others, which is right only as long as all stay where they are.</summary>
    internal bool DependsOnPlaces { get; private set; }

    internal void Clear()
    {
        draws.Clear();
        members.Clear();
        barrier = 0;
        DependsOnPlaces = false;
    }

    internal void Add(CanvasRenderer? renderer, Canvas? inner, bool endsMask)
    {
        if (renderer is null)
        {
            draws.Add(new CanvasDraw { Inner = inner });
            barrier = draws.Count;
            return;
        }

        if (!renderer.IsSeen)
            return;
        var material = endsMask ? Mask.Ending(renderer.Material) : renderer.Material;
        bool shapesMask = material is { Stencil.WriteMask: not 0 };
        var clip = renderer.ClipRect is { } rect ? new Vector4(rect.XMin, rect.YMin, rect.XMax, rect.YMax) : DrawValues.NoClip;
        int index = shapesMask ? -1 : FindDraw(renderer, material, clip);
        if (index < 0)
        {
            index = draws.Count;
            draws.Add(new CanvasDraw
            {
                Material = material,
                Texture = renderer.Texture,
                AlphaTexture = renderer.AlphaTexture,
                ClipRect = clip,
                Area = renderer.Area,
                LastMember = -1,
            });
        }

        Join(index, renderer);
        if (shapesMask)
            barrier = draws.Count;
    }

    /// <summary>Gives the vertex numbers of all draws, one after the other.</summary>
    internal ReadOnlySpan<uint> Finish()
    {
        int count = 0;
        foreach (ref var draw in CollectionsMarshal.AsSpan(draws))
        {
            draw.FirstIndex = count;
            count += draw.IndexCount;
            draw.IndexCount = 0;
        }

        if (indices.Length < count)
            indices = new uint[Math.Max(count, indices.Length * 2)];
        var all = CollectionsMarshal.AsSpan(draws);
        foreach (var member in members)
        {
            ref var draw = ref all[member.Draw];
            int length = member.Renderer.IndexCount;
            member.Renderer.WriteIndices(indices.AsSpan(draw.FirstIndex + draw.IndexCount, length));
            draw.IndexCount += length;
        }

        return indices.AsSpan(0, count);
    }

    private void Join(int index, CanvasRenderer renderer)
    {
        ref var draw = ref CollectionsMarshal.AsSpan(draws)[index];
        members.Add(new Member(renderer, index, draw.LastMember));
        draw.LastMember = members.Count - 1;
        draw.IndexCount += renderer.IndexCount;
        var (old, added) = (draw.Area, renderer.Area);
        draw.Area = Rect.FromEdges(
            MathF.Min(old.XMin, added.XMin), MathF.Min(old.YMin, added.YMin), MathF.Max(old.XMax, added.XMax),
            MathF.Max(old.YMax, added.YMax));
    }

    /// <summary>The last draw of the same look that this renderer can join, -1 for none.</summary>
    private int FindDraw(CanvasRenderer renderer, Material? material, Vector4 clip)
    {
        int comparisons = 0;
        int last = draws.Count - 1;
        for (int i = last; i >= barrier && i > last - FarthestBack; i--)
        {
            ref readonly var draw = ref CollectionsMarshal.AsSpan(draws)[i];
            if (ReferenceEquals(draw.Material, material) && ReferenceEquals(draw.Texture, renderer.Texture)
                && ReferenceEquals(draw.AlphaTexture, renderer.AlphaTexture) && draw.ClipRect == clip)
            {
                DependsOnPlaces |= i != last;
                return i;
            }

            if (!renderer.IsFlat || Covers(renderer.Area, draw, ref comparisons))
                return -1;
        }

        return -1;
    }

    /// <summary>Whether the area touches any member of a draw; true as well when that would take too long to find out.</summary>
    private bool Covers(Rect area, in CanvasDraw draw, ref int comparisons)
    {
        if (!area.Overlaps(draw.Area))
            return false;
        for (int at = draw.LastMember; at >= 0; at = members[at].Before)
        {
            if (++comparisons > MostComparisons || !members[at].Renderer.IsFlat || area.Overlaps(members[at].Renderer.Area))
                return true;
        }

        return false;
    }

    private readonly record struct Member(CanvasRenderer Renderer, int Draw, int Before);
}
