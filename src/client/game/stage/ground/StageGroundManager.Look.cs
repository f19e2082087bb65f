using System;
using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>What is changed at once, or in <c>time</c> seconds.</summary>
public partial class StageGroundManager
{
    /// <summary>Shows or hides the stage with its flares, shadows and fog. Those who stand on it stay.</summary>
    public void SetVisible(bool visible)
    {
    }

    public void EnableLensFlares(bool enable)
    {
    }

    public void EnableShadow(bool enable)
    {
    }

    /// <summary>Covers all lens flares as if something stood before them, or uncovers them.</summary>
    public void TurnOffLensFlare(bool enable)
    {
    }

    /// <summary>How dark the shadows of characters are on the ground, from 0 to 1.</summary>
    public void SetShadowPanelIntensity(float intensity)
    {
    }

    /// <summary>Fills the air with fog: the given one, or that of the battle settings.</summary>
    public void SetSystemFog(bool isCustom, Color color = default, float start = 0f, float end = 0f)
    {
    }

    public void ResetSystemFog()
    {
    }

    public void SetFogDensity(float density)
    {
    }

    public void ResetFogDensity()
    {
    }

    /// <summary>Characters and stage are seen without fog.</summary>
    public void DisableEngineFog(bool disable)
    {
    }

    /// <summary>Tints the stage.</summary>
    /// <param name="cb">Not called without a stage.</param>
    public void SetColor(Color c, float time, Action? cb = null)
    {
    }

    /// <summary>The stage in its own colours.</summary>
    /// <param name="cb">Not called without a stage.</param>
    public void ResetColor(float time, Action? cb = null)
    {
    }

    /// <param name="forceEnable">Whether the light may leave the angles to which it keeps for the character.</param>
    public void SetCharaLight(bool forceEnable, Color c, float intensity, Vector3 angles, float time)
    {
    }

    public void ResetCharaLight(float time)
    {
    }

    public void SetCharaAmbient(Color c, float time)
    {
    }

    /// <summary>The ambient colour that characters have on this stage.</summary>
    public void SetSettingsCharaAmbient(float time)
    {
    }

    /// <summary>Blurs what is out of focus as the stage wants it.</summary>
    public void EnableDof(Transform? focusTarget)
    {
    }

    public void DisableDof()
    {
    }

    /// <summary>The focus follows a target; without one it stays where it is.</summary>
    public void SetDofFocusTarget(Transform? focusTarget)
    {
    }

    /// <summary>An event of a motion takes the focus over, until <see cref="DisableDofEvent"/>.</summary>
    public void EnableDofEvent(float backRate, bool enableFront, float frontRate)
    {
    }

    /// <summary>Only after <see cref="EnableDofEvent"/>.</summary>
    public void SetDofDistance(float distance, float time)
    {
    }

    public void DisableDofEvent()
    {
    }
}
