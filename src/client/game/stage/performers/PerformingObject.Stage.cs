using System.Numerics;
using Engine;
using static Paperlight.ProceduralEventFormat;

namespace Paperlight;

/// <summary>What its acts do to the stage, and what becomes of that.</summary>
public abstract partial class PerformingObject
{
    /// <summary>Lights characters from a side of this one.</summary>
    public void SetCharaLight(Vector3 angles, Color color, float intensity, float time) =>
        changes.SetCharaLight(angles, color, intensity, time);

    public void ResetCharaLight(float time) => changes.ResetCharaLight(time);

    /// <summary>Keeps the light on characters to the angles that suit this one in such an act.</summary>
    public void SetCharaLightLimit(bool enable, SetCharaLightLimit_Type type) => changes.SetCharaLightLimit(enable, type);

    /// <summary>Blurs all but this character, unless the player wants no blur.</summary>
    public void EnableDof(bool enable) => changes.EnableDof(enable);

    /// <summary>Gives back whatever the events of an act have changed. Belongs to the end of every act.</summary>
    public override void ResetEvent()
    {
        rim.Reset(performanceSettings.RimColorTime);
        changes.GiveBack();
        ResetHideNode();
        DisableRendererOffFlag((int)RendererOffFlag.Event);
        if (alphaResetFlag)
        {
            fades.StopOfAct();
            alpha = 1f;
        }

        (endDirectionFlag, endDirectionOptionFlag, disableBaseEventFlag) = (false, 0, 0);
        disableActionEventCamera = isVoicePickup = false;
    }
}
