/*
 * Ties the library's life to that of a component. OnCreated calls Initialize, which hands the
 * configuration and the limits set in the fields to the library, and OnQuit calls Release. The
 * properties keep no copy of their own: they ask the library each time, and their setters go
 * through Suspend, Resume and SetMasterVolume.
 */
using Engine;

namespace DWAL;

/// <summary>Runs the audio library for a scene that has no sound manager, from its creation until the program quits.</summary>
public class DwalInitializer : Component
{
    /// <summary>
    /// Without it Initialize logs an error and starts nothing, not even the layout layer.
    /// </summary>
    public TextAsset? DwalConfigFile;
    public int NumBanks = 128;
    public uint NumBankUpdateDestributes = 1;
    public uint NumVoiceTracks = 96;
    public uint NumMusicTracks = 32;
    public uint NumInstrumentTracks;
    public uint NumMusics = 8;
    public uint NumEvents = 64;
    public int NumActions = 1024;
    public bool EnableMainRestrictedAudioPort;
    public bool EnablePadSpeaker;

    /// <summary>Starts the layout layer too, which 3D sounds need.</summary>
    public bool EnableLayout;

    /// <summary>For authoring tools, as is <see cref="SuspendWhenEditorPause"/>.</summary>
    public int DebugPort = 49999;
    public bool SuspendWhenEditorPause = true;

    public bool IsActive => API.dwalIsActive();

    public bool IsSuspended
    {
        get => API.dwalIsSuspended();
        set
        {
            // Compared with the library's own state, so that setting the same value twice sends no
            // second call.
            if (value == IsSuspended)
                return;
            if (value)
                Suspend();
            else
                Resume();
        }
    }

    public float MasterVolume
    {
        get => API.dwalGetMasterVolume();
        set
        {
            // While the library does not run, the value is dropped, not kept for a later start.
            if (IsActive)
                SetMasterVolume(value);
        }
    }

    public void Initialize()
    {
        if (DwalConfigFile.Alive is not { } config)
        {
            Log.Error($"Please set Dwal Config File to {Name}");
            return;
        }

        API.dwalInitialize(
            config.Bytes, NumBanks, NumBankUpdateDestributes, NumVoiceTracks, NumMusicTracks, NumInstrumentTracks, NumMusics, NumEvents,
            NumActions, EnableMainRestrictedAudioPort, EnablePadSpeaker);
        if (EnableLayout)
            API.dwalLayInitialize();
    }

    public void Release()
    {
        // Asks the layer itself, not EnableLayout, which may have changed since the start. The
        // layer goes first, in reverse of the order in Initialize.
        if (API.dwalLayIsActive())
            API.dwalLayRelease();
        API.dwalRelease();
    }

    public void Suspend() => API.dwalSuspend();

    public void Resume() => API.dwalResume();

    public void SetMasterVolume(float volume, float fadetime = 0f) => API.dwalSetMasterVolume(volume, fadetime);

    public void SetMasterPitch(float pitch, float fadetime = 0f) => API.dwalSetMasterPitch(pitch, fadetime);

    protected override void OnCreated()
    {
        // A preview has to end before the library is started for the scene.
        if (Get<DwalPreviewer>() is { } previewer)
            previewer.EndPreview();
        Initialize();
    }

    protected override void OnQuit() => Release();
}
