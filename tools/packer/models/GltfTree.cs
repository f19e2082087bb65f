/*
 * Turns the node tree of a GltfModel into nested Object elements under a root that is named after
 * the model. Write recurses through the visual children and converts each local transform with
 * Mirrored, as GltfMesh does with vertices, so that both agree. Nodes with a mesh also get a
 * renderer, whose references are the model's path plus the suffixes that GltfModel chose.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Xml.Linq;
using Engine;
using Gltf = SharpGLTF.Schema2;

namespace Paperlight.Packer;

/// <summary>Writes the nodes of a model as a template, with renderers for what is seen.</summary>
/// <param name="path">The asset path of the model, with which those of its parts begin.</param>
internal sealed class GltfTree(GltfModel model, string path)
{
    internal XElement Write()
    {
        var root = new XElement("Object", new XAttribute("name", NameIn(path)));
        root.Add(model.Scene.VisualChildren.Select(Write));
        return root;
    }

    /// <summary>
    /// A path without a slash comes back whole, as the index is then -1.
    /// </summary>
    private static string NameIn(string path) => path[(path.LastIndexOf('/') + 1)..];

    /// <summary>
    /// Invariant, since a decimal comma would be mistaken for the separator.
    /// </summary>
    private static string Numbers(Vector3 value) => FormattableString.Invariant($"{value.X},{value.Y},{value.Z}");

    private XElement Write(Gltf.Node node)
    {
        if (!node.LocalTransform.TryDecompose(out var scale, out var rotation, out var place))
            throw new InvalidDataException($"the node \"{node.Name}\" is skewed");
        // Place and rotation are mirrored, but scale is not: mirroring an axis before and after
        // scaling along it cancels out.
        var element = new XElement(
            "Object",
            new XAttribute("name", NameIn(model.Paths[node])),
            new XAttribute("at", Numbers(Mirrored.Place(place))),
            new XAttribute("turn", Numbers(Euler.FromRotation(Mirrored.Rotation(rotation)))),
            new XAttribute("scale", Numbers(scale)));
        if (node.Mesh is not null)
            element.Add(WriteRenderer(node));
        element.Add(node.VisualChildren.Select(Write));
        return element;
    }

    private XElement WriteRenderer(Gltf.Node node)
    {
        // One entry for each primitive, repeats included, because the mesh has a triangle list for
        // each in the same order.
        var materials = node.Mesh.Primitives.Select(part => path + model.Materials[part.Material].Suffix);
        var renderer = new XElement(
            node.Skin is null ? nameof(MeshRenderer) : nameof(SkinnedMeshRenderer),
            new XAttribute(nameof(MeshRenderer.Mesh), path + model.Meshes[(node.Mesh, node.Skin)].Suffix),
            new XAttribute(nameof(Renderer.SharedMaterials), string.Join(';', materials)));
        if (node.Skin is { } skin)
            renderer.Add(
                new XAttribute(nameof(SkinnedMeshRenderer.Bones), string.Join(';', skin.Joints.Select(bone => WayTo(bone, node)))));
        return renderer;
    }

    /// <summary>Up to the model's own object first: below the renderer there may be objects with the same names.</summary>
    private string WayTo(Gltf.Node bone, Gltf.Node from)
    {
        if (!model.Paths.TryGetValue(bone, out string? way))
            throw new InvalidDataException($"the bone \"{bone.Name}\" is not in the scene");
        // A renderer at "Body/Arm/Hand" has two slashes in its path, so three steps up lead to the
        // model's object, and the bone's full path leads down from there.
        return string.Concat(Enumerable.Repeat("../", model.Paths[from].Count(static letter => letter == '/') + 1)) + way;
    }
}
