/*
 * Plays the entrance movement of a touch prompt and, once that completes, its loop. Both are found
 * by group name among the tween groups collected at the first Show; OnTouch resets them all and
 * hides the prompt.
 */
using System;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Asks the player of a story to touch the screen.</summary>
public class Touch : Component
{
    public const string ANIM_NAME_IN = "Touch_In";
    public const string ANIM_NAME_LOOP = "TouchEF_Loop";

    private List<TweenGroup>? twnAnims;

    public void Show()
    {
        if (twnAnims is null)
            SceneObject.GetAllInChildren(twnAnims = new List<TweenGroup>(), true);
        SceneObject.SetActive(true);
        PlayAnim(ANIM_NAME_IN, () => PlayAnim(ANIM_NAME_LOOP, null));
    }

    public void PlayAnim(string anim_name, Action? on_complete)
    {
        // An unknown name, or a call before the first Show, does nothing, and on_complete is then
        // not called.
        if (twnAnims?.Find(group => group.groupName == anim_name) is not { } movement)
            return;
        movement.ResetTweens();
        movement.PlayTweens(on_complete);
    }

    /// <summary>The player has touched it.</summary>
    public void OnTouch()
    {
        foreach (var movement in twnAnims ?? [])
            movement.ResetTweens();
        SceneObject.SetActive(false);
    }
}
