using System;
using Engine;

namespace Quarn;

/// <summary>Plays one effect: its particles, tweens, animation, timed objects and sounds, and knows when it has ended.</summary>
public partial class EffectCtrl : QuarnSceneBase
{
    /// <summary>Called once when the effect ends, then forgotten.</summary>
    [NotAuthored]
    public Action<EffectCtrl>? OnEnd;

    /// <summary>Takes the effect back when it is deleted.</summary>
    [NotAuthored]
    public Action<EffectCtrl>? OnDelete;

    public bool isEnd { get; private set; }

    /// <summary>Neither stopped nor ended.</summary>
    public bool isPlaying { get; private set; }

    public float progressTime { get; private set; }

    public float speed { get; set; } = 1f;

    /// <summary>Lets the effect play out its end.</summary>
    public void Stop() => isPlaying = false;

    /// <summary>Ends the effect at once.</summary>
    public void Delete()
    {
        Stop();
        OnDelete?.Invoke(this);
    }
}
