using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Holds the shaders and fonts that everything is drawn with.</summary>
public class ResidentLoader : AssetLoader
{
    private const string Shaders = "xor/all/shader";
    private const string Fonts = "xor/all/font";

    /// <summary>Loads all shaders with their variants.</summary>
    public void CacheShaders() =>
        Load<EngineObject>(new AssetPath(Shaders + "/shader_variants"), AssetLoadFlag.UseBundle | AssetLoadFlag.LoadAllAssets);

    protected override void OnCreated()
    {
        base.OnCreated();
        Load<EngineObject>(new AssetPath(Shaders), AssetLoadFlag.UseBundle);
        Load<EngineObject>(new AssetPath(Fonts), AssetLoadFlag.UseBundle, UseFont);
    }

    /// <summary>The first one is that of all texts which name no other.</summary>
    private static void UseFont()
    {
        if (AssetLoadManager.current?.bundle?.assetBundle is not { } bundle)
            return;
        if (bundle.LoadAll<Font>() is [var font, ..])
            Text.DefaultFont = font;
        // Fonts are large, and never read twice.
        bundle.KeepAssets();
    }
}
