using System;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Plays what the mixer gives on the sound server of Linux desktops. SDL ends the process there when the last device is unplugged; this
/// goes on unheard, and is heard again with the next one.
/// </summary>
internal sealed partial class PulseSpeaker : IDisposable
{
    private const string Library = "libpulse-simple.so.0";
    private const string Name = "Paperlight";
    private const int Playback = 1;
    private const int Float32 = 5;
    private const uint Usual = uint.MaxValue;

    // About 10 ms at a time, so that a tap is heard when it happens.
    private const int Frames = 512;
    private const int FrameBytes = 2 * sizeof(float);
    private const int Milliseconds = 1000 * Frames / Mixer.Rate;
    private const int MillisecondsBetweenTries = 1000;

    private readonly Mixer mixer;
    private readonly Thread thread;
    private volatile bool isOver;

    private PulseSpeaker(Mixer mixer)
    {
        this.mixer = mixer;
        thread = new Thread(Run) { Name = "Speaker", IsBackground = true };
        thread.Start();
    }

    private static bool HasServer =>
        Environment.GetEnvironmentVariable("PULSE_SERVER") is not null ||
        File.Exists(Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "", "pulse", "native"));

    /// <summary>Null where there is no such server, or another way was chosen.</summary>
    internal static PulseSpeaker? Open(Mixer mixer) =>
        SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is null or "pulseaudio" && HasServer && NativeLibrary.TryLoad(Library, out _)
            ? new PulseSpeaker(mixer) : null;

    public void Dispose()
    {
        isOver = true;
        // A device that sleeps takes nothing; then the thread ends with the process.
        thread.Join(MillisecondsBetweenTries);
    }

    private static nint Connect()
    {
        var format = new Format { Kind = Float32, Rate = Mixer.Rate, Channels = 2 };
        var sizes = new Sizes
        {
            Most = Usual, Held = 3 * Frames * FrameBytes, First = Usual, Asked = Frames * FrameBytes,
            Recorded = Usual
        };
        return New(null, Name, Playback, null, Name, format, 0, sizes, 0);
    }

    private void Run()
    {
        var samples = new float[2 * Frames];
        nint stream = 0;
        long nextTry = 0;
        while (!isOver)
        {
            if (stream == 0 && Environment.TickCount64 >= nextTry)
            {
                stream = Connect();
                nextTry = Environment.TickCount64 + MillisecondsBetweenTries;
            }

            mixer.Mix(samples);
            if (stream == 0)
            {
                Thread.Sleep(Milliseconds);
            }
            else if (Write(stream, samples, Frames * FrameBytes, 0) < 0)
            {
                Free(stream);
                stream = 0;
            }
        }

        if (stream != 0)
            Free(stream);
    }

    [LibraryImport(Library, EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint New(
        string? server, string name, int direction, string? device, string streamName, in Format format, nint channels, in Sizes sizes,
        nint failure);

    [LibraryImport(Library, EntryPoint = "pa_simple_write")]
    private static partial int Write(nint stream, float[] samples, nuint bytes, nint failure);

    [LibraryImport(Library, EntryPoint = "pa_simple_free")]
    private static partial void Free(nint stream);

    private struct Format
    {
        internal int Kind;
        internal uint Rate;
        internal byte Channels;
    }

    /// <summary>In bytes.</summary>
    private struct Sizes
    {
        internal uint Most;
        internal uint Held;
        internal uint First;
        internal uint Asked;
        internal uint Recorded;
    }
}
