using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>What one layer of an animator is doing.</summary>
internal sealed class AnimatorLayer
{
    private readonly LayerPlan plan;
    private readonly Animator owner;
    private readonly Dictionary<StatePlan, StateBehaviour[]> behaviours = new();

    // Where the blend comes from when it began in the midst of another one.
    private readonly Pose interrupted = new();
    private readonly Pose shown = new();
    private readonly Pose next = new();

    private Run current;
    private Run coming;
    private Request request;
    private double blended;
    private float blendLength;
    private bool isBlending;
    private bool wasInterrupted;

    internal AnimatorLayer(LayerPlan plan, Animator owner)
    {
        (this.plan, this.owner) = (plan, owner);
        foreach (var state in plan.States)
        {
            if (state.Source.Behaviours.Length > 0)
                behaviours[state] = Array.ConvertAll(state.Source.Behaviours, Copier.CopyValue);
        }

        Forget();
    }

    internal string Name => plan.Name;

    internal PlayingState Current => Describe(current);

    internal PlayingState Next => isBlending ? Describe(coming) : default;

    internal PlayingTransition Transition => isBlending
        ? new PlayingTransition(HashCode(current.State, coming.State), BlendShare, blendLength)
        : default;

    private float BlendShare => blendLength > 0f ? (float)Math.Min(blended / blendLength, 1.0) : 1f;

    /// <summary>How the figure as a whole has moved in the last step.</summary>
    internal (Vector3 Step, Quaternion Turn) Motion { get; private set; }

    internal void GetClips(bool ofNext, List<PlayingClip> into)
    {
        var run = ofNext ? coming : current;
        if ((!ofNext || isBlending) && ClipOf(run) is { } clip)
            into.Add(new PlayingClip(clip, !isBlending ? 1f : ofNext ? BlendShare : 1f - BlendShare));
    }

    internal void GetBehaviours<T>(List<T> into) where T : class
    {
        foreach (var all in behaviours.Values)
        {
            foreach (var behaviour in all)
            {
                if (behaviour is T found)
                    into.Add(found);
            }
        }
    }

    internal void Forget()
    {
        current = plan.States.Length > 0 ? new Run { State = plan.States[0], IsNew = true } : default;
        coming = default;
        request = default;
        isBlending = wasInterrupted = false;
    }

    /// <summary>Asks for a state, which the next update takes up. False when there is none of this name.</summary>
    internal bool Ask(NameHash name, float blend, double time, bool inSeconds)
    {
        if (plan.Find(name) is not { } state)
            return false;
        request = new Request { State = state, Blend = blend, Time = time, IsInSeconds = inSeconds };
        return true;
    }

    internal void Advance(float seconds, float[] parameters)
    {
        TakeRequest();
        if (current.State is null)
            return;
        double before = current.Time;
        var (currentMotion, comingMotion) = (Step(ref current, seconds), (Vector3.Zero, Quaternion.Identity));
        if (isBlending)
        {
            comingMotion = Step(ref coming, seconds);
            blended += Math.Abs(seconds);
        }

        float share = isBlending ? BlendShare : 0f;
        Motion = (Vector3.Lerp(currentMotion.Item1, comingMotion.Item1, share), Quaternion.Slerp(currentMotion.Item2, comingMotion.Item2, share));
        if (isBlending && blended >= blendLength - Time.Rounding)
            EndBlend();
        else if (!isBlending)
            FollowTransitions(before, parameters);
    }

    /// <summary>Writes what the layer shows over what the layers below it do.</summary>
    internal void Sample(Rig rig, Pose pose, bool isLowest)
    {
        float weight = isLowest ? 1f : plan.Weight;
        if (current.State is null || weight <= 0f)
            return;
        if (!isBlending && weight >= 1f)
        {
            Sample(rig, current, pose);
            return;
        }

        shown.CopyFrom(pose);
        if (isBlending && wasInterrupted && interrupted.BoneCount == pose.BoneCount)
            shown.CopyFrom(interrupted);
        else
            Sample(rig, current, shown);
        if (isBlending)
        {
            next.CopyFrom(pose);
            Sample(rig, coming, next);
            shown.Blend(next, BlendShare);
        }

        if (weight >= 1f)
            pose.CopyFrom(shown);
        else
            pose.Blend(shown, weight);
    }

    /// <summary>Makes sure that everything the layer may show next has its place in the rig.</summary>
    internal void Bind(Rig rig)
    {
        foreach (var state in plan.States)
        {
            if (owner.Resolve(state.Source.Clip) is { } clip)
                rig.Bind(clip);
        }
    }

