using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Somebody whose motions play on everything around them too: light and colours, the camera, voices and music. What an act has changed
/// there is given back when it ends.
/// </summary>
public abstract partial class PerformingObject : CharacterObject
{
    private const float ResetTransition = 0.1f;

    /// <summary>The size of its shadow where the model does not say.</summary>
    private const int UsualShadow = 1;

    private readonly Fades fades;
    private readonly Rim rim;
    private readonly StageChanges changes;
    private readonly ActSounds sounds;

    /// <summary>What its act had to show has been shown.</summary>
    protected bool endDirectionFlag;

    /// <summary>Bit n stands for the option n of <see cref="ProceduralEventFormat.SetEndDirectionOption_Type"/>.</summary>
    private int endDirectionOptionFlag;

    private bool setInactiveOnInitialized;

    protected PerformingObject() => (fades, rim, changes, sounds) = (new(this), new(this), new(this), new(this));

    /// <summary>It is to be heard above the others.</summary>
    public bool isVoicePickup { get; set; }

    /// <summary>Where hits are seen; null for the usual place.</summary>
    public Transform? hitEffectTransform { get; private set; }

    /// <summary>The fight or the run to which it belongs. Without one its events do nothing.</summary>
    protected abstract IPerformance? performance { get; }

    protected abstract PerformanceSettings performanceSettings { get; }

    protected virtual bool hasTimeToSpeak => true;

    /// <summary>Whose motions and ways of the camera it has; 0 for the figures of effects, which have no loader.</summary>
    protected int animId => loader.Alive is { } parts ? parts.animId : 0;

    /// <summary>What its model says about itself; null where it says nothing.</summary>
    protected ModelSetting? modelSetting { get; private set; }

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
        idleMotionName = MotionName.Idle;
        base.OnLoadComplete();
        TakeModelSetting(GetInChildren<ModelSetting>(true));
        TakeShaders();
        rim.TakeDefault();
        SetUpdateMode(AnimatorUpdate.Frame);
        PyxRenderUtility.SetOcculusionCulling(SceneObject, false);
    }

    public override Transform GetDefaultTransform(bool is_target_effect) =>
        is_target_effect && hitEffectTransform != null ? hitEffectTransform : base.GetDefaultTransform(is_target_effect);

    /// <summary>Whatever it did to the stage does not outlive it.</summary>
    public override void Clear()
    {
        EndAction();
        base.Clear();
    }

    public override void ActIdle(float transition_duration)
    {
        if (SceneObject.ActiveInScene)
            base.ActIdle(transition_duration);
        else
            EndAction();
    }

    public override void EndAction()
    {
        if (actionID == (int)ActionID.None)
            return;
        EndDirection();
        base.EndAction();
        SetUpdateMode(AnimatorUpdate.Frame);
        ResetEvent();
    }

    /// <summary>Everything that the act had to show has been shown.</summary>
    public virtual void EndDirection()
    {
        if (endDirectionFlag || actionID is (int)ActionID.Dirty or (int)ActionID.None or (int)ActionID.Idle)
            return;
        endDirectionFlag = true;
        ResetEventDirection();
    }

    /// <summary>Gives back the music; voices are heard to their end.</summary>
    public virtual void ResetEventDirection()
    {
        if ((endDirectionOptionFlag & (1 << (int)ProceduralEventFormat.SetEndDirectionOption_Type.ShakeCamera)) != 0)
            ShakeCamera();
        sounds.End();
    }

    /// <summary>Whether it has a motion of its own for that state.</summary>
    public bool CheckOverrideClip(string motion) => loader.Alive is { } parts && parts.CheckOverrideClip(motion);

    /// <summary>Whether nobody has to wait for it.</summary>
    public bool IsEndDirection() => endDirectionFlag || IsEndAction();

    /// <summary>It is not seen doing anything.</summary>
    public bool IsEndAction() => !SceneObject.ActiveInScene || actionID is (int)ActionID.None or (int)ActionID.Idle;

    /// <summary>Waits again, whatever it did.</summary>
    public void ResetDirection() => ActIdle(ResetTransition);

    /// <summary>Takes away what its events have started.</summary>
    public void DeleteEffects()
    {
        PlayEffectEventFormat.DeleteEffects(oneshotEffectList, true);
        PlayEffectEventFormat.DeleteEffects(loopEffectList, true);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (isInitialized && shadowInstance != null && shadowTransform is { } foot)
            shadowInstance.Position = foot.Position with { Y = 0f };
        fades.Update();
        rim.Update();
    }

    /// <summary>Brings back what was heard before an act chose its own.</summary>
    protected virtual void RestoreMusic()
    {
    }

    protected void SetUpdateMode(AnimatorUpdate mode)
    {
        if (animator != null)
            animator.UpdateMode = mode;
    }

    private void TakeModelSetting(ModelSetting? setting)
    {
        modelSetting = setting;
        bool isSet = setting != null;
        int size = isSet ? setting!.shadowIndex : UsualShadow;
        float[] shadows = performanceSettings.ShadowScale;
        if (shadowInstance != null && size < shadows.Length)
            shadowInstance.LocalScale = new Vector3(shadows[size], 1f, shadows[size]);
        hitEffectTransform = isSet && setting!.hitEffectNodeName.Length > 0 ? GetTransform(setting.hitEffectNodeName, false) : null;
        if (isSet && setting!.modelScaleChangeEffect.Alive is { } effect && EffectManager.isValid)
            EffectManagerEx.instance.LoadAhead(effect.Name, effect);
        ChangeModelScale(1f, false);
    }
}
