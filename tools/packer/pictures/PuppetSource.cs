/*
 * Turns a puppet's XML into a Puppet in one pass of dependent steps: Load parses the file, and
 * Read completes the costumes, then reads joints, colours, parts and at last whatever refers to
 * them by name. The steps share the dictionaries and lists of this reader, so their order matters.
 * Fail notes an error and lets reading go on with a stand-by value, so that one run tells of many
 * mistakes; Read then gives null instead of a puppet. Parts keep the XML and the colours, and are
 * drawn only when their sheets are asked for.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Xml.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Reads a puppet's source: colours, joints, parts, costumes, poses, faces and crops.</summary>
public sealed partial class PuppetSource
{
    public const string Extension = ".puppet.xml";

    private static readonly HashSet<string> Known =
        ["Colors", "Definitions", "Joint", "Part", "Costume", "Pose", "Face", "Crop", "Chain", "Ball"];

    private readonly string _path;
    private readonly XElement _root;
    private readonly SourceErrors _errors;
    private readonly Dictionary<string, Joint> _joints = [];
    /// <summary>
    /// By costume name, each with the puppet's common colours already merged in.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, string>> _colors = [];
    private readonly List<PuppetPart> _parts = [];
    /// <summary>
    /// Names of the bones of the chains read so far, to find doubles.
    /// </summary>
    private readonly HashSet<string> _bones = [];
    private readonly IReadOnlySet<string> _ids;
    /// <summary>
    /// Set by Fail and not cleared again; the values read are only put to use while it is unset.
    /// </summary>
    private bool _failed;

    private PuppetSource(string path, XElement root, SourceErrors errors)
    {
        (_path, _root, _errors) = (path, root, errors);
        _ids = SvgSource.Ids(root);
    }

    /// <summary>Reads a puppet, or tells the errors and gives none.</summary>
    public static Puppet? Load(string path, SourceErrors errors) =>
        SvgSource.Read(path, errors) is { } root ? new PuppetSource(path, root, errors).Read() : null;

    private Puppet? Read()
    {
        foreach (XElement element in _root.Elements().Where(element => !Known.Contains(element.Name.LocalName)))
            Fail(element, $"a puppet has no <{element.Name.LocalName}>");
        // Changes the XML itself, so it comes before the steps that read costumes. Going in
        // document order means that a model is complete before another costume copies it, and
        // likeness can pass through several costumes.
        foreach (XElement costume in _root.Elements("Costume"))
            Complete(costume);
        foreach (XElement joint in _root.Elements("Joint"))
            ReadJoint(joint, null);
        SKSize size = ReadSize();
        // Must come before the shapes are checked: CheckShapes does nothing while there are no
        // colours.
        ReadColors();
        CheckShapes(_root.Elements("Definitions"), null);
        foreach (XElement part in _root.Elements("Part"))
            ReadPart(part, null, size);
        foreach (XElement costume in _root.Elements("Costume"))
            foreach (XElement part in costume.Elements("Part"))
                ReadPart(part, (string?)costume.Attribute("name"), size);

        Costume[] costumes = [.. ReadChoices("Costume").Select(item => new Costume(item.Name, item.Choices))];
        // ReadChoices gives one item for each element in document order, so the two can be paired
        // by position. A face must have a number; the 0 only stands in after Numbers has reported
        // it.
        Face[] faces = [.. ReadChoices("Face").Zip(_root.Elements("Face"),
            (item, element) => new Face(item.Name, (int)(Numbers(element, "number", 1)?[0] ?? 0), item.Choices))];
        Pose[] poses = ReadPoses();
        Crop[] crops = ReadCrops();
        Chain[] chains = [.. _root.Elements("Chain").Select(ReadChain).OfType<Chain>()];
        Ball[] balls = [.. _root.Elements("Ball").Select(ReadBall).OfType<Ball>()];
        if (_failed)
            return null;
        float lift = (float?)_root.Attribute("lift") ?? 1;
        // The sort is stable: parts of one layer stay in the order they were read, those of the
        // puppet before those of its costumes.
        return new Puppet(Name(_root), size, lift, _joints, [.. _parts.OrderBy(part => part.Layer)], poses, costumes, faces, crops, chains,
            balls);
    }

    // One "like" another has its parts, choices and colours, but for what it says itself.
    private void Complete(XElement costume)
    {
        if (costume.Attribute("like") is not { } like)
            return;
        // Attributes of a costume are read as choices of parts later, and "like" would be taken
        // for a group.
        like.Remove();
        if (costume.ElementsBeforeSelf("Costume").FirstOrDefault(other => (string?)other.Attribute("name") == like.Value) is not { } model)
        {
            Fail(costume, $"no costume \"{like.Value}\" stands before this one");
            return;
        }
        // The copies go in front, so that the costume's own colours are read after the model's and
        // replace them. Elements that already have a parent are cloned when added, so the model
        // keeps its own.
        costume.AddFirst(model.Elements());
        costume.Add(model.Attributes().Where(choice => costume.Attribute(choice.Name) == null));
    }

    private SKSize ReadSize()
    {
        // The size of 1 by 1 only lets reading go on after the error.
        float[] size = Numbers(_root, "size", 2) ?? [1, 1];
        return new SKSize(size[0], size[1]);
    }

    private void ReadJoint(XElement element, Joint? parent)
    {
        // Without a place the joint is left out together with all joints inside it, so whatever
        // names one of those is reported too.
        if (Numbers(element, "at", 2) is not { } at)
            return;
        Joint joint = new(Name(element), parent, new SKPoint(at[0], at[1]));
        if (!_joints.TryAdd(joint.Name, joint))
            Fail(element, $"the joint \"{joint.Name}\" is there twice");
        foreach (XElement child in element.Elements("Joint"))
            ReadJoint(child, joint);
    }

    // A costume may give new values to the puppet's colours.
    private void ReadColors()
    {
        Dictionary<string, string> common = [];
        foreach (XAttribute color in _root.Elements("Colors").Attributes())
            common[color.Name.LocalName] = color.Value;
        foreach (XElement costume in _root.Elements("Costume"))
        {
            // A copy, so that what one costume changes does not reach the next.
            Dictionary<string, string> colors = new(common);
            foreach (XAttribute color in costume.Elements("Colors").Attributes())
                colors[color.Name.LocalName] = color.Value;
            _colors[Name(costume)] = colors;
        }
    }

    private void ReadPart(XElement element, string? costume, SKSize size)
    {
        // A part may do without a joint, but one that it names must exist.
        string? joint = (string?)element.Attribute("joint");
        if (joint != null && !_joints.ContainsKey(joint))
            Fail(element, $"there is no joint \"{joint}\"");
        if (!Enum.TryParse((string?)element.Attribute("side") ?? "front", true, out PartSide side))
            Fail(element, "side is front, back or both");
        CheckShapes([element], costume);
        // Holds the puppet's definitions as plain defs elements, cloned from the source, for the
        // drawing function below.
        XElement[] definitions = [.. _root.Elements("Definitions").Select(found => new XElement("defs", found.Elements()))];
        // The function runs when a costume's sheets are first asked for, long after this method
        // has returned. It looks the colours up by costume name then, so the name must be that of
        // a costume read here.
        _parts.Add(new PuppetPart(
            Name(element), joint, costume, side, (int)(Numbers(element, "layer", 1)?[0] ?? 0), (float?)element.Attribute("lift") ?? 1,
            name => PuppetPart.Draw(definitions, element, _colors[name], size)));
    }

    private void CheckShapes(IEnumerable<XElement> holders, string? costume)
    {
        // Shapes that belong to no costume are checked with the first colours at hand.
        if (_colors.Count > 0)
            SvgSource.Check(_path, holders.Descendants(), _ids, _colors.GetValueOrDefault(costume ?? "") ?? _colors.Values.First(),
                _errors);
    }

    /// <summary>Reads choices of parts; what one leaves open is as in the first of its kind.</summary>
    private List<(string Name, Dictionary<string, string> Choices)> ReadChoices(string kind)
    {
        List<(string Name, Dictionary<string, string> Choices)> read = [];
        foreach (XElement element in _root.Elements(kind))
        {
            // Starts from the first element, not from the one before. If the first has eyes="wide"
            // mouth="open" and the third only eyes="shut", the third gets eyes shut and mouth
            // open.
            Dictionary<string, string> choices = read.Count > 0 ? new(read[0].Choices) : [];
            foreach (XAttribute attribute in element.Attributes()
                .Where(attribute => attribute.Name.LocalName is not ("name" or "turn" or "back" or "nearest" or "number")))
            {
                string group = attribute.Name.LocalName;
                choices[group] = attribute.Value;
                // The value of NoFace needs no part of its own. Other values must match one:
                // mouth="open" asks for a part named "mouth/open".
                if (attribute.Value != Puppet.NoFace && !_parts.Exists(part => part.Group == group && part.Option == attribute.Value))
                    Fail(element, $"there is no part \"{group}/{attribute.Value}\"");
            }
            read.Add((Name(element), choices));
        }
        if (read.Count == 0)
            Fail(_root, $"a puppet needs a <{kind}>");
        return read;
    }

    private Pose[] ReadPoses()
    {
        List<Pose> poses = [];
        foreach ((XElement element, (string name, Dictionary<string, string> choices)) in _root.Elements("Pose").Zip(ReadChoices("Pose")))
            poses.Add(new Pose(name, (bool?)element.Attribute("back") ?? false, ReadTurns(element), choices, ReadNearest(element)));
        return [.. poses];
    }

    private HashSet<string> ReadNearest(XElement element)
    {
        HashSet<string> joints = [.. ((string?)element.Attribute("nearest") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)];
        foreach (string joint in joints.Where(joint => !_joints.ContainsKey(joint)))
            Fail(element, $"there is no joint \"{joint}\"");
        return joints;
    }

    // "joint degrees [x y], joint degrees [x y]"
    private Dictionary<string, Turn> ReadTurns(XElement element)
    {
        // "arm 30, head -10 4 2" gives arm a turn of 30 degrees with no move, and head one of -10
        // degrees with a move of 4 and 2. Naming a joint again replaces its earlier turn.
        Dictionary<string, Turn> turns = [];
        foreach (string turn in ((string?)element.Attribute("turn") ?? "").Split(
            ',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            // Blank entries are dropped above, so there is at least one word.
            string[] words = turn.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            float[] numbers = [.. words.Skip(1)
                .Select(word => float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : float.NaN)];
            if (!_joints.ContainsKey(words[0]))
                Fail(element, $"there is no joint \"{words[0]}\"");
            else if (numbers.Length is not (1 or 3) || numbers.Any(float.IsNaN))
                Fail(element, $"\"{turn}\" must be a joint, its degrees and perhaps how far it moves");
            else
                turns[words[0]] = new Turn(numbers[0], numbers.ElementAtOrDefault(1), numbers.ElementAtOrDefault(2));
        }
        return turns;
    }

    private Crop[] ReadCrops()
    {
        List<Crop> crops = [];
        foreach (XElement element in _root.Elements("Crop"))
        {
            float[] rect = Numbers(element, "rect", 4) ?? [0, 0, 1, 1];
            string? within = (string?)element.Attribute("within");
            // Only crops already read count, so one that is named before it stands in the source
            // is reported.
            if (within != null && !crops.Exists(crop => crop.Name == within))
                Fail(element, $"no crop \"{within}\" stands before this one");
            crops.Add(
                new Crop(Name(element), SKRect.Create(rect[0], rect[1], rect[2], rect[3]), within,
                    (string?)element.Attribute("only") == "face"));
        }
        if (crops.Count == 0)
            Fail(_root, "a puppet needs a <Crop>");
        return [.. crops];
    }

    private string Name(XElement element)
    {
        // Gives an empty name after the error, so that callers need no null check.
        string name = (string?)element.Attribute("name") ?? "";
        if (name.Length == 0)
            Fail(element, $"<{element.Name.LocalName}> needs a name");
        return name;
    }

    private float[]? Numbers(XElement element, string attribute, int count)
    {
        // A missing attribute reads as no numbers and is reported like a wrong count. Callers with
        // an optional attribute must test for it themselves.
        float[] numbers = ReadNumbers((string?)element.Attribute(attribute) ?? "");
        if (numbers.Length == count && !numbers.Any(float.IsNaN))
            return numbers;
        Fail(element, $"<{element.Name.LocalName}> needs {attribute} with {count} number{(count == 1 ? "" : "s")}");
        return null;
    }

    /// <summary>
    /// A word that is no number becomes NaN instead of vanishing, so the count stays true and
    /// callers can reject it. Commas only separate: "1,5" is 1 and 5, while "1.5" is one number
    /// whatever the machine's language.
    /// </summary>
    private static float[] ReadNumbers(string text) =>
    [
        .. text.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries)
            .Select(word => float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : float.NaN),
    ];

    /// <summary>
    /// Does not throw, so callers must go on with a usable value or return.
    /// </summary>
    private void Fail(XElement element, string message)
    {
        _failed = true;
        _errors.Add(_path, element, message);
    }
}
