using System.Collections.Generic;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// The runner, or something that stands on her way. Where it is on the road the run decides; in height it moves by itself.
/// </summary>
public partial class RunGameCharacterObject : PerformingObject
{
    public enum RunGameActionID
    {
        Run = CharacterActionID.Max,
        Sliding = 4,
        Jump = 5,
        Jump2 = 6,
        Damage = 7,
        Entry = 8,
        GameOver = 9,
        Max = 10,
    }

    public enum ModelSize
    {
        Default = 0,
        L = 100,
        LL = 200,
    }

    public enum ShadowSize
    {
        S = 0,
        M = 1,
        L = 2,
        LL = 3,
        LLL = 4,
    }

    private static readonly PropertyName stageColor = "_StageColor";

    public ModelSize modelSize => characterModelSetting.Alive is { } setting ? setting.modelSize : ModelSize.Default;

    /// <summary>Its row; the runner has none.</summary>
    public RungameGimmickContainer.Item? gimmickItem { get; set; }

    /// <summary>The number on it, where it is a board.</summary>
    public RunGameCharacterBoard? board { get; set; }

    /// <summary>Whatever does not come into this touches nothing else of it either.</summary>
    public Collider? searchCollider { get; private set; }

    /// <summary>What one runs into.</summary>
    public BoxCollider[]? crashColliders { get; private set; }

    /// <summary>What one lands on.</summary>
    public BoxCollider[]? steponColliders { get; private set; }

    /// <summary>The stage of the course that it belongs to.</summary>
    public int stageIndex { get; set; }

    /// <summary>Its place, seen from where its stage begins.</summary>
    public Vector3 offsetPos { get; set; }

    /// <summary>It was taken or beaten.</summary>
    public bool isDestroy { get; set; }

    /// <summary>Null where the model says nothing about itself.</summary>
    public RunGameCharacterModelSetting? characterModelSetting => modelSetting as RunGameCharacterModelSetting;

    public RunGameActionID runGameActionID => (RunGameActionID)actionID;

    public new RunGameCharacterLoader? loader => base.loader as RunGameCharacterLoader;

    private static RunGameSettings settings => RunGameSettings.instance;

    protected override IPerformance? performance => RunGameMainManager.isValid ? RunGameMainManager.instance : null;

    protected override AnimEventData? baseEventData => loader.Alive is { } parts ? parts.animEventData : null;

    protected override PerformanceSettings performanceSettings
    {
        get
        {
            // When the game is closed, the settings may go first.
            var (times, stage, character) = RunGameSettings.isValid
                ? (settings.actionTime, settings.stage, settings.character)
                : (new RunGameSettings.ActionTime(), new RunGameSettings.Stage(), new RunGameSettings.Character());
            return new PerformanceSettings
            {
                StageColorTime = times.stageColorChangeTime,
                CharaLightTime = times.charaLightChangeTime,
                RimColorTime = times.rimColorChangeTime,
                CharaAmbientTime = times.charaAmbientColorChangeTime,
                InvertTime = character.invertResetTime,
                HsvTime = character.hsvResetTime,
                Shake = (stage.cameraShakeTime, stage.cameraShakeCycle, stage.cameraShakePosAmplitude, stage.cameraShakeRotAmplitude),
                LightLimit = character.charaLightLimitSettings,
                ShadowScale = character.shadowScale,
            };
        }
    }

    public override void OnLoadComplete()
    {
        base.OnLoadComplete();
        // In fever only the street grows dark.
        propertyBlock!.SetColor(stageColor, Color.White);
        FindColliders();
    }

    /// <summary>What stands on the road has changed nothing that would have to be given back.</summary>
    public override void Clear()
    {
        if (gimmickItem is null)
            base.Clear();
    }

    private void FindColliders()
    {
        (searchCollider, crashColliders, steponColliders) = (null, null, null);
        if (_transform.FindDeep("Collider") is not { } colliders)
            return;
        searchCollider = colliders.Find("Search") is { } search ? search.SceneObject.Get<Collider>() : null;
        crashColliders = GetBoxes("Crash");
        steponColliders = GetBoxes("StepOn");

        BoxCollider[]? GetBoxes(string name)
        {
            var boxes = new List<BoxCollider>();
            if (colliders.Find(name) is { } node)
                node.SceneObject.GetAll(boxes);
            return boxes.Count > 0 ? [.. boxes] : null;
        }
    }
}
