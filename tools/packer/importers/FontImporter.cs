/*
 * Packs a font from a font file, or from an XML file that names fonts to look for on this system.
 * Split has to run first: it reads the XML into the source's Content, and Announce and Import tell
 * the two cases apart by that alone. XML with any other root than that of InstalledFont is passed
 * on as a template.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Paperlight.Packer;

/// <summary>Fonts: a file, or one that is installed where the content is packed.</summary>
internal sealed class FontImporter : IImporter
{
    public IReadOnlyList<string> Endings => [".ttf", ".otf", ".font.xml"];

    /// <summary>
    /// The stamp of the font that was found goes into the source's text, so another font or edition
    /// makes the source differ even though its file is the same.
    /// </summary>
    public IEnumerable<Source> Split(Source source, Content content) =>
        [IsFile(source) || content.ReadXml(source.File) is not { } xml
            ? source : source with { Content = xml, Text = FindInstalled(xml)?.Stamp ?? "" }];

    /// <summary>
    /// Must choose the same type name as Import: Font for files and installed fonts, otherwise the
    /// name of the XML's root.
    /// </summary>
    public IEnumerable<AssetName> Announce(Source source, Content content) =>
        [new("", source.Content is TemplateSource xml && FindInstalled(xml) is null ? xml.Root.Name.LocalName : nameof(Font))];

    public void Import(Source source, ImportContext context)
    {
        var font = new AssetName("", nameof(Font));
        if (source.Content is not TemplateSource xml)
            context.Add(font, System.IO.File.ReadAllBytes(source.File));
        else if (FindInstalled(xml) is not { } installed)
            context.AddTemplate(new AssetName("", xml.Root.Name.LocalName), xml);
        else if (installed.Read() is { } file)
            context.Add(font, file);
        else
            context.Refuse(1, installed.ExplainMissing());
    }

    private static bool IsFile(Source source) => !source.File.EndsWith(".xml", StringComparison.Ordinal);

    private static InstalledFont? FindInstalled(TemplateSource xml) =>
        xml.Root.Name.LocalName == InstalledFont.Element ? new InstalledFont(xml.Root) : null;
}
