/*
 * Writes the checked nodes into a compact byte form in which texts and asset paths are replaced by
 * numbers. The body is written first, and the tables of texts and assets fill up on the way.
 * Finish then empties the stream and writes the tables followed by the saved body. A tree takes
 * two passes, WriteObject for the objects and WriteComponents for the fields, which must visit the
 * nodes in the same order. An instance serves for one template, since its tables are not cleared.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>
/// Packs a compiled template: the texts, the asset paths, the tree with its classes, and then the fields of every
/// component in the same order.
/// </summary>
internal sealed class TemplateWriter
{
    /// <summary>
    /// Comes first in the packed bytes, before the table of texts.
    /// </summary>
    internal const uint Mark = 0x31_4c_50_54;

    private readonly MemoryStream stream = new();
    private readonly BinaryWriter writer;
    /// <summary>
    /// Numbers run from 0 without gaps in the order of first use, so a number is also the position
    /// in the written table.
    /// </summary>
    private readonly Dictionary<string, int> texts = new(StringComparer.Ordinal);
    /// <summary>
    /// The key is path and type together, so one path wanted as two types takes two entries that
    /// share one text.
    /// </summary>
    private readonly Dictionary<AssetLink, int> assets = new();
    private readonly HashSet<Type> classes = new();

    internal TemplateWriter()
    {
        writer = new BinaryWriter(stream, Encoding.UTF8);
    }

    internal PackedTemplate WriteData(ValueNode data)
    {
        WriteText(data.Type.Name);
        WriteFields(data);
        return Finish(data.Type);
    }

    internal PackedTemplate WriteTree(ObjectNode root, Action<SourceText, string, string> report)
    {
        WriteText("");
        // All objects and class names come before the first field, because a field can link to an
        // object anywhere in the tree.
        WriteObject(root, report);
        WriteComponents(root);
        return Finish(typeof(SceneObject));
    }

    private static ObjectPlace PlaceOf(ObjectNode node, Action<SourceText, string, string> report)
    {
        var place = new ObjectPlace();
        // An object fills its parent until something is said about its size or place.
        bool fills = !node.Attributes.ContainsKey("at") && !node.Attributes.ContainsKey("size");
        // This is only the starting point, and an "anchor" replaces it. An object with just a
        // "margin" starts out stretched, one with a "size" starts out centered.
        place.SetAnchor(fills ? "stretch" : "center");
        Read("anchor", (ref ObjectPlace to, string text) => to.SetAnchor(text));
        Read("rect", SetRect);
        Read("pivot", (ref ObjectPlace to, string text) => to.SetPivot(text));
        Read("size", (ref ObjectPlace to, string text) => to.SetSize(text));
        Read("at", (ref ObjectPlace to, string text) => to.SetPosition(text));
        Read("margin", (ref ObjectPlace to, string text) => to.SetMargin(text));
        Read("scale", (ref ObjectPlace to, string text) => to.SetScale(text));
        Read("turn", (ref ObjectPlace to, string text) => to.Rotation = ValueText.ReadRotation(text));
        return place;

        // A value that cannot be read is reported at its own line, and the remaining attributes
        // are still tried.
        void Read(string name, Setter set)
        {
            if (!node.Attributes.TryGetValue(name, out var text))
                return;
            try
            {
                set(ref place, text.Text);
            }
            catch (FormatException)
            {
                report(text, $"{node.Name}.{name}", $"\"{text.Text}\" is no {name}");
            }
        }
    }

    private static void SetRect(ref ObjectPlace to, string text)
    {
        // The text "none" changes nothing here, since IsPlain has already used it to keep the
        // object from being a rectangle. Other texts end up as a fault through the catch in
        // PlaceOf.
        if (text == "stretch")
            to.SetAnchor(text);
        else if (text != "none")
            throw new FormatException();
    }

    private PackedTemplate Finish(Type type)
    {
        writer.Flush();
        var body = stream.ToArray();
        var assetList = assets.OrderBy(static entry => entry.Value).Select(static entry => entry.Key).ToArray();
        // The paths need their numbers before the table of texts is written. Numbered later, in
        // the loop below, a new path would point past the end of the table.
        foreach (var asset in assetList)
            TextNumber(asset.Path);

        // Shortening the stream also moves its position back to the start, so the same writer can
        // be used again.
        stream.SetLength(0);
        writer.Write(Mark);
        writer.Write7BitEncodedInt(texts.Count);
        foreach (var text in texts.OrderBy(static entry => entry.Value))
            writer.Write(text.Key);
        writer.Write7BitEncodedInt(assetList.Length);
        // Only the number of the path is written. The type an asset is wanted as goes along in the
        // PackedTemplate, not in the bytes.
        foreach (var asset in assetList)
            WriteText(asset.Path);
        writer.Write(body);
        writer.Flush();
        return new PackedTemplate(stream.ToArray(), type, assetList, classes);
    }

    private void WriteObject(ObjectNode node, Action<SourceText, string, string> report)
    {
        WriteText(node.Name);
        writer.Write(ReadSwitch(node, report));
        writer.Write7BitEncodedInt(ReadLayer(node, report));
        writer.Write(node.IsRect);
        WritePlace(PlaceOf(node, report), node.IsRect);
        writer.Write7BitEncodedInt(node.Components.Count);
        foreach (var component in node.Components)
            WriteText(component.Type.Name);
        writer.Write7BitEncodedInt(node.Children.Count);
        // Parent first, then the children in order, is also how Settle counts. The position in the
        // stream is therefore the object's Index, and no number has to be written.
        foreach (var child in node.Children)
            WriteObject(child, report);
    }

    private static bool ReadSwitch(ObjectNode node, Action<SourceText, string, string> report)
    {
        if (!node.Attributes.TryGetValue("active", out var text) || text.Text == "true")
            return true;
        if (text.Text != "false")
            report(text, $"{node.Name}.active", $"\"{text.Text}\" is neither true nor false");
        return false;
    }

    /// <summary>The layer that is written here or, failing that, above.</summary>
    private static int ReadLayer(ObjectNode node, Action<SourceText, string, string> report)
    {
        // The nearest object with a layer decides, starting with this one. NumberStyles.None
        // allows digits only, so "-1" and " 3" are refused like 32.
        for (var at = node; at is not null; at = at.Parent)
        {
            if (!at.Attributes.TryGetValue("layer", out var text))
                continue;
            if (int.TryParse(text.Text, NumberStyles.None, CultureInfo.InvariantCulture, out int layer) && layer < 32)
                return layer;
            report(text, $"{at.Name}.layer", $"\"{text.Text}\" is no layer from 0 to 31");
            return 0;
        }

        return 0;
    }

    private void WritePlace(in ObjectPlace place, bool isRect)
    {
        WriteVector(place.Position);
        WriteFloats(FloatValues.Take(place.Rotation)!);
        WriteVector(place.Scale);
        // Eight more floats follow for a rectangle. No length is written, so a reader has to go by
        // the IsRect flag that WriteObject puts before the place.
        if (!isRect)
            return;
        WriteFloats([place.AnchorMin.X, place.AnchorMin.Y, place.AnchorMax.X, place.AnchorMax.Y]);
        WriteFloats([place.Pivot.X, place.Pivot.Y, place.Size.X, place.Size.Y]);
    }

    private void WriteVector(Vector3 vector) => WriteFloats([vector.X, vector.Y, vector.Z]);

    private void WriteFloats(ReadOnlySpan<float> numbers)
    {
        foreach (float number in numbers)
            writer.Write(number);
    }

    private void WriteComponents(ObjectNode node)
    {
        foreach (var component in node.Components)
            WriteFields(component);
        foreach (var child in node.Children)
            WriteComponents(child);
    }

    private void WriteFields(ValueNode node)
    {
        // Nested records pass through here too, so their classes are gathered along with those of
        // the components.
        classes.Add(node.Type);
        writer.Write7BitEncodedInt(node.Fields.Count);
        foreach (var (field, value) in node.Fields)
        {
            WriteText(field.Name);
            WriteValue(value, field.Type);
        }
    }

    private void WriteValue(object? value, Type declared)
    {
        // Each value starts with a tag that tells how to read on. The default is reached by what
        // the cases above leave over, so a new kind of value needs its case before it or must
        // convert to an integer.
        switch (value)
        {
            case null: WriteTag(ValueTag.Null); break;
            case bool flag: WriteTag(flag ? ValueTag.True : ValueTag.False); break;
            case float number: WriteTag(ValueTag.Float); writer.Write(number); break;
            case double number: WriteTag(ValueTag.Double); writer.Write(number); break;
            case string text: WriteTag(ValueTag.Text); WriteText(text); break;
            case Wire wire: WriteWire(wire); break;
            case ValueNode record:
                WriteTag(ValueTag.Record);
                // A class name is written only where it differs from the declared type, as with a
                // subclass chosen by "class".
                WriteText(record.Type == declared ? "" : record.Type.Name);
                WriteFields(record);
                break;
            case List<object?> list:
                WriteTag(ValueTag.List);
                writer.Write7BitEncodedInt(list.Count);
                foreach (var element in list)
                    WriteValue(element, AuthoredKinds.ElementOf(declared)!);
                break;
            case var vector when FloatValues.Take(vector) is { } numbers:
                WriteTag(ValueTag.Floats);
                writer.Write((byte)numbers.Length);
                WriteFloats(numbers);
                break;
            default:
                WriteTag(ValueTag.Integer);
                // Small numbers are short: 300 takes two bytes. A negative one takes ten.
                writer.Write7BitEncodedInt64(ToInteger(value));
                break;
        }
    }

    /// <summary>
    /// A ulong keeps its bits and may come out negative, where Convert would throw on a large one.
    /// A color has red in the lowest byte, so red 1 and green 2 with nothing else give 1 + 512 =
    /// 513.
    /// </summary>
    private static long ToInteger(object value) => value switch
    {
        ulong large => unchecked((long)large),
        Color32 color => color.R | (long)color.G << 8 | (long)color.B << 16 | (long)color.A << 24,
        _ => Convert.ToInt64(value, CultureInfo.InvariantCulture),
    };

    private void WriteWire(Wire wire)
    {
        if (wire.Target is not null)
        {
            WriteTag(ValueTag.Link);
            writer.Write7BitEncodedInt(wire.Target.Index);
            // Shifted by one so that it is not negative: 0 is the object itself, 1 its transform
            // and 2 the first component in its list.
            writer.Write7BitEncodedInt(wire.Component + 1);
            return;
        }

        // A wire without a target has passed the hasAsset check in Connect, as Compile does not
        // write when there are faults.
        var link = new AssetLink(wire.Path.Text, wire.AssetType);
        if (!assets.TryGetValue(link, out int number))
            assets[link] = number = assets.Count;
        WriteTag(ValueTag.Asset);
        writer.Write7BitEncodedInt(number);
    }

    private void WriteTag(ValueTag tag) => writer.Write((byte)tag);

    private void WriteText(string text) => writer.Write7BitEncodedInt(TextNumber(text));

    /// <summary>
    /// Count is read before the text is added, so the first text gets 0. Writing "a", "b", "a"
    /// gives 0, 1, 0.
    /// </summary>
    private int TextNumber(string text)
    {
        if (!texts.TryGetValue(text, out int number))
            texts[text] = number = texts.Count;
        return number;
    }

    /// <summary>
    /// The place is passed by reference so that a setter changes the one PlaceOf is building.
    /// </summary>
    private delegate void Setter(ref ObjectPlace place, string text);
}
