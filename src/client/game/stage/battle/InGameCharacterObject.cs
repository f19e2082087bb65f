/*
 * Joins a performing object to the fight. When loading is done, OnLoadComplete gives the loader's
 * event data to the event processor and tells the animator which motions exist. The base class
 * asks the overridden properties for settings, performance and common events, and these fall back
 * to defaults or null outside a fight. In each frame OnFrame moves condition effects, watches the
 * voice and advances colour changes, which would stand still without it.
 */
using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Somebody who fights. Its loader brings model and motions; whoever directs the fight calls its acts.</summary>
public partial class InGameCharacterObject : PerformingObject
{
    public const string Stepin_Flag = "stepin";
    public const string Stepout_Flag = "stepout";
    public const string DebuffStepout_Flag = "debuff_stepout";
    public const string SkillSp_EndParam = "skill_spX_end";
    /// <summary>
    /// Filled with the number of the part, counted from 1.
    /// </summary>
    public const string SkillSp_MotionNameKey = "skill_spX_{0}";

    /// <summary>Ways of the camera for a special skill: its name, and which part of it.</summary>
    public const string SkillSp_CameraNameKey = "skill_{0}_{1}";

    /// <summary>
    /// The layer for the renderers of an area effect.
    /// </summary>
    private const int CharacterLayer = 20;
    /// <summary>
    /// Bounds the search for parts in CheckAnimatorFlag, which would otherwise go on for as long as
    /// clips are found.
    /// </summary>
    private const int MostSpecialParts = 100;

    /// <summary>Without settings everything changes at once.</summary>
    private static readonly InGameSettings.InGameBattle noBattleSettings = new()
    {
        stageColorChangeTime = 0f,
        charaLightChangeTime = 0f,
        rimColorChangeTime = 0f,
        materialColorChangeTime = 0f,
        specialBackGroundFadeTimet = 0f,
    };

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

    /// <summary>
    /// A model without a setting counts as Default.
    /// </summary>
    public ModelSize modelSize => characterModelSetting.Alive is { } setting ? setting.modelSize : ModelSize.Default;

    /// <summary>Null where the model says nothing about itself.</summary>
    public CharacterModelSetting? characterModelSetting => modelSetting as CharacterModelSetting;

    /// <summary>Left and right have changed places.</summary>
    public bool isMirror { get; private set; }

    /// <summary>
    /// Taken once, when the object is made. If the settings are not there by then, it keeps the
    /// default values for good, unlike battleSettings, which looks again at each use.
    /// </summary>
    public InGameSettings.InGameCharacterObject inGameSettings { get; } =
        InGameSettings.isValid ? InGameSettings.instance.inGameCharacterObject : new();

    /// <summary>How far it has come with the common skill of its card.</summary>
    public int combinatinAwakeningState => characterModelSetting.Alive is { } setting ? (int)setting.combinatinAwakeningState : 0;

    /// <summary>
    /// Null also when the loader is of another kind, and then isSelf is true.
    /// </summary>
    public new InGameCharacterLoader? loader => base.loader as InGameCharacterLoader;

    /// <summary>It is on the player's side. So are the figures of effects, which have no loader.</summary>
    private bool isSelf => loader is not { isSelf: false };

    private static InGameSettings.InGameBattle battleSettings =>
        InGameSettings.isValid ? InGameSettings.instance.inGameBattle : noBattleSettings;

    protected override IPerformance? performance => InGameManager.isValid ? InGameManager.instance : null;

    protected override AnimEventData? baseEventData => loader.Alive is { } parts ? parts.animEventDataCommon : null;

