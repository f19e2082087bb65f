using System.Collections.Generic;
using System.IO;
using System.Text;
using System.Threading;
using Engine;

namespace Paperlight.Packer;

/// <summary>Story scripts, dialogue and whatever else the game reads as it is.</summary>
internal sealed class TextImporter : IImporter
{
    public IReadOnlyList<string> Endings => [".txt", ".md"];

    public IEnumerable<AssetName> Announce(Source source, Content content) => [new("", nameof(TextAsset))];

    public void Import(Source source, ImportContext context) =>
        context.Add(new AssetName("", nameof(TextAsset)), Encoding.UTF8.GetBytes(File.ReadAllText(source.File)));
}

/// <summary>Shaders, which are compiled by the player's own driver.</summary>
internal sealed class ShaderImporter : IImporter
{
    // The engine's lists of shaders and of their values are not made for many threads.
    private readonly Lock loading = new();

    public IReadOnlyList<string> Endings => [".glsl"];

    public IEnumerable<AssetName> Announce(Source source, Content content) => [new("", nameof(Shader))];

    public void Import(Source source, ImportContext context)
    {
        string text = File.ReadAllText(source.File);
        lock (loading)
            Shader.Load(text);
        context.Add(new AssetName("", nameof(Shader)), Encoding.UTF8.GetBytes(text));
    }
}
