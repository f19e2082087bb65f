namespace Engine;

/// <summary>What the game asks of the mixer, which takes it up before its next block.</summary>
internal readonly record struct Order(
    OrderKind Kind, Voice? Voice = null, float Value = 0f, float Seconds = 0f, double Frame = 0.0, Voice? Next = null, Bus? Bus = null);

internal enum OrderKind
{
    Play,
    Stop,
    Pause,
    Resume,
    Release,
    Seek,
    Loop,
    Continue,
    Join,
    Volume,
    Gain,
    Pan,
    Pitch,
    Lowpass,
    AddBus,
    RemoveBus,
    PauseAll,
    ResumeAll,
}
