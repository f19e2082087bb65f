/*
 * Asks the audio library for a sound's play length; a failed query gives -1, just as an invalid
 * handle does.
 */
using DWAL;

namespace Paperlight;

public static class SoundUtil
{
    /// <summary>In seconds; -1 for a source without a sound.</summary>
    public static float GetClipLength(object? source)
    {
        if (source is not DwalSoundManager.DwalSource { hSound: not Define.DWAL_INVALID_HANDLE } dwal)
            return -1f;
        return API.dwalResultSucceeded(API.dwalSoundGetPlayLength(dwal.hSound, out float length)) ? length : -1f;
    }
}
