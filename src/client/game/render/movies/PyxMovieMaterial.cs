/*
 * Adapts the engine's movie player: the setters pass volume and speed on, and the queries read its
 * state, with preparing already counted as playing.
 */
using Engine;

namespace Paperlight;

/// <summary>One of the two players of a film.</summary>
public partial class PyxMovieMaterial : MoviePlayer
{
    public void SetVolume(float vol) => Volume = vol;

    public void SetSpeed(float speed) => Speed = speed;

    public bool IsPause() => IsPaused;

    public bool IsPlaying() => State is MovieState.Preparing or MovieState.Ready or MovieState.Playing;

    public bool IsStop() => State is MovieState.Stopped or MovieState.Ended or MovieState.Failed;
}
