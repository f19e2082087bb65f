/*
 * Starts, feeds and shuts down the native audio library for the game's sound manager. DoInitialize
 * runs as a routine that loads the configuration and hands it to InitializeDwal, which brings up
 * the library core and then its layer. Only when both succeed is DwalController.isEnabled set, and
 * that flag lets each late frame pass the listener's pose on. Pausing suspends the library, while
 * quitting, destruction and a new initialization all go through FinalizeDwal.
 */
using System;
using System.Collections;
using System.Numerics;
using DWAL;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// The sound manager over the audio library. Until <see cref="DoInitialize"/> is through, and without a configuration, all is silent.
/// </summary>
public partial class DwalSoundManager : SoundManager
{
    private const string DwalConfigCategory = "dwal_config";
    private const string DwalConfigPath = "dwal.config";

    private const int numBanks = 128;
    private const uint numBankUpdateDestributes = 1;
    private const uint numVoiceTracks = 96;
    private const uint numMusicTracks = 32;
    private const uint numInstrumentTracks = 0;
    private const uint numMusics = 8;
    private const uint numEvents = 64;
    private const int numActions = 1024;
    private const bool enableMainRestrictedAudioPort = false;
    private const bool enablePadSpeaker = false;

    private Vector3 listenerPosition;
    private Quaternion listenerRotation;

    public static new DwalSoundManager instance => (DwalSoundManager)SoundManagerBase.instance;

    public bool isBattle { get; private set; }

    /// <summary>Whose place and direction the listener has.</summary>
    public Transform? listenerTransform { get; set; }

    private AssetLoader loader => AssetLoader.For(this, ref field);

    public IEnumerator DoInitialize()
    {
        TextAsset? config = null;
        var path = new AssetPath(AssetPacking.one, AssetEncrypt.xor, DwalConfigCategory, DwalConfigPath);
        loader.Load<TextAsset>(path, AssetLoadFlag.IgnoreError, () => config = AssetLoadManager.current!.GetAsset<TextAsset>());
        // A failed load is ignored and leaves config null, so the wait ends either way and the
        // null check below decides.
        while (loader.isLoading)
            yield return null;
        if (config != null)
            InitializeDwal(config);
        else
            Log.Warning("There is no sound: the audio library's configuration is missing.");
    }

    public void InitializeDwal(TextAsset config)
    {
        // Whatever an earlier run left is released first, so this can be called again with another
        // configuration.
        FinalizeDwal();
        int result = API.dwalInitialize(
            config.Bytes, numBanks, numBankUpdateDestributes, numVoiceTracks, numMusicTracks, numInstrumentTracks, numMusics, numEvents,
            numActions, enableMainRestrictedAudioPort, enablePadSpeaker);
        // The layer is tried only once the core has started; if either fails, isEnabled stays
        // false from FinalizeDwal.
        if (API.dwalResultFailed(result) || API.dwalResultFailed(API.dwalLayInitialize()))
            return;
        FollowMainCamera();
        DwalController.isEnabled = true;
    }

    /// <summary>Ends every sound with the library. Banks are loaded anew when it runs again.</summary>
    public void FinalizeDwal()
    {
        // The flag drops first so that no late frame addresses a released library; the layer then
        // goes before the core it was started on.
        DwalController.isEnabled = false;
        if (API.dwalLayIsActive())
            API.dwalLayRelease();
        API.dwalRelease();
    }

    /// <summary>Lets go of the banks that nothing plays.</summary>
    public virtual void ClearCache() => DwalBank.ClearCache();

    public float GetNowSourceVolume(object source)
    {
        float volume = 0f;
        // Any other source, null included, or one with an invalid handle yields 0.
        if (source is DwalSource { hSound: not Define.DWAL_INVALID_HANDLE } dwal)
            API.dwalSoundGetNowSourceVolume(dwal.hSound, out volume);
        return volume;
    }

    /// <summary>
    /// ChangeBGM returns at once if -1 is already current, as it is at the start; otherwise the
    /// music fades out over one second.
    /// </summary>
    public void InitializeWithAssetBundle() => SoundManagerEx.instance.ChangeBGM(-1, 1f, 1f);

    public void InitializeBattle()
    {
        isBattle = true;
        loader.Wait();
    }

    public void FinalizeBattle() => isBattle = false;

    public void DwalLog(string text) => Log.Info(text);

    protected override void OnCreated()
    {
        controller = new DwalController();
        base.OnCreated();
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        if (DwalController.isEnabled)
            UpdateListener();
    }

    protected override void OnPaused(bool paused)
    {
        // Acts only on a real change of state, so repeated notices do not suspend or resume twice.
        if (!API.dwalIsActive() || API.dwalIsSuspended() == paused)
            return;
        if (paused)
            API.dwalSuspend();
        else
            API.dwalResume();
    }

    protected override void OnQuit() => FinalizeDwal();

    protected override void OnDestroyed()
    {
        FinalizeDwal();
        base.OnDestroyed();
    }

    private void UpdateListener()
    {
        // With no transform set, the main camera is looked for again each late frame; if none is
        // found, the last pose stays.
        if (listenerTransform == null)
            FollowMainCamera();
        if (listenerTransform.Alive is not { } ears)
            return;
        var (position, rotation) = (ears.Position, ears.Rotation);
        // Compares with the last pose sent, not the last frame's, so slow drift adds up until it
        // passes about 0.00001 units or 0.16 degrees. The stored rotation begins as all zeros,
        // giving a dot of 0, so the first pose is always sent.
        if (Vector3.DistanceSquared(position, listenerPosition) < 9.9999994e-11f && Quaternion.Dot(rotation, listenerRotation) > 0.999999f)
            return;
        (listenerPosition, listenerRotation) = (position, rotation);
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        var up = Vector3.Transform(Vector3.UnitY, rotation);
        API.dwalLayListenerSetTransformation(position.X, position.Y, position.Z, forward.X, forward.Y, forward.Z, up.X, up.Y, up.Z, true);
    }

    private void FollowMainCamera() => listenerTransform = Camera.Main.Alive is { } camera ? camera.Transform : null;
}
