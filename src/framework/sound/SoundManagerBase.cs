using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>What can be asked of a sound manager. This one is silent.</summary>
public class SoundManagerBase : SceneSingleton<SoundManagerBase>
{
    /// <summary>How near a sound is at its loudest.</summary>
    public float minDistance = 1f;

    /// <summary>How far away a sound is no longer heard.</summary>
    public float maxDistance = 50f;

    /// <summary>The kinds of sounds. Each has a volume of its own.</summary>
    public enum Type
    {
        SE3D = 0,
        Voice3D = 1,
        SE2D = 2,
        Voice2D = 3,
        ME = 4,
    }

    /// <summary>Gives out the sound of every player. Without one all is silent.</summary>
    public static ISoundController? controller { get; set; }

    public virtual float masterVolume { get; set; } = 1f;

    public virtual float bgmVolume { get; set; } = 1f;

    /// <summary>Changes the music, once the old one has faded out. Without a clip it becomes silent.</summary>
    public virtual void PlayBGM(object? clip, float volume, float fadeout_time)
    {
    }

    /// <summary>Starts a sound, or gives none when it may not play now.</summary>
    public virtual SoundPlayer? Play(
        Type type, Transform? master, object? clip, float volume = 1f, bool loop = false, int single_id = -1, int priority = 0) => null;

    public virtual void OneShot(Vector3 position, object? clip, float volume = 1f)
    {
    }

    public virtual void OneShot(Transform? master, object? clip, float volume = 1f)
    {
    }

    public virtual void OneShot(object? clip, float volume = 1f)
    {
    }

    public virtual float GetVolume(Type type) => 1f;

    public virtual void SetVolume(Type type, float volume)
    {
    }

    /// <summary>Silences one kind for a reason of this number, from 0 to 31, until that reason is taken back.</summary>
    public virtual void SetTypeDisable(Type type, bool is_disable, int id = 0)
    {
    }

    public virtual void SetAllTypeDisable(bool is_disable, int id = 0)
    {
    }

    public virtual bool IsTypeDisable(Type type) => false;

    public virtual bool isPlayingBySingleID(int single_id) => false;

    public virtual int GetPriorityBySingleID(int single_id) => -1;

    /// <summary>1 when a sound was stopped, 0 when there was none, -1 when the playing one is more important.</summary>
    public virtual int StopBySingleID(int single_id, int priority = int.MaxValue) => 0;

    /// <summary>Starts a sound at a place, whatever else plays.</summary>
    public virtual SoundObject? Play3D(
        Type type, Transform? master, object clip, float volume, bool loop, int single_id, int priority = 0) => null;

    /// <summary>Starts a sound without a place, whatever else plays.</summary>
    public virtual SoundPlayer? Play2D(Type type, object clip, float volume, bool loop, int single_id, int priority = 0) => null;
}
