using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Gives out sound. Only the controller knows what its sources and clips are; the manager just hands them on.</summary>
public interface ISoundController
{
    /// <summary>A player without a source.</summary>
    SoundPlayer CreateSoundPlayer();

    /// <summary>A player with a place, and with an object of its own if the controller needs one.</summary>
    SoundObject CreateSoundObject();

    object CreateSource3D(SceneObject? sceneObject);

    object CreateSource2D(SceneObject? sceneObject);

    /// <summary>Makes the source ready for the clip. False when it cannot play it.</summary>
    bool Setup(object source, object clip);

    /// <summary>Forgets what the player's source was made ready for.</summary>
    void Cleanup(SoundPlayer player);

    void Play(object source, object clip, bool is_loop);

    void Stop(object source);

    /// <summary>Lets go of what the source holds.</summary>
    void Dispose(object source);

    bool IsPlaying(object source);

    void SetVolume(object source, float volume);

    float GetVolume(object source);

    /// <summary>How near a sound is at its loudest, and how far away it is no longer heard.</summary>
    void SetDistance(object source, float min, float max);

    void SetPosition(object source, Transform? transform, Vector3 position);

    void SetPositionAndRotation(object source, Transform? transform, Vector3 position, Quaternion rotation);

    /// <summary>What to play for a clip as it is stored.</summary>
    object? GetClip(object? obj, string clip_name);
}
