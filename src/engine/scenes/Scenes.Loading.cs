using System;

namespace Engine;

/// <summary>Scenes by name, built in or out of an open bundle.</summary>
public static partial class Scenes
{
    /// <summary>Loads a scene at once, in place of all but the kept one or added to them.</summary>
    public static Scene? Load(string name, bool added = false) => throw new NotImplementedException();

    public static Loading<Scene> LoadOverFrames(string name, bool added = false) => throw new NotImplementedException();

    /// <summary>The loaded scene of this name, or null.</summary>
    public static Scene? Find(string name) => throw new NotImplementedException();
}
