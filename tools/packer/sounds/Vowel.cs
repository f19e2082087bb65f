using System;
using System.Collections.Generic;
using System.IO;

namespace Paperlight.Packer;

/// <summary>A vowel is three tones that the mouth lets through more than others, in hertz, and how loud each is.</summary>
internal sealed record Vowel((double Frequency, double Level)[] Formants)
{
    /// <summary>From here on up, in hertz, a voice fades: what is left of it there would buzz.</summary>
    private const double Brightest = 3000.0;

    private static readonly Dictionary<char, Vowel> vowels = new()
    {
        ['a'] = new([(780, 1.0), (1250, 0.5), (2700, 0.12)]),
        ['e'] = new([(470, 1.0), (1850, 0.3), (2600, 0.14)]),
        ['i'] = new([(330, 1.0), (2250, 0.2), (3000, 0.12)]),
        ['o'] = new([(480, 1.0), (880, 0.55), (2600, 0.06)]),
        ['u'] = new([(350, 1.0), (750, 0.3), (2400, 0.04)]),
    };

    internal static Vowel Of(char letter) =>
        vowels.TryGetValue(letter, out var vowel) ? vowel : throw new InvalidDataException($"{letter} is no vowel");

    /// <summary>The overtones of a voice at this tone. Who speaks higher opens the mouth less far back, which lifts the formants.</summary>
    /// <param name="frequency">That of the tone.</param>
    /// <param name="throat">How much higher the formants of this speaker are: above 1 for the small, below it for the large.</param>
    internal IEnumerable<Partial> Speak(double frequency, double throat)
    {
        double size = throat * Math.Pow(frequency / 200.0, 0.22);
        for (int i = 1; i * frequency < 5000.0; i++)
        {
            double level = 0.0;
            foreach (var (middle, loudness) in Formants)
            {
                double off = (i * frequency / size - middle) / (90.0 + 0.06 * middle);
                level += loudness / (1.0 + off * off);
            }

            double warmth = 1.0 / Math.Sqrt(1.0 + Math.Pow(i * frequency / Brightest, 4.0));
            yield return new Partial(i, (level + 0.04) * warmth / Math.Sqrt(i));
        }
    }
}
