using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Plays what the mixer gives on the system's default device, whichever that is at the time.</summary>
internal sealed unsafe class Speaker : IDisposable
{
    private const SDL_InitFlags Audio = SDL_InitFlags.SDL_INIT_AUDIO;
    private const int BufferLength = 4096;

    private static Mixer? mixer;
    private static readonly float[] buffer = GC.AllocateArray<float>(BufferLength, pinned: true);

    private readonly SDL_AudioStream* stream;

    private Speaker(SDL_AudioStream* stream)
    {
        this.stream = stream;
    }

    /// <summary>Null, and a line in the log, when there is no device.</summary>
    internal static Speaker? Open(Mixer mixer)
    {
        if (!SDL_InitSubSystem(Audio))
            return Complain();

        // About 10 ms at a time, so that a tap is heard when it happens.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "512"u8);
        Speaker.mixer = mixer;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream == null)
            return Complain();
        SDL_ResumeAudioStreamDevice(stream);
        return new Speaker(stream);
    }

    public void Dispose()
    {
        SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(Audio);
        mixer = null;
    }

    private static Speaker? Complain()
    {
        Log.Info($"There is no sound: {SDL_GetError()}");
        return null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint data, SDL_AudioStream* stream, int wanted, int total)
    {
        for (int left = wanted / sizeof(float); left > 0 && mixer is { } source; left -= buffer.Length)
        {
            var part = buffer.AsSpan(0, Math.Min(left, buffer.Length));
            source.Mix(part);
            fixed (float* samples = part)
                SDL_PutAudioStreamData(stream, (nint)samples, part.Length * sizeof(float));
        }
    }
}
