using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using Gltf = SharpGLTF.Schema2;

namespace Paperlight.Packer;

/// <summary>What of a model becomes assets, and what these and its objects are called.</summary>
internal sealed class GltfModel
{
    private readonly Dictionary<Gltf.Node, string> paths = new();

    private GltfModel(Gltf.ModelRoot root)
    {
        Scene = root.DefaultScene ?? root.LogicalScenes.FirstOrDefault() ?? throw new InvalidDataException("it shows no scene");
        NameNodes(Scene.VisualChildren, "");
        Meshes = Name(
            paths.Keys.Where(static node => node.Mesh is not null).Select(static node => (node.Mesh, (Gltf.Skin?)node.Skin)),
            static part => part.Mesh.Name,
            nameof(Mesh));
        var plain = new Lazy<Gltf.Material>(() => root.CreateMaterial("Plain"));
        foreach (var part in Meshes.Keys.SelectMany(static part => part.Mesh.Primitives))
            part.Material ??= plain.Value;
        Materials = Name(
            Meshes.Keys.SelectMany(static part => part.Mesh.Primitives).Select(static part => part.Material),
            static material => material.Name,
            nameof(Material));
        Textures = Name(
            Materials.Keys.Select(static material => material.FindChannel("BaseColor")?.Texture).OfType<Gltf.Texture>(),
            static texture => texture.Name ?? texture.PrimaryImage?.Name,
            nameof(Texture));
        Clips = Name(root.LogicalAnimations, static clip => clip.Name, nameof(AnimationClip), true);
        GltfLimits.Check(this);
    }

    internal Gltf.Scene Scene { get; }

    /// <summary>Where each node is below the model's own object.</summary>
    internal IReadOnlyDictionary<Gltf.Node, string> Paths => paths;

    /// <summary>A mesh that follows several sets of bones is one for each.</summary>
    internal IReadOnlyDictionary<(Gltf.Mesh Mesh, Gltf.Skin? Skin), AssetName> Meshes { get; }

    internal IReadOnlyDictionary<Gltf.Material, AssetName> Materials { get; }

    internal IReadOnlyDictionary<Gltf.Texture, AssetName> Textures { get; }

    internal IReadOnlyDictionary<Gltf.Animation, AssetName> Clips { get; }

    internal static GltfModel Read(string file)
    {
        var root = GltfFile.Read(file);
        return GltfFile.Guard(() => new GltfModel(root));
    }

    /// <summary>
    /// The only one of its kind is called like the model. Of several, each has its own name after the model's, and so have all clips.
    /// </summary>
    private static Dictionary<T, AssetName> Name<T>(IEnumerable<T> parts, Func<T, string?> nameOf, string type, bool always = false)
        where T : notnull
    {
        var all = parts.Distinct().ToArray();
        var taken = new HashSet<string>(StringComparer.Ordinal);
        return all.ToDictionary(
            static part => part,
            part => new AssetName(all.Length > 1 || always ? "__" + Free(nameOf(part), type, taken) : "", type));
    }

    /// <summary>Siblings must differ, since clips and wires find them by their names.</summary>
    private void NameNodes(IEnumerable<Gltf.Node> nodes, string above)
    {
        var taken = new HashSet<string>(StringComparer.Ordinal);
        foreach (var node in nodes)
        {
            paths[node] = above + Free(node.Name, "Node", taken);
            NameNodes(node.VisualChildren, paths[node] + "/");
        }
    }

    /// <summary>A name that can stand in a path and that no other has yet.</summary>
    private static string Free(string? wanted, string otherwise, HashSet<string> taken)
    {
        string plain = string.Concat(
            (wanted ?? "").Select(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '-' ? letter : '_'));
        if (plain.Trim('_').Length == 0)
            plain = otherwise;
        string name = plain;
        for (int i = 2; !taken.Add(name); i++)
            name = $"{plain}_{i}";
        return name;
    }
}
