using System;

namespace Engine;

/// <summary>Plays one clip at a time on the objects below. Switched off with its object, it starts anew when that comes back.</summary>
public sealed class SimpleAnimation : Component
{
    private readonly Pose pose = new();
    private AnimationClip? clip;
    private Rig? rig;
    private double time;

    /// <summary>Another one begins at its start.</summary>
    [Authored]
    public AnimationClip? Clip
    {
        get => clip;
        set
        {
            if (ReferenceEquals(clip, value))
                return;
            clip = value;
            time = 0.0;
        }
    }

    [Authored]
    public bool PlaysAutomatically { get; set; } = true;

    [Authored]
    public float Speed { get; set; } = 1f;

    /// <summary>False once a clip that does not loop has come to its end.</summary>
    public bool IsPlaying { get; private set; }

    public void Play()
    {
        time = 0.0;
        IsPlaying = clip != null && IsActiveAndEnabled;
    }

    /// <summary>Leaves everything as it is.</summary>
    public void Stop() => IsPlaying = false;

    internal override void OnSwitched(bool nowOn)
    {
        IsPlaying = false;
        if (nowOn)
            Animators.Simple.Add(this);
        else
            Animators.Simple.Remove(this);
    }

    protected internal override void OnEnabled()
    {
        if (PlaysAutomatically)
            Play();
    }

    internal void RunFrame()
    {
        if (!IsPlaying || clip == null)
            return;
        rig ??= new Rig(Transform);
        var slots = rig.Bind(clip);
        time += Time.Delta * Speed / clip.Length;
        pose.CopyFrom(rig.Rest);
        slots.Sample(clip, time, pose);
        rig.Apply(pose);
        IsPlaying = clip.Loops || time < 1.0 - Engine.Time.Rounding;
    }
}
