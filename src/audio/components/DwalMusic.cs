/*
 * Gives music the same life as a plain sound by replacing only the step that makes it. Create is
 * overridden, so the inherited Play as well as the two ways to start here leave a music handle in
 * hsound_, and the inherited controls then act on that handle. Creation has to come before the
 * start call, which takes the handle just stored. The bank itself is loaded by the base class when
 * the component starts.
 */
using System;
using System.Runtime.InteropServices;
using Engine;

namespace DWAL;

/// <summary>Plays a piece of music, which is made of sections and can sound in several modes.</summary>
public partial class DwalMusic : DwalSound
{
    public int EditorStreamCount = 2;

    private static readonly API.MusicCallback logCallback = LogCallback;

    /// <summary>
    /// Read when a streamed bank is loaded, where it also multiplies the buffer size: 2 gives
    /// 65536. A later change doesn't reach a bank already loaded.
    /// </summary>
    public override int StreamCount => EditorStreamCount;

    public void Play(int sectionIndex, int modeIndex, float fadeTime = 0f, float seekTime = 0f)
    {
        Create();
        API.dwalMusicPlayFrom(hsound_, sectionIndex, modeIndex, fadeTime, seekTime);
    }

    public void PlayFrom(int sectionIndex, DwalTiming timing, float fadeInTime = 0f, int modeIndex = 0)
    {
        // Refused before Create, so hsound_ still holds the former music after the exception.
        if (Is3DSound)
            throw new NotSupportedException("DwalMusic::PlayFrom(sectionIndex, timing) is not implemented in 3D sound");
        Create();
        API.dwalMusicPlayFromTiming(hsound_, timing.Bar, timing.Beat, timing.Unit, fadeInTime, sectionIndex, modeIndex);
    }

    protected override void Create()
    {
        if (Is3DSound)
        {
            API.dwalLayCreateDynamicMusicObject(out hsound_, hbank_, SoundNumber);
            // The creation call takes no position, so it is sent before the music is started.
            SendPosition(false);
        }
        else
        {
            API.dwalBankCreateMusic(hbank_, out hsound_, SoundNumber);
        }

        if (EnableCallback)
            API.dwalMusicSetCallback(hsound_, logCallback, 0);
    }

    private static void LogCallback(API.MusicCallbackType callbackType, nint arguments, nint userData)
    {
        // Callback types without a case are passed over in silence. What arguments points to
        // depends on the type, so it may be read only inside the matching case.
        switch (callbackType)
        {
            case API.MusicCallbackType.OnStart or API.MusicCallbackType.OnFinish:
                Log.Info(callbackType.ToString());
                break;
            case API.MusicCallbackType.OnSectionChanged:
                Log.Info($"sectionIndex : {Marshal.ReadInt32(arguments)}");
                break;
            case API.MusicCallbackType.OnMarker:
                var (marker, point, count) = Marshal.PtrToStructure<API.MarkerInfo>(arguments);
                Log.Info($"markerIndex : {marker} pointIndex : {point} pointNum : {count}");
                break;
        }
    }
}
