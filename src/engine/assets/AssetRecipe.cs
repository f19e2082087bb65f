using System.IO;
using System.Numerics;

namespace Engine;

/// <summary>Authored fields out of which an asset of another class is made. It is stored under that class's name.</summary>
public abstract class AssetRecipe : DataAsset
{
    /// <summary>Throws <see cref="InvalidDataException"/> when something is missing without which there can be no such asset.</summary>
    protected internal abstract EngineObject Make();

    protected static T Need<T>(T? part) where T : EngineObject =>
        part != null ? part : throw new InvalidDataException($"Its {typeof(T).Name} is missing.");
}

/// <summary>A second name for a texture.</summary>
public sealed class TextureRecipe : AssetRecipe
{
    public Texture? Texture;

    protected internal override EngineObject Make() => new Texture(Need(Texture));
}

public sealed class SpriteRecipe : AssetRecipe
{
    public Texture? Texture;

    /// <summary>From the lower left of the texture; all of it when empty.</summary>
    public Rect Rect;
    public Vector4 Border;
    public Vector4 Padding;
    public Vector2 Pivot = new(0.5f);
    public float PixelsPerUnit = 100f;

    protected internal override EngineObject Make()
    {
        var texture = Need(Texture);
        var part = Rect.Width > 0f ? Rect : new Rect(0f, 0f, texture.Width, texture.Height);
        return new Sprite(texture, part, Border, Padding, Pivot, PixelsPerUnit);
    }
}

public sealed class MaterialRecipe : AssetRecipe
{
    public Shader? Shader;

    /// <summary>One that is built into the engine, where there is no other.</summary>
    public string BuiltIn = "";

    /// <summary>The shader's own number when negative.</summary>
    public int Queue = -1;
    public string[] Keywords = [];
    public MaterialValue[] Values = [];
    public MaterialTexture[] Textures = [];

    protected internal override EngineObject Make()
    {
        var material = new Material(Shader != null || BuiltIn.Length == 0 ? Shader : Engine.Shader.Find(BuiltIn));
        if (Queue >= 0)
            material.Queue = Queue;
        foreach (string keyword in Keywords)
            material.EnableKeyword(keyword);
        foreach (var value in Values)
            material.SetVector(value.Name, value.Numbers);
        foreach (var texture in Textures)
            material.SetTexture(texture.Name, texture.Texture);
        return material;
    }
}

[Authored]
public sealed class MaterialValue
{
    public string Name = "";
    public Vector4 Numbers;
}

[Authored]
public sealed class MaterialTexture
{
    public string Name = "";
    public Texture? Texture;
}
