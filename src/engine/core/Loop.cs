namespace Engine;

/// <summary>The order of one frame. Whoever has work in it is called here by name.</summary>
internal static class Loop
{
    /// <summary>Runs a frame that follows the last one after this many seconds.</summary>
    internal static void RunFrame(double seconds, bool isShown)
    {
        Time.Advance(seconds);
        Loadings.RunFrame();
        Input.BeginFrame();
        EventSystem.RunFrame();

        while (Time.TryBeginFixedStep())
        {
            FrameLists.RunFixedFrame();
            Animators.Run(AnimatorUpdate.Physics);
            Triggers.Run();
        }

        Time.EndFixedSteps();

        FrameLists.RunFrame();
        Routines.Run();

        Animators.RunFrame();
        FrameLists.RunLateFrame();
        Routines.ResumeReleased();
        ShapeRenderer.RunFrame();

        Sounds.Run(seconds);
        Drawing.Run(isShown);
        Graveyard.BuryAll();
    }

    /// <summary>Destroys everything with its hooks and forgets what the engine remembers of the run.</summary>
    internal static void Reset()
    {
        Loadings.Reset();
        Scenes.Reset();
        Bundle.CloseAll();
        Resources.Reset();
        Routines.Reset();
        CanvasUpdate.Reset();
        Graveyard.Reset();
        FrameLists.Reset();
        Input.Reset();
        Triggers.Reset();
        Sounds.Reset();
        Time.Reset();
    }
}
