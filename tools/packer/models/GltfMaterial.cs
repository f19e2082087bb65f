using System;
using System.IO;
using System.Numerics;
using System.Xml.Linq;
using Engine;
using Gltf = SharpGLTF.Schema2;

namespace Paperlight.Packer;

/// <summary>Foreign materials as coloured or printed paper, and the pictures on them.</summary>
internal static class GltfMaterial
{
    /// <param name="texture">The asset path of its picture, if it has one.</param>
    internal static XElement Describe(Gltf.Material source, string? texture)
    {
        if (source.FindChannel("BaseColor") is not { } channel)
            return PaperMaterial.Describe(PaperMaterial.Scenery, texture);
        var color = ToColor(channel.Color);
        return PaperMaterial.Describe(PaperMaterial.Scenery, texture, ("_Color", color.ToVector()));
    }

    /// <summary>Colours of models are amounts of light; those of the engine are what a screen is told.</summary>
    internal static Color ToColor(Vector4 light)
    {
        return new Color(Encode(light.X), Encode(light.Y), Encode(light.Z), float.Clamp(light.W, 0f, 1f));

        static float Encode(float value) =>
            value <= 0.0031308f ? 12.92f * MathF.Max(value, 0f) : MathF.Min(1.055f * MathF.Pow(value, 1f / 2.4f) - 0.055f, 1f);
    }

    internal static byte[] Pack(Gltf.Texture source)
    {
        byte[] picture = source.PrimaryImage?.Content.Content.ToArray() ?? throw new InvalidDataException("a picture is missing");
        var wrap = source.Sampler?.WrapS switch
        {
            Gltf.TextureWrapMode.CLAMP_TO_EDGE => TextureWrap.Clamp,
            Gltf.TextureWrapMode.MIRRORED_REPEAT => TextureWrap.Mirror,
            _ => TextureWrap.Repeat,
        };
        bool isPixelArt = source.Sampler?.MagFilter == Gltf.TextureInterpolationFilter.NEAREST;
        byte[] file = TextureFile.Write(picture, isPixelArt ? TextureFilter.Point : TextureFilter.Linear, wrap, !isPixelArt);

        // Throws what the game would.
        TextureFile.Read(file);
        return file;
    }
}
