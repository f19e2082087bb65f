using System;

namespace Engine;

/// <summary>Assets that are built into the program, by their path.</summary>
public static class Resources
{
    public static T? Load<T>(string path) where T : EngineObject => throw new NotImplementedException();

    public static Loading<T> LoadOverFrames<T>(string path) where T : EngineObject => throw new NotImplementedException();

    /// <summary>Lets go of every asset that nothing refers to any more.</summary>
    public static Operation ReleaseUnused() => throw new NotImplementedException();
}
