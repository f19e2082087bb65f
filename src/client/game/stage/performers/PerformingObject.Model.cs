using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The model as a whole: its shaders, its size, and whether it is there at all.</summary>
public abstract partial class PerformingObject
{
    private const float SameScale = 0.0001f;

    /// <summary>All materials of the model.</summary>
    private readonly Lenient.List<ShaderInfo> shaderInfos = new();

    /// <summary>With or without an edge around it, and before or in its place. Shaders that have no such forms stay.</summary>
    public void SwitchShader(bool outline, bool Zshift)
    {
        if (!InGameLinkResources.isValid)
            return;
        foreach (var info in shaderInfos)
        {
            if (Array.Find(InGameLinkResources.instance.replaceModelShaders,
                family => family.normal.Alive is { } usual && usual.Name == info.defaultShader) is not { } forms)
                continue;
            info.material.Shader = (outline, Zshift) switch
            {
                (true, true) => forms.normal,
                (true, false) => forms.noZshift,
                (false, true) => forms.noOutline,
                _ => forms.noOutlineNoZshift,
            };
        }
    }

    public void SetShaderKeyword(string keyword, bool enable)
    {
        foreach (var info in shaderInfos)
            info.material.SetKeyword(keyword, enable);
    }

    /// <summary>Takes the size that suits the life that is left, from 0 to 1.</summary>
    public void ChangeModelScale(float hp_now_rate, bool is_play_effect)
    {
        if (model == null)
            return;
        var setting = modelSetting;
        float scale = setting != null ? setting.GetModelScale(hp_now_rate) : 1f;
        if (MathF.Abs(model.LocalScale.X - scale) < SameScale)
            return;
        model.LocalScale = new Vector3(scale);
        if (!is_play_effect || setting == null || setting.modelScaleChangeEffect.Alive is not { } template || !EffectManager.isValid)
            return;
        var effect = EffectManager.instance.Create(
            template.Name, GetTransform(setting.modelScaleChangeEffectNodeName, false), is_update_physics: true, default_deactive: true);
        if (effect != null)
            effect.SceneObject.SetActive(true);
    }

    /// <summary>Takes it off the stage or puts it back, where it waits. Before its model has come, it is remembered.</summary>
    public void SetModelActive(bool active)
    {
        if (!isInitialized)
        {
            setInactiveOnInitialized = !active;
            return;
        }

        if (SceneObject.Active == active)
            return;
        DeleteEffects();
        SceneObject.SetActive(active);
        alpha = 1f;
        if (active)
            PlayMotion(idleMotionName, 0f);
        ActIdle(0f);
        DeleteStrayEffects();
    }

    /// <summary>Whether an effect is part of how it looks, and not of what it does.</summary>
    protected virtual bool IsPartOfLook(EffectCtrl effect) =>
        modelSetting != null && modelSetting.effectList?.Contains(effect.SceneObject) == true;

    /// <summary>Effects that were left on it.</summary>
    private void DeleteStrayEffects()
    {
        using var loan = Temporary.Borrow<EffectCtrl>(out var effects);
        SceneObject.GetAllInChildren(effects, true);
        foreach (var effect in effects)
        {
            if (!effect.isEnd && !IsPartOfLook(effect))
                effect.Delete();
        }
    }

    private void TakeShaders()
    {
        shaderInfos.Clear();
        foreach (var renderer in _renderers)
        {
            if (renderer == null)
                continue;
            renderer.ReceivesShadows = false;
            foreach (var material in renderer.Materials)
            {
                if (material is { Shader: { } shader } && material != null)
                    shaderInfos.Add(new ShaderInfo(material, shader.Name));
            }
        }

        if (performance is { } shared)
            SwitchShader(shared.enableOutline, shared.enableZShift);
    }

    /// <param name="material">Of the model.</param>
    /// <param name="defaultShader">The name of the shader with which it came.</param>
    private readonly record struct ShaderInfo(Material material, string defaultShader);
}
