using Engine;

namespace Paperlight;

/// <summary>What of the stage is seen, and the air on it.</summary>
public partial class StageGroundManager
{
    /// <summary>Shows or hides the stage with its flares, shadows and fog. Those who stand on it stay.</summary>
    public void SetVisible(bool visible)
    {
        if (sceneSettings == null || _renderers.Count == 0)
            return;
        foreach (var renderer in _renderers)
        {
            if (renderer != null)
                renderer.Enabled = visible;
        }

        EnableLensFlares(visible);
        stageVisible = visible;
        EnableShadow(visible);
        sceneSettings.EnableFog(visible);
    }

    public void EnableLensFlares(bool enable)
    {
        foreach (var flare in lensFlares)
        {
            if (flare != null)
                flare.Enabled = enable;
        }
    }

    public void EnableShadow(bool enable) => DirectionalLight.ShadowsEnabled = enable;

    /// <summary>Covers all lens flares as if something stood before them, or uncovers them.</summary>
    public void TurnOffLensFlare(bool enable)
    {
        if (lensFlareControlCollider != null)
            lensFlareControlCollider.Enabled = enable;
    }

    /// <summary>How dark the shadows of characters are on the ground, from 0 to 1.</summary>
    public void SetShadowPanelIntensity(float intensity)
    {
        if (shadowCasterPanelRenderer != null && shadowCasterPanelRenderer.Material.Alive is { } material)
            material.SetFloat(shaderPropertyIDShadowIntensity, intensity);
    }

    /// <summary>Fills the air with fog: the given one, or that of the battle settings.</summary>
    public void SetSystemFog(bool isCustom, Color color = default, float start = 0f, float end = 0f)
    {
        if (isCustom)
            SetLinearFog(color, start, end);
        else if (InGameSettings.isValid && InGameSettings.instance.inGameBattle is { } battle)
            SetLinearFog(battle.specialFogColor, battle.specialFogStartDistance, battle.specialFogEndDistance);
    }

    /// <summary>The fog that the stage came with.</summary>
    public void ResetSystemFog()
    {
        if (defaultFog is not { } usual)
            return;
        var air = Scenes.Current.Atmosphere;
        Scenes.Current.Atmosphere = usual with { Ambient = air.Ambient, FogDensity = air.FogDensity };
    }

    public void SetFogDensity(float density) => Scenes.Current.Atmosphere = Scenes.Current.Atmosphere with { FogDensity = density };

    public void ResetFogDensity()
    {
        if (defaultFog is { } usual)
            SetFogDensity(usual.FogDensity);
    }

    /// <summary>Characters and stage are seen without fog.</summary>
    public void DisableEngineFog(bool disable)
    {
        if (sceneSettings != null)
            sceneSettings.DisableEngineFog(disable);
    }

    private static void SetLinearFog(Color color, float start, float end)
    {
        var air = Scenes.Current.Atmosphere;
        Scenes.Current.Atmosphere = air with { Fog = FogKind.Linear, FogColor = color, FogStart = start, FogEnd = end };
    }
}
