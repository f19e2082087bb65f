/*
 * Takes a press through two tween groups, one going down and one coming up. PressMoving holds the
 * press back and plays the down group; OnTweenComplete then delivers it with any release that came
 * meanwhile, and after the up group ends the press. The reserved press tells the two completions
 * apart. SetupTweens has to find the groups first, and CleanupTweens drops them.
 */
using System;
using Engine;

namespace Quarn;

/// <summary>
/// How the button moves. Only when it has moved in does it take the press, and a release that came before that follows right after.
/// </summary>
public partial class ButtonEx
{
    private static readonly string[] tweenDownNames =
    [
        "ButtonDown", "ButtonDown1", "ButtonDown2", "ButtonDown3", "ButtonDown4", "ButtonDown5", "ButtonDown6", "ButtonDown7",
        "ButtonDown8",
    ];

    private static readonly string[] tweenUpNames =
    [
        "ButtonUp", "ButtonUp1", "ButtonUp2", "ButtonUp3", "ButtonUp4", "ButtonUp5", "ButtonUp6", "ButtonUp7", "ButtonUp8",
    ];

    private readonly Action cachedOnTweenComplete;
    private TweenGroup? buttonDownTweenGroup;
    private TweenGroup? buttonUpTweenGroup;
    private PointerEvent? reserveOnPointerDownEventData;
    private PointerEvent? reserveOnPointerUpEventData;
    private bool setupedTweens;

    /// <summary>Whether the movements are switched on. They are only while the button is pressed.</summary>
    public bool enableTweens
    {
        get => buttonDownTweenGroup is { Enabled: true } || buttonUpTweenGroup is { Enabled: true };
        set
        {
            Switch(buttonDownTweenGroup, value);
            Switch(buttonUpTweenGroup, value);
        }
    }

    /// <summary>Whether it moves with what all buttons share.</summary>
    public bool isManagedTween => tweenType is >= TweenType.Type1 and <= TweenType.Type8;

    /// <summary>A button that cannot move both ways does without movements.</summary>
    private bool hasTweens => buttonDownTweenGroup != null && buttonUpTweenGroup != null;

    /// <summary>A movement has come to its end.</summary>
    protected virtual void OnTweenComplete()
    {
        // Other buttons use the shared group too, so it lets go of this one's target as soon as it
        // ends.
        if (isManagedTween && TweenGroup.current is { } group)
            group.ClearTargetObject();
        if (reserveOnPointerDownEventData is not { } press)
        {
            EndPress();
            return;
        }

        // Cleared before the press is delivered, so that a Release made by its handlers is not
        // held back again.
        reserveOnPointerDownEventData = null;
        base.OnPointerDown(press);
        if (reserveOnPointerUpEventData is not { } release)
            return;
        reserveOnPointerUpEventData = null;
        base.OnPointerUp(release);
        PlayTweenGroup(buttonUpTweenGroup);
    }

    /// <summary>Lets the button go, by the finger that holds it or without one.</summary>
    protected void Release(PointerEvent? pointer)
    {
        if (reserveOnPointerDownEventData is not null)
        {
            reserveOnPointerUpEventData = pointer;
            return;
        }

        if (IsPressed && pointer is not null)
            base.OnPointerUp(pointer);
        if (isDown(this) && buttonUpTweenGroup is { isPlaying: false })
            PlayTweenGroup(buttonUpTweenGroup);
    }

    private static void Switch(TweenGroup? group, bool on)
    {
        if (group == null)
            return;
        if (!on)
            group.StopTweens();
        group.Enabled = on;
    }

