using System.Collections.Generic;
using System.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>A point that the parts above it turn around.</summary>
public sealed record Joint(string Name, Joint? Parent, SKPoint At);

/// <summary>How a pose moves one joint: turned by degrees and shifted, both in the space of its parent.</summary>
public readonly record struct Turn(float Degrees, float X, float Y);

/// <summary>
/// A named rectangle of the puppet. One that lies "within" another has a place in it; "only" leaves just the face's features.
/// </summary>
public sealed record Crop(string Name, SKRect Rect, string? Within, bool OnlyFace);

/// <param name="Back">Seen from behind.</param>
/// <param name="Choices">Which option each group of parts shows.</param>
/// <param name="Nearest">Joints whose parts are held before all others, such as a hand before the face.</param>
public sealed record Pose(
    string Name, bool Back, IReadOnlyDictionary<string, Turn> Turns, IReadOnlyDictionary<string, string> Choices,
    IReadOnlySet<string> Nearest);

/// <param name="Number">By which the game asks for the face.</param>
public sealed record Face(string Name, int Number, IReadOnlyDictionary<string, string> Choices);

public sealed record Costume(string Name, IReadOnlyDictionary<string, string> Choices);

/// <summary>What swings on a figure in space, as a sheet of its own that bends at its points.</summary>
/// <param name="Joint">Carries the first point, from which the others hang.</param>
/// <param name="Parts">The names of what swings.</param>
/// <param name="Area">How much of them; null for all.</param>
/// <param name="Weight">How strongly it is drawn down, beside its stiffness.</param>
public sealed record Chain(
    string Name, string Joint, IReadOnlyList<SKPoint> Points, IReadOnlySet<string> Parts, SKRect? Area, float Stiffness, float Drag,
    float Weight)
{
    /// <summary>The bone at a point.</summary>
    internal string BoneAt(int point) => point == 0 ? Name : $"{Name}{point}";
}

/// <summary>A sphere that chains stay out of.</summary>
public sealed record Ball(string Joint, SKPoint At, float Radius);

/// <summary>Which puppet, and what it wears and does. What is left out is the first that the puppet's source names.</summary>
/// <param name="Only">A joint that is shown alone, with all that hangs on it, where it lies at rest.</param>
public sealed record Figure(
    string Puppet, string? Pose = null, string? Costume = null, string? Face = null, string? Crop = null, string? Only = null);

/// <summary>A character of separate paper parts on joints, from which all its pictures and models are made.</summary>
public sealed class Puppet
{
    /// <summary>The face without features, over which the others are laid.</summary>
    public const string NoFace = "none";

    internal Puppet(
        string name, SKSize size, float lift, IReadOnlyDictionary<string, Joint> joints, IReadOnlyList<PuppetPart> parts,
        IReadOnlyList<Pose> poses, IReadOnlyList<Costume> costumes, IReadOnlyList<Face> faces, IReadOnlyList<Crop> crops,
        IReadOnlyList<Chain> chains, IReadOnlyList<Ball> balls)
    {
        (Name, Size, Lift) = (name, size, lift);
        (Joints, Parts) = (joints, parts);
        (Poses, Costumes, Faces, Crops) = (poses, costumes, faces, crops);
        (Chains, Balls) = (chains, balls);
        FaceGroups = faces.SelectMany(face => face.Choices.Keys).ToHashSet();
    }

    public string Name { get; }

    public SKSize Size { get; }

    /// <summary>How far the parts stand off one another, in the puppet's own units.</summary>
    public float Lift { get; }

    public IReadOnlyDictionary<string, Joint> Joints { get; }

    /// <summary>In order from back to front.</summary>
    public IReadOnlyList<PuppetPart> Parts { get; }

    public IReadOnlyList<Pose> Poses { get; }

    public IReadOnlyList<Costume> Costumes { get; }

    public IReadOnlyList<Face> Faces { get; }

