using System;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Hears that the system wants the program to end: at a sign-out, from a terminal that closes, by Ctrl+C. From its making on, the engine
/// and its messages then end as if their window was closed.
/// </summary>
public sealed class EndSignals : IDisposable
{
    private static volatile bool wereGiven;

    private readonly PosixSignalRegistration[] signals =
    [
        PosixSignalRegistration.Create(PosixSignal.SIGTERM, Take),
        PosixSignalRegistration.Create(PosixSignal.SIGINT, Take),
        PosixSignalRegistration.Create(PosixSignal.SIGHUP, Take),
    ];

    internal static bool WereGiven => wereGiven;

    public void Dispose()
    {
        foreach (var signal in signals)
            signal.Dispose();
        wereGiven = false;
    }

    private static void Take(PosixSignalContext signal)
    {
        signal.Cancel = true;
        wereGiven = true;
    }
}
