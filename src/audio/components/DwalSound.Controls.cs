/*
 * Passes questions and changes on to the library by the handle in hsound_, which Create overwrites
 * for each new sound. These members therefore reach only the sound made last, and one begun
 * earlier can't be controlled from here any more. Nothing is remembered on this side: each getter
 * asks the library again, and a changed volume or pitch isn't carried over by this code to the
 * next sound.
 */
using Engine;

namespace DWAL;

/// <summary>What can be asked of the present sound, and changed in it.</summary>
public partial class DwalSound
{
    /// <summary>
    /// A type of its own is needed because the Func delegates can't have an out parameter.
    /// </summary>
    private delegate int Reader(ulong h, out float value);

    /// <summary>
    /// For a bank given by path this is the whole path as set, not just the file name.
    /// </summary>
    public string AssetName =>
        ReadMode != EReadMode.TextAsset ? StreamingFilePath : DwalSoundFile.Alive is { } file ? file.Name : "_null_";

    public ulong Handle => hsound_;

    public DWAL_SOUND_STATE State => API.dwalSoundGetState(hsound_);

    /// <summary>
    /// The handle is compared first, so the library isn't asked for a state while there is no
    /// sound.
    /// </summary>
    public bool IsPlaying => hsound_ != Define.DWAL_INVALID_HANDLE && State == DWAL_SOUND_STATE.PLAYING;

    public virtual float ElapsedTime => Read(API.dwalSoundGetElapsedTime);

    public float PlayLength => Read(API.dwalSoundGetPlayLength);

    /// <summary>How loud the recording itself is at this moment.</summary>
    public float NowSourceVolume => Read(API.dwalSoundGetNowSourceVolume);

    /// <summary>How many recordings play at once when the bank is streamed.</summary>
    public virtual int StreamCount => 1;

    public float Volume
    {
        get => Read(API.dwalSoundGetVolume);
        // Assigning uses the default fade time of 0; call SetVolume to give one. Pitch works the
        // same way.
        set => SetVolume(value);
    }

    public float Pitch
    {
        get => Read(API.dwalSoundGetPitch);
        set => SetPitch(value);
    }

    public float SwitchValue
    {
        get => Read(API.dwalSoundGetSwitchValue);
        set => SetSwitchValue(value);
    }

    public void Stop(float fadeOutTime = 0f) => API.dwalSoundStop(hsound_, fadeOutTime);

    public void Suspend(float fadeOutTime = 0f) => API.dwalSoundSuspend(hsound_, fadeOutTime);

    public void Resume(float fadeInTime = 0f) => API.dwalSoundResume(hsound_, fadeInTime);

    public void SetVolume(float volume, float fadeTime = 0f) => API.dwalSoundSetVolume(hsound_, volume, fadeTime);

    public void SetPitch(float pitch, float fadeTime = 0f) => API.dwalSoundSetPitch(hsound_, pitch, fadeTime);

    public void SetPanning(float pan, float fadeTime = 0f) => API.dwalSoundSetPanning(hsound_, pan, fadeTime);

    public void SetSwitchValue(float value) => API.dwalSoundSetSwitchValue(hsound_, value);

    public void SetZeroone(int slot, float zeroone, float fadeTime = 0f) => API.dwalSoundSetZeroOne(hsound_, slot, zeroone, fadeTime);

    public void SetPanSmoothing(bool enable) => API.dwalSoundSetPanSmoothing(hsound_, enable);

    public void SetVolumeSmoothing(bool enable) => API.dwalSoundSetVolumeSmoothing(hsound_, enable);

    public void SetEnableLowpass(bool enable) => API.dwalSoundSetEnableLowpass(hsound_, enable);

    public void SetLowpassValue(float value, float fadeTime = 0f) => API.dwalSoundSetLowpassValue(hsound_, value, fadeTime);

    /// <summary>
    /// Turns a library call that answers through an out parameter into a plain value. The call's
    /// result code is dropped, so the caller gets whatever number the call wrote.
    /// </summary>
    private float Read(Reader read)
    {
        read(hsound_, out float value);
        return value;
    }
}
