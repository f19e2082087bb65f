using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>From where characters are lit.</summary>
public partial class StageGroundSettings
{
    private CharaLightLimitInfo charaLightLimitInfo;

    public void SetCharaLightDir(Vector3 angles)
    {
        charaLight.angles = angles;
        _SetCharaLightDir(angles);
    }

    /// <summary>Keeps the light on characters to some angles about the way that a character looks.</summary>
    public void EnableCharaLightLimitAngleY(float targetCharaDir, CharaLightLimitSettings settings)
    {
        if (!settings.enable)
        {
            DisableCharaLightLimitAngleY();
            return;
        }

        charaLightLimitInfo = new CharaLightLimitInfo { dirY = settings.dirY, enable = true, targetCharaDirY = targetCharaDir };
        _SetCharaLightDir(charaLight.angles);
    }

    public void DisableCharaLightLimitAngleY()
    {
        charaLightLimitInfo.enable = false;
        _SetCharaLightDir(charaLight.angles);
    }

    /// <summary>Shows a direction without keeping it.</summary>
    public void _SetCharaLightDir(Vector3 angles)
    {
        if (!charaLightForceEnable && charaLightLimitInfo is { enable: true, dirY.Length: > 0 })
            angles.Y += FindNearest(charaLightLimitInfo, angles.Y);
        var way = Vector3.Transform(-Vector3.UnitZ, Euler.ToRotation(angles));
        Shader.Globals.SetVector("_CharaLightDir", new Vector4(way, 0f));
    }

    /// <summary>How far it is to the nearest angle that is allowed; of two that are as near, the one ahead.</summary>
    private static float FindNearest(in CharaLightLimitInfo limit, float from)
    {
        float nearest = float.MaxValue;
        foreach (float offset in limit.dirY)
        {
            float way = limit.targetCharaDirY + offset + 180f - from;
            way = float.Clamp(way - float.Floor(way / 360f) * 360f, 0f, 360f);
            if (way > 180f)
                way -= 360f;
            if (float.Abs(way) < float.Abs(nearest) || (float.Abs(way) == float.Abs(nearest) && way >= 0f))
                nearest = way;
        }

        return nearest;
    }

    private struct CharaLightLimitInfo
    {
        public float[] dirY;
        public bool enable;
        public float targetCharaDirY;
    }
}
