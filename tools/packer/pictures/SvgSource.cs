/*
 * Loads drawings as XML and reports their faults to SourceErrors instead of stopping at the first.
 * SvgPicture.Load calls Read, then hands all descendants and the result of Ids to Check, before it
 * removes the shapes that a change hides, so hidden variants are checked too. Copy serves shapes
 * embedded in other documents and fills in the named colours whose absence Check reports.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Reads drawings and says what in them would be drawn wrongly or differently from machine to machine.</summary>
internal static partial class SvgSource
{
    public static readonly XNamespace Namespace = "http://www.w3.org/2000/svg";

    private static readonly Dictionary<string, string> Refused = new()
    {
        ["text"] = "letters depend on the fonts of the machine: turn them into paths",
        ["filter"] = "shadows are drawn by the packer: mark the group with data-lift",
        ["image"] = "a drawing holds shapes only",
        ["foreignObject"] = "a drawing holds shapes only",
    };

    /// <summary>
    /// Gives null only after adding an error, so callers need not report again. Exceptions other
    /// than XmlException and IOException pass through.
    /// </summary>
    public static XElement? Read(string path, SourceErrors errors)
    {
        try
        {
            // Without SetLineInfo the elements would carry no line numbers, and later errors could
            // name only the file.
            return XDocument.Load(path, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException error)
        {
            errors.Add(path, error.LineNumber, error.Message);
        }
        catch (IOException error)
        {
            errors.Add(path, 0, error.Message);
        }
        return null;
    }

    /// <summary>Copies shapes that were written inside another document into the namespace of drawings, with colours filled in.</summary>
    public static XElement Copy(XElement element, IReadOnlyDictionary<string, string> colors)
    {
        // Namespace declarations are dropped, since an old default one would contradict the new
        // element name when written out. The copy has no line information, so errors found on it
        // would show no line.
        XElement copy = new(Namespace + element.Name.LocalName,
            element.Attributes().Where(attribute => !attribute.IsNamespaceDeclaration)
                .Select(attribute => new XAttribute(attribute.Name, Fill(attribute.Value, colors))));
        // Keeps elements and text and leaves out comments and processing instructions. Colours are
        // filled into attributes only, not into text.
        copy.Add(element.Nodes().Where(node => node is XElement or XText)
            .Select(node => node is XElement child ? (XNode)Copy(child, colors) : node));
        return copy;
    }

    /// <summary>
    /// A name missing from the table stays as written: with ink as #222, "$ink" becomes "#222"
    /// while "$sky" remains "$sky".
    /// </summary>
    private static string Fill(string value, IReadOnlyDictionary<string, string> colors) =>
        value.Contains('$') ? ColorNames().Replace(value, match => colors.GetValueOrDefault(match.Groups[1].Value, match.Value)) : value;

    /// <summary>
    /// Looks at the given elements but not at their children, so a caller passes descendants as
    /// well. The ids must come from the whole document, or references to elements outside the
    /// shapes would be reported.
    /// </summary>
    public static void Check(
        string path, IEnumerable<XElement> shapes, IReadOnlySet<string> ids, IReadOnlyDictionary<string, string> colors,
        SourceErrors errors)
    {
        foreach (XElement element in shapes)
        {
            if (Refused.TryGetValue(element.Name.LocalName, out string? reason))
                errors.Add(path, element, $"<{element.Name.LocalName}> is not drawn: {reason}");
            if (element.Name.LocalName == "path")
                CheckOutline(path, element, errors);
            foreach (XAttribute attribute in element.Attributes())
                CheckNames(path, element, attribute, ids, colors, errors);
        }
    }

    private static void CheckOutline(string path, XElement element, SourceErrors errors)
    {
        string outline = (string?)element.Attribute("d") ?? "";
        using SKPath? parsed = SKPath.ParseSvgPathData(outline);
        // A missing or blank outline is refused whether or not the parser accepts it.
        if (parsed == null || outline.Trim().Length == 0)
            errors.Add(path, element, $"the outline \"{Shorten(outline)}\" cannot be read");
    }

    private static void CheckNames(
        string path, XElement element, XAttribute attribute, IReadOnlySet<string> ids, IReadOnlyDictionary<string, string> colors,
        SourceErrors errors)
    {
        foreach (Match match in ColorNames().Matches(attribute.Value))
            if (!colors.ContainsKey(match.Groups[1].Value))
                errors.Add(path, element, $"no colour is named \"{match.Groups[1].Value}\"");
        // Comparing the local name covers xlink:href too. An href must start with "#" to count as
        // a reference, while other attributes are searched for url(#id).
        Match reference = attribute.Name.LocalName == "href" ? Hashes().Match(attribute.Value) : Addresses().Match(attribute.Value);
        if (reference.Success && !ids.Contains(reference.Groups[1].Value))
            errors.Add(path, element, $"nothing has the id \"{reference.Groups[1].Value}\"");
    }

    /// <summary>
    /// Leaves out an id on the root itself, because Descendants starts below it.
    /// </summary>
    public static IReadOnlySet<string> Ids(XElement root) =>
        root.Descendants().Select(element => (string?)element.Attribute("id")).OfType<string>().ToHashSet();

    private static string Shorten(string text) => text.Length > 40 ? text[..40] + "…" : text;

    /// <summary>
    /// Hyphens belong to a name, so "$ink-dark" is one colour and not "$ink" with a tail.
    /// </summary>
    [GeneratedRegex(@"\$([A-Za-z][\w-]*)")]
    private static partial Regex ColorNames();

    [GeneratedRegex(@"^#(.+)$")]
    private static partial Regex Hashes();

    [GeneratedRegex(@"url\(#([^)]+)\)")]
    private static partial Regex Addresses();
}
