using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What is staged around an act, and the other character of the same card, with whom it begins and ends.</summary>
public partial class InGameCharacterObject
{
    private Vector3 mainCharaPosition;
    private Vector3 subCharacterOffset;

    /// <summary>It follows its main character, also when a special skill turns that one.</summary>
    private bool is_special_rotation;

    private bool playSpecialBGFlag;

    /// <summary>At whom the present act is aimed.</summary>
    public List<InGameCharacterObject> targetList { get; } = new();

    /// <summary>It is the second character of its card.</summary>
    public bool isSub { get; set; }

    /// <summary>The first character of the card, for the second.</summary>
    public InGameCharacterObject? mainChara { get; set; }

    private static IBattleDirector? director => InGameManager.isValid ? InGameManager.instance.director : null;

    public void AddActionTarget(InGameCharacterObject? target)
    {
        if (target != null && !targetList.Contains(target))
            targetList.Add(target);
    }

    /// <summary>Everything has been shown. Of two characters of one card the last one to say so ends it for both.</summary>
    public override void EndDirection()
    {
        if (endDirectionFlag || actionID is (int)ActionID.Dirty or (int)ActionID.None or (int)ActionID.Idle)
            return;
        endDirectionFlag = true;
        if (GetCombiCharacter().Alive is { } partner)
        {
            if (!partner.IsEndDirection())
                return;
            partner.ResetEventDirection();
        }

        ResetEventDirection();
    }

    /// <summary>Lets those go on who wait for this one, and gives them back the backdrop and the music.</summary>
    public override void ResetEventDirection()
    {
        base.ResetEventDirection();
        director?.EndDirection(this);
        ResetSpecialBG();
    }

    /// <summary>The other character of the same card, or null.</summary>
    public InGameCharacterObject? GetCombiCharacter() => director?.GetCombiCharacter(this);

    /// <summary>How much room it takes in the picture, together with the other character of its card.</summary>
    public int GetCameraSize()
    {
        bool isPair = GetCombiCharacter().Alive is { } partner;
        var size = isPair ? (ModelSize)int.Max((int)modelSize, (int)GetCombiCharacter()!.modelSize) : modelSize;
        return (int)(size switch
        {
            ModelSize.Default => isPair ? CameraSize.CombiDefault : CameraSize.Default,
            ModelSize.L => isPair ? CameraSize.CombiL : CameraSize.L,
            ModelSize.LL => isPair ? CameraSize.CombiLL : CameraSize.LL,
            _ => CameraSize.Default,
        });
    }

    /// <summary>Where the second character of a card stands, seen from the place of the first.</summary>
    public void SetSubCharacterPosition(Vector3 main_position, Vector3 offset)
    {
        (mainCharaPosition, subCharacterOffset) = (main_position, offset);
        UpdateCombiOffset();
    }

    public void UpdateCombiOffset()
    {
        if (!isSub)
            return;
        var offset = subCharacterOffset with { Z = -subCharacterOffset.Z };
        if (mainChara != null)
        {
            _rotation = mainChara._rotation;
            offset = Vector3.Transform(offset, _rotation);
        }

        _position = mainCharaPosition + offset;
    }

    public override void EndRotate()
    {
        base.EndRotate();
        if (actionID is not ((int)ActionID.None or (int)InGameActionID.Special))
            is_special_rotation = false;
    }

    /// <summary>A routine that gives it another special skill. The callback comes in any case.</summary>
    public IEnumerator DoReloadSpMotion(int sp_event_id, string skill_name, bool is_combi_sp, System.Action? cb)
    {
        yield return loader!.DoLoadSpMotion(sp_event_id, skill_name, is_combi_sp, () =>
        {
            if (loader.Alive is { } parts)
            {
                WatchEvents(parts);
                if (parts.animEventDataSp.Alive is { } special)
                    PlayEffectEventFormat.CacheEffects(special);
                CheckAnimatorFlag();
            }

            cb?.Invoke();
        });
    }

    private void ResetSpecialBG()
    {
        if (playSpecialBGFlag && InGameManager.isValid)
            InGameManager.instance.PlaySpecialBG(false, battleSettings.specialBackGroundFadeTimet);
        playSpecialBGFlag = false;
    }
}
