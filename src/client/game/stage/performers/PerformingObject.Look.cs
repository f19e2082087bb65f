using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How it looks while it acts: the light on its edges, the colours of its parts, and how much of it is seen.</summary>
public abstract partial class PerformingObject
{
    /// <summary>How fast it fades where nobody says so: as a share a second.</summary>
    private const float defaultAlphaSpeed = 3f;

    private static readonly PropertyName shaderPropertyIDRimColor = "_RimColor";
    private static readonly PropertyName shaderPropertyIDRimScale = "_RimScale";
    private static readonly PropertyName shaderPropertyIDRimOffset = "_RimOffset";

    private readonly Tween rimColorTween = new(Tween.ValueType.Clamp01_4);
    private readonly Tween rimScaleTween = new(Tween.ValueType.Float);
    private readonly Tween rimOffsetTween = new(Tween.ValueType.Float);
    private readonly List<string> hideNodeList = new();

    private bool enableRimColor;

    /// <summary>Whose rim was changed; empty for all materials.</summary>
    private string rimSetMaterialName = "";

    /// <summary>How the edges came.</summary>
    private RimData defaultRimData;

    private bool isFade;
    private bool fadeMode;
    private float alphaSpeed;
    private string fadeTriggerName = "";
    private Action? onFadeEnd;

    private bool isEffectFade;
    private bool effectFadeMode;
    private float effectAlphaSpeed;
    private string effectFadeTriggerName = "";
    private Action? onEffectFadeEnd;

    private bool isEffectBrightnessFade;
    private float effectBrightnessFrom;
    private float effectBrightnessTo;
    private float effectBrightnessTime;
    private float effectBrightnessTimer;

    /// <param name="r">Red, and so on.</param>
    /// <param name="g">Green.</param>
    /// <param name="b">Blue.</param>
    /// <param name="a">How much the colour covers.</param>
    /// <param name="scale">How strongly edges are coloured.</param>
    /// <param name="offset">How strongly all of it is.</param>
    /// <param name="time">Seconds; 0 for at once.</param>
    /// <param name="material_name">Which materials; empty for all.</param>
    public void SetRimSettings(float r, float g, float b, float a, float scale, float offset, float time, string material_name)
    {
        (enableRimColor, rimSetMaterialName) = (true, material_name);
        BlendRim(GetNowRimData(false, ""), new RimData(new Color(r, g, b, a), scale, offset), time, material_name);
    }

    public void ResetRimSettings(float time)
    {
        if (!enableRimColor)
            return;
        string material = rimSetMaterialName;
        (enableRimColor, rimSetMaterialName) = (false, "");
        BlendRim(GetNowRimData(false, material), defaultRimData, time, material);
    }

    public void SetRimColor(float r, float g, float b, float a, string material_name) => SetRim(shaderPropertyIDRimColor, new Vector4(r, g, b, a), material_name);

    public void SetRimScale(float scale, string material_name) => SetRim(shaderPropertyIDRimScale, new Vector4(scale, 0f, 0f, 0f), material_name);

    public void SetRimOffset(float offset, string material_name) => SetRim(shaderPropertyIDRimOffset, new Vector4(offset, 0f, 0f, 0f), material_name);

    /// <summary>What its edges show now, or how the materials came.</summary>
    public RimData GetNowRimData(bool is_default, string material_name)
    {
        bool isCommon = material_name.Length == 0 && propertyBlock?.Has(shaderPropertyIDRimColor) == true;
        if (!is_default && isCommon)
            return new RimData(
                propertyBlock!.GetColor(shaderPropertyIDRimColor), propertyBlock.GetFloat(shaderPropertyIDRimScale), propertyBlock.GetFloat(shaderPropertyIDRimOffset));
        var found = _renderers.Where(static renderer => renderer != null).SelectMany(static renderer => renderer.SharedMaterials)
            .FirstOrDefault(material => material != null && material.Has(shaderPropertyIDRimColor) && (material_name.Length == 0 || IsCalled(material, material_name)));
        return found == null
            ? default
            : new RimData(found.GetColor(shaderPropertyIDRimColor), found.GetFloat(shaderPropertyIDRimScale), found.GetFloat(shaderPropertyIDRimOffset));
    }

    /// <summary>Appears from nothing, or fades to it.</summary>
    /// <param name="alpha_speed">As a share a second; 0 for the usual speed.</param>
    /// <param name="trigger_name">Told to the animator in the end.</param>
    public void SetFade(bool fade_in, float alpha_speed, string trigger_name, Action? cb)
    {
        (isFade, fadeMode, fadeTriggerName, onFadeEnd) = (true, fade_in, trigger_name, cb);
        alphaSpeed = alpha_speed > 0f ? alpha_speed : defaultAlphaSpeed;
        alpha = fade_in ? 0f : 1f;
    }

    public void ResetFade()
    {
        isFade = false;
        alpha = 1f;
    }

    /// <summary>The same for the model and its effects without their shadow.</summary>
    public void SetEffectFade(bool fade_in, float alpha_speed, string trigger_name, Action? cb)
    {
        (isEffectFade, effectFadeMode, effectFadeTriggerName, onEffectFadeEnd) = (true, fade_in, trigger_name, cb);
        effectAlphaSpeed = alpha_speed > 0f ? alpha_speed : defaultAlphaSpeed;
        effectAlpha = fade_in ? 0f : 1f;
    }

