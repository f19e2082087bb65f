using System;

namespace Engine;

/// <summary>A movie's file is of another kind, damaged or cut short.</summary>
public sealed class MovieException(string message, Exception? cause = null) : Exception(message, cause);
