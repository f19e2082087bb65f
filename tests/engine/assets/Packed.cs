using System.Linq;
using System.Text;

namespace Engine.Tests.Assets;

/// <summary>Puts small assets into a bundle. Each is called by the last part of its path.</summary>
internal sealed class Packed(string name)
{
    private readonly BundleWriter writer = new(name);

    internal byte[] Bytes => writer.ToArray();

    internal Packed Text(string path, string text) => Add(path, "TextAsset", Encoding.UTF8.GetBytes(text));

    internal Packed Picture(string path, byte shade = 255) =>
        Add(path, "Texture", TextureFile.Write(new Picture(2, 1, [shade, shade, shade, 255, 0, 0, 0, 255]).EncodePng()));

    /// <summary>Packs a template or data asset, whatever it refers to being there.</summary>
    internal Packed Template(string path, string type, string xml)
    {
        var packed = new TemplateCompiler(_ => null, (_, _) => true).Compile(TemplateSource.Parse(path, xml));
        return Add(path, type, packed.Bytes, packed.Assets.Select(link => new AssetNeed(link.Path, link.Type.Name)).ToArray());
    }

    internal Packed Add(string path, string type, byte[] content, params AssetNeed[] needs)
    {
        writer.Add(new AssetEntry(path[(path.LastIndexOf('/') + 1)..], path, type, needs), content);
        return this;
    }
}
