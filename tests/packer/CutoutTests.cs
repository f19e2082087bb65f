/*
 * Packs one drawing with a hole as a cutout, opens the resulting bundle and checks the mesh
 * inside. The bounds show the scale and that the drawing stands on its lower edge, and the normals
 * show where its side walls are.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Packer.Tests;

public sealed class CutoutTests : IDisposable
{
    /// <summary>
    /// With evenodd filling, the inner rectangle is a hole. A hundred units make one unit of the
    /// mesh, with x counted from the middle: 20 becomes -0.8 and 180 becomes 0.8, while the hole
    /// runs from -0.2 to 0.2. The thickness of 10 becomes 0.1.
    /// </summary>
    private const string Ring = """
        <svg viewBox="0 0 200 100" xmlns="http://www.w3.org/2000/svg" data-thickness="10">
          <path fill="#ff0000" fill-rule="evenodd" d="M20 0H180V100H20ZM80 40V60H120V40Z" />
        </svg>
        """;

    private readonly string folder = Directory.CreateTempSubdirectory("cutout-").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void ADrawingStandsOnItsLowerEdgeWithAWallAroundItAndItsHoles()
    {
        string source = Path.Combine(folder, "content", "not", "one", "a");
        Directory.CreateDirectory(source);
        File.WriteAllText(Path.Combine(source, "ring.cutout.svg"), Ring);
        var packer = new ContentPacker(Path.Combine(folder, "content"), Path.Combine(folder, "cache"));
        Assert.True(packer.Pack(Path.Combine(folder, "output")), string.Join('\n', packer.Errors));

        using var host = new TestHost();
        // Single also asserts that the one drawing gave exactly one file besides those ending in
        // "_internal".
        string file = Directory.GetFiles(Path.Combine(folder, "output", "AssetBundles"), "*", SearchOption.AllDirectories)
            .Single(static file => !file.EndsWith("_internal", StringComparison.Ordinal));
        var mesh = Bundle.Open(file)!.Load<Mesh>("ring")!;

        // The empty strips beside the ring may be left out.
        Assert.InRange(mesh.Bounds.Min.X, -1f, -0.8f);
        Assert.InRange(mesh.Bounds.Max.X, 0.8f, 1f);
        Assert.Equal([0f, 1f, 0f, 0.1f],
            new[] { mesh.Bounds.Min.Y, mesh.Bounds.Max.Y, mesh.Bounds.Min.Z, mesh.Bounds.Max.Z }.Select(
                static edge => MathF.Round(edge, 4)));
        // The wall on the left of the hole looks right into it, so -0.2 joins the outer edge at
        // 0.8; the opposite way mirrors this. WallsFacing takes vertices whose normal is within
        // about 8 degrees of the given way, which leaves out the front and back.
        Assert.Equal([-0.2f, 0.8f], WallsFacing(mesh, Vector3.UnitX));
        Assert.Equal([-0.8f, 0.2f], WallsFacing(mesh, -Vector3.UnitX));
    }

    /// <summary>Where walls stand that look along the x axis.</summary>
    private static float[] WallsFacing(Mesh mesh, Vector3 way) =>
        Enumerable.Range(0, mesh.Vertices.Count)
            .Where(index => Vector3.Dot(mesh.Normals[index], way) > 0.99f)
            .Select(index => MathF.Round(mesh.Vertices[index].X, 2))
            .Distinct().Order().ToArray();
}
