using System.IO;

namespace Engine.Tests;

/// <summary>A small font with Latin letters, kana and some kanji.</summary>
internal static class SampleFont
{
    internal static Font Load() => new(Read());

    internal static byte[] Read()
    {
        using var source = typeof(SampleFont).Assembly.GetManifestResourceStream("sample.otf")!;
        using var copy = new MemoryStream();
        source.CopyTo(copy);
        return copy.ToArray();
    }
}
