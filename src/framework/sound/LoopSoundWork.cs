using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>The looping sounds of one owner, each under a number of its own.</summary>
public struct LoopSoundWork
{
    private Dictionary<int, Held>? dict;

    /// <summary>Starts a sound unless one plays under this number.</summary>
    public void Play(int id, SoundManagerBase.Type type, Transform? master, object clip, float volume = 1f)
    {
        if (isPlaying(id) || !SoundManagerBase.isValid)
            return;
        if (SoundManagerBase.instance.Play(type, master, clip, volume, true) is not { } player)
            return;
        dict ??= ObjectPool<Dictionary<int, Held>>.Get();
        dict.Add(id, new Held(player, player.generation));
    }

    public void Stop(int id)
    {
        if (dict is null || !dict.TryGetValue(id, out var held, true))
            return;
        held.Stop();
        if (dict.list.Count == 0)
            Clear();
    }

    public readonly bool isPlaying(int id)
    {
        if (dict is null || !dict.TryGetValue(id, out var held))
            return false;
        if (!held.isPlaying)
            dict.Remove(id);
        return held.isPlaying;
    }

    public void Clear()
    {
        if (dict is null)
            return;
        for (int i = dict.list.Count - 1; i >= 0; i--)
            dict.list.datas[i].value.Stop();
        dict.Clear();
        ObjectPool<Dictionary<int, Held>>.Release(ref dict);
    }

    /// <summary>
    /// Takes "PlayLoopSE" (the sound as its object; volume in percent, number) and "StopLoopSE" (number). False for all others.
    /// </summary>
    public bool OnTweenEvent(TweenEvent ev)
    {
        switch (ev.name)
        {
            case "PlayLoopSE":
                if (TweenEvent.handler is TweenEvent.BasicHandler handler && handler.GetSoundClip(ev.data.GetObject(0)) is { } clip)
                    Play(ev.data.GetInt(2), SoundManagerBase.Type.SE2D, handler.GetTransform(ev.data.data), clip,
                        ev.data.GetInt(1) * 0.01f);
                return true;
            case "StopLoopSE":
                Stop(ev.data.GetInt(1));
                return true;
            default:
                return false;
        }
    }

    /// <summary>The player may have ended and play something else by now.</summary>
    private readonly record struct Held(SoundPlayer player, int generation)
    {
        internal bool isPlaying => player.generation == generation;

        internal void Stop()
        {
            if (isPlaying)
                player.Stop();
        }
    }
}
