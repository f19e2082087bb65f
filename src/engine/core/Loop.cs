namespace Engine;

/// <summary>The order of one frame.</summary>
internal static class Loop
{
    /// <summary>Runs everything of a frame but its input and its drawing.</summary>
    internal static void RunFrame(double seconds, double realSeconds)
    {
        Time.Advance(seconds, realSeconds);
        while (Time.TryBeginFixedStep())
            FrameLists.RunFixedFrame();
        Time.EndFixedSteps();

        FrameLists.StartNewcomers();
        FrameLists.RunFrame();
        Routines.Run();
        FrameLists.RunLateFrame();
    }

    /// <summary>The very end, after drawing.</summary>
    internal static void EndFrame() => Graveyard.BuryAll();

    internal static void Reset()
    {
        Scenes.Reset();
        Routines.Reset();
        FrameLists.Reset();
        Graveyard.Reset();
        Time.Reset();
    }
}
