/*
 * Ties a bank and the sounds made from it to the life of a component. At the start the bank is
 * loaded from an asset in memory or from a path, and its handle is kept in hbank_. Play then has
 * Create make a sound from that bank, store it in hsound_ and start it. While the component lives,
 * each frame sends its position for a 3D sound, and its end destroys the bank. The library must be
 * active before the component starts, or no bank is loaded.
 */
using System.IO;
using Engine;

namespace DWAL;

/// <summary>Plays one sound of a bank of its own. Each <see cref="Play"/> begins a new one; the one before plays on by itself.</summary>
public partial class DwalSound : Component
{
    /// <summary>The bank, with <see cref="EReadMode.TextAsset"/>.</summary>
    public TextAsset? DwalSoundFile;

    /// <summary>Where the bank is, with the other modes.</summary>
    [DwalStreamingFilePath]
    public string StreamingFilePath = "";

    /// <summary>The sound's number in the bank.</summary>
    public int SoundNumber;
    public bool PlayOnStart;
    public bool Is3DSound;
    public bool IsStreamingPlay;
    public EReadMode ReadMode;

    /// <summary>A 3D sound carries as far as is said here, and not as its bank says.</summary>
    public bool UseEditor3DParam;
    public float AudibleRange = 30f;
    public float InnerRange = 10f;
    public float InteriorFactor;
    public float DopplerFactor;
    public float YThickness;
    public bool IsForcePlay;

    /// <summary>Logs when the sound starts and ends.</summary>
    public bool EnableCallback;

    /// <summary>
    /// Filled by LoadBank at the start, read by Create and given back in OnDestroyed. This
    /// component owns the bank.
    /// </summary>
    protected ulong hbank_;
    /// <summary>
    /// The latest sound only. Create replaces it without stopping the one before.
    /// </summary>
    protected ulong hsound_;

    /// <summary>
    /// The share of one stream; loading multiplies it by StreamCount.
    /// </summary>
    private const int StreamBufferSize = 32768;

    /// <summary>
    /// Held in a static field so that the delegate stays reachable for as long as the library may
    /// call it, even after the component is gone.
    /// </summary>
    private static readonly API.SoundCallback logCallback = LogCallback;

    public enum EReadMode
    {
        TextAsset = 0,

        /// <summary>A file of the application's shipped content.</summary>
        StreamingAssets = 1,

        /// <summary>A file anywhere on the device.</summary>
        ExternalStorage = 2,
    }

    public virtual void Play(float fadeTime = 0f, float seekTime = 0f)
    {
        Create();
        API.dwalSoundPlay(hsound_, fadeTime, seekTime);
    }

    public string GetAssetPath() => ReadMode == EReadMode.TextAsset ? "" : StreamingFilePath;

    /// <summary>
    /// Only external files are looked for on disk. A path into the shipped content passes
    /// unchecked, since it isn't necessarily one that File.Exists can resolve.
    /// </summary>
    public bool IsValidStreamingFilePath(string path)
    {
        if (ReadMode != EReadMode.ExternalStorage || File.Exists(path))
            return true;
        Log.Error($"Can't find {path} !");
        return false;
    }

    /// <summary>Makes a new sound from the bank.</summary>
    protected virtual void Create()
    {
        // The case with the editor's ranges must come first, because the plain 3D case would match
        // as well. Its placement already contains the position, so no SendPosition follows.
        if (Is3DSound && UseEditor3DParam)
        {
            API.dwalLayCreateDynamicSoundObjectWithDetailParam(out hsound_, hbank_, SoundNumber, GetPlacement());
        }
        else if (Is3DSound)
        {
            API.dwalLayCreateDynamicSoundObject(out hsound_, hbank_, SoundNumber);
            // The position goes out before the caller starts the sound; false marks it as a
            // placement and not a movement.
            SendPosition(false);
        }
        else
        {
            API.dwalBankCreateSound(hbank_, out hsound_, SoundNumber);
        }

        // Set on each new sound, as the callback belongs to the handle and not to the component.
        if (EnableCallback)
            API.dwalSoundSetCallback(hsound_, logCallback, 0);
    }

    protected void SendPosition(bool isMove)
    {
        var position = Transform.Position;
        API.dwalSoundSetPosition(hsound_, position.X, position.Y, position.Z, isMove);
    }

    protected override void OnStarted()
    {
        if (!API.dwalIsActive())
        {
            Log.Error("Dwal is not initialized!");
            return;
        }

        // PlayOnStart counts only when loading went through, since Create needs hbank_.
        if (LoadBank() && PlayOnStart)
            Play();
    }

    protected override void OnFrame()
    {
        // Only the sound in hsound_ follows the component. Earlier ones that still play keep the
        // last position they were sent.
        if (Is3DSound && hsound_ != Define.DWAL_INVALID_HANDLE)
            SendPosition(true);
    }

    protected override void OnDestroyed()
    {
        // The library may have been shut down before this component ends, and is then not called.
        // Otherwise the sounds end together with the bank.
        if (API.dwalIsActive())
            API.dwalBankDestroy(hbank_, false);
    }

    private static void LogCallback(API.SoundCallbackType callbackType, nint userData)
    {
        if (callbackType is API.SoundCallbackType.Start or API.SoundCallbackType.Finish)
            Log.Info(callbackType.ToString());
    }

    /// <summary>False when the settings name no bank.</summary>
    private bool LoadBank()
    {
        if (ReadMode != EReadMode.TextAsset)
            return LoadBankFromPath(GetAssetPath(), ReadMode == EReadMode.ExternalStorage);
        if (DwalSoundFile.Alive is not { } file)
        {
            Log.Error($"Please set Dwal Sound File to {Name}");
            return false;
        }

        // Streaming reads from a path piece by piece, while an asset hands over all its bytes at
        // once, so the two settings exclude each other.
        if (IsStreamingPlay)
        {
            Log.Error("TextAsset doesn't support streaming-play");
            return false;
        }

        API.dwalCreateBank(out hbank_, file.Bytes);
        return true;
    }

    private bool LoadBankFromPath(string path, bool isExternal)
    {
        if (!IsValidStreamingFilePath(path))
            return false;
        // A streamed bank needs its whole buffer size up front: with a StreamCount of 2 that is 2
        // * 32768 = 65536.
        if (IsStreamingPlay)
            API.dwalCreateStreamBank(out hbank_, path, StreamCount * StreamBufferSize, StreamCount, isExternal);
        else
            API.dwalCreateBankFromPath(out hbank_, path, isExternal);
        return true;
    }

    private SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM GetPlacement()
    {
        var placement = default(SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM);
        // Must run before the with expression, because fields not listed there keep the values it
        // sets.
        placement.InitializeParameter();
        var position = Transform.Position;
        return placement with
        {
            audibleRange = AudibleRange,
            innerRange = InnerRange,
            interiorFactor = InteriorFactor,
            posX = position.X,
            posY = position.Y,
            posZ = position.Z,
            dopplerFactor = DopplerFactor,
            yThickness = YThickness,
            isForcePlay = IsForcePlay ? 1 : 0,
        };
    }
}
