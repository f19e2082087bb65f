/*
 * Turns a posed and dressed puppet into a flat list of pieces that can later be faded and bent one
 * by one. Cut takes the parts shown without a face as pieces with no opacity keys, lets CutFeature
 * add those of the face groups, and sorts both by layer. When a piece is seen depends on the
 * values of Face, Blink and Mouth, for which PortraitPiece builds the keys. Touch areas, which
 * have no picture, come last. Pose, costume and face numbers are found once and shared by all
 * steps.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// Cuts a puppet into the pieces of its portrait: what it wears, every face it can make, lids and lips that move, and touch areas.
/// </summary>
internal sealed class PortraitCutter(Puppet puppet, Figure figure)
{
    private const string Lids = "shut";
    private const string HalfLids = "half";
    private const string Lips = "open";

    /// <summary>
    /// "half" counts as open, so a face with half-shut eyes still blinks, while one with "shut"
    /// eyes gets no blink pieces on top.
    /// </summary>
    private static readonly IReadOnlySet<string> openEyes = new HashSet<string> { "open", "wide", "down", "half", "side", "sad" };

    private readonly Pose pose = puppet.PoseOf(figure.Pose);
    private readonly string costume = puppet.CostumeOf(figure.Costume).Name;
    /// <summary>
    /// Sorted because PortraitPiece.Choose writes keys in the order it gets the numbers: 2 and 5
    /// give 1.51, 2.49, 4.51 and 5.49.
    /// </summary>
    private readonly int[] faces = [.. puppet.Faces.Select(face => face.Number).Order()];

    /// <summary>From back to front.</summary>
    internal IReadOnlyList<PortraitPiece> Cut()
    {
        var pieces = puppet.Shown(figure with { Face = Puppet.NoFace }).Select(part => Piece(part, part.Name, [])).ToList();
        foreach (var part in puppet.Parts.Where(IsOfFace))
            pieces.AddRange(CutFeature(part));
        // The sort is stable, so within a layer the body stays before the face. Touch areas have a
        // null Part and must stay out of it, as it asks for the part's layer.
        return [.. pieces.OrderBy(piece => puppet.LayerOf(piece.Part!, pose)), .. TouchAreas()];
    }

    /// <summary>
    /// A part without a costume of its own goes with any costume.
    /// </summary>
    private bool IsOfFace(PuppetPart part) =>
        puppet.FaceGroups.Contains(part.Group) && part.IsSeen(pose.Back) && (part.Costume ?? costume) == costume;

    private IEnumerable<PortraitPiece> CutFeature(PuppetPart part)
    {
        bool isEye = part.Group.StartsWith("eye_", StringComparison.Ordinal);
        bool isMouth = part.Group == "mouth";
        var seen = PortraitPiece.Choose(faces, number => ChoiceOf(number, part.Group) == part.Option);
        // A part that no face picks gets no piece here, but may still serve for blinking or
        // talking below.
        if (seen.Any(key => key.Opacity > 0))
        {
            var opacity = new Dictionary<string, (float, float)[]> { ["Face"] = seen };
            if (isEye && openEyes.Contains(part.Option!))
                opacity["Blink"] = PortraitPiece.Switch(.3f, false);
            if (isMouth)
                opacity["Mouth"] = PortraitPiece.Switch(.12f, false);
            yield return Piece(part, part.Name, opacity);
        }

        // The stages of a blink hand over at shared values: at .2 the face's own eye is seen, at
        // .5 the half lids, at .8 the shut ones. Change .3 or .7 in one place only and an eye
        // shows twice or not at all.
        var awake = PortraitPiece.Choose(faces, number => openEyes.Contains(ChoiceOf(number, part.Group) ?? ""));
        if (isEye && part.Option == HalfLids)
            yield return Piece(part, part.Group + "/blink-half", new() { ["Face"] = awake, ["Blink"] = PortraitPiece.Between(.3f, .7f) });
        if (isEye && part.Option == Lids)
            yield return Piece(part, part.Group + "/blink", new() { ["Face"] = awake, ["Blink"] = PortraitPiece.Switch(.7f, true) });
        // Without a Face key, so that one talking mouth serves all faces. It appears at .12, where
        // the resting mouth goes.
        if (isMouth && part.Option == Lips)
            yield return Piece(part, "mouth/talk", new() { ["Mouth"] = PortraitPiece.Switch(.12f, true) });
    }

    private string? ChoiceOf(int face, string group) => puppet.Faces.First(other => other.Number == face).Choices.GetValueOrDefault(group);

    /// <summary>
    /// "mouth/talk" becomes "mouth_talk", the name by which PortraitModeller finds the lips to
    /// open.
    /// </summary>
    private PortraitPiece Piece(PuppetPart part, string name, Dictionary<string, (float, float)[]> opacity) =>
        new(name.Replace('/', '_'), part.Group, part.Joint, part, AreaOf(part), opacity);

    private SKRect AreaOf(PuppetPart part) => puppet.Place(part.Joint, pose).MapRect(part.Area(costume));

    private IEnumerable<PortraitPiece> TouchAreas()
    {
        SKPoint At(string joint) => puppet.Place(joint, pose).MapPoint(puppet.Joints[joint].At);
        var (neck, hip) = (At("Head"), At("Spine"));
        // Joints at X 100 and 220 give 120 / 2 + 20 = 80 to each side of the hip.
        float half = MathF.Abs(At("ArmL").X - At("ArmR").X) / 2 + 20;
        var head = AreaOf(puppet.Parts.First(part => part.Name == "head"));
        float middle = (neck.Y + hip.Y) / 2;
        yield return Touch("D_REF_LEG", "Spine", new SKRect(hip.X - half, hip.Y, hip.X + half, puppet.Size.Height));
        yield return Touch("D_REF_BELLY", "Spine", new SKRect(hip.X - half, middle, hip.X + half, hip.Y));
        yield return Touch("D_REF_UPPER_BODY", "Spine", new SKRect(hip.X - half, neck.Y, hip.X + half, middle));
        // Ends 20 above the middle of the head, just where the face area begins, so the two do not
        // overlap.
        yield return Touch("D_REF_HEAD", "Head", new SKRect(head.Left - 30, head.Top - 70, head.Right + 30, head.MidY - 20));
        yield return Touch("D_REF_FACE", "Head", new SKRect(head.Left, head.MidY - 20, head.Right, head.Bottom));
        foreach (var (name, group) in new[] { ("D_REF_ARM_R1", "arm_r"), ("D_REF_ARM_L1", "arm_l"), ("D_REF_HAND_R", "hand_r"),
            ("D_REF_HAND_L", "hand_l") })
        {
            if (puppet.Shown(figure).FirstOrDefault(part => part.Group == group) is { } part)
                yield return Touch(name, part.Joint!, AreaOf(part));
        }
    }

    private static PortraitPiece Touch(string name, string joint, SKRect area) =>
        new(name, "touch", joint, null, area, new Dictionary<string, (float, float)[]>());
}
