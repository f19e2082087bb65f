using System;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How it is drawn: whether at all, and with what values.</summary>
public partial class StageObject
{
    private const string InstanceMark = " (Instance)";

    private readonly Lenient.List<ChangeTimer> changeTimerList = new();

    /// <summary>Why it is not drawn. Any reason is enough.</summary>
    [Flags]
    public enum RendererOffFlag
    {
        None = 0,
        Default = 1,
        Damage = 2,
        Event = 4,
        Action = 8,
    }

    public enum ChangeTimerType
    {
        RendererOff,
        RendererOffBlink,
    }

    /// <summary>All that draws the model, as it came.</summary>
    public Renderer[] _renderers { get; private set; } = [];

    public int rendererOffFlag { get; private set; }

    /// <summary>One for all renderers; null before there is a model.</summary>
    public PropertyBlock? propertyBlock { get; private set; }

    public void ReloadRenderes()
    {
        using var loan = Temporary.Borrow<Renderer>(out var renderers);
        SceneObject.GetAllInChildren(renderers, true);
        _renderers = [.. renderers];
    }

    public void EnableRendererOffFlag(int flag) => SetRendererOffFlag(flag, 0);

    public void DisableRendererOffFlag(int flag) => SetRendererOffFlag(0, flag);

    public virtual void SetRendererOffFlag(int on_flag, int off_flag)
    {
        int old = rendererOffFlag;
        rendererOffFlag = (old | on_flag) & ~off_flag;
        if ((old == 0) != (rendererOffFlag == 0))
            UpdateRendererOff();
    }

    public virtual void UpdateRendererOff()
    {
        if (!isInitialized)
            return;
        foreach (var renderer in _renderers)
        {
            if (renderer != null)
                renderer.Enabled = rendererOffFlag == 0;
        }
    }

    /// <summary>Leaves it undrawn for a while; it takes the place of a timer with the same reason.</summary>
    /// <param name="type">Whether it blinks meanwhile.</param>
    /// <param name="time_length">Seconds.</param>
    /// <param name="flag">The reasons, of <see cref="RendererOffFlag"/>.</param>
    /// <param name="param">Seconds between on and off when it blinks.</param>
    public virtual void AddChangeTimer(ChangeTimerType type, float time_length, int flag, float param)
    {
        for (int i = 0; i < changeTimerList.Count; i++)
        {
            if (changeTimerList.datas[i].flag != flag)
                continue;
            changeTimerList.RemoveAt(i);
            break;
        }

        changeTimerList.Add(new ChangeTimer(type, time_length, 0f, flag, param));
        SetRendererOffFlag(flag, 0);
    }

    /// <summary>Blinks for as long as it cannot be hurt again.</summary>
    public virtual void SetDamageInvincible(float time_length, float switch_interval) =>
        AddChangeTimer(ChangeTimerType.RendererOffBlink, time_length, (int)RendererOffFlag.Damage, switch_interval);

    /// <summary>Call it after <see cref="propertyBlock"/> has changed.</summary>
    public void UpdateMaterialProperty()
    {
        if (propertyBlock is null)
            return;
        foreach (var renderer in _renderers)
        {
            if (renderer != null)
                renderer.Properties = propertyBlock;
        }
    }

    /// <summary>Gives renderers with a material of that name a block of their own; without a name all have the common one again.</summary>
    public void UpdateMaterialProperty(string? material_name, PropertyBlock? property_block)
    {
        if (material_name.IsNullOrEmpty())
            UpdateMaterialProperty();
        else
            SetProperties(_renderers, material_name, property_block);
    }

    /// <summary>Gives the effects that play on it, where a material has that name, a block of their own.</summary>
    public void UpdateEffectMaterialProperty(string material_name, PropertyBlock? property_block)
    {
        using var loan = Temporary.Borrow<Renderer>(out var renderers);
        GetEffectRenderers(renderers);
        SetProperties(renderers, material_name, property_block);
    }

    /// <summary>Hands over every material of that name. They are its own, and may be changed.</summary>
    public void FindMaterial(string? material_name, Action<Material>? cb)
    {
        if (material_name.IsNullOrEmpty())
            UpdateMaterialProperty();
        else
            FindMaterial(_renderers, material_name, cb);
    }

    public void FindEffectMaterial(string material_name, Action<Material>? cb)
    {
        using var loan = Temporary.Borrow<Renderer>(out var renderers);
        GetEffectRenderers(renderers);
        FindMaterial(renderers, material_name, cb);
    }

    private static void SetProperties(IReadOnlyList<Renderer> renderers, string name, PropertyBlock? block)
    {
        if (block is null)
            return;
        foreach (var renderer in renderers)
        {
            if (renderer != null && Array.Exists(renderer.SharedMaterials, material => IsCalled(material, name)))
                renderer.Properties = block;
        }
    }

    private static void FindMaterial(IReadOnlyList<Renderer> renderers, string name, Action<Material>? cb)
    {
        if (cb is null)
            return;
        foreach (var renderer in renderers)
        {
            if (renderer == null || !Array.Exists(renderer.SharedMaterials, material => IsCalled(material, name)))
                continue;
            foreach (var material in renderer.Materials)
            {
                if (IsCalled(material, name))
                    cb(material!);
            }
        }
    }

    protected static bool IsCalled(Material? material, string name) =>
        material != null && material.Name.Replace(InstanceMark, "", StringComparison.Ordinal) == name;

    private void UpdateChangeTimers()
    {
        for (int i = 0; i < changeTimerList.Count;)
        {
            ref var timer = ref changeTimerList.datas[i];
            timer.nowTime += Time.Delta;
            var now = timer;
            if (now.nowTime >= now.timeLength)
            {
                changeTimerList.RemoveAt(i);
                SetRendererOffFlag(0, now.flag);
                continue;
            }

            if (now.type == ChangeTimerType.RendererOffBlink)
                Blink(now);
            i++;
        }
    }

    private void Blink(ChangeTimer timer)
    {
        bool isOff = MathF.Floor(timer.nowTime / timer.param) % 2f == 1f;
        SetRendererOffFlag(isOff ? timer.flag : 0, isOff ? 0 : timer.flag);
    }

    /// <param name="type">What it does.</param>
    /// <param name="timeLength">Seconds.</param>
    /// <param name="nowTime">How many of them are over.</param>
    /// <param name="flag">Bits of <see cref="RendererOffFlag"/>.</param>
    /// <param name="param">How long each on and off of a blink lasts, in seconds.</param>
    public record struct ChangeTimer(ChangeTimerType type, float timeLength, float nowTime, int flag, float param);
}
