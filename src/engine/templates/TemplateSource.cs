using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>A template or data asset as it is written, before anything in it was looked up.</summary>
public sealed record TemplateSource(string File, XElement Root)
{
    /// <summary>What other files add to the fields of a data asset. Each has the same root.</summary>
    public IReadOnlyList<TemplateSource> Parts { get; init; } = [];

    /// <summary>Reads a file, or a folder of files that are one data asset together, in the order of their names.</summary>
    public static TemplateSource Read(string path)
    {
        if (!Directory.Exists(path))
            return Parse(path, System.IO.File.ReadAllText(path));
        var parts = Directory.GetFiles(path, "*.xml").Order(StringComparer.Ordinal).Select(Read).ToArray();
        if (parts.Length == 0)
            throw new TemplateException([$"{path}(1): there is no .xml file in this folder"]);
        if (Array.Find(parts, part => part.Root.Name != parts[0].Root.Name) is { } other)
            throw new TemplateException(
                [$"{other.File}(1): the root must be a {parts[0].Root.Name}, as in {Path.GetFileName(parts[0].File)}"]);
        return parts[0] with { Parts = parts[1..] };
    }

    /// <summary>Reads XML. A malformed text is a <see cref="TemplateException"/> that names the line.</summary>
    public static TemplateSource Parse(string file, string xml)
    {
        try
        {
            using var text = new StringReader(xml);
            using var reader = XmlReader.Create(text, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null });
            return new TemplateSource(file, XDocument.Load(reader, LoadOptions.SetLineInfo).Root!);
        }
        catch (XmlException error)
        {
            throw new TemplateException([$"{file}({Math.Max(1, error.LineNumber)}): {error.Message}"]);
        }
    }
}
