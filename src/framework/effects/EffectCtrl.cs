using System;
using System.Collections.Generic;
using Engine;

namespace Quarn;

/// <summary>
/// Plays one effect: its particles, tweens, animation, timed objects and sounds, and knows when it has ended. It starts whenever its object
/// is switched on; whoever owns it calls <see cref="OnUpdate"/> once a frame or step.
/// </summary>
public partial class EffectCtrl : QuarnSceneBase, TweenEvent.IHandler, ITweenActionAlphaProcessor
{
    /// <summary>The state that a stopped effect plays out with.</summary>
    private const string EndState = "END";

    public Flag flags = Flag.WaitTime | Flag.WaitParticle | Flag.WaitTween | Flag.WaitAnimator;

    /// <summary>Seconds until the effect may end, or until it begins anew.</summary>
    public float time = 0.1f;

    /// <summary>Where a loop begins anew, in seconds.</summary>
    public float loopStartTime;

    /// <summary>How many seconds repeating alpha tweens take to fade out after <see cref="Stop"/>; 0 for no fade.</summary>
    public float loopEndTweenAlphaFadeOutTime;

    /// <summary>Shown only after <see cref="Stop"/>.</summary>
    public SceneObject?[] loopEndObjects = [];

    /// <summary>Shown only until <see cref="Stop"/>.</summary>
    public SceneObject?[] loopEndDeactivateObjects = [];

    public ParticleSystem?[] particles = [];
    public TweenComponentBase?[] tweens = [];
    public TweenGroup?[] tweenGroups = [];
    public Animator? animator;
    public ObjectInfo[] objectInfos = [];
    public SoundInfo[] soundInfos = [];

    /// <summary>Called once when the effect ends, then forgotten.</summary>
    [NotAuthored]
    public Action<EffectCtrl>? OnEnd;

    /// <summary>Takes the effect back when it is deleted.</summary>
    [NotAuthored]
    public Action<EffectCtrl>? OnDelete;

    /// <summary>Its object is switched on with the next update instead of at once.</summary>
    [NotAuthored]
    public bool isActivateOnUpdate;

    /// <summary>It moves on with the fixed steps instead of the frames.</summary>
    [NotAuthored]
    public bool isUpdatePhysics;

    private float beforeProgress;
    private float _speed = 1f;
    private LoopSoundWork loopSoundWork;

    [Flags]
    public enum Flag
    {
        WaitTime = 1,
        WaitParticle = 2,
        WaitTween = 4,
        WaitAnimator = 8,

        /// <summary>Plays from <see cref="loopStartTime"/> to <see cref="time"/> over and over until it is stopped.</summary>
        IsLoop = 0x10000,

        /// <summary>Its timed sounds have no place.</summary>
        Is2D = 0x20000,

        /// <summary>Runs on while game time is stretched or stands still.</summary>
        IsRealTime = 0x40000,

        /// <summary>When stopped, its animator plays the state "END".</summary>
        IsPlayLoopEndState = 0x80000,
    }

    public bool is2D
    {
        get => Has(Flag.Is2D);
        set => flags = value ? flags | Flag.Is2D : flags & ~Flag.Is2D;
    }

    public bool isRealTime
    {
        get => Has(Flag.IsRealTime);
        set => flags = value ? flags | Flag.IsRealTime : flags & ~Flag.IsRealTime;
    }

    public bool isLoop => Has(Flag.IsLoop);

    public bool isEnd { get; private set; }

    /// <summary>Neither stopped nor ended.</summary>
    public bool isPlaying { get; private set; }

    /// <summary>Seconds since the start or, in a loop, since that of its first pass.</summary>
    public float progressTime { get; private set; }

    /// <summary>Of everything that belongs to the effect.</summary>
    public float speed
    {
        get => _speed;
        set
        {
            if (_speed == value)
                return;
            _speed = value;
            foreach (var particle in particles)
            {
                if (particle != null)
                    particle.Speed = value;
            }

            foreach (var component in tweens)
            {
                if (component != null)
                    component.tween.speed = value;
            }

            foreach (var group in tweenGroups)
            {
                if (group != null)
                    group.SetSpeed(value);
            }

            if (animator != null)
                animator.Speed = value;
        }
    }

    /// <summary>Grows when the effect is handed out and when it is taken back, so that one can tell its uses apart.</summary>
    internal int run { get; set; }

