using System;
using Engine;

namespace DWAL;

/// <summary>One tone of an instrument. It can wait for the beat of a piece of music.</summary>
internal sealed class Instrument : Sound
{
    private readonly BankInstrument instrument;
    private int tone;
    private Timing quantized;

    internal Instrument(Library library, Bank bank, BankInstrument instrument)
        : base(library)
    {
        this.instrument = instrument;
        tone = instrument.Tone;
        Begin(bank, instrument.Playing);
    }

    internal float PlaySec => ElapsedTime;

    /// <summary>Counted from the beat that it waited for.</summary>
    internal float QuantizedPlaySec => ElapsedTime;

    /// <summary>The place in the music at which it set in.</summary>
    internal Timing QuantizedTiming => quantized;

    private protected override Material Material => Bank.Image.Materials[instrument.Material];

    private protected override float Speed => base.Speed * MathF.Pow(2f, (tone - instrument.Tone) / 12f);

    internal override Result Play(float fadeInTime, float seekTime) => Play(0, DwalSyncType.IMMEDIATE, tone, fadeInTime);

    internal Result Play(ulong musicHandle, DwalSyncType syncType, int tone, float fadeInTime)
    {
        this.tone = tone;
        if (!TryStart())
            return Result.NoTrack;
        float delay = 0f;
        quantized = default;
        if (Library.Find<Music>(musicHandle) is { } music)
        {
            delay = music.GetRemainTimeSecUntil(syncType, 0f);
            quantized = music.TimingAfter(delay);
        }

        long at = library.Mixer.Now + (long)(delay * Mixer.Rate);
        AddVoice(voices).Play(Bank.Open(instrument.Material), library.FindBus(Playing.Bus), 0.0, fadeInTime, at);
        Started();
        return Result.Done;
    }
}
