using System.IO;
using System.Linq;
using Gltf = SharpGLTF.Schema2;

namespace Paperlight.Packer;

/// <summary>
/// A small file can use the same numbers again and again, and would grow without end when it is unpacked. These limits hold for all
/// parts of a model together, and are far above what a figure or a stage needs.
/// </summary>
internal static class GltfLimits
{
    private const long MostCorners = 4_000_000;
    private const long MostPictureBytes = 500_000_000;

    // A clip keeps every value of every frame.
    private const double MostClipValues = 5_000_000;
    private const double FrameRate = 30;

    internal static void Check(GltfModel model)
    {
        if (model.Meshes.Keys.Sum(static part => part.Mesh.Primitives.Sum(CountCorners)) > MostCorners)
            throw new InvalidDataException($"its meshes have more than {MostCorners} corners");
        if (model.Textures.Keys.Sum(static texture => (long)(texture.PrimaryImage?.Content.Content.Length ?? 0)) > MostPictureBytes)
            throw new InvalidDataException("its pictures are too large");
        if (!(model.Clips.Keys.Sum(static clip => clip.Duration * FrameRate * clip.Channels.Count) < MostClipValues))
            throw new InvalidDataException("its animations are too long");
    }

    private static long CountCorners(Gltf.MeshPrimitive part) =>
        (long)(part.GetVertexAccessor("POSITION")?.Count ?? 0) + (part.IndexAccessor?.Count ?? 0);
}
