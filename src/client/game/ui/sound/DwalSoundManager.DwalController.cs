/*
 * Carries the game's sound calls over to DWAL, with a DwalSource as the source and a TextAsset as
 * the clip. Setup must come first: it gives the source a share in a bank and creates a sound from
 * it, and Play runs it itself. The other calls work on the handle kept in the source and do
 * nothing while the library is off or no sound is set.
 */
using System.Numerics;
using DWAL;
using Engine;
using Quarn;

namespace Paperlight;

public partial class DwalSoundManager
{
    /// <summary>Plays through the audio library. A clip is a text asset that holds a bank with one sound.</summary>
    public class DwalController : ISoundController
    {
        /// <summary>
        /// Keyed by the clip object. DwalBank fills and empties it, and each entry counts as one
        /// share in its bank.
        /// </summary>
        public readonly Lenient.Dictionary<object, DwalBank> banks = new();

        /// <summary>The library runs.</summary>
        public static bool isEnabled { get; internal set; }

        public SoundPlayer CreateSoundPlayer() => new();

        public SoundObject CreateSoundObject() => new();

        public object CreateSource3D(SceneObject? sceneObject)
        {
            var source = DwalSource.Get();
            source.is3D = true;
            return source;
        }

        public object CreateSource2D(SceneObject? sceneObject) => DwalSource.Get();

        /// <summary>What was made ready for this clip, and has not ended, stays as it is.</summary>
        public bool Setup(object source, object clip)
        {
            if (!isEnabled || source is not DwalSource dwal || clip is not TextAsset text)
                return false;
            // Reuse needs all three: a bank still loaded, the same clip and a sound the library
            // still knows. If one fails, a new sound is made.
            if (dwal.bank is { isLoaded: true } held && held.clip == text && API.dwalSoundGetState(dwal.hSound) != DWAL_SOUND_STATE.INVALID)
                return true;
            // Must precede the assignment below, since setting the bank doesn't release the share
            // held before.
            dwal.Clear();
            dwal.bank = DwalBank.Get(clip);
            if (dwal.bank is not { } bank)
                return false;
            ulong sound;
            if (dwal.is3D)
                API.dwalLayCreateDynamicSoundObject(out sound, bank.hBank, 0);
            else
                API.dwalBankCreateSound(bank.hBank, out sound, 0);
            // Stored even when creation failed; the invalid handle then makes later calls do
            // nothing.
            dwal.hSound = sound;
            return sound != Define.DWAL_INVALID_HANDLE;
        }

        /// <summary>
        /// Keeps the bank cached for the next use, whereas Dispose also gives up the cache's share
        /// if no other source holds it.
        /// </summary>
        public void Cleanup(SoundPlayer player) => ((DwalSource)player.source).Clear();

        /// <summary>Whether it repeats is the bank's to say.</summary>
        public void Play(object source, object clip, bool is_loop)
        {
            if (Setup(source, clip))
                API.dwalSoundPlay(((DwalSource)source).hSound, 0f, 0f);
        }

        public void Stop(object source)
        {
            if (IsValid(source, out ulong sound))
                API.dwalSoundStop(sound, 0f);
        }

        public void Dispose(object source) => ((DwalSource)source).Clear(true);

        public bool IsPlaying(object source) =>
            IsValid(source, out ulong sound) && API.dwalSoundGetState(sound) != DWAL_SOUND_STATE.INVALID;

        public void SetVolume(object source, float volume)
        {
            if (IsValid(source, out ulong sound))
                API.dwalSoundSetVolume(sound, volume, 0f);
        }

        public float GetVolume(object source)
        {
            // Stays 0 when there is no sound to ask.
            float volume = 0f;
            if (IsValid(source, out ulong sound))
                API.dwalSoundGetVolume(sound, out volume);
            return volume;
        }

        /// <summary>Distances come with the bank.</summary>
        public void SetDistance(object source, float min, float max)
        {
        }

        public void SetPosition(object source, Transform? transform, Vector3 position) => Place(source, position, false);

        public void SetPositionAndRotation(object source, Transform? transform, Vector3 position, Quaternion rotation) =>
            Place(source, position, true);

        /// <summary>
        /// The object is itself the clip, so the name plays no part.
        /// </summary>
        public object? GetClip(object? obj, string clip_name) => obj;

        public void SetActive(object source, bool is_active)
        {
        }

        private static void Place(object source, Vector3 position, bool isMove)
        {
            if (IsValid(source, out ulong sound))
                API.dwalSoundSetPosition(sound, position.X, position.Y, position.Z, isMove);
        }

        private static bool IsValid(object source, out ulong sound)
        {
            // Turning the library off makes stored handles count as invalid at once, without
            // touching the sources.
            sound = isEnabled && source is DwalSource dwal ? dwal.hSound : Define.DWAL_INVALID_HANDLE;
            return sound != Define.DWAL_INVALID_HANDLE;
        }
    }
}