    public IReadOnlyList<Crop> Crops { get; }

    public IReadOnlyList<Chain> Chains { get; }

    public IReadOnlyList<Ball> Balls { get; }

    /// <summary>The groups of parts that faces choose from, such as eyes and mouth.</summary>
    public IReadOnlySet<string> FaceGroups { get; }

    public Crop CropOf(string? name) => Named(Crops, name, crop => crop.Name) ?? Crops[0];

    public Pose PoseOf(string? name) => Named(Poses, name, pose => pose.Name) ?? Poses[0];

    public Costume CostumeOf(string? name) => Named(Costumes, name, costume => costume.Name) ?? Costumes[0];

    public Face FaceOf(string? name) => Named(Faces, name, face => face.Name) ?? Faces[0];

    /// <summary>How a figure is held. Of one that is shown in part, only what hangs on that part is turned.</summary>
    internal Pose PoseOf(Figure figure)
    {
        Pose pose = PoseOf(figure.Pose);
        return figure.Only is not { } only
            ? pose
            : pose with { Turns = pose.Turns.Where(turn => turn.Key != only && HangsOn(turn.Key, only)).ToDictionary() };
    }

    private bool HangsOn(string? joint, string carrier)
    {
        Joint? at = joint == null ? null : Joints[joint];
        while (at != null && at.Name != carrier)
            at = at.Parent;
        return at != null;
    }

    internal static T? Named<T>(IReadOnlyList<T> list, string? name, System.Func<T, string> nameOf)
        where T : class => name == null ? list[0] : list.FirstOrDefault(item => nameOf(item) == name);

    /// <summary>The parts that a figure shows, from the farthest to the nearest.</summary>
    /// <param name="figure">Who it is.</param>
    /// <param name="fromBehind">Whether to look from behind; else the pose decides.</param>
    public IEnumerable<PuppetPart> Shown(Figure figure, bool? fromBehind = null)
    {
        Pose pose = PoseOf(figure.Pose);
        Costume costume = CostumeOf(figure.Costume);
        IReadOnlyDictionary<string, string>? face = figure.Face == NoFace ? null : FaceOf(figure.Face).Choices;

        bool IsShown(PuppetPart part) =>
            part.IsSeen(fromBehind ?? pose.Back)
            && (figure.Only == null || HangsOn(part.Joint, figure.Only))
            && (part.Costume == null || part.Costume == costume.Name)
            && (FaceGroups.Contains(part.Group) ? face != null && face.GetValueOrDefault(part.Group) == part.Option : IsChosen(part));

        bool IsChosen(PuppetPart part) =>
            part.Option == null
                || part.Option == (pose.Choices.GetValueOrDefault(part.Group) ?? costume.Choices.GetValueOrDefault(part.Group));

        return Parts.Where(IsShown).OrderBy(part => LayerOf(part, pose));
    }

    /// <summary>A part's layer in a pose: what is held nearest lies above all that is not.</summary>
    public int LayerOf(PuppetPart part, Pose pose)
    {
        for (Joint? at = part.Joint == null ? null : Joints[part.Joint]; at != null; at = at.Parent)
            if (pose.Nearest.Contains(at.Name))
                return part.Layer + Parts[^1].Layer + 1;
        return part.Layer;
    }

    /// <summary>How a pose places what hangs on a joint.</summary>
    public SKMatrix Place(string? joint, Pose pose)
    {
        SKMatrix matrix = SKMatrix.Identity;
        for (Joint? at = joint == null ? null : Joints[joint]; at != null; at = at.Parent)
        {
            if (!pose.Turns.TryGetValue(at.Name, out Turn turn))
                continue;
            SKMatrix own = SKMatrix.CreateTranslation(turn.X, turn.Y)
                .PreConcat(SKMatrix.CreateRotationDegrees(turn.Degrees, at.At.X, at.At.Y));
            matrix = own.PreConcat(matrix);
        }
        return matrix;
    }
}
