/*
 * Turns elapsed time into a whole number and a fraction on the way from one bound to the other,
 * and draws both as decimal places. Frames while playing, and silent redraws such as the one in
 * Set, run UpdateValue, which keeps the floor in value and hands the fraction to Draw. Draw shows
 * that number and rolls the one above it in by the fraction. At the end the target is shown
 * exactly, and onComplete is told instead of onUpdate.
 */
using System;
using System.Globalization;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Counts from one number to another.</summary>
public class Counter : RollingNumber
{
    /// <summary>Stands where <see cref="RollingNumber.fixDigit"/> would show a leading zero.</summary>
    public string fixDigitChar = "";

    /// <summary>Leading places roll too.</summary>
    public bool isFixDigitRoll = true;

    /// <summary>How much is seen of the digits that follow.</summary>
    public float rollAlpha = 1f;

    public ImageEx? img_Minus;
    public TextEx? txt_Minus;

    public int from { get; private set; }

    public int to { get; private set; }

    /// <summary>What is shown now.</summary>
    public int value { get; private set; }

    /// <summary>Told of each change before the end.</summary>
    public Action? onUpdate { get; set; }

    public void Init()
    {
        Stop();
        time = 0f;
        Set(0, 0);
    }

    /// <summary>The time stays: go back to 0 to count anew.</summary>
    public void Set(int from, int to)
    {
        (this.from, this.to) = (from, to);
        UpdateDisplay();
    }

    private protected override void UpdateValue(bool se_on)
    {
        bool isOver = isEnd;
        if (isOver)
        {
            isPlaying = false;
            time = GetTotalTime();
        }

        // Division is reached only between delay and end, so a duration of 0 never divides. From 0
        // to 10 in 1 second without delay, time 0.25 gives 2.5: value 2, with 3 rolled halfway in.
        double exact = isOver ? to : time <= delay ? from : from + ((double)time - delay) / duration * ((double)to - from);
        int before = value;
        value = (int)System.Math.Floor(exact);
        if (se_on && value != before)
            PlaySound();
        Draw((float)(exact - value));
        if (img_Minus != null)
            TemplateParts.Show(img_Minus, value < 0);
        else
            TemplateParts.Show(txt_Minus, value < 0);
        (isOver ? onComplete : onUpdate)?.Invoke();
    }

    private void Draw(float way)
    {
        long now = value;
        // A resting 9 needs no tens place, but 9.5 opens one for the coming 10. The long keeps
        // int.MaxValue + 1 from wrapping.
        long next = way != 0f ? value + 1L : value;
        for (int i = 0; i < digits.Length; i++, now /= 10, next /= 10)
        {
            var digit = digits[i];
            bool isNow = i == 0 || now != 0;
            bool isNext = i == 0 || next != 0;
            digit.ShowWindow(isNow || isNext || fixDigit);
            digit.Show(isNow || fixDigit ? GetText(now, isNow || isNext) : null);
            if (isRoll && (isNow || isNext || !fixDigit || isFixDigitRoll))
                digit.Roll(isNext || fixDigit ? GetText(next, isNow || isNext) : null, way, rollAlpha);
        }
    }

    private string GetText(long number, bool isCounted)
    {
        // The remainder takes the sign of the number: -37 % 10 is -7, shown as 7.
        long digit = System.Math.Abs(number % 10);
        return digit == 0 && !isCounted && fixDigitChar.Length > 0 ? fixDigitChar : digit.ToString(CultureInfo.InvariantCulture);
    }
}
