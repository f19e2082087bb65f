using Quarn;

namespace Paperlight;

/// <summary>Holds the shaders and fonts that everything is drawn with.</summary>
public class ResidentLoader : AssetLoader
{
    private const string Shaders = "xor/all/shader";
    private const string Fonts = "xor/all/font";

    /// <summary>Loads all shaders with their variants.</summary>
    public void CacheShaders() =>
        Load<Engine.EngineObject>(new AssetPath(Shaders + "/shader_variants"), AssetLoadFlag.UseBundle | AssetLoadFlag.LoadAllAssets);

    protected override void OnCreated()
    {
        base.OnCreated();
        Load<Engine.EngineObject>(new AssetPath(Shaders), AssetLoadFlag.UseBundle);
        Load<Engine.EngineObject>(new AssetPath(Fonts), AssetLoadFlag.UseBundle);
    }
}
