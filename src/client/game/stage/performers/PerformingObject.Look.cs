using System;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How it looks while it acts: the light on its edges, the colours of its parts, and how much of it is seen.</summary>
public abstract partial class PerformingObject
{
    private readonly List<string> hideNodeList = new();

    /// <param name="r">Red, and so on.</param>
    /// <param name="g">Green.</param>
    /// <param name="b">Blue.</param>
    /// <param name="a">How much the colour covers.</param>
    /// <param name="scale">How strongly edges are coloured.</param>
    /// <param name="offset">How strongly all of it is.</param>
    /// <param name="time">Seconds; 0 for at once.</param>
    /// <param name="material_name">Which materials; empty for all.</param>
    public void SetRimSettings(float r, float g, float b, float a, float scale, float offset, float time, string material_name) =>
        rim.Set(new RimData(new Color(r, g, b, a), scale, offset), time, material_name);

    public void ResetRimSettings(float time) => rim.Reset(time);

    public void SetRimColor(float r, float g, float b, float a, string material_name) => rim.SetColor(new Color(r, g, b, a), material_name);

    public void SetRimScale(float scale, string material_name) => rim.SetScale(scale, material_name);

    public void SetRimOffset(float offset, string material_name) => rim.SetOffset(offset, material_name);

    /// <summary>What its edges show now, or how the materials came.</summary>
    public RimData GetNowRimData(bool is_default, string material_name) => rim.Get(is_default, material_name);

    /// <summary>Appears from nothing, or fades to it.</summary>
    /// <param name="alpha_speed">As a share a second; 0 for the usual speed.</param>
    /// <param name="trigger_name">Told to the animator in the end.</param>
    public void SetFade(bool fade_in, float alpha_speed, string trigger_name, Action? cb) =>
        fades.Start(fade_in, alpha_speed, trigger_name, cb);

    public void ResetFade()
    {
        fades.Stop();
        alpha = 1f;
    }

    /// <summary>Its model and effects appear from nothing, or fade to it, without their shadow.</summary>
    public void SetEffectFade(bool fade_in, float alpha_speed, string trigger_name, Action? cb) =>
        fades.StartEffects(fade_in, alpha_speed, trigger_name, cb);

    public void ResetEffectFade()
    {
        fades.StopEffects();
        effectAlpha = 1f;
    }

    public void SetEffectBrightness(float brightness, float time)
    {
        if (time > 0f)
            fades.StartBrightness(brightness, time);
        else
            effectBrightness = brightness;
    }

    public void ResetEffectBrightness()
    {
        fades.StopBrightness();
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
