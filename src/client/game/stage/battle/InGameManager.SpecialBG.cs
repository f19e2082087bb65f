using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The backdrop that special skills have in place of the stage.</summary>
public partial class InGameManager
{
    private EffectCtrl? specialBackgroundEffect;

    /// <summary>What was asked for last. The stage is still on its way there while it turns black.</summary>
    private bool wantsSpecialBG;

    public bool isSpecialBG => specialBackgroundEffect != null;

    /// <summary>Changes the backdrop behind a black that comes and goes in so many seconds each.</summary>
    public void PlaySpecialBG(bool visible, float time)
    {
        if (!StageGroundManager.isValid || (!visible && !wantsSpecialBG))
            return;
        wantsSpecialBG = visible;
        StageGroundManager.instance.SetColor(Color.Black, time, () =>
        {
            ShowSpecialBG(visible);
            StageGroundManager.instance.ResetColor(time);
        });
    }

    /// <summary>Without a backdrop the stage stays.</summary>
    private void ShowSpecialBG(bool visible)
    {
        if (specialBackgroundEffect != null)
            specialBackgroundEffect.Delete();
        specialBackgroundEffect = visible && EffectManager.isValid && InGameSettings.isValid
            ? EffectManager.instance.Create(InGameSettings.instance.inGameBattle.specialBackGroundEffect, _transform)
            : null;
        if (specialBackgroundEffect != null)
            PyxRenderUtility.SetOcculusionCulling(specialBackgroundEffect.SceneObject, false);
        StageGroundManager.instance.SetVisible(specialBackgroundEffect == null);
    }
}
