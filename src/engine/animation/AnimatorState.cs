using System;

namespace Engine;

/// <summary>A state as one animator has it: with the clip that it plays there now, and behaviours of its own.</summary>
internal sealed class AnimatorState
{
    internal readonly StatePlan Plan;
    internal readonly StateBehaviour[] Behaviours;

    private AnimationClip? clip;
    private ClipSlots? slots;

    internal AnimatorState(StatePlan plan)
    {
        Plan = plan;
        Behaviours = Array.ConvertAll(plan.Source.Behaviours, Copier.CopyValue);
    }

    internal AnimationClip? Clip => clip != null ? clip : null;

    internal bool Loops => clip != null && clip.Loops;

    internal float Speed => Plan.Source.Speed;

    /// <summary>Seconds that one pass takes at speed 1.</summary>
    internal double Length => clip != null ? clip.Length : 1.0;

    internal void Resolve(AnimationController controller)
    {
        clip = controller.Resolve(Plan.Source.Clip);
        slots = null;
    }

    internal void Bind(Rig rig) => slots = clip != null ? rig.Bind(clip) : null;

    internal void Sample(double time, Pose into)
    {
        if (clip != null)
            slots!.Sample(clip, time, into);
    }
}
