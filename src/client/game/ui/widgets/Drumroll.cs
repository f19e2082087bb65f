/*
 * Derives what each place shows from the time alone: until the end all places run through the
 * barrel from barrelMin to barrelMax, each from its own random start, and at the end they show the
 * digits of value. UpdateValue turns time into turns and then into barrel steps, whose whole part
 * picks two neighbouring digits and whose fraction says how far the second has rolled in. Set must
 * count the digits of value before it redraws, since Draw hides or fades the places beyond them.
 */
using System;
using System.Globalization;

namespace Paperlight;

/// <summary>Spins all digits of a number like those of a slot machine until they stop on it.</summary>
public class Drumroll : RollingNumber
{
    /// <summary>Turns a second.</summary>
    public int rps = 5;

    /// <summary>How much is seen of digits that the number does not have.</summary>
    public float fixDigitAlpha = 1f;

    /// <summary>Spins the other way.</summary>
    public bool isReverse;

    public bool isLooping;

    /// <summary>What a digit can show while it spins.</summary>
    public byte barrelMin;

    /// <inheritdoc cref="barrelMin"/>
    public byte barrelMax = 9;

    /// <summary>
    /// One offset for each place, so that they do not all show the same digit while spinning.
    /// </summary>
    private int[] starts = [];
    private double rollPos;
    private int digit = 1;

    /// <summary>On what it stops.</summary>
    public long value { get; private set; }

    /// <summary>
    /// While looping, the final number is not drawn and onComplete is not told, not even through
    /// End.
    /// </summary>
    public override bool isEnd => !isLooping && base.isEnd;

    /// <summary>
    /// At least 1, because it is a divisor even when barrelMax lies below barrelMin.
    /// </summary>
    private int barrelLen => int.Max(barrelMax - barrelMin + 1, 1);

    public void Init()
    {
        End();
        Set(0);
    }

    public void Set(long value)
    {
        this.value = value;
        digit = 1;
        // Counts decimal places: 305 gives 3, and 0 keeps the 1 set above.
        for (long rest = value / 10; rest != 0; rest /= 10)
            digit++;
        UpdateDisplay();
    }

    /// <summary>Shows a text in place of each digit.</summary>
    public void SetEmpty(string empty_text)
    {
        foreach (var place in digits)
            place.Show(empty_text);
    }

    protected override void OnCreated()
    {
        // The base builds digits, whose length is needed next.
        base.OnCreated();
        starts = new int[digits.Length];
        for (int i = 0; i < starts.Length; i++)
            starts[i] = Random.Shared.Next(barrelLen);
    }

    private protected override void UpdateValue(bool se_on)
    {
        if (isEnd)
        {
            isPlaying = false;
            time = GetTotalTime();
            if (se_on)
                PlaySound();
            long rest = value;
            for (int i = 0; i < digits.Length; i++, rest /= 10)
                Draw(i, (int)Math.Abs(rest % 10), (int)Math.Abs(rest % 10), 0f);
            onComplete?.Invoke();
            return;
        }

        if (isLooping && time >= delay)
            time = duration <= 0f ? delay : delay + (time - delay) % duration;
        double position = time < delay ? 0.0 : ((double)time - delay) * rps;
        double step = position * barrelLen;
        // Compares whole steps with those of the last update, so a frame that passes several
        // digits sounds once.
        if (se_on && Math.Floor(step) != Math.Floor(rollPos * barrelLen))
            PlaySound();
        rollPos = position;

        int now = (int)(Math.Floor(step) % barrelLen);
        int next = (now + 1) % barrelLen;
        float way = (float)(step - Math.Floor(step));
        // Mirrors the barrel. With 10 digits, step 12.25 gives 2, 3 and 0.25, which become 6, 7
        // and 0.75; as time goes on the fraction falls, and 7 gives way to 6.
        if (isReverse)
            (now, next, way) = (barrelLen - 1 - next, barrelLen - 1 - now, 1f - way);
        for (int i = 0; i < digits.Length; i++)
            Draw(i, barrelMin + (starts[i] + now) % barrelLen, barrelMin + (starts[i] + next) % barrelLen, way);
    }

    private void Draw(int index, int now, int next, float way)
    {
        var place = digits[index];
        place.ShowWindow(fixDigit || index < digit);
        place.Show(now.ToString(CultureInfo.InvariantCulture));
        place.Alpha = index < digit ? 1f : fixDigitAlpha;
        if (isRoll)
            place.Roll(next.ToString(CultureInfo.InvariantCulture), way, index < digit ? 1f : fixDigitAlpha);
    }
}
