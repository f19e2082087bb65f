using Engine;

namespace Quarn;

/// <summary>Objects and sounds that begin and end at their own times.</summary>
public partial class EffectCtrl
{
    /// <summary>Those that repeat, by their places in <see cref="soundInfos"/>.</summary>
    private LoopSoundWork timedSounds;

    /// <summary>Puts every object into the state that it has at the present time.</summary>
    private void InitObject()
    {
        foreach (var info in objectInfos)
        {
            if (info.startTime > progressTime)
                info.SetActive(false);
            else if (progressTime < info.endTime)
                info.SetActive(true);
        }
    }

    private void InitSound()
    {
        for (int i = 0; i < soundInfos.Length; i++)
        {
            if (soundInfos[i].isLoop && soundInfos[i].startTime >= progressTime)
                timedSounds.Stop(i);
        }
    }

    private void PlayObject()
    {
        foreach (var info in objectInfos)
        {
            if (IsPassing(info.startTime))
                info.SetActive(true);
            if (IsPassing(info.endTime))
                info.SetActive(false);
        }
    }

    private void PlaySound()
    {
        for (int i = 0; i < soundInfos.Length; i++)
        {
            var info = soundInfos[i];
            if (IsPassing(info.startTime) && SoundManagerBase.isValid && info.GetClip() is { } clip)
            {
                if (info.isLoop)
                    timedSounds.Play(i, is2D ? SoundManagerBase.Type.SE2D : SoundManagerBase.Type.SE3D, Transform, clip);
                else if (is2D)
                    SoundManagerBase.instance.OneShot(clip);
                else
                    SoundManagerBase.instance.OneShot(Transform, clip);
            }

            if (info.isLoop && IsPassing(info.endTime))
                timedSounds.Stop(i);
        }
    }

    /// <summary>Whether a moment lies in this update. One that it only just reaches belongs to the next.</summary>
    private bool IsPassing(float moment) => beforeProgress <= moment && moment < progressTime;

    /// <summary>From when to when, in seconds of the effect.</summary>
    [Authored]
    public class TimeInfo
    {
        public float startTime;
        public float endTime;
    }

    [Authored]
    public class ObjectInfo : TimeInfo
    {
        public SceneObject? obj;

        /// <summary>Instead of the object being switched off, these particles play out.</summary>
        public ParticleSystem? particle;

        public void SetActive(bool on)
        {
            if (obj == null)
                return;
            if (on || particle == null)
                obj.SetActive(on);
            if (particle == null)
                return;
            if (on)
                particle.Play();
            else
                particle.Stop();
        }
    }

    [Authored]
    public class SoundInfo : TimeInfo
    {
        public bool isLoop;
        public EngineObject? clip;

        /// <summary>Which of several sounds in <see cref="clip"/>.</summary>
        public string clipName = "";

        public object? GetClip() => SoundManagerBase.controller?.GetClip(clip, clipName);
    }
}
