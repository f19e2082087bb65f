using System.IO;

namespace Engine;

/// <summary>A value of a component: the path of its object, its class and the name of the value.</summary>
internal readonly record struct ValueTarget(string Path, string Component, string Name)
{
    internal void Write(BinaryWriter writer)
    {
        writer.Write(Path);
        writer.Write(Component);
        writer.Write(Name);
    }

    internal static ValueTarget Read(BinaryReader reader) => new(reader.ReadString(), reader.ReadString(), reader.ReadString());
}
