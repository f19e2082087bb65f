using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>
/// Plays <see cref="AudioClip"/>s through <see cref="AudioSource"/>s, one for each player. A source is switched on while it plays.
/// </summary>
public class EngineAudioController : ISoundController
{
    public SoundPlayer CreateSoundPlayer() => new();

    public SoundObject CreateSoundObject()
    {
        var parent = SoundManagerBase.isValid ? SoundManagerBase.instance.Transform : null;
        return new SoundObject(new SceneObject("SoundObject", parent));
    }

    public object CreateSource3D(SceneObject? sceneObject) => CreateSource(sceneObject!, 1f);

    public object CreateSource2D(SceneObject? sceneObject) => CreateSource(sceneObject!, 0f);

    public bool Setup(object source, object clip) => source is AudioSource && clip is AudioClip;

    public void Cleanup(SoundPlayer player) => Dispose(player.source);

    public void Play(object source, object clip, bool is_loop)
    {
        var audio = (AudioSource)source;
        audio.Enabled = true;
        audio.Loop = is_loop;
        audio.Clip = (AudioClip)clip;
        audio.Play();
    }

    public void Stop(object source)
    {
        var audio = (AudioSource)source;
        audio.Stop();
        audio.Enabled = false;
    }

    public void Dispose(object source) => ((AudioSource)source).Clip = null;

    public bool IsPlaying(object source) => ((AudioSource)source).IsPlaying;

    public void SetVolume(object source, float volume) => ((AudioSource)source).Volume = volume;

    public float GetVolume(object source) => ((AudioSource)source).Volume;

    public void SetDistance(object source, float min, float max) =>
        (((AudioSource)source).MinDistance, ((AudioSource)source).MaxDistance) = (min, max);

    public void SetPosition(object source, Transform? transform, Vector3 position)
    {
        if (transform != null)
            transform.Position = position;
    }

    public void SetPositionAndRotation(object source, Transform? transform, Vector3 position, Quaternion rotation)
    {
        if (transform == null)
            return;
        transform.Position = position;
        transform.Rotation = rotation;
    }

    public object? GetClip(object? obj, string clip_name) => obj;

    public void SetActive(object source, bool is_active) => ((AudioSource)source).Enabled = is_active;

    private static AudioSource CreateSource(SceneObject owner, float spatialBlend)
    {
        var source = owner.Add<AudioSource>();
        source.SpatialBlend = spatialBlend;
        source.Enabled = false;
        return source;
    }
}
