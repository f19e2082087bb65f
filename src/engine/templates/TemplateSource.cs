using System;
using System.IO;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>A template as it is written, before anything in it was looked up.</summary>
public sealed record TemplateSource(string File, XElement Root)
{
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
