/*
 * Shows a cut-in with two pictures of one card, in the colour of an element. SetParam has to come
 * before Play, as it loads both pictures and picks the tween group that Play starts. DoPlay then
 * ends the cut-in in two steps.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The scene in which a skill of two begins, who are both seen.</summary>
public class InGameCutinSpecialCombination : InGameCutinSpecial
{
    public SplitAlphaRawImage?[] img_CharImageMains = [];
    public SplitAlphaRawImage?[] img_CharImageSubs = [];

    /// <summary>Seconds until the skill begins.</summary>
    public float cutinWaitTime = 5f;

    /// <summary>Seconds from there until it is gone.</summary>
    public float cutinAfterWaitTime = 1f;

    public override void SetParam(
        BattleCardContainer.Item card, bool is_limit_break, CanvasItem base_canvas, CanvasItem front_canvas, SkillContainer.Item? skill)
    {
        TakeParam(card, base_canvas, front_canvas, skill);
        LoadPicture(card, 1, is_limit_break, img_CharImageMains);
        LoadPicture(card, 2, is_limit_break, img_CharImageSubs);
        tweens = null;
        for (var color = ElementType.Red; color <= ElementType.Purple; color++)
        {
            // The groups of the other colours are reset too, so that a cut-in shown again with
            // another element does not keep their state. A colour without a group is skipped.
            if (TweenGroup.Find(SceneObject, $"Cutin_{color}") is not { } group)
                continue;
            group.ResetTweens();
            if (color == element)
                tweens = group;
        }
    }

    public override void Play()
    {
        isPlaying = tweens != null;
        if (!isPlaying)
            return;
        tweens!.ResetTweens();
        tweens.PlayTweens();
        StartRoutine(DoPlay());
    }

    private IEnumerator DoPlay()
    {
        yield return Wait.Seconds(cutinWaitTime);
        // With 5 and 1 seconds, whoever waits for isPlaying goes on after 5, while the object
        // stays until 6.
        isPlaying = false;
        yield return Wait.Seconds(cutinAfterWaitTime);
        SceneObject.SetActive(false);
    }
}
