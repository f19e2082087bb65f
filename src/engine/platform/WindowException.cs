using System;

namespace Engine;

/// <summary>No window could be opened: there is no screen for it, or the graphics driver cannot draw.</summary>
public sealed class WindowException(string message, bool isScreenMissing = false) : Exception(message)
{
    public bool IsScreenMissing => isScreenMissing;
}
