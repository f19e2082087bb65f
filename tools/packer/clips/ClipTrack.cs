using System;
using Engine;

namespace Paperlight.Packer;

/// <summary>Numbers that change from key to key.</summary>
internal sealed class ClipTrack
{
    private readonly ClipKey[] keys;
    private readonly Curve[] flows;

    /// <param name="closes">Whether the end leads on to the start, so that what flows there goes through.</param>
    internal ClipTrack(ClipKey[] keys, bool closes)
    {
        this.keys = keys;
        flows = new Curve[keys[0].Values.Length];
        for (int i = 0; i < flows.Length; i++)
            flows[i] = Flow(i, closes && keys[0].Values[i] == keys[^1].Values[i]);
    }

    internal float At(float time, int number = 0)
    {
        int next = Array.FindIndex(keys, key => key.Time > time);
        if (next <= 0 || keys[next].Ease == Ease.Flow)
            return flows[number].Evaluate(time);
        var (left, right) = (keys[next - 1], keys[next]);
        float travel = ClipKey.Travel(right.Ease, (time - left.Time) / (right.Time - left.Time));
        return left.Values[number] + (right.Values[number] - left.Values[number]) * travel;
    }

    private Curve Flow(int number, bool closes)
    {
        var course = new CurveKey[keys.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            float slope = 0f;
            if (i > 0 && i < keys.Length - 1)
                slope = SlopeBetween(i, i + 1, number);
            else if (closes && keys.Length > 2)
                slope = SlopeBetween(keys.Length - 1, 1, number);
            course[i] = new CurveKey(keys[i].Time, keys[i].Values[number], slope, slope);
        }

        return new Curve(course);
    }

    /// <summary>
    /// The slope where two ways meet, each given by the key it leads to: none at a turning point, so that no key is overshot.
    /// </summary>
    private float SlopeBetween(int before, int after, int number)
    {
        if (keys[before].Ease != Ease.Flow || keys[after].Ease != Ease.Flow)
            return 0f;
        float arriving = Steepness(before, number), leaving = Steepness(after, number);
        return arriving * leaving <= 0f ? 0f : 2f * arriving * leaving / (arriving + leaving);
    }

    private float Steepness(int key, int number) =>
        (keys[key].Values[number] - keys[key - 1].Values[number]) / (keys[key].Time - keys[key - 1].Time);
}
