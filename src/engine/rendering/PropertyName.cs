using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Names a value that shaders read. Give the text itself, or look its number up once with <see cref="Shader.PropertyId"/>.
/// </summary>
public readonly record struct PropertyName(int Id)
{
    private static readonly Dictionary<string, int> ids = new(StringComparer.Ordinal);
    private static readonly List<string> names = new() { "" };
    private static readonly Dictionary<int, int> frames = new();

    public static implicit operator PropertyName(int id) => new(id);

    public static implicit operator PropertyName(string name) => new(IdOf(name));

    public override string ToString() => names[Id];

    /// <summary>The name of a texture's scale and offset.</summary>
    internal static PropertyName FrameOf(PropertyName texture)
    {
        if (!frames.TryGetValue(texture.Id, out int id))
            frames[texture.Id] = id = IdOf(texture + "Frame");
        return id;
    }

    internal static int IdOf(string name)
    {
        if (!ids.TryGetValue(name, out int id))
        {
            id = names.Count;
            names.Add(name);
            ids[name] = id;
        }

        return id;
    }
}
