using System;
using Engine;

namespace Paperlight;

/// <summary>What a model of the running game says about itself.</summary>
public class RunGameCharacterModelSetting : Component
{
    public RunGameCharacterObject.ModelSize modelSize;
    public RunGameCharacterObject.ShadowSize shadowSize = RunGameCharacterObject.ShadowSize.M;

    /// <summary>Where hits and finds are seen; empty for the usual place.</summary>
    public string hitEffectNodeName = "";

    public float defaultModelScale = 1f;

    /// <summary>By how much life is left, from the least on.</summary>
    public ModelScaleInfo[] modelScaleInfos = [];

    public float GetModelScale(float now_hp_rate) =>
        Array.Find(modelScaleInfos, info => info.hpRate >= now_hp_rate)?.scale ?? defaultModelScale;

    [Authored]
    public class ModelScaleInfo
    {
        public float scale = 1f;
        public float hpRate = 1f;
    }
}
