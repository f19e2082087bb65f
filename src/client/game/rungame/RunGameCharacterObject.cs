using System.Collections.Generic;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// The runner, or something that stands on her way. Where it is on the road the run decides; in height it moves by itself.
/// </summary>
public partial class RunGameCharacterObject : CharacterObject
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

    /// <summary>Its loader still needs it awake.</summary>
    private bool isHiddenAtFirst;

    public ModelSize modelSize { get; private set; }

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

    public RunGameCharacterModelSetting? characterModelSetting { get; private set; }

    /// <summary>Where hits and finds are seen.</summary>
    public Transform? hitEffectTransform { get; private set; }

    public RunGameActionID runGameActionID => (RunGameActionID)actionID;

    public new RunGameCharacterLoader? loader => base.loader as RunGameCharacterLoader;

    private static RunGameSettings settings => RunGameSettings.instance;

    public override void Initialize()
    {
        base.Initialize();
        if (isHiddenAtFirst)
            SceneObject.SetActive(false);
        isHiddenAtFirst = false;
    }

    public override void OnLoadComplete()
    {
        characterModelSetting = GetInChildren<RunGameCharacterModelSetting>(true);
        bool isSet = characterModelSetting != null;
        modelSize = isSet ? characterModelSetting!.modelSize : ModelSize.Default;
        base.OnLoadComplete();
        int shadow = (int)(isSet ? characterModelSetting!.shadowSize : ShadowSize.M);
        if (shadowInstance != null && shadow < settings.character.shadowScale.Length)
            shadowInstance.LocalScale = new Vector3(settings.character.shadowScale[shadow], 1f, settings.character.shadowScale[shadow]);
        string hitNode = isSet ? characterModelSetting!.hitEffectNodeName : "";
        hitEffectTransform = hitNode.Length > 0 ? GetTransform(hitNode, false) : null;
        ChangeModelScale(1f);
        if (animator != null)
            animator.UpdateMode = AnimatorUpdate.Frame;
        PyxRenderUtility.SetOcculusionCulling(SceneObject, false);
        FindColliders();
    }

    public override Transform GetDefaultTransform(bool is_target_effect) =>
        is_target_effect && hitEffectTransform != null ? hitEffectTransform : base.GetDefaultTransform(is_target_effect);

    /// <summary>As large as the model is to be with that much of its life.</summary>
    public void ChangeModelScale(float hp_now_rate)
    {
        if (model != null)
            model.LocalScale = new Vector3(characterModelSetting != null ? characterModelSetting.GetModelScale(hp_now_rate) : 1f);
    }

    /// <summary>Before there is a model, it counts from then on.</summary>
    public void SetModelActive(bool active)
    {
        if (!isInitialized)
            isHiddenAtFirst = !active;
        if (!isInitialized || SceneObject.Active == active)
            return;
        DeleteEffects();
        SceneObject.SetActive(active);
        alpha = 1f;
        ActIdle(0f);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (isInitialized && shadowInstance != null && shadowTransform is { } foot)
            shadowInstance.Position = foot.Position with { Y = 0f };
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
