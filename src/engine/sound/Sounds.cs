using System;

namespace Engine;

/// <summary>Gives the mixer its time: the device's, or without one that of the frames.</summary>
internal static class Sounds
{
    private static IDisposable? speaker;
    private static double owed;

    /// <summary>Is heard from now on, if there is a device. Asked again when one was plugged in.</summary>
    internal static void Open() => speaker ??= (IDisposable?)PulseSpeaker.Open(Mixer.Current) ?? Speaker.Open(Mixer.Current);

    internal static void Close()
    {
        speaker?.Dispose();
        speaker = null;
    }

    internal static void Run(double seconds)
    {
        if (speaker is null)
            MixUnheard(seconds);
        Mixer.Current.RunFrame();
    }

    internal static void Reset()
    {
        Close();
        owed = 0.0;
        Mixer.Reset();
    }

    private static void MixUnheard(double seconds)
    {
        Span<float> block = stackalloc float[2 * Mixer.BlockLength];
        owed += Math.Min(seconds, 1.0) * Mixer.Rate;
        while (owed >= 1.0)
        {
            int frames = (int)Math.Min(owed, Mixer.BlockLength);
            Mixer.Current.Mix(block[..(2 * frames)]);
            owed -= frames;
        }
    }
}
