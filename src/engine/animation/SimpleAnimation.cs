using System;

namespace Engine;

/// <summary>Plays one clip at a time on the objects below. Switched off with its object, it starts anew when that comes back.</summary>
public sealed class SimpleAnimation : Component
{
    private readonly Pose pose = new();
    private AnimationClip? clip;
    private Rig? rig;
    private double time;
    private bool isPlaying;
    private int activation = -1;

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
    public bool IsPlaying
    {
        get
        {
            StartAnew();
            return isPlaying && Enabled && SceneObject.ActiveInScene;
        }
    }

    public void Play()
    {
        StartAnew();
        (time, isPlaying) = (0.0, clip != null);
    }

    /// <summary>Leaves everything as it is.</summary>
    public void Stop()
    {
        StartAnew();
        isPlaying = false;
    }

    internal override void OnSwitched(bool nowOn)
    {
        if (nowOn)
        {
            StartAnew();
            Animators.Simple.Add(this);
        }
        else
        {
            activation = -1;
            Animators.Simple.Remove(this);
        }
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
        isPlaying = clip.Loops || time < 1.0 - Engine.Time.Rounding;
    }

    /// <summary>Once after it was off. Others who wake with it may already have asked for something else.</summary>
    private void StartAnew()
    {
        if (activation == SceneObject.Activation)
            return;
        activation = SceneObject.Activation;
        (time, isPlaying) = (0.0, PlaysAutomatically && clip != null);
    }
}
