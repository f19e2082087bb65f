using System;
using Engine;

namespace Quarn;

/// <summary>Changes alpha values on their way to a target.</summary>
public interface ITweenActionAlphaProcessor
{
    float ProcessAlpha(float alpha);
}

/// <summary>A tween that moves one property of an object: its place, its colour, whether it is shown.</summary>
public partial class TweenAction : Tween
{
    /// <summary>
    /// What the values are written to. It may be wired to any object of a template; then the right part of that object is taken
    /// when the action first plays.
    /// </summary>
    public EngineObject? targetObject;

    /// <summary>The frames of sprite and texture animations.</summary>
    public ImageAnimationData[] images = [];

    /// <summary>Writes nothing once the target is gone.</summary>
    public bool enableTargetObjectCheck;

    public ITweenActionAlphaProcessor? alphaProcessor;

    private ActionType type;

    public TweenAction()
    {
    }

    public TweenAction(ActionType action_type)
    {
        actionType = action_type;
    }

    public TweenAction(ActionType action_type, Component? base_component)
        : this(action_type)
    {
        if (base_component != null)
            SetupTargetObject(base_component);
    }

    public TweenAction(ActionType action_type, EngineObject? target_object)
        : this(action_type)
    {
        targetObject = target_object;
    }

    public TweenAction(TweenAction src)
    {
        CopyParams(src);
    }

    /// <summary>The property that is moved. It decides what kind of value the tween has.</summary>
    public ActionType actionType
    {
        get => type;
        set
        {
            if (type == value && onUpdate is not null)
                return;
            type = value;
            ActionTypeInit(value);
        }
    }

    /// <summary>Has a writer of its own do what the built-in ones do.</summary>
    public void SetCustomAction(ValueType value_type, Action on_update, ActionType action_type)
    {
        type = action_type;
        valueType = value_type;
        onUpdate = on_update;
    }

    /// <summary>Takes the part of the component's object, or of one above it, that this kind of action moves.</summary>
    public void SetupTargetObject(Component base_component) => targetObject = FindTarget(base_component.SceneObject);

    /// <summary>Whether the target exists. An action that has lost it is stopped.</summary>
    public bool CheckTargetObject()
    {
        if (targetObject != null)
            return true;
        if (isPlaying)
        {
            targetObject = null;
            Stop();
        }

        return false;
    }

    public override void CopyParams(Tween src)
    {
        base.CopyParams(src);
        if (src is not TweenAction action)
            return;
        actionType = action.actionType;
        targetObject = action.targetObject;
    }

    /// <summary>Does nothing without a target.</summary>
    public override void Play()
    {
        if (Prepare())
            base.Play();
    }

    /// <summary>Does nothing without a target.</summary>
    public override void Reset(bool is_apply_delayed)
    {
        if (Prepare())
            base.Reset(is_apply_delayed);
    }

    internal override void ShowStart(bool is_apply_delayed)
    {
        if (Prepare())
            base.ShowStart(is_apply_delayed);
    }

    private bool Prepare()
    {
        if (targetObject == null)
            return false;
        if (targetObject is SceneObject holder)
            targetObject = FindTarget(holder);
        if (onUpdate is null)
            ActionTypeInit(type);
        return targetObject != null;
    }

    private EngineObject? FindTarget(SceneObject holder) => type switch
    {
        <= ActionType.None => targetObject,
        < ActionType._Transform => holder.Transform,
        < ActionType._RectTransform => holder.Transform as RectTransform,
        < ActionType._Graphic => holder.Get<Graphic>(),
        < ActionType._CanvasGroup => holder.GetInParents<CanvasGroup>(true),
        < ActionType._Image => holder.Get<Image>(),
        < ActionType._RawImage => holder.Get<RawImage>(),
        < ActionType._Renderer => holder.Get<Renderer>(),
        < ActionType._Material => holder.Get<Renderer>() is { } renderer ? renderer.Material : targetObject,
        < ActionType._SceneObject => holder,
        _ => targetObject,
    };

    /// <summary>One frame of an animation.</summary>
    [Authored]
    public class ImageAnimationData
    {
        public Sprite? sprite;
        public Texture? texture;

        /// <summary>Holds the alpha of the frame, apart from its colours.</summary>
        public Texture? alpha;
    }
}
