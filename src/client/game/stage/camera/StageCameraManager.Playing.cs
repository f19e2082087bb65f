using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How the camera comes from one view to another.</summary>
public partial class StageCameraManager
{
    private const string FirstClip = "_temp";
    private const string SecondClip = "_temp2";

    /// <summary>A preset that follows another comes a frame later at the earliest, so that no ring of them can stop the game.</summary>
    private const float ShortestWait = 0.001f;

    /// <summary>What was asked for last, and the second of two clips.</summary>
    private readonly CameraSettings play_settings = new();
    private readonly CameraSettings play_settings2 = new();

    private readonly Tween tween = new(Tween.ValueType.Float);

    private Routine? playRoutine;

    /// <summary>How many degrees it may swing around on its way. To a view further round it cuts.</summary>
    protected virtual float widestSwing => 180f;

    /// <summary>Goes to a preset. What is overwritten replaces the preset's own.</summary>
    public void Play(
        string name,
        Transform? transform1 = null,
        Transform? transform2 = null,
        float delay = 0f,
        bool overwrite_lerp = false,
        float lerp_time = 0f,
        bool overwrite_anim_offset = false,
        float anim_offset = 0f,
        bool overwrite_is_keep_animation = false,
        bool is_keep_animation = false)
    {
        playRoutine?.Stop();
        if (GetPreset(name) is not { } preset)
            return;
        preset.Copy(play_settings);
        if (overwrite_lerp)
            play_settings.lerpTime = lerp_time;
        if (overwrite_anim_offset)
            play_settings.animationOffsetTime = anim_offset;
        if (overwrite_is_keep_animation)
            play_settings.isKeepAnimation = is_keep_animation;
        StartPlaying(play_settings, transform1, transform2, delay);
    }

    /// <summary>Plays a clip as a preset says, or by itself where there is no such preset. False when the clip is not there.</summary>
    public bool PlayAnimation(
        string animeFolder,
        string animation,
        string? preset_name,
        CameraPointType type,
        Transform? transform1,
        Transform? transform2,
        float lerp_time,
        float anim_offset)
    {
        if (string.IsNullOrEmpty(preset_name) || GetPreset(preset_name) is not { } preset)
            return PlayAnimation(animeFolder, animation, type, transform1, transform2, lerp_time, anim_offset);
        if (FindClip(animation) == null)
            return false;
        preset.Copy(play_settings);
        play_settings.animation = animation;
        play_settings.lerpTime = lerp_time;
        play_settings.animationOffsetTime = anim_offset;
        StartPlaying(play_settings, transform1, transform2, preset.waitTime);
        return true;
    }

    public bool PlayAnimation(
        string animeFolder,
        string animation,
        CameraPointType type,
        Transform? transform1,
        Transform? transform2,
        float lerp_time,
        float anim_offset)
    {
        if (FindClip(animation) is not { } clip)
            return false;
        SetClip(play_settings, FirstClip, type, animeFolder, animation, clip.Length - lerp_time);
        play_settings.animationOffsetTime = anim_offset;
        play_settings.lerpTime = lerp_time;
        StartPlaying(play_settings, transform1, transform2, 0f);
        return true;
    }

    /// <summary>Plays two clips, one after the other.</summary>
    public bool PlayAnimation(
        string animeFolder,
        string animation,
        string animation2,
        CameraPointType type,
        Transform? transform1,
        Transform? transform2,
        float lerp_time)
    {
        if (FindClip(animation) is not { } first || FindClip(animation2) is not { } second)
            return false;
        SetClip(play_settings, FirstClip, type, animeFolder, animation, first.Length - lerp_time);
        play_settings.lerpTime = lerp_time;
        play_settings.next = SecondClip;
        SetClip(play_settings2, SecondClip, type, animeFolder, animation2, second.Length);
        StartPlaying(play_settings, transform1, transform2, 0f);
        return true;
    }

    /// <summary>Holds the camera where it is.</summary>
    public void Stop()
    {
        tween.Stop();
        cameraAnimator.Speed = 0f;
    }

    /// <summary>Goes on after <see cref="Stop"/>; a way that was not over begins anew.</summary>
    public void Restart()
    {
        tween.Play();
        cameraAnimator.Speed = 1f;
    }

    private static void SetClip(CameraSettings into, string name, CameraPointType type, string folder, string clip, float waitTime)
    {
        into.Reset();
        into.name = name;
        into.type = type;
        into.animationBundle = folder;
        into.animation = clip;
        into.waitTime = waitTime;
    }

    /// <summary>Takes the place of what waits for its turn.</summary>
    private void StartPlaying(CameraSettings next, Transform? transform1, Transform? transform2, float delay)
    {
        playRoutine?.Stop();
        playRoutine = null;
        var routine = StartRoutine(DoPlay(next, transform1, transform2, delay));
        if (!routine.IsDone)
            playRoutine = routine;
    }

    private IEnumerator DoPlay(CameraSettings next, Transform? transform1, Transform? transform2, float delay)
    {
        if (delay > 0f)
            yield return Wait.Seconds(delay);
        while (IsLoading())
            yield return null;
        playRoutine = null;
        tween.Stop();
        var start = GetView();
        bool keepsPoint = !isPlaying && !settings.isAnime && HasSamePoint(next, transform1, transform2);
        (target, target2) = (transform1, transform2);
        next.Copy(nextSettings);
        PrepareClip();
        float turn = Degrees.SubDegree(GetView(nextSettings, target, target2).Angles.Y, start.Angles.Y);
        if (nextSettings.lerpTime > 0f && MathF.Abs(turn) <= widestSwing)
            StartBlend(start, keepsPoint && !nextSettings.isAnime);
        else
            OnComplete();
    }

    /// <summary>Sets the clip going that moves the camera, if any, around the new target.</summary>
    private void PrepareClip()
    {
        if (nextSettings.isKeepAnimation)
            (nextSettings.isAnime, nextSettings.animation) = (settings.isAnime, settings.animation);
        else
            nextSettings.isAnime = nextSettings.animation.Length > 0 && PlayClip(nextSettings.animation, nextSettings.animationOffsetTime);
        cameraAnimator.Speed = nextSettings.isAnime ? 1f : 0f;
        t_AnimationBase.Position = GetPoint(nextSettings.type, target, target2);
        if (nextSettings.isAnime)
            t_AnimationBase.Rotation = Euler.ToRotation(0f, GetYaw(nextSettings.type, target, target2), 0f);
    }

    private void OnComplete()
    {
        isPlaying = false;
        (oldTarget, oldTarget2) = (target, target2);
        nextSettings.Copy(settings);
        float wait = MathF.Max(settings.waitTime, ShortestWait);
        if (settings.next == SecondClip)
            StartPlaying(play_settings2, target, target2, wait);
        else if (settings.next.Length > 0)
            Play(settings.next, target, target2, wait);
    }
}
