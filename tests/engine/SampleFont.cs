using System.IO;

namespace Engine.Tests;

/// <summary>A small font with Latin letters, kana and some kanji, and another one with a Cyrillic letter.</summary>
internal static class SampleFont
{
    internal static Font Load(string file = "sample.otf")
    {
        using var source = typeof(SampleFont).Assembly.GetManifestResourceStream(file)!;
        using var copy = new MemoryStream();
        source.CopyTo(copy);
        return new Font(copy.ToArray());
    }
}
