/*
 * Takes a binary glTF model apart into meshes, textures, materials, clips and a template of its
 * objects. GltfModel gives each part its asset name, which Announce returns and Import uses again,
 * so both must read the same file in the same way. Materials and the object tree refer to other
 * parts by path, the asset's path followed by the part's suffix.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;

namespace Paperlight.Packer;

/// <summary>Models from other tools, in the binary form of glTF 2.0: a template with all that it is made of, and its clips.</summary>
internal sealed class GlbImporter : IImporter
{
    private static readonly AssetName figure = new("", nameof(SceneObject));

    public IReadOnlyList<string> Endings => [GltfFile.Extension];

    public IEnumerable<AssetName> Announce(Source source, Content content)
    {
        try
        {
            var model = GltfModel.Read(source.File);
            return [figure, .. model.Meshes.Values, .. model.Materials.Values, .. model.Textures.Values, .. model.Clips.Values];
        }
        catch (InvalidDataException error)
        {
            // A broken file is noted as an error and announces nothing, rather than ending the
            // whole run with an exception.
            content.Errors.Add(source.File, 0, error.Message);
            return [];
        }
    }

    public void Import(Source source, ImportContext context)
    {
        var model = GltfModel.Read(source.File);
        string path = AssetPlace.Of(source.Path).Path;
        // The key is a mesh together with its skin, so one mesh that is used with two skins is
        // built twice, under two names.
        foreach (var ((mesh, skin), name) in model.Meshes)
            context.Add(name, MeshFile.Write(GltfFile.Guard(() => GltfMesh.Build(mesh, skin))));
        foreach (var (texture, name) in model.Textures)
            context.Add(name, GltfFile.Guard(() => GltfMaterial.Pack(texture)));
        foreach (var (material, name) in model.Materials)
        {
            // Stays null when the material has no base colour texture; otherwise it is the path
            // under which the loop above added that texture.
            string? picture = material.FindChannel("BaseColor")?.Texture is { } texture ? path + model.Textures[texture].Suffix : null;
            context.AddTemplate(name, new TemplateSource(source.File, GltfMaterial.Describe(material, picture)));
        }

        foreach (var (animation, name) in model.Clips)
            context.Add(name, GltfFile.Guard(() => GltfClip.Build(animation, model)));
        context.AddTemplate(figure, new TemplateSource(source.File, GltfFile.Guard(new GltfTree(model, path).Write)));
    }
}
