using Quarn;

namespace Paperlight;

/// <summary>One sound that was started. It keeps to that sound, whatever its player plays later.</summary>
public class SoundHandler(SoundPlayer? soundPlayer)
{
    private readonly int generation = soundPlayer?.generation ?? 0;

    public SoundPlayer? soundPlayer { get; } = soundPlayer;

    private bool isItsSound => soundPlayer is { } player && player.generation == generation;

    public bool IsPlaying() => isItsSound && SoundManagerBase.controller is { } controller && controller.IsPlaying(soundPlayer!.source);

    /// <summary>Fades it out.</summary>
    public void Stop()
    {
        if (isItsSound)
            soundPlayer!.Stop();
    }
}
