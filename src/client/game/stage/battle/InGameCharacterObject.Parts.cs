using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What a fight does to single parts of it, and how its conditions colour its edges.</summary>
public partial class InGameCharacterObject
{
    private readonly Dictionary<string, ChangeMaterialColorInfo> changeMaterialColorList = new();
    private readonly Dictionary<string, DisableRendererInfo> disableRendererList = new();

    /// <summary>The rim of the condition that was shown last.</summary>
    public RimData conditionRim { get; private set; }

    /// <summary>The condition that was shown last.</summary>
    public int nowActionCondition { get; private set; }

    /// <summary>Shows a condition on its edges; one that has no colour ends that.</summary>
    public void SetConditionRimColor(int type)
    {
        nowActionCondition = type;
        if (SkillConditionContainer.instance.Get(type) is not { } row)
        {
            ResetRimSettings(battleSettings.rimColorChangeTime);
            return;
        }

        int.TryParse(row.rimColor, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int rgb);
        var color = new Color((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, 1f);
        conditionRim = new RimData(color, Read(row.rimScale), Read(row.rimOffset));
        SetRimSettings(color.R, color.G, color.B, 1f, conditionRim.scale, conditionRim.offset, battleSettings.rimColorChangeTime, "");

        static float Read(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float value) ? value : 0f;
    }

    /// <summary>Colours a part until the act ends.</summary>
    /// <param name="name">The node of the part.</param>
    public void SetMaterialColor(string name, Material? material, Color color, float time)
    {
        if (material == null)
            return;
        if (!changeMaterialColorList.TryGetValue(name, out var change))
            changeMaterialColorList.Add(
                name, change = new ChangeMaterialColorInfo(material, material.Color, new Tween(Tween.ValueType.Vector4)));
        Blend(change, color, time, null);
    }

    public void ResetMaterialColor(float time)
    {
        // Whatever comes back at once leaves the list meanwhile.
        foreach (var (name, change) in changeMaterialColorList.ToArray())
            Blend(change, change.color, time, () => changeMaterialColorList.Remove(name));
    }

    public override void UpdateAlpha()
    {
        base.UpdateAlpha();
        if (characterModelSetting is { awakeningEffect: { } shine } && shine != null)
            shine.SetAlpha(alpha * effectAlpha);
    }

    private void UpdateMaterialColors()
    {
        if (changeMaterialColorList.Count == 0)
            return;
        foreach (var change in changeMaterialColorList.Values.ToArray())
            change.tween.Update();
    }

    private static void Blend(ChangeMaterialColorInfo change, Color to, float time, Action? over)
    {
        change.tween.Stop();
        if (time > 0f)
            change.tween.Play(change.material.Color, to, time, 0f, null, Finish, () => Show(change.tween.value));
        else
            Finish();

        void Finish()
        {
            Show(to);
            over?.Invoke();
        }

        void Show(Color color)
        {
            if (change.material != null)
                change.material.Color = color;
        }
    }

    /// <param name="material">What was changed.</param>
    /// <param name="color">How it was before.</param>
    /// <param name="tween">Changes it.</param>
    private readonly record struct ChangeMaterialColorInfo(Material material, Color color, Tween tween);

    /// <param name="renderer">What was switched.</param>
    /// <param name="enabled">How it was before.</param>
    private readonly record struct DisableRendererInfo(Renderer renderer, bool enabled);
}
