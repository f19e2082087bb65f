using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>
/// How a stage looks: the light on characters and their shadows, colours, fog, focus and glow. It takes effect as the stage's scene
/// comes up, and ends with <see cref="StageGroundManager.Reset"/>.
/// </summary>
public partial class StageGroundSettings : Component
{
    public CharaLight charaLight = new();
    public ShadowLight shadowLight = new();
    public Color baseColor = Color.White;

    /// <summary>Whether <see cref="charaAmbient"/> replaces the usual one.</summary>
    public bool overwriteCharaAmbient;

    public Color charaAmbient = new(1f, 1f, 1f, 0f);
    public HeightFog heightFog = new();
    public bool overwriteDof;
    public Dof dof = new();

    /// <summary>How much further characters turn when they have won, in degrees.</summary>
    public int winRotateOffset;

    /// <summary>Whether characters are cut off behind <see cref="minClippingZ"/>.</summary>
    public bool enableZClipping;

    public float minClippingZ = -1f;

    public void StartScene()
    {
    }

    public void EndScene()
    {
    }

    public void SetColor(Color c)
    {
    }

    public void SetCharaAmbient(Color c)
    {
    }

    public void SetBaseColor(Color c)
    {
    }

    public void SetCharaLightDir(Vector3 angles)
    {
    }

    public void SetFog(HeightFog fog)
    {
    }

    public void EnableFog(bool enable)
    {
    }

    public void DisableEngineFog(bool disable)
    {
    }

    public void EnableZClipping(bool enable)
    {
    }

    public void UpdateZClipping()
    {
    }

    /// <summary>The stage's focus, or the usual one.</summary>
    public void UpdateDOF()
    {
    }

    /// <summary>The stage's glow, or the usual one.</summary>
    public void UpdateBloom()
    {
    }

    /// <summary>How a character that has won stands.</summary>
    public Quaternion GetStageWinRotate() => Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(winRotateOffset + 180));

    /// <summary>Keeps the light on characters to some angles about the way that a character looks.</summary>
    public void EnableCharaLightLimitAngleY(float targetCharaDir, CharaLightLimitSettings settings)
    {
    }

    public void DisableCharaLightLimitAngleY()
    {
    }

    protected override void OnCreated() => StartScene();
}