    protected override PerformanceSettings performanceSettings
    {
        get
        {
            // Read once, so that all values below come from the same settings. The result is made
            // anew at each call and follows later changes.
            var battle = battleSettings;
            return new PerformanceSettings
            {
                StageColorTime = battle.stageColorChangeTime,
                CharaLightTime = battle.charaLightChangeTime,
                RimColorTime = battle.rimColorChangeTime,
                CharaAmbientTime = battle.charaAmbientColorChangeTime,
                InvertTime = inGameSettings.invertResetTime,
                HsvTime = inGameSettings.hsvResetTime,
                Shake = (battle.cameraShakeTime, battle.cameraShakeCycle, battle.cameraShakePosAmplitude, battle.cameraShakeRotAmplitude),
                LightLimit = battle.charaLightLimitSettings,
                ShadowScale = inGameSettings.shadowScale,
            };
        }
    }

    public override void OnLoadComplete()
    {
        // The processor gets its events before the base class finishes loading; the animator is
        // told about the clips after that.
        if (loader.Alive is { } parts)
            WatchEvents(parts);
        base.OnLoadComplete();
        CheckAnimatorFlag();
    }

    public override void LoadCache()
    {
        if (EffectManager.isValid)
        {
            // Hit, guard and critical effects are loaded ahead, so that the first blow need not
            // wait for them.
            foreach (string name in (string[])[inGameSettings.hitEffectName, inGameSettings.guardEffectName,
                inGameSettings.criticalEffectName])
                EffectManager.instance.LoadAhead(name);
        }

        if (loader.Alive is { } parts)
        {
            // Covers the common events and those of the special skill; either may be missing.
            foreach (var data in (AnimEventData?[])[parts.animEventDataCommon, parts.animEventDataSp])
            {
                if (data != null)
                    PlayEffectEventFormat.CacheEffects(data);
            }
        }

        base.LoadCache();
    }

    /// <summary>Tells the animator which steps there are, and how many parts the special skill has.</summary>
    public void CheckAnimatorFlag()
    {
        if (animator == null || animator.Controller == null)
            return;
        // Counts clips from 1 until one is missing. With parts 1, 2 and 3 the result is 3; with 1,
        // 2 and 4 it is 2, because a gap ends the search. Without any it is 0.
        int parts = 0;
        while (parts < MostSpecialParts && CheckOverrideClip(string.Format(SkillSp_MotionNameKey, parts + 1)))
            parts++;
        animator.SetInt(SkillSp_EndParam, parts);
        // A step without its own clip is set to false, so a clip that is gone after a reload does
        // not leave the old answer behind.
        foreach (string step in (string[])[Stepin_Flag, Stepout_Flag, DebuffStepout_Flag])
            animator.SetBool(step, CheckOverrideClip(step));
    }

    public void SetMirror(bool enable)
    {
        isMirror = enable;
        var scale = _transform.LocalScale;
        // The absolute value makes repeated calls harmless: mirroring a width of -1.2 again leaves
        // -1.2, and switching it off gives 1.2.
        _transform.LocalScale = scale with { X = enable ? -MathF.Abs(scale.X) : MathF.Abs(scale.X) };
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // The animator's values are written again at each enabling, not only after loading.
        CheckAnimatorFlag();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Before initialization the condition effects are not moved; voices and colours are seen
        // to regardless.
        if (isInitialized)
            UpdateConditionEffects();
        UpdateVoice();
        UpdateMaterialColors();
        // Only a sub character needs its offset kept up, and only during a special skill or its
        // rotation.
        if (isSub && (actionID == (int)InGameActionID.Special || is_special_rotation))
            UpdateCombiOffset();
    }

    /// <summary>
    /// The processor must exist by now. It gets the common events, those of the character and those
    /// of the special skill, in that order.
    /// </summary>
    private void WatchEvents(InGameCharacterLoader parts) =>
        animEventProcessor!.Initialize(
            this, [parts.animEventDataCommon, parts.animEventData, parts.animEventDataSp], parts.animator, null, false);

    /// <summary>Lights and marks of its condition stay whatever it does.</summary>
    protected override bool IsPartOfLook(EffectCtrl effect) =>
        base.IsPartOfLook(effect) || conditionEffectDict.ContainsValue(effect)
            || (characterModelSetting.Alive is { } setting && effect == setting.awakeningEffect);
}
