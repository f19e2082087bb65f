using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A number whose digits are texts of a template and change over a while. The first text is for the units.</summary>
public abstract class RollingNumber : Component
{
    public float duration = 1f;
    public float delay;

    /// <summary>Shows all digits, also those that the number does not have.</summary>
    public bool fixDigit;

    /// <summary>Runs on while game time is stretched or stands still.</summary>
    public bool realTime;

    public CountSEType countSEType = CountSEType.Normal;

    /// <summary>The sound of each step, for any other type.</summary>
    public string countSEName = "";

    /// <summary>Digits roll in place of jumping.</summary>
    public bool isRoll;

    public TextEx[] txt_Numbers = [];

    /// <summary>From the start, with the delay.</summary>
    [NotAuthored]
    public float time;

    private protected RollingDigit[] digits = [];

    public enum CountSEType
    {
        None = 0,
        Normal = 1,
    }

    /// <summary>Told each time that the end is shown.</summary>
    public Action? onComplete { get; set; }

    public bool isPlaying { get; private protected set; }

    public bool isDelayTime => time < delay;

    public virtual bool isEnd => time >= GetTotalTime();

    public float GetTotalTime() => duration + delay;

    /// <summary>Goes on from the current time. Answers whether there is anything to play.</summary>
    public bool Play()
    {
        isPlaying = digits.Length > 0;
        UpdateDisplay();
        return isPlaying;
    }

    public void Stop() => isPlaying = false;

    public void End()
    {
        SetCurrentTime(GetTotalTime());
        Stop();
    }

    public void SetCurrentTime(float t)
    {
        time = t;
        UpdateDisplay();
    }

    public void UpdateDisplay()
    {
        if (digits.Length > 0)
            UpdateValue(false);
    }

    private protected abstract void UpdateValue(bool se_on);

    private protected void PlaySound()
    {
        if (!SoundManagerEx.isValid)
            return;
        string name = countSEType == CountSEType.Normal ? SoundSettings.instance.SE.counter_count : countSEName;
        if (name.Length > 0)
            SoundManagerEx.instance.PlaySE(name);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        digits = new RollingDigit[txt_Numbers.Length];
        for (int i = 0; i < digits.Length; i++)
            digits[i] = new RollingDigit(Transform, txt_Numbers[i], i);
    }

    protected override void OnFrame()
    {
        if (!isPlaying)
            return;
        time += realTime ? Time.UnscaledDelta : Time.Delta;
        UpdateValue(true);
    }
}
