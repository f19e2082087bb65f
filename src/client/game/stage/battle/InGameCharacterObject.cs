using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Somebody who fights. Its loader brings model and motions; whoever directs the fight calls its acts.</summary>
public partial class InGameCharacterObject : CharacterObject
{
    public const string Stepin_Flag = "stepin";
    public const string Stepout_Flag = "stepout";
    public const string DebuffStepout_Flag = "debuff_stepout";
    public const string SkillSp_EndParam = "skill_spX_end";
    public const string SkillSp_MotionNameKey = "skill_spX_{0}";

    /// <summary>Ways of the camera for a special skill: its name, and which part of it.</summary>
    public const string SkillSp_CameraNameKey = "skill_{0}_{1}";

    private const int CharacterLayer = 20;
    private const int MostSpecialParts = 100;

    /// <summary>Without settings everything changes at once.</summary>
    private static readonly InGameSettings.InGameBattle noBattleSettings = new()
    {
        stageColorChangeTime = 0f, charaLightChangeTime = 0f, rimColorChangeTime = 0f, materialColorChangeTime = 0f, specialBackGroundFadeTimet = 0f,
    };

    private bool setInactiveOnInitialized;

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

    public ModelSize modelSize { get; private set; }

    /// <summary>Null where the model says nothing about itself.</summary>
    public CharacterModelSetting? characterModelSetting { get; private set; }

    /// <summary>Where hits are seen; null for the usual place.</summary>
    public Transform? hitEffectTransform { get; private set; }

    public InGameSettings.InGameCharacterObject inGameSettings { get; } =
        InGameSettings.isValid ? InGameSettings.instance.inGameCharacterObject : new();

    /// <summary>How far it has come with the common skill of its card.</summary>
    public int combinatinAwakeningState => characterModelSetting is { } setting && setting != null ? (int)setting.combinatinAwakeningState : 0;

    public new InGameCharacterLoader? loader => base.loader as InGameCharacterLoader;

    private static InGameSettings.InGameBattle battleSettings => InGameSettings.isValid ? InGameSettings.instance.inGameBattle : noBattleSettings;

    public override void Initialize()
    {
        if (isInitialized)
            return;
        base.Initialize();
        if (!setInactiveOnInitialized)
            return;
        setInactiveOnInitialized = false;
        SceneObject.SetActive(false);
    }

    public override void OnLoadComplete()
    {
        if (loader is { } parts && parts != null)
            WatchEvents(parts);
        idleMotionName = MotionName.Idle;
        base.OnLoadComplete();
        TakeModelSetting(GetInChildren<CharacterModelSetting>(true));
        TakeShaders();
        defaultRimData = GetNowRimData(true, "");
        CheckAnimatorFlag();
        SetUpdateMode(AnimatorUpdate.Frame);
        PyxRenderUtility.SetOcculusionCulling(SceneObject, false);
    }

    public override void LoadCache()
    {
        if (EffectManager.isValid)
        {
            foreach (string name in (string[])[inGameSettings.hitEffectName, inGameSettings.guardEffectName, inGameSettings.criticalEffectName])
                EffectManager.instance.LoadAhead(name);
        }

        if (loader is { } parts && parts != null)
        {
            foreach (var data in (AnimEventData?[])[parts.animEventDataCommon, parts.animEventDataSp])
            {
                if (data != null)
                    PlayEffectEventFormat.CacheEffects(data);
            }
        }

        base.LoadCache();
    }

    public override Transform GetDefaultTransform(bool is_target_effect) =>
        is_target_effect && hitEffectTransform != null ? hitEffectTransform : base.GetDefaultTransform(is_target_effect);

    /// <summary>Whether it has a motion of its own for that state.</summary>
    public bool CheckOverrideClip(string motion) => loader is { } parts && parts != null && parts.CheckOverrideClip(motion);

    /// <summary>Tells the animator which steps there are, and how many parts the special skill has.</summary>
    public void CheckAnimatorFlag()
    {
        if (animator == null || animator.Controller == null)
            return;
        int parts = 0;
        while (parts < MostSpecialParts && CheckOverrideClip(string.Format(SkillSp_MotionNameKey, parts + 1)))
            parts++;
        animator.SetInt(SkillSp_EndParam, parts);
        foreach (string step in (string[])[Stepin_Flag, Stepout_Flag, DebuffStepout_Flag])
            animator.SetBool(step, CheckOverrideClip(step));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        CheckAnimatorFlag();
    }

    /// <summary>Whatever it did to the stage does not outlive it.</summary>
    public override void Clear()
    {
        EndAction();
        base.Clear();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (isInitialized)
        {
            if (shadowInstance != null && shadowTransform is { } foot)
                shadowInstance.Position = foot.Position with { Y = 0f };
            UpdateConditionEffects();
        }

        UpdateVoice();
        UpdateLook();
        if (isSub && (actionID == (int)InGameActionID.Special || is_special_rotation))
            UpdateCombiOffset();
    }

    private void WatchEvents(InGameCharacterLoader parts) =>
        animEventProcessor!.Initialize(this, [parts.animEventDataCommon, parts.animEventData, parts.animEventDataSp], parts.animator, null, false);

    private void TakeModelSetting(CharacterModelSetting? setting)
    {
        bool isSet = setting != null;
        characterModelSetting = isSet ? setting : null;
        modelSize = isSet ? setting!.modelSize : ModelSize.Default;
        int shadow = (int)(isSet ? setting!.shadowSize : ShadowSize.M);
        if (shadowInstance != null && shadow < inGameSettings.shadowScale.Length)
            shadowInstance.LocalScale = new Vector3(inGameSettings.shadowScale[shadow], 1f, inGameSettings.shadowScale[shadow]);
        hitEffectTransform = isSet && setting!.hitEffectNodeName.Length > 0 ? GetTransform(setting.hitEffectNodeName, false) : null;
        if (isSet && setting!.modelScaleChangeEffect != null && EffectManager.isValid)
            EffectManagerEx.instance.LoadAhead(setting.modelScaleChangeEffect.Name, setting.modelScaleChangeEffect);
        ChangeModelScale(1f, false);
    }

    private void SetUpdateMode(AnimatorUpdate mode)
    {
        if (animator != null)
            animator.UpdateMode = mode;
    }
}
