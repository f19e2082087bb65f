using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>When an animator moves on by itself.</summary>
public enum AnimatorUpdate
{
    /// <summary>Once a frame, before <see cref="Component.OnLateFrame"/>.</summary>
    Frame,

    /// <summary>In every fixed step, after <see cref="Component.OnFixedFrame"/>.</summary>
    Physics,
}

/// <summary>
/// Plays the states of a controller on the objects below, whether they are seen or not. When the object is switched off it forgets
/// its states and parameters, and starts anew when it comes back.
/// </summary>
public sealed partial class Animator : Component
{
    private readonly List<BehaviourCall> calls = new();
    private readonly Pose pose = new();
    private AnimationController? controller;
    private AnimatorLayer[] layers = [];
    private Rig? rig;
    private int resolvedVersion;
    private bool isBound;
    private int activation;
    private int updates;

    /// <summary>Whose states are played. A new one starts anew.</summary>
    [Authored]
    public AnimationController? Controller
    {
        get => controller;
        set
        {
            if (ReferenceEquals(controller, value))
                return;
            controller = value;
            plan = null;
            layers = [];
        }
    }

    [Authored]
    public AnimatorUpdate UpdateMode { get; set; }

    /// <summary>Whether clips that make the figure walk move this object.</summary>
    [Authored]
    public bool AppliesRootMotion { get; set; }

    [Authored]
    public float Speed { get; set; } = 1f;

    /// <summary>How far the last update has moved the figure as a whole, in the world.</summary>
    public Vector3 DeltaPosition { get; private set; }

    public Quaternion DeltaRotation { get; private set; } = Quaternion.Identity;

    public string? GetLayerName(int layer) => Prepare() && (uint)layer < (uint)layers.Length ? layers[layer].Name : null;

    /// <summary>The state that is played, or that is being left; empty when there is none.</summary>
    public PlayingState GetState(int layer = 0) => Find(layer) is { } found ? found.Current : default;

    /// <summary>The state that is being blended in; empty outside of a transition.</summary>
    public PlayingState GetNextState(int layer = 0) => Find(layer) is { } found ? found.Next : default;

    public PlayingTransition GetTransition(int layer = 0) => Find(layer) is { } found ? found.Transition : default;

    public bool IsInTransition(int layer = 0) => GetTransition(layer).NameHash != 0;

    /// <summary>Adds the clips of the current state.</summary>
    public void GetClips(List<PlayingClip> into, int layer = 0) => Find(layer)?.GetClips(false, into);

    public void GetNextClips(List<PlayingClip> into, int layer = 0) => Find(layer)?.GetClips(true, into);

    /// <summary>Adds this animator's own behaviours of a kind, of all states.</summary>
    public void GetBehaviours<T>(List<T> into) where T : class
    {
        if (!Prepare())
            return;
        foreach (var layer in layers)
            layer.GetBehaviours(into);
    }

    /// <summary>Goes to a state with the next update, at a part of its length. False when there is no such state.</summary>
    public bool Play(NameHash state, int layer = 0, float time = 0f) => Find(layer) is { } found && found.Ask(state, 0f, time, false);

    /// <summary>Goes to a state with the next update, at a number of seconds. False when there is no such state.</summary>
    public bool PlayFrom(NameHash state, float seconds, int layer = 0) => Find(layer) is { } found && found.Ask(state, 0f, seconds, true);

    /// <summary>
    /// Blends to a state over some seconds, beginning with the next update; the state begins at <paramref name="from"/> seconds.
    /// </summary>
    public bool CrossFade(NameHash state, float seconds, int layer = 0, float from = 0f) =>
        Find(layer) is { } found && found.Ask(state, seconds, from, true);

    /// <summary>
    /// Updates at once by a number of seconds. An update by 0 takes up what was asked for, poses the objects and calls the
    /// behaviours too.
    /// </summary>
    public void Advance(float seconds)
    {
        if (!Prepare())
            return;
        int own = ++updates;
        foreach (var layer in layers)
            layer.Advance((double)seconds * Speed, parameters);
        ApplyPose();
        Move();
        CallBehaviours(own);
    }

    internal override void OnSwitched(bool nowOn)
    {
        if (nowOn)
        {
            StartAnew();
            Animators.Active.Add(this);
        }
        else
        {
            Animators.Active.Remove(this);
            if (!SceneObject.ActiveInScene)
                Forget();
        }
    }

    /// <summary>
    /// Once after the object has come back. That may be before this component hears of it: those above wake first, and they are the
    /// ones who set the parameters anew.
    /// </summary>
    private void StartAnew()
    {
        if (activation == SceneObject.Activation)
            return;
        activation = SceneObject.Activation;
        Forget();
    }

    private void Forget()
    {
        updates++;
        ResetParameters();
        foreach (var layer in layers)
            layer.Forget();
    }

    private AnimatorLayer? Find(int layer) => Prepare() && (uint)layer < (uint)layers.Length ? layers[layer] : null;

    /// <summary>Catches up with the controller. False when there is none.</summary>
    private bool Prepare()
    {
        if (controller == null || SceneObject.IsTemplate)
            return false;
        StartAnew();
        if (plan is null)
        {
            plan = controller.Plan;
            ResetParameters();
            layers = Array.ConvertAll(plan.Layers, layer => new AnimatorLayer(layer, this));
            resolvedVersion = -1;
        }

        if (resolvedVersion != controller.Version)
        {
            resolvedVersion = controller.Version;
            isBound = false;
            foreach (var layer in layers)
                layer.Resolve(controller);
        }

        return true;
    }

    private void ApplyPose()
    {
        rig ??= new Rig(Transform);
        if (!isBound)
        {
            isBound = true;
            rig.ForgetClips();
            foreach (var layer in layers)
                layer.Bind(rig);
        }

        pose.CopyFrom(rig.Rest);
        for (int i = 0; i < layers.Length; i++)
            layers[i].Sample(pose, i == 0);
        rig.Apply(pose);
    }

    private void Move()
    {
        var motion = layers.Length > 0 ? layers[0].Motion : RootMotion.None;
        DeltaPosition = Vector3.Transform(motion.Step * Transform.WorldScale, Transform.Rotation);
        DeltaRotation = motion.Turn;
        if (CallMoveHooks() || !AppliesRootMotion || motion.IsNone)
            return;
        Transform.Position += DeltaPosition;
        Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * motion.Turn);
    }

    private bool CallMoveHooks()
    {
        bool found = false;
        var components = SceneObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].hooks.Has(Hook.AnimatorMove) || !components[i].IsActiveAndEnabled)
                continue;
            found = true;
            components[i].Call(Hook.AnimatorMove);
        }

        return found;
    }

    /// <summary>A behaviour may update the animator again or switch it off; what was still to be told is then out of date.</summary>
    private void CallBehaviours(int update)
    {
        int first = calls.Count;
        for (int i = 0; i < layers.Length; i++)
            layers[i].CollectCalls(i, calls);
        int end = calls.Count;
        for (int i = first; i < end && update == updates && !IsGone; i++)
        {
            var (behaviour, state, layer, isEntry) = calls[i];
            try
            {
                if (isEntry)
                    behaviour.OnStateEntered(this, state, layer);
                else
                    behaviour.OnStateUpdated(this, state, layer);
            }
            catch (Exception error)
            {
                Log.Exception(error, this);
            }
        }

        calls.RemoveRange(first, calls.Count - first);
    }
}
