namespace DWAL;

/// <summary>Plays tones of an instrument, in time with a piece of music if it has one.</summary>
public class DwalInstrument : DwalSound
{
    public DwalMusic? OwnerMusic;

    /// <summary>At which point of the music the tone begins.</summary>
    public DwalSyncType SyncType = DwalSyncType.NEXT_UNIT;
    public int Tone;

    public float PlaySec => API.dwalInstrumentGetPlaySec(hsound_);

    public float QuantizedPlaySec => API.dwalInstrumentGetQuantizedPlaySec(hsound_);

    public Timing QuantizedTiming => API.dwalInstrumentGetQuantizedTiming(hsound_);

    /// <summary>A tone has no place to seek to.</summary>
    public override void Play(float fadeTime = 0f, float seekTime = 0f) => Play(OwnerMusic, SyncType, Tone, fadeTime);

    public void Play(DwalMusic? music, DwalSyncType syncType, int tone, float fadeTime = 0f)
    {
        Create();
        API.dwalInstrumentPlay(hsound_, music != null ? music.Handle : Define.DWAL_INVALID_HANDLE, syncType, tone, fadeTime);
    }

    protected override void Create()
    {
        if (Is3DSound)
        {
            API.dwalLayCreateDynamicInstrumentObject(out hsound_, hbank_, SoundNumber);
            SendPosition(false);
        }
        else
        {
            API.dwalBankCreateInstrument(hbank_, out hsound_, SoundNumber);
        }
    }
}