    /// <summary>Takes in all that plays below, for a template whose author named nothing.</summary>
    public void Reset()
    {
        particles = FindAll<ParticleSystem>();
        tweens = FindAll<TweenComponentBase>();
        tweenGroups = FindAll<TweenGroup>();
        if (animator == null)
            animator = Get<Animator>();
        SetupTweenEventHandler();
    }

    /// <summary>Moves on by the time of this frame or fixed step.</summary>
    public void OnUpdate()
    {
        if (isEnd)
            return;
        progressTime += GetFrameTime() * speed;
        bool loops = isLoop && isPlaying;
        if (loops && progressTime >= time)
        {
            float start = MathF.Max(loopStartTime, 0f);
            progressTime = start - (progressTime - time);
            beforeProgress = start;
            InitObject();
            InitSound();
        }

        PlayObject();
        PlaySound();
        beforeProgress = progressTime;
        if (!loops && !IsWaiting())
            End();
    }

    /// <summary>Lets the effect play out its end.</summary>
    public void Stop() => Stop(true);

    /// <summary>Ends the effect at once.</summary>
    public void Delete()
    {
        isActivateOnUpdate = false;
        Stop(OnDelete is null);
        OnDelete?.Invoke(this);
    }

    /// <summary>Starts anew if it is switched on.</summary>
    public void ResetPlay()
    {
        if (!SceneObject.Active)
            return;
        SceneObject.SetActive(false);
        SceneObject.SetActive(true);
    }

    public void OnTweenEvent(TweenEvent ev)
    {
        if (!loopSoundWork.OnTweenEvent(ev))
            TweenEvent.handler?.OnTweenEvent(ev);
    }

    public float ProcessAlpha(float alpha) => tweenAlphaFade.now * alpha;

    protected override void OnEnabled() => Initialize();

    protected override void OnDisabled()
    {
        loopSoundWork.Clear();
        timedSounds.Clear();
    }

    protected override void OnDestroyed()
    {
        OnDelete = null;
        ReleaseRenderers();
    }

    private static void SetActive(SceneObject?[] objects, bool on)
    {
        foreach (var each in objects)
        {
            if (each != null)
                each.SetActive(on);
        }
    }

    private bool Has(Flag flag) => (flags & flag) != 0;

    private void Stop(bool playsEndState)
    {
        if (isActivateOnUpdate)
        {
            isActivateOnUpdate = false;
            SceneObject.SetActive(true);
            OnUpdate();
        }

        StopParticles();
        SetActive(loopEndObjects, true);
        SetActive(loopEndDeactivateObjects, false);
        if (playsEndState && Has(Flag.IsPlayLoopEndState) && animator != null && animator.IsActiveAndEnabled && animator.Play(EndState))
        {
            // The state is taken up at once, or the effect would end with the state that it leaves.
            animator.Advance(0f);
        }

        loopSoundWork.Clear();
        isPlaying = false;
    }

    /// <summary>A fixed step counts game time, of which the real time is a part or a multiple.</summary>
    private float GetFrameTime()
    {
        if (!isRealTime)
            return Time.Delta;
        if (!isUpdatePhysics)
            return Time.UnscaledDelta;
        return Time.Scale > 0f ? Time.Delta / Time.Scale : Time.Delta;
    }

    private void Initialize()
    {
        progressTime = beforeProgress = 0f;
        isEnd = false;
        isPlaying = true;
        InitObject();
        InitSound();
        SetActive(loopEndObjects, false);
        SetActive(loopEndDeactivateObjects, true);
        InitAlphaFade();
        loopSoundWork.Clear();
        SetupTweenEventHandler();
        if (isRealTime)
            SetRealTime();
    }

    /// <summary>All that moves keeps the time of the effect.</summary>
    private void SetRealTime()
    {
        foreach (var particle in particles)
        {
            if (particle != null)
                particle.IsRealTime = true;
        }

        foreach (var component in tweens)
        {
            if (component != null)
                component.tween.realTime = true;
        }

        foreach (var group in tweenGroups)
        {
            if (group != null)
                Array.ForEach(group.tweenArray, static action => action.realTime = true);
        }
    }

    private void SetupTweenEventHandler()
    {
        foreach (var group in tweenGroups)
        {
            if (group != null)
                group.tweenEvents.SetHandler(this, true);
        }
    }

    private void StopParticles()
    {
        foreach (var particle in particles)
        {
            if (particle != null)
                particle.Stop();
        }
    }

    private T[] FindAll<T>() where T : class
    {
        var found = new List<T>();
        SceneObject.GetAllInChildren(found, true);
        return [.. found];
    }
}
