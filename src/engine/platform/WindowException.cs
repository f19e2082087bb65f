using System;

namespace Engine;

/// <summary>No window could be opened: there is no display, or its driver cannot draw.</summary>
public sealed class WindowException(string message) : Exception(message);
