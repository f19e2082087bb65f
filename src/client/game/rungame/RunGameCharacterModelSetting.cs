using Engine;

namespace Paperlight;

/// <summary>What a model of the running game says about itself.</summary>
public class RunGameCharacterModelSetting : ModelSetting
{
    public RunGameCharacterObject.ModelSize modelSize;
    public RunGameCharacterObject.ShadowSize shadowSize = RunGameCharacterObject.ShadowSize.M;
    public EffectScaleSetting effectScaleSetting = new();

    public override int shadowIndex => (int)shadowSize;

    [Authored]
    public class EffectScaleSetting
    {
        public float effectScaleNum = 1f;
    }
}
