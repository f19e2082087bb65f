using System;
using System.Collections.Generic;
using System.Text;

namespace Engine;

/// <summary>
/// What a bundle can hold. Classes of the engine stand in this table, data assets in the <see cref="TypeRegistry"/>;
/// data never creates anything else.
/// </summary>
/// <param name="Class">What the asset is.</param>
/// <param name="Read">Makes it out of its own bytes; without it the bytes are a packed template or data asset.</param>
/// <param name="ReadsAnywhere">Whether that may run beside the frames.</param>
internal sealed record AssetKind(Type Class, Func<byte[], EngineObject>? Read = null, bool ReadsAnywhere = false)
{
    internal const string Scene = "Scene";

    private static readonly Dictionary<string, AssetKind> known = new(StringComparer.Ordinal)
    {
        ["Texture"] = new(typeof(Texture), TextureFile.Read, true),
        ["TextureAlias"] = new(typeof(Texture)),
        ["Sprite"] = new(typeof(Sprite)),
        ["Shader"] = new(typeof(Shader), static bytes => Shader.Load(Encoding.UTF8.GetString(bytes))),
        ["Material"] = new(typeof(Material)),
        ["Mesh"] = new(typeof(Mesh), MeshFile.Read, true),
        ["Font"] = new(typeof(Font), static bytes => new Font(bytes)),
        ["AudioClip"] = new(typeof(AudioClip), SoundFile.Read, true),
        ["TextAsset"] = new(typeof(TextAsset), static bytes => new TextAsset(bytes), true),
        ["SceneObject"] = new(typeof(SceneObject)),
        [Scene] = new(typeof(Scene)),
    };

    /// <summary>The kind that bundles call by this name, or null.</summary>
    internal static AssetKind? Find(string name)
    {
        if (known.TryGetValue(name, out var kind))
            return kind;
        if (TypeRegistry.Find<DataAsset>(name) is not { } type)
            return null;
        return type.IsAssignableTo(typeof(IPackedAsset)) ? new AssetKind(type, bytes => Unpack(type, bytes), true) : new AssetKind(type);
    }

    private static EngineObject Unpack(Type type, byte[] bytes)
    {
        var asset = (DataAsset)TypeRegistry.Create(type);
        ((IPackedAsset)asset).Unpack(bytes);
        return asset;
    }
}
