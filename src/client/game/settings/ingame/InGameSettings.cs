using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the authors of the battle set: effects, gauges, timing, places and colours.</summary>
public partial class InGameSettings : SceneSingleton<InGameSettings>
{
    public ModelColliderSetting[] defaultModelCollider = [];
    public InGameBattle inGameBattle = new();
    public StageObject stageObject = new();
    public InGameCharacterObject inGameCharacterObject = new();
    public CharacterObject characterObject = new();
    public SafetySettings safetySettings = new();

    /// <summary>Switches for parts of the battle.</summary>
    [Authored]
    public class SafetySettings
    {
        public bool isAdjustLoadCache = true;
    }
}
