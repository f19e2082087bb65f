/*
 * Stands in for the audio engine by keeping the state of each source in memory. Clip is the whole
 * playing state: Play sets it, Stop and Cleanup clear it, and a test ends a sound by setting it to
 * null. The sound manager then finds out through IsPlaying.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Quarn.Tests.Sound;

/// <summary>Plays until it is told to stop, or a test ends the sound. Clips are texts; "bad" ones are refused.</summary>
internal sealed class FakeController : ISoundController
{
    /// <summary>In the order in which they were made; the music comes first.</summary>
    internal readonly List<Source> Sources = new();

    public SoundPlayer CreateSoundPlayer() => new();

    public SoundObject CreateSoundObject() => new();

    public object CreateSource3D(SceneObject? sceneObject) => Make();

    public object CreateSource2D(SceneObject? sceneObject) => Make();

    /// <summary>
    /// Equals compares the text, so any clip that reads "bad" is refused before it can play.
    /// </summary>
    public bool Setup(object source, object clip) => !clip.Equals("bad");

    public void Cleanup(SoundPlayer player) => Of(player).Clip = null;

    public void Play(object source, object clip, bool is_loop)
    {
        ((Source)source).Clip = clip;
        ((Source)source).Loops = is_loop;
    }

    public void Stop(object source) => ((Source)source).Clip = null;

    /// <summary>
    /// The source stays in Sources, so the positions tests rely on do not shift.
    /// </summary>
    public void Dispose(object source)
    {
    }

    public bool IsPlaying(object source) => ((Source)source).Clip is not null;

    public void SetVolume(object source, float volume) => ((Source)source).Volume = volume;

    public float GetVolume(object source) => ((Source)source).Volume;

    public void SetDistance(object source, float min, float max)
    {
    }

    /// <summary>
    /// Keeps the position it is given and leaves the transform unread.
    /// </summary>
    public void SetPosition(object source, Transform? transform, Vector3 position) => ((Source)source).Position = position;

    public void SetPositionAndRotation(object source, Transform? transform, Vector3 position, Quaternion rotation) =>
        ((Source)source).Position = position;

    /// <summary>
    /// Gives the object back unchanged, so a plain text serves as a clip.
    /// </summary>
    public object? GetClip(object? obj, string clip_name) => obj;

    /// <summary>
    /// Works only for players whose source came from Make.
    /// </summary>
    internal static Source Of(SoundPlayer player) => (Source)player.source;

    private Source Make()
    {
        Sources.Add(new Source());
        return Sources[^1];
    }

    internal sealed class Source
    {
        internal object? Clip;
        internal bool Loops;
        internal float Volume;
        internal Vector3 Position;
    }
}
