using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How the run is shown. None of its rules depends on this.</summary>
public partial class RunGameMainManager
{
    private readonly StageBloom bloom = new();

    /// <summary>Effects that belong to nobody on the road, until they end.</summary>
    private readonly Lenient.List<EffectCtrl> effects = new();

    public CAMERA_TYPE cameraType { get; private set; }

    public bool enableOutline { get; private set; } = true;

    public bool enableZShift { get; private set; } = true;

    private static InGameQualitySettings.InGameOption? quality =>
        InGameQualitySettings.isValid && GlobalSettings.isValid ? InGameQualitySettings.instance.setting : null;

    public void ChangeCamera(CAMERA_TYPE type)
    {
        cameraType = type;
        if (RunGameCameraManager.instance.Alive is not { } camera)
            return;
        camera.SetTraceUICamera(type == CAMERA_TYPE.END);
        switch (type)
        {
            case CAMERA_TYPE.DEFAULT:
                camera.PlayDefault();
                break;
            case CAMERA_TYPE.ENTRY:
                camera.Play("entry");
                break;
            case CAMERA_TYPE.END:
                camera.Play("end");
                break;
        }
    }

    public void SetBloomParam(float time, float threshold, float intensity, float fxDynamicRangeScale) =>
        bloom.Set(time, threshold, intensity, fxDynamicRangeScale);

    public void ResetBloomParam(float time) => bloom.Reset(time);

    /// <summary>For everybody on the road, as far as the player's choice of quality leaves it open.</summary>
    public void SwitchCharacterObjectSheder(bool outline, bool zShift)
    {
        if (quality is not { ChangeableOutline: false })
            enableOutline = outline;
        if (quality is not { ChangeableZShift: false })
            enableZShift = zShift;
        if (characterPlayer != null)
            characterPlayer.SwitchShader(enableOutline, enableZShift);
        foreach (var gimmick in gimmickObjects)
            gimmick.SwitchShader(enableOutline, enableZShift);
    }

    public void ResetCharacterObjectSheder() =>
        SwitchCharacterObjectSheder(quality?.defaultEnableOutline ?? true, quality?.defaultEnableZShift ?? true);

    /// <summary>The usual tune of a run.</summary>
    public void PlayBGM()
    {
        if (SoundSettings.isValid)
            ChangeMusic(SoundSettings.instance.BGM.rungameDefault, 1f);
    }

    /// <summary>Plays an effect in the middle of the stage.</summary>
    public EffectCtrl? PlayEffect(string name)
    {
        var effect = EffectManager.isValid ? EffectManager.instance.Create(name, null, is_update_physics: true) : null;
        if (effect == null)
            return null;
        effects.Add(effect);
        effect.OnEnd += ended => effects.Remove(ended);
        return effect;
    }

    /// <summary>Ends what <see cref="PlayEffect"/> has begun.</summary>
    public void DeleteEffect()
    {
        // Each of them leaves the list as it ends.
        for (int i = effects.Count - 1; i >= 0; i--)
        {
            if (effects.datas[i].Alive is { isEnd: false } effect)
                effect.Delete();
        }

        effects.Clear();
    }

    public int GetEffectNum() => effects.Count;

    public void SetModelVisibleAll(bool visible)
    {
        if (characterPlayer != null)
            Show(characterPlayer);
        foreach (var gimmick in gimmickObjects)
            Show(gimmick);

        void Show(RunGameCharacterObject model)
        {
            model.SetModelActive(visible);
            model.ChangeModelScale(1f, false);
        }
    }
}