    /// <summary>Lists whom to tell about this update, first of what was entered.</summary>
    internal void CollectCalls(int index, List<BehaviourCall> into)
    {
        Collect(ref current, index, into);
        if (isBlending)
            Collect(ref coming, index, into);
    }

    private void Collect(ref Run run, int index, List<BehaviourCall> into)
    {
        bool isNew = run.IsNew;
        run.IsNew = false;
        if (run.State is null || !behaviours.TryGetValue(run.State, out var told))
            return;
        var state = Describe(run);
        foreach (var behaviour in told)
        {
            if (isNew)
                into.Add(new BehaviourCall(behaviour, state, index, true));
            into.Add(new BehaviourCall(behaviour, state, index, false));
        }
    }

    private void TakeRequest()
    {
        if (request.State is not { } state)
            return;
        var run = new Run { State = state, IsNew = true };
        double length = ClipOf(run) is { } clip ? clip.Length : 1.0;
        run.Time = request.IsInSeconds ? request.Time / length : request.Time;
        if (request.Blend > 0f && current.State is not null)
        {
            BeginBlend(run, request.Blend);
        }
        else
        {
            current = run;
            isBlending = false;
        }

        request = default;
    }

    private void BeginBlend(Run to, float length)
    {
        wasInterrupted = isBlending;
        if (wasInterrupted)
            interrupted.CopyFrom(shown);
        (coming, blendLength, blended, isBlending) = (to, length, 0.0, true);
    }

    private void EndBlend()
    {
        current = coming;
        coming = default;
        isBlending = wasInterrupted = false;
    }

    private void FollowTransitions(double before, float[] parameters)
    {
        var open = Find(plan.FromAny, before, parameters) ?? Find(current.State!.Transitions, before, parameters);
        if (open is null)
            return;
        open.SwitchTriggersOff(parameters);
        var run = new Run { State = open.To, IsNew = true };
        if (open.Blend > 0f)
            BeginBlend(run, open.Blend);
        else
            current = run;
    }

    private TransitionPlan? Find(TransitionPlan[] transitions, double before, float[] parameters)
    {
        bool loops = ClipOf(current) is { Loops: true };
        foreach (var transition in transitions)
        {
            bool leadsBack = ReferenceEquals(transitions, plan.FromAny) && transition.To == current.State;
            if (!leadsBack && transition.IsOpen(before, current.Time, loops, parameters))
                return transition;
        }

        return null;
    }

    private (Vector3 Step, Quaternion Turn) Step(ref Run run, float seconds)
    {
        var clip = ClipOf(run);
        double before = run.Time;
        run.Time += seconds * run.State!.Source.Speed / (clip != null ? clip.Length : 1.0);
        if (clip is not { Steps.Length: > 0 })
            return (Vector3.Zero, Quaternion.Identity);
        var (start, startTurn) = clip.MotionAt(before);
        var (end, endTurn) = clip.MotionAt(run.Time);
        var back = Quaternion.Conjugate(startTurn);
        return (Vector3.Transform(end - start, back), back * endTurn);
    }

    private void Sample(Rig rig, in Run run, Pose into)
    {
        if (ClipOf(run) is { } clip)
            rig.Bind(clip).Sample(clip, run.Time, into);
    }

    private AnimationClip? ClipOf(in Run run) => run.State is null ? null : owner.Resolve(run.State.Source.Clip);

    private PlayingState Describe(in Run run)
    {
        if (run.State is not { } state)
            return default;
        var clip = ClipOf(run);
        float speed = state.Source.Speed;
        float length = (clip != null ? clip.Length : 1f) / MathF.Abs(speed * owner.Speed);
        return new PlayingState(state.PathHash, state.NameHash, (float)run.Time, length, speed, clip is { Loops: true });
    }

    private static int HashCode(StatePlan? from, StatePlan? to) => unchecked((from?.NameHash ?? 0) * 16777619 ^ (to?.NameHash ?? 0) | 1);

    private struct Run
    {
        internal StatePlan? State;
        internal double Time;

        /// <summary>Its behaviours have not been told yet.</summary>
        internal bool IsNew;
    }

    private struct Request
    {
        internal StatePlan? State;
        internal float Blend;
        internal double Time;
        internal bool IsInSeconds;
    }
}

/// <summary>What to tell a behaviour.</summary>
internal readonly record struct BehaviourCall(StateBehaviour Behaviour, PlayingState State, int Layer, bool IsEntry);
