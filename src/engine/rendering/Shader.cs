using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>How something is drawn: passes of GLSL with their states, in variants by keyword.</summary>
public sealed partial class Shader : EngineObject
{
    private static readonly Dictionary<string, Shader> known = new(StringComparer.Ordinal);

    private Shader(string name)
    {
        Name = name;
    }

    /// <summary>Values that every shader finds unless its material has its own.</summary>
    public static PropertyBlock Globals { get; } = new();

    /// <summary>The loaded shader of this name, built in or from a bundle.</summary>
    public static Shader? Find(string name) => known.GetValueOrDefault(name);

    public static int PropertyId(string name) => PropertyName.IdOf(name);
}
