/*
 * Builds a stage figure from a puppet that a small XML file names, with its height, pose and
 * costume. Import checks the XML and the puppet first and returns at the first fault, then adds
 * the body's texture, mesh and material, the face mesh, and a texture and material for each facial
 * feature. Tree writes the template last: bones nested by parent, renderers that refer to the
 * other assets by path, and whatever elements the XML holds. AddChains then hangs colliders and
 * swinging chains on the bones that Tree has made.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Xml.Linq;
using Engine;
using Quarn;

namespace Paperlight.Packer;

/// <summary>
/// Figures for the stage, made from puppets: a template with its bones, and the meshes, materials and pictures that it needs.
/// </summary>
internal sealed class ModelImporter : IImporter
{
    /// <summary>
    /// Serves both as the name of the face's object and, after a slash, as the suffix of its mesh.
    /// </summary>
    private const string Face = "face";

    /// <summary>Half the thickness of what swings, in metres.</summary>
    private const float ChainRadius = 0.012f;

    private static readonly AssetName mesh = new("", nameof(Mesh));
    private static readonly AssetName faceMesh = new("/" + Face, nameof(Mesh));
    private static readonly AssetName material = new("", nameof(Material));
    private static readonly AssetName figure = new("", nameof(SceneObject));

    public IReadOnlyList<string> Endings => [".model.xml"];

    /// <summary>
    /// Each feature has a texture and a material under one suffix, told apart by their type. Import
    /// must add the same names.
    /// </summary>
    public IEnumerable<AssetName> Announce(Source source, Content content) =>
    [
        .. Pictures.Names.Take(2), mesh, material, figure, faceMesh,
        .. PuppetFace.Features.SelectMany(
            static feature => new AssetName[] { new("/" + feature, nameof(Texture)), new("/" + feature, nameof(Material)) }),
    ];

    public void Import(Source source, ImportContext context)
    {
        if (context.Content.ReadXml(source.File) is not { } xml)
            return;
        var root = xml.Root;
        string? name = (string?)root.Attribute("puppet");
        if (root.Name.LocalName != "Model" || name is null)
        {
            context.Refuse(1, "the root must be a Model with a puppet");
            return;
        }

        string height = (string?)root.Attribute("height") ?? "1.5";
        // Written as a negation so that NaN is refused too, which "metres <= 0" would let through.
        if (!float.TryParse(height, NumberStyles.Float, CultureInfo.InvariantCulture, out float metres) || !(metres > 0f))
        {
            context.Refuse(1, $"height=\"{height}\" is no length");
            return;
        }

        // Noted before the puppet is looked up, so the dependency is there even when one of the
        // checks below returns early.
        context.DependsOn(context.Content.Puppets.PathOf(name));
        var shown = new Figure(name, (string?)root.Attribute("pose"), (string?)root.Attribute("costume"));
        if (context.Content.Puppets.Find(shown, source.File, 1, context.Errors) is not { } puppet)
            return;
        // Clips address joints by name, so a puppet that lacks one is refused here instead of
        // standing still in part later on.
        if (FigureBones.FindMissing(puppet) is { Length: > 0 } missing)
        {
            context.Refuse(1, $"clips would not fit the puppet \"{name}\": it has no joint {string.Join(", ", missing)}");
            return;
        }

        var model = new PuppetModel(puppet, shown, metres);
        using (var picture = model.Draw())
            context.AddTexture(source, picture);
        context.Add(mesh, MeshFile.Write(model.Build()));
        context.Add(faceMesh, MeshFile.Write(model.BuildFace()));
        string path = AssetPlace.Of(source.Path).Path;
        AddMaterial(source, context, material, path);
        foreach (string feature in PuppetFace.Features)
        {
            using var sheet = model.Face.Draw(feature);
            // The wrap is set to repeat for these sheets, unlike the body's texture, which goes
            // through AddTexture.
            context.Add(new AssetName("/" + feature, nameof(Texture)), TextureFile.Write(Pictures.Encode(sheet), wrap: TextureWrap.Repeat));
            AddMaterial(source, context, new AssetName("/" + feature, nameof(Material)), $"{path}/{feature}");
        }

        context.AddTemplate(figure, new TemplateSource(source.File, Tree(model, path, root)));
    }

    private static void AddMaterial(Source source, ImportContext context, AssetName name, string texture) =>
        context.AddTemplate(name, new TemplateSource(source.File, PaperMaterial.Describe(PaperMaterial.Character, texture)));

    /// <summary>What the source has inside is part of the figure too.</summary>
    private static XElement Tree(PuppetModel model, string path, XElement source)
    {
        string? acts = (string?)source.Attribute("acts");
        // The root object is named after the last part of the path: "stage/hero" gives "hero".
        var root = Object(path[(path.LastIndexOf('/') + 1)..]);
        // Places are all in the figure's space. Bone names must be unique, or ToDictionary throws.
        // The elements made here are the very ones that end up in the tree, so what is added to
        // them later shows there.
        var bones = model.Bones.ToDictionary(static bone => bone.Name, static bone => (bone.Parent, bone.Place, Object: Object(bone.Name)));
        root.Add(new XElement(nameof(Animator), acts is null ? null : new XAttribute(nameof(Animator.Controller), acts)));
        // The bones are written as paths from the root object, in the order of model.Bones.
        root.Add(new XElement(
            nameof(SkinnedMeshRenderer),
            new XAttribute(nameof(SkinnedMeshRenderer.Mesh), path),
            new XAttribute(nameof(Renderer.SharedMaterials), path),
            new XAttribute(nameof(SkinnedMeshRenderer.Bones), string.Join(';', model.Bones.Select(bone => PathOf(bone.Name))))));
        foreach (var (parent, place, bone) in bones.Values)
        {
            // The template wants a place relative to the parent: a bone at height 1.4 under one at
            // height 1 gets 0.4.
            var at = parent is null ? place : place - bones[parent].Place;
            // Parents need not come before their children, since every element exists already. Add
            // attaches an element that has no parent yet, and does not copy it.
            bone.Add(new XAttribute("at", Point(at)));
            (parent is null ? root : bones[parent].Object).Add(bone);
        }

        // The face is a child of the head, so it moves with that bone. Its materials follow the
        // order of PuppetFace.Features.
        bones[FigureBones.Head].Object.Add(Object(Face, new XElement(
            nameof(MeshRenderer),
            new XAttribute(nameof(MeshRenderer.Mesh), $"{path}/{Face}"),
            new XAttribute(nameof(Renderer.SharedMaterials),
                string.Join(';', PuppetFace.Features.Select(feature => $"{path}/{feature}"))))));
        // These elements still belong to the XML that was read, so Add copies them and leaves the
        // source as it was.
        root.Add(source.Elements());
        AddChains(model, bones.ToDictionary(static bone => bone.Key, static bone => bone.Value.Object), PathOf);
        return root;

        // Climbs to the bone without a parent and joins the names on the way back: "head" under
        // "neck" under "hips" gives "hips/neck/head". The root object's own name is left out.
        string PathOf(string bone) => bones[bone].Parent is { } parent ? $"{PathOf(parent)}/{bone}" : bone;
    }

    /// <summary>What swings, and what it stays out of.</summary>
    private static void AddChains(PuppetModel model, Dictionary<string, XElement> bones, Func<string, string> pathOf)
    {
        // One collider component for each joint holds all of that joint's balls. The groups are
        // kept in an array because every chain below lists them again.
        var balls = model.Balls.GroupBy(static ball => ball.Joint).ToArray();
        foreach (var carried in balls)
        {
            // The balls' places are in the figure's space, and their offsets must be relative to
            // the joint that carries them, so its place is subtracted.
            var center = model.Bones.First(bone => bone.Name == carried.Key).Place;
            bones[carried.Key].Add(new XElement(nameof(SwingerSphereCollider), carried.Select(ball => new XElement(
                nameof(SwingerSphereCollider.datas),
                new XAttribute(nameof(SwingerSphereCollider.Data.transform), "."),
                new XAttribute(nameof(SwingerSphereCollider.Data.radius), Number(ball.Radius * model.Scale)),
                new XAttribute(nameof(SwingerSphereCollider.Data.offsets), Point(model.ToSpace(ball.At.X, ball.At.Y, 0f) - center))))));
        }

        foreach (var chain in model.Chains)
        {
            // Gravity is switched off and the chain's weight acts as a force instead: a weight of
            // 2 gives a Y of -2. Each chain is given the colliders of all joints that carry balls.
            bones[chain.Name].Add(new XElement(
                nameof(SwingerRoot),
                new XAttribute(nameof(SwingerRoot.stiffness), Number(chain.Stiffness)),
                new XAttribute(nameof(SwingerRoot.drag), Number(chain.Drag)),
                new XAttribute(nameof(SwingerRoot.radius), Number(ChainRadius)),
                new XAttribute(nameof(SwingerRoot.force), Point(-Vector3.UnitY * chain.Weight)),
                new XAttribute(nameof(SwingerRoot.enableGravity), "false"),
                new XAttribute(nameof(SwingerRoot.colliders), string.Join(';', balls.Select(ball => pathOf(ball.Key))))));
        }
    }

    private static string Number(float number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Commas separate the three numbers, so they must be written with a decimal point whatever the
    /// system's language is.
    /// </summary>
    private static string Point(Vector3 point) => FormattableString.Invariant($"{point.X},{point.Y},{point.Z}");

    /// <summary>
    /// A null component adds nothing, so bones start as empty objects.
    /// </summary>
    private static XElement Object(string name, XElement? component = null) => new("Object", new XAttribute("name", name), component);
}
