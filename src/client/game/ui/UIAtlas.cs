using Quarn;

namespace Paperlight;

/// <summary>What belongs to an atlas of the user interface.</summary>
public static class UIAtlas
{
    private const string Category = "xor/one/ui_atlas";

    public static AssetPath SpriteListPath(string bundle_name) => new(Category, bundle_name, bundle_name + "__list");

    public static AssetPath AlphaTexturePath(string bundle_name) => new(Category, bundle_name, bundle_name + "__a");
}
