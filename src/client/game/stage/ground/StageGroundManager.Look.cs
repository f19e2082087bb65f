/*
 * Changes the tint of the stage, the light on characters and their ambient colour through tweens
 * that OnFrame advances. A change stops the tween it is about to replace, then writes its target
 * at once or blends from the value now in force, so one made midway goes on from there. The
 * callbacks capture the settings they began with, which is why Reset runs StopTweens before it
 * lets sceneSettings go.
 */
using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Colours and light, changed in a time or, with 0, at once.</summary>
public partial class StageGroundManager
{
    private readonly Tween tweenColor = new(Tween.ValueType.Clamp01_4);
    private readonly Tween tweenAmbientColor = new(Tween.ValueType.Clamp01_4);
    private readonly Tween tweenCharaLightColor = new(Tween.ValueType.Clamp01_4);
    private readonly Tween tweenCharaLightIntensity = new(Tween.ValueType.Float);
    private readonly Tween tweenCharaLightRotate = new(Tween.ValueType.EulerAnglesSlerp);

    /// <summary>From <see cref="SetColor"/> until <see cref="ResetColor"/> is over.</summary>
    public bool isColorChange { get; private set; }

    /// <summary>
    /// With a time of 0 no tween plays, so this is false even while isColorChange is true.
    /// </summary>
    public bool isColorAnime => tweenColor.isPlaying;

    /// <summary>Tints the stage.</summary>
    /// <param name="cb">Not called without a stage.</param>
    public void SetColor(Color c, float time, Action? cb = null)
    {
        if (sceneSettings == null)
            return;
        isColorChange = true;
        BlendColor(sceneSettings, c, time, cb);
    }

    /// <summary>The stage in its own colours.</summary>
    /// <param name="cb">Not called without a stage.</param>
    public void ResetColor(float time, Action? cb = null)
    {
        if (sceneSettings == null)
            return;
        BlendColor(sceneSettings, Color.White, time, () =>
        {
            // Cleared before cb runs, so cb already finds the change over.
            isColorChange = false;
            cb?.Invoke();
        });
    }

    /// <param name="forceEnable">Whether the light may leave the angles to which it keeps for the character.</param>
    public void SetCharaLight(bool forceEnable, Color c, float intensity, Vector3 angles, float time)
    {
        if (sceneSettings.Alive is not { } settings || settings.charaLightComponent.Alive is not { } light)
            return;
        tweenCharaLightColor.Stop();
        tweenCharaLightIntensity.Stop();
        tweenCharaLightRotate.Stop();
        if (time <= 0f)
        {
            // Must come before SetCharaLightDir, which reads this flag to decide whether the angle
            // snaps to the nearest allowed one.
            settings.charaLightForceEnable = forceEnable;
            (light.Color, settings.charaLightIntensity) = (c, intensity);
            settings.SetCharaLightDir(angles);
            return;
        }

        tweenCharaLightColor.Play(
            light.Color, c, time, on_complete: () => light.Color = c, on_update: () => light.Color = tweenCharaLightColor.value);
        tweenCharaLightIntensity.Play(
            settings.charaLightIntensity, intensity, time,
            on_complete: () => settings.charaLightIntensity = intensity,
            on_update: () => settings.charaLightIntensity = tweenCharaLightIntensity.value);
        if (forceEnable)
            settings.charaLightForceEnable = true;
        // The angles kept in charaLight are the ones asked for, not the snapped ones, so the next
        // blend starts from those.
        tweenCharaLightRotate.Play(
            settings.charaLight.angles, angles, time,
            on_complete: () => settings.SetCharaLightDir(angles),
            on_update: () =>
            {
                settings.SetCharaLightDir(Euler.FromRotation(tweenCharaLightRotate.value));
                settings.charaLightForceEnable = false;
            });
    }

    public void ResetCharaLight(float time)
    {
        // SetCharaLightDir overwrites charaLight.angles, so the way back comes from the copy that
        // CreateCharaLight took of the authored angles.
        if (sceneSettings.Alive is { } settings)
            SetCharaLight(false, settings.defaultCharaLightColor, settings.defaultCharaLightIntensity, settings.defaultCharaLightRotate,
                time);
    }

    public void SetCharaAmbient(Color c, float time)
    {
        if (sceneSettings.Alive is not { } settings)
            return;
        tweenAmbientColor.Stop();
        if (time <= 0f)
            settings.SetCharaAmbient(c);
        else
            tweenAmbientColor.Play(
                settings.nowCharaAmbient, c, time,
                on_complete: () => settings.SetCharaAmbient(c),
                on_update: () => settings.SetCharaAmbient(tweenAmbientColor.value));
    }

    /// <summary>The ambient colour that characters have on this stage.</summary>
    public void SetSettingsCharaAmbient(float time)
    {
        if (sceneSettings.Alive is not { } settings)
            return;
        // The same choice as in StartScene; with neither source the present ambient colour stays.
        if (settings.overwriteCharaAmbient)
            SetCharaAmbient(settings.charaAmbient, time);
        else if (GlobalSettings.isValid)
            SetCharaAmbient(GlobalSettings.instance.defaultCharaAmbient, time);
    }

    private void BlendColor(StageGroundSettings settings, Color c, float time, Action? over)
    {
        // A tween left running would write its own colour over the new one in the next frame.
        tweenColor.Stop();
        if (time > 0f)
        {
            tweenColor.Play(settings.nowColor, c, time, on_complete: Finish, on_update: () => settings.SetColor(tweenColor.value));
            return;
        }

        Finish();

        // Writes the exact target before the callback. Without a time it runs inside the caller's
        // own call, so the callback is over before SetColor or ResetColor returns.
        void Finish()
        {
            settings.SetColor(c);
            over?.Invoke();
        }
    }

    /// <summary>None of them may touch the settings of a stage that is gone.</summary>
    private void StopTweens()
    {
        tweenColor.Stop();
        tweenAmbientColor.Stop();
        tweenCharaLightColor.Stop();
        tweenCharaLightIntensity.Stop();
        tweenCharaLightRotate.Stop();
        // Needs sceneSettings still in place, since it restores the stage's own focus through
        // UpdateDOF.
        DisableDofEvent();
    }
}