    public void ResetEffectFade()
    {
        isEffectFade = false;
        effectAlpha = 1f;
    }

    public void SetEffectBrightness(float brightness, float time)
    {
        if (time <= 0f)
        {
            effectBrightness = brightness;
            return;
        }

        (effectBrightnessFrom, effectBrightnessTo, effectBrightnessTime, effectBrightnessTimer) = (effectBrightness, brightness, time, 0f);
        isEffectBrightnessFade = true;
    }

    public void ResetEffectBrightness()
    {
        isEffectBrightnessFade = false;
        effectBrightness = 1f;
    }

    public override void UpdateAlpha()
    {
        base.UpdateAlpha();
        ForEachOwnEffect(static (effect, owner) => effect.SetAlpha(owner.alpha * owner.effectAlpha));
    }

    public override void UpdateEffectBrightness()
    {
        base.UpdateEffectBrightness();
        ForEachOwnEffect(static (effect, owner) => effect.SetBrightness(owner.effectBrightness));
    }

    private void UpdateLook()
    {
        UpdateFade();
        UpdateEffectFade();
        UpdateEffectBrightnessFade();
        rimColorTween.Update();
        rimScaleTween.Update();
        rimOffsetTween.Update();
    }

    private void UpdateFade()
    {
        if (!isFade)
            return;
        float next = Move(alpha, fadeMode, alphaSpeed);
        isFade = next != (fadeMode ? 1f : 0f);
        alpha = next;
        if (!isFade)
            TellFadeEnd(fadeTriggerName, ref onFadeEnd);
    }

    private void UpdateEffectFade()
    {
        if (!isEffectFade)
            return;
        float next = Move(effectAlpha, effectFadeMode, effectAlphaSpeed);
        isEffectFade = next != (effectFadeMode ? 1f : 0f);
        effectAlpha = next;
        if (!isEffectFade)
            TellFadeEnd(effectFadeTriggerName, ref onEffectFadeEnd);
    }

    private void UpdateEffectBrightnessFade()
    {
        if (!isEffectBrightnessFade)
            return;
        effectBrightnessTimer += Time.Delta;
        isEffectBrightnessFade = effectBrightnessTimer < effectBrightnessTime;
        effectBrightness = isEffectBrightnessFade
            ? float.Lerp(effectBrightnessFrom, effectBrightnessTo, effectBrightnessTimer / effectBrightnessTime)
            : effectBrightnessTo;
    }

    private static float Move(float alpha, bool isIn, float speed) => float.Clamp(alpha + (isIn ? speed : -speed) * Time.Delta, 0f, 1f);

    private void TellFadeEnd(string trigger, ref Action? callback)
    {
        if (trigger.Length > 0)
            SetAnimatorTrigger(trigger);
        var told = callback;
        callback = null;
        told?.Invoke();
    }

    private void SetRim(PropertyName property, Vector4 value, string material)
    {
        if (material.Length > 0)
        {
            SetRimOf(material, property, value);
            return;
        }

        propertyBlock?.SetVector(property, value);
        UpdateMaterialProperty();
    }

    /// <summary>Its own materials of that name, and those of its effects.</summary>
    private void SetRimOf(string material, PropertyName property, Vector4 value)
    {
        FindMaterial(material, Change);
        FindEffectMaterial(material, Change);

        void Change(Material found) => found.SetVector(property, value);
    }

    private void SetRim(RimData rim, string material)
    {
        SetRimColor(rim.color.R, rim.color.G, rim.color.B, rim.color.A, material);
        SetRimScale(rim.scale, material);
        SetRimOffset(rim.offset, material);
    }

    private void BlendRim(RimData from, RimData to, float time, string material)
    {
        rimColorTween.Stop();
        rimScaleTween.Stop();
        rimOffsetTween.Stop();
        if (time <= 0f)
        {
            SetRim(to, material);
            return;
        }

        Play(rimColorTween, from.color, to.color, value => SetRimColor(value.x, value.y, value.z, value.w, material));
        Play(rimScaleTween, from.scale, to.scale, value => SetRimScale(value.x, material));
        Play(rimOffsetTween, from.offset, to.offset, value => SetRimOffset(value.x, material));

        void Play(Tween tween, Float4 start, Float4 end, Action<Float4> show) => tween.Play(start, end, time, 0f, null, () => show(end), () => show(tween.value));
    }

    /// <summary>Those that belong to the model, if it has any.</summary>
    private void ForEachOwnEffect(Action<EffectCtrl, PerformingObject> change)
    {
        if (modelSetting is not { effectList.Count: > 0 })
            return;
        using var loan = Temporary.Borrow<EffectCtrl>(out var effects);
        SceneObject.GetAllInChildren(effects, true);
        foreach (var effect in effects)
            change(effect, this);
    }

    public void HideNode(string node, bool flg)
    {
        if (GetTransform(node, false) is not { } place || place.SceneObject.Get<Renderer>().Alive is not { } renderer)
            return;
        renderer.Enabled = !flg;
        if (flg)
            hideNodeList.Add(node);
        else
            hideNodeList.Remove(node);
    }

    public void ResetHideNode()
    {
        foreach (string node in hideNodeList.ToArray())
            HideNode(node, false);
        hideNodeList.Clear();
    }

    /// <summary>How the edges of its sheets are coloured.</summary>
    public readonly record struct RimData(Color color, float scale, float offset);
}
