/*
 * Shifts the quads of a tagged run down in the built mesh, sorted ahead of Ruby and Tips so that
 * they measure the lowered places.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Lowers characters, in each of the text's passes.</summary>
public sealed class Sub : AdditionInfo
{
    public override int Priority() => int.MinValue;

    public override void Process(TextEx target, MeshBuilder mesh)
    {
        var (first, number) = target.GetQuads(start, count);
        for (int pass = 0; pass < target.passCount; pass++)
        {
            // Four vertices make a quad: with 10 quads a pass, quad 3 of pass 1 begins at vertex
            // 52.
            foreach (ref var vertex in mesh.Vertices.Slice((pass * target.quadCount + first) * 4, number * 4))
                vertex.Position.Y -= info.sub ?? 0;
        }
    }
}
