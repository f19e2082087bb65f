using System;
using System.Text;

namespace Engine;

/// <summary>A file as it is: a text, or bytes that somebody else understands.</summary>
public sealed class TextAsset : EngineObject
{
    private string? text;

    public TextAsset(byte[] bytes)
    {
        Bytes = bytes;
    }

    public byte[] Bytes { get; }

    /// <summary>The bytes read as UTF-8.</summary>
    public string Text => text ??= Encoding.UTF8.GetString(Bytes.AsSpan(Bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? 3 : 0));

    internal override EngineObject CopyAsset() => new TextAsset(Bytes) { Name = Name };
}
