namespace Engine;

/// <summary>
/// Something that commands read or draw to: a texture, a temporary one by its property name, or what the camera draws to.
/// </summary>
public readonly record struct CommandTarget
{
    /// <summary>What the camera that runs the commands draws to.</summary>
    public static readonly CommandTarget Camera = new() { IsCamera = true };

    internal Texture? Texture { get; private init; }

    internal PropertyName Name { get; private init; }

    internal bool IsCamera { get; private init; }

    public static implicit operator CommandTarget(Texture? texture) => new() { Texture = texture };

    public static implicit operator CommandTarget(PropertyName name) => new() { Name = name };

    public static implicit operator CommandTarget(string name) => new() { Name = name };
}