    private void PressMoving(PointerEvent pointer)
    {
        // A new press during the up movement ends the old one first. With its events reset the
        // group may not call back, so EndPress follows here; it does nothing if the press is
        // already over.
        if (isDown(this) && buttonUpTweenGroup is { isPlaying: true } leaving)
        {
            leaving.FinishImmediate(true);
            EndPress();
        }

        // Shared groups may be on for another button's press, and this press is then ignored.
        if (isDown(this) || enableTweens)
            return;
        AddDown(this, pointer);
        enableTweens = true;
        // Must be set before playing: without a group, PlayTweenGroup calls OnTweenComplete at
        // once, which would take a missing press for the end of the up movement.
        reserveOnPointerDownEventData = pointer;
        PlayTweenGroup(buttonDownTweenGroup);
    }

    private void PlayTweenGroup(TweenGroup? group)
    {
        if (group == null)
        {
            OnTweenComplete();
            return;
        }

        // A shared group lost its target when it last ended, and PlayTweens would fill the gap
        // with the group itself.
        if (isManagedTween)
            TakeSharedTween(group);
        group.PlayTweens(cachedOnTweenComplete);
    }

    private void TakeSharedTween(TweenGroup group) => group.SetupTargetObject(TargetGraphic is { } graphic ? graphic : this);

    private void EndPress()
    {
        if (!isDown(this))
            return;
        enableTweens = false;
        RemoveDown(this);
    }

    private void SetupTweens()
    {
        if (setupedTweens)
            return;
        setupedTweens = true;
        if (!UITweenManager.isValid || tweenType == TweenType.None)
            return;
        if (tweenType == TweenType.AttachedTweenGroup)
        {
            buttonDownTweenGroup = FindOwn(tweenDownNames[0]);
            buttonUpTweenGroup = FindOwn(tweenUpNames[0]);
            return;
        }

        // Wraps into 1 to 8, since index 0 names the attached groups: 8 gives 7 % 8 + 1 = 8, and 9
        // gives 8 % 8 + 1 = 1.
        int number = ((int)tweenType - 1) % 8 + 1;
        buttonDownTweenGroup = FindShared(tweenDownNames[number]);
        buttonUpTweenGroup = FindShared(tweenUpNames[number]);
    }

    private TweenGroup? FindOwn(string name)
    {
        var group = TweenGroup.Find(SceneObject, name);
        if (group == null)
            return null;
        // Otherwise OnDisabled in the group would reset and replay it when it is switched off.
        group.resetOnDisable = false;
        group.Enabled = false;
        return group;
    }

    private TweenGroup? FindShared(string name)
    {
        var manager = UITweenManager.instance;
        var shared = manager.tweens[name];
        if (shared == null || isManagedTween)
            return shared;
        var copy = manager.SceneObject.Add<TweenGroup>();
        copy.CopyParams(shared);
        copy.SetupTargetObject(this);
        copy.Enabled = false;
        return copy;
    }

    /// <summary>The button stands as if it had never been pressed.</summary>
    private void CleanupTweens()
    {
        if (!setupedTweens)
            return;
        setupedTweens = false;
        if (isDown(this))
        {
            // The down group returns to its start before the up group jumps to its end, so the
            // values of the up movement are written last.
            if (buttonDownTweenGroup is { Enabled: true } pressing)
            {
                if (isManagedTween)
                    TakeSharedTween(pressing);
                pressing.ResetTweens();
            }

            if (buttonUpTweenGroup is { Enabled: true } leaving)
                leaving.FinishImmediate(true);
            EndPress();
        }

        Forget(ref buttonDownTweenGroup);
        Forget(ref buttonUpTweenGroup);
    }

    private void Forget(ref TweenGroup? group)
    {
        // Goes by tweenType alone, so that must not change between SetupTweens and here.
        if (tweenType >= TweenType.Type1Multi)
            Destroy(group);
        group = null;
    }

    private void LetGo()
    {
        reserveOnPointerDownEventData = reserveOnPointerUpEventData = null;
        // While the button is down, CleanupTweens takes this movement to its end within the same
        // call.
        if (hasTweens)
            PlayTweenGroup(buttonUpTweenGroup);
        CleanupTweens();
    }
}
