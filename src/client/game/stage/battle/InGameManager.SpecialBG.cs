using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The backdrop that special skills have in place of the stage.</summary>
public partial class InGameManager
{
    private EffectCtrl? specialBackgroundEffect;

    /// <summary>What was asked for last. The stage is still on its way there while it turns black.</summary>
    private bool wantsSpecialBG;

    /// <summary>Turns the stage black, and then brings what was asked for.</summary>
    private Routine? changeOfBG;

    public bool isSpecialBG => specialBackgroundEffect != null;

    /// <summary>Changes the backdrop behind a black that comes and goes in so many seconds each.</summary>
    public void PlaySpecialBG(bool visible, float time)
    {
        if (!StageGroundManager.isValid || StageGroundManager.instance.sceneSettings == null || (!visible && !wantsSpecialBG))
            return;
        wantsSpecialBG = visible;
        changeOfBG?.Stop();
        changeOfBG = StartRoutine(DoChangeBG(visible, time));
    }

    /// <summary>Somebody may colour the stage, or choose another one, before it is black. The backdrop changes all the same.</summary>
    private IEnumerator DoChangeBG(bool visible, float time)
    {
        var ground = StageGroundManager.instance;
        ground.SetColor(Color.Black, time);
        yield return Wait.Seconds(time);
        ground.SetColor(Color.Black, 0f);
        ShowSpecialBG(visible);
        ground.ResetColor(time);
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
