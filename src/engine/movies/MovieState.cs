namespace Engine;

public enum MovieState
{
    /// <summary>Nothing was asked for yet, or it was stopped.</summary>
    Stopped,
    Preparing,

    /// <summary>The first picture and the sound are there: it will start at once.</summary>
    Ready,

    /// <summary>Also while it pauses.</summary>
    Playing,

    /// <summary>The last picture stays.</summary>
    Ended,

    /// <summary><see cref="MoviePlayer.Error"/> says why. Any file can be opened next.</summary>
    Failed,
}
