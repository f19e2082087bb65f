/*
 * Keeps the state of a control and shows it on a graphic. Pointer events, the Interactable switch
 * and the canvas groups only change flags; State derives one value from them, and Refresh hands it
 * to DoStateTransition when it differs from the one last shown. Enabling reads the groups anew and
 * shows the state at once. Disabling drops press, hover and selection and takes the look off the
 * graphic.
 */
using System;
using System.Collections;

namespace Engine;

/// <summary>The base of all controls: shows whether it is pressed, under the mouse or switched off.</summary>
[UsesRect]
public class Selectable : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, ISelection
{
    private bool interactable = true;
    /// <summary>
    /// The combined answer of the canvas groups, kept by FindGroups so that State need not walk up
    /// the parents.
    /// </summary>
    private bool groupsAllow = true;
    private bool isOver;
    /// <summary>
    /// The state last handed to DoStateTransition, or Normal after ClearLook.
    /// </summary>
    private ControlState shown;
    private ControlTransition transition = ControlTransition.ColorTint;
    private ControlColors colors = new();
    private ControlSprites sprites;

    [Authored("TargetGraphic")]
    private Graphic? targetGraphic;

    /// <summary>
    /// Held so that a newer tint can stop it; two fades at once would both write the same graphic.
    /// </summary>
    private Routine? fade;

    /// <summary>The control's own switch; <see cref="IsInteractable"/> counts the canvas groups above too.</summary>
    [Authored]
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value)
                return;
            interactable = value;
            Refresh();
        }
    }

    /// <summary>What shows the state; the graphic beside the control unless another one is set.</summary>
    public Graphic? TargetGraphic
    {
        get => targetGraphic != null ? targetGraphic : Get<Graphic>();
        set
        {
            targetGraphic = value;
            Refresh(true);
        }
    }

    [Authored]
    public ControlTransition Transition
    {
        get => transition;
        set
        {
            if (transition == value)
                return;
            // Must come before the assignment, because ClearLook chooses what to undo by the old
            // transition.
            ClearLook();
            transition = value;
            Refresh(true);
        }
    }

    [Authored]
    public ControlColors Colors
    {
        get => colors;
        set
        {
            colors = value;
            Refresh(true);
        }
    }

    [Authored]
    public ControlSprites Sprites
    {
        get => sprites;
        set
        {
            sprites = value;
            Refresh(true);
        }
    }

    public Image? Image => TargetGraphic as Image;

    public bool IsInteractable => interactable && groupsAllow;

    public bool IsPressed { get; private set; }

    public bool IsSelected => EventSystem.Current is { } system && system.Selected == SceneObject;

    /// <summary>
    /// The first match wins: a control that is pressed, under the mouse and switched off is
    /// Disabled.
    /// </summary>
    public ControlState State =>
        !IsInteractable ? ControlState.Disabled
        : IsPressed ? ControlState.Pressed
        : isOver ? ControlState.Highlighted
        : ControlState.Normal;

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (IsInteractable && EventSystem.Current is { } system)
            system.Selected = SceneObject;
        // Noted even while the control is switched off, so it shows Pressed if it is allowed again
        // during the press.
        IsPressed = true;
        Refresh();
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        IsPressed = false;
        Refresh();
    }

    public virtual void OnPointerEnter(PointerEvent pointer)
    {
        // A finger covers what it touches: there is nothing to highlight.
        isOver = pointer.Id == Input.MouseId;
        Refresh();
    }

    public virtual void OnPointerExit(PointerEvent pointer)
    {
        isOver = false;
        Refresh();
    }

    public virtual void OnSelected()
    {
    }

    public virtual void OnDeselected()
    {
    }

    protected internal override void OnEnabled()
    {
        FindGroups();
        Refresh(true);
    }

    protected internal override void OnDisabled()
    {
        IsPressed = isOver = false;
        // Only its own selection is cleared. IsSelected is true only with a current event system,
        // so Current is not null here.
        if (IsSelected)
            EventSystem.Current!.Selected = null;
        ClearLook();
    }

    protected internal override void OnParentChanged() => OnCanvasGroupChanged();

    protected internal override void OnCanvasGroupChanged()
    {
        FindGroups();
        Refresh();
    }

    /// <summary>Shows a state, at once or over a short while. Override it to show states in another way, or to refuse some.</summary>
    protected virtual void DoStateTransition(ControlState state, bool instant)
    {
        switch (transition)
        {
            case ControlTransition.ColorTint:
                Tint(colors.Of(state), instant);
                break;
            // Without an Image to swap on, nothing is shown.
            case ControlTransition.SpriteSwap when Image is { } image:
                image.OverrideSprite = sprites.Of(state);
                break;
        }
    }

    /// <summary>Shows the present state if it is not the one that is shown.</summary>
    protected void Refresh(bool instant = false)
    {
        // An instant refresh passes even when the state is unchanged, which new colors, sprites or
        // graphics need. While inactive nothing is shown; OnEnabled catches up.
        if (!IsActiveAndEnabled || (State == shown && !instant))
            return;
        // Noted before the transition, so a state that an override refuses is not offered again
        // until the state changes or an instant refresh comes.
        shown = State;
        DoStateTransition(shown, instant);
    }

    private void ClearLook()
    {
        if (transition == ControlTransition.ColorTint)
            Tint(Color.White, true);
        else if (transition == ControlTransition.SpriteSwap && Image is { } image)
            image.OverrideSprite = null;
        shown = ControlState.Normal;
    }

    private void FindGroups()
    {
        // Starts at the control's own object and goes up; one refusing group is enough. A group
        // that ignores its parents still counts itself, then ends the walk, so a refusing group
        // above it has no effect. Inactive groups are passed over.
        groupsAllow = true;
        for (var at = Transform; at != null; at = at.Parent)
        {
            if (at.SceneObject.Get<CanvasGroup>() is not { IsActiveAndEnabled: true } group)
                continue;
            groupsAllow &= group.Interactable;
            if (group.IgnoreParents)
                return;
        }
    }

    private void Tint(Color color, bool instant)
    {
        // Stopped before the early return: a fade still at its first color would otherwise run on
        // towards a state that is over.
        fade?.Stop();
        fade = null;
        if (TargetGraphic is not { } target || target.Renderer.Tint == color)
            return;
        if (instant || colors.FadeTime <= 0f)
            target.Renderer.Tint = color;
        else
            fade = StartRoutine(Fade(target, color));
    }

    private IEnumerator Fade(Graphic target, Color to)
    {
        // Starts from the present tint, so a fade that replaces an unfinished one does not jump.
        var from = target.Renderer.Tint;
        // With a FadeTime of 0.1 and frames of 0.04 the shares are 0.4 and 0.8; at 0.12 the loop
        // ends and the exact color is set.
        for (float time = Time.UnscaledDelta; time < colors.FadeTime; time += Time.UnscaledDelta)
        {
            target.Renderer.Tint = Color.Lerp(from, to, time / colors.FadeTime);
            yield return null;
        }

        target.Renderer.Tint = to;
    }
}
