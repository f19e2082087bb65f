using System.Collections.Generic;
using System.Linq;
using Engine;
using Quarn;

namespace Paperlight.Tests;

/// <summary>Plays without a sound, until it is told to stop or a test ends it, and notes what it was given.</summary>
internal sealed class SilentOutput : DwalSoundManager.DwalController, ISoundController
{
    private readonly Dictionary<object, float> volumes = [];

    internal List<string> Started { get; } = [];

    internal Dictionary<object, string> Playing { get; } = [];

    /// <summary>The tune that plays, and how loud.</summary>
    internal (string? Name, float Volume) Music =>
        Playing.Where(static sound => sound.Value.StartsWith("bgm_", System.StringComparison.Ordinal))
            .Select(sound => (sound.Value, GetVolume(sound.Key))).FirstOrDefault();

    public new bool Setup(object source, object clip) => true;

    public new void Cleanup(SoundPlayer player) => Stop(player.source);

    public new void Play(object source, object clip, bool is_loop)
    {
        Playing[source] = ((TextAsset)clip).Name;
        Started.Add(Playing[source]);
    }

    public new void Stop(object source) => Playing.Remove(source);

    public new bool IsPlaying(object source) => Playing.ContainsKey(source);

    public new void SetVolume(object source, float volume) => volumes[source] = volume;

    public new float GetVolume(object source) => volumes.GetValueOrDefault(source);
}
