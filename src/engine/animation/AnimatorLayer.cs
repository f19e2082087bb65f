using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>What one layer of an animator is doing.</summary>
internal sealed class AnimatorLayer
{
    private readonly LayerPlan plan;
    private readonly Animator owner;
    private readonly AnimatorState[] states;

    // Where the blend comes from when it began in the midst of another one.
    private readonly Pose interrupted = new();
    private readonly Pose shown = new();
    private readonly Pose next = new();

    private StateRun current;
    private StateRun coming;
    private Request request;
    private double blended;
    private float blendLength;
    private bool isBlending;
    private bool wasInterrupted;

    internal AnimatorLayer(LayerPlan plan, Animator owner)
    {
        (this.plan, this.owner) = (plan, owner);
        states = Array.ConvertAll(plan.States, static state => new AnimatorState(state));
        Forget();
    }

    internal string Name => plan.Name;

    internal PlayingState Current => current.Describe(owner.Speed);

    internal PlayingState Next => coming.Describe(owner.Speed);

    internal PlayingTransition Transition => isBlending
        ? new PlayingTransition(HashCode(current.State!.Plan, coming.State!.Plan), BlendShare, blendLength)
        : default;

    /// <summary>How the figure as a whole has moved in the last step.</summary>
    internal RootMotion Motion { get; private set; } = RootMotion.None;

    private float BlendShare => blendLength > 0f ? (float)Math.Min(blended / blendLength, 1.0) : 1f;

    internal void GetClips(bool ofNext, List<PlayingClip> into)
    {
        if ((ofNext ? coming : current).State?.Clip is { } clip)
            into.Add(new PlayingClip(clip, !isBlending ? 1f : ofNext ? BlendShare : 1f - BlendShare));
    }

    internal void GetBehaviours<T>(List<T> into) where T : class
    {
        foreach (var state in states)
        {
            foreach (var behaviour in state.Behaviours)
            {
                if (behaviour is T found)
                    into.Add(found);
            }
        }
    }

    internal void Forget()
    {
        current = states.Length > 0 ? new StateRun(states[0]) : default;
        coming = default;
        request = default;
        isBlending = wasInterrupted = false;
    }

    /// <summary>Takes over which clips the controller has for the states now.</summary>
    internal void Resolve(AnimationController controller)
    {
        foreach (var state in states)
            state.Resolve(controller);
    }

    /// <summary>Makes sure that everything the layer may show next has its place in the rig.</summary>
    internal void Bind(Rig rig)
    {
        foreach (var state in states)
            state.Bind(rig);
    }

    /// <summary>Asks for a state, which the next update takes up. False when there is none of this name.</summary>
    internal bool Ask(NameHash name, float blend, double time, bool inSeconds)
    {
        if (plan.Find(name) is not { } state)
            return false;
        request = new Request(states[state.Index], blend, time, inSeconds);
        return true;
    }

    internal void Advance(double seconds, float[] parameters)
    {
        bool wasAsked = TakeRequest();
        if (current.State is null)
            return;
        double before = current.Time;
        Motion = current.Advance(seconds);
        if (isBlending)
        {
            blended += Math.Abs(seconds);
            Motion = RootMotion.Blend(Motion, coming.Advance(seconds), BlendShare);
            if (blended >= blendLength - Time.Rounding)
                EndBlend();
        }
        else if (!wasAsked || seconds != 0.0)
        {
            // An update by 0 shows what was asked for, even when the conditions lead on from there.
            FollowTransitions(before, parameters);
        }
    }

    /// <summary>Writes what the layer shows over what the layers below it do.</summary>
    internal void Sample(Pose pose, bool isLowest)
    {
        float weight = isLowest ? 1f : plan.Weight;
        if (current.State is null || weight <= 0f)
            return;
        if (!isBlending && weight >= 1f)
        {
            current.State.Sample(current.Time, pose);
            return;
        }

        shown.CopyFrom(pose);
        if (isBlending && wasInterrupted && interrupted.BoneCount == pose.BoneCount)
            shown.CopyFrom(interrupted);
        else
            current.State.Sample(current.Time, shown);
        if (isBlending)
        {
            next.CopyFrom(pose);
            coming.State!.Sample(coming.Time, next);
            shown.Blend(next, BlendShare);
        }

        if (weight >= 1f)
            pose.CopyFrom(shown);
        else
            pose.Blend(shown, weight);
    }

    /// <summary>Lists whom to tell about this update, first of what was entered.</summary>
    internal void CollectCalls(int index, List<BehaviourCall> into)
    {
        Collect(ref current, index, into);
        Collect(ref coming, index, into);
    }

    private void Collect(ref StateRun run, int index, List<BehaviourCall> into)
    {
        bool isNew = run.IsNew;
        run.IsNew = false;
        if (run.State is not { Behaviours: { Length: > 0 } told })
            return;
        var state = run.Describe(owner.Speed);
        foreach (var behaviour in told)
        {
            if (isNew)
                into.Add(new BehaviourCall(behaviour, state, index, true));
            into.Add(new BehaviourCall(behaviour, state, index, false));
        }
    }

    private bool TakeRequest()
    {
        if (request.State is not { } state)
            return false;
        Enter(new StateRun(state, request.IsInSeconds ? request.Time / state.Length : request.Time), request.Blend, 0.0);
        request = default;
        return true;
    }

    /// <summary>Goes over to a state, with a blend of which a part may already be over.</summary>
    private void Enter(in StateRun run, float blend, double done)
    {
        if (blend <= done || current.State is null)
        {
            current = run;
            coming = default;
            isBlending = false;
            return;
        }

        wasInterrupted = isBlending;
        if (wasInterrupted)
            interrupted.CopyFrom(shown);
        (coming, blendLength, blended, isBlending) = (run, blend, done, true);
    }

    private void EndBlend()
    {
        current = coming;
        coming = default;
        isBlending = wasInterrupted = false;
    }

    /// <summary>
    /// The next state begins when this one was to be left, which may be within the step, so that no frame rate loses time.
    /// </summary>
    private void FollowTransitions(double before, float[] parameters)
    {
        var from = current.State!;
        var open = Find(plan.FromAny, before, parameters) ?? Find(from.Plan.Transitions, before, parameters);
        if (open is null)
            return;
        open.SwitchTriggersOff(parameters);
        var run = new StateRun(states[open.To.Index]);
        double takenAt = open.TakenAt(before, current.Time, from.Loops);
        double late = takenAt < current.Time ? (current.Time - takenAt) * from.Length / from.Speed : 0.0;
        var motion = run.Advance(late);
        if (open.Blend <= late)
            Motion = current.MotionSince(before, takenAt).Then(motion);
        Enter(run, open.Blend, late);
    }

    private TransitionPlan? Find(TransitionPlan[] transitions, double before, float[] parameters)
    {
        var state = current.State!;
        foreach (var transition in transitions)
        {
            bool leadsBack = ReferenceEquals(transitions, plan.FromAny) && transition.To == state.Plan;
            if (!leadsBack && transition.IsOpen(before, current.Time, state.Loops, parameters))
                return transition;
        }

        return null;
    }

    private static int HashCode(StatePlan from, StatePlan to) => unchecked(from.NameHash * 16777619 ^ to.NameHash | 1);

    private readonly record struct Request(AnimatorState? State, float Blend, double Time, bool IsInSeconds);
}
