using System;

namespace Quarn;

/// <summary>Owns the effects that are loaded and those that play.</summary>
public partial class EffectManager : SceneSingleton<EffectManager>
{
    /// <summary>Where an effect is packed, by its name.</summary>
    public static Func<string, AssetPath>? nameToPath { get; set; }
}
