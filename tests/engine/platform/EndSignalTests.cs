/*
 * Checks that a signal sent to the own process lets the game quit in order, with its components
 * hearing OnQuit. The player sends it on starting, within Run, which must then return by itself.
 * On Windows the test passes without checking anything.
 */
using System;
using System.Runtime.InteropServices;
using Xunit;

namespace Engine.Tests.Platform;

public class EndSignalTests
{
    /// <summary>As Linux and macOS number them.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(15)]
    public void ASignalEndsTheGameAsClosingItDoes(int signal)
    {
        if (OperatingSystem.IsWindows())
            return;
        // Whoever starts the tests may have them ignore it, as "nohup" does.
        Restore(signal, 0);
        // Made only after the default action is restored, since that call would replace a handler
        // already set for the signal.
        using var signals = new EndSignals();
        using var host = new EngineHost();
        var player = new SceneObject("player").Add<Player>();
        player.Signal = signal;
        host.Run();
        host.Dispose();
        Assert.True(player.HasQuit);
    }

    [DllImport("libc", EntryPoint = "kill")]
    private static extern int Send(int process, int signal);

    [DllImport("libc", EntryPoint = "signal")]
    private static extern nint Restore(int signal, nint handler);

    public class Player : Component
    {
        internal int Signal;
        internal bool HasQuit;

        protected internal override void OnStarted() => Assert.Equal(0, Send(Environment.ProcessId, Signal));

        protected internal override void OnQuit() => HasQuit = true;
    }
}
