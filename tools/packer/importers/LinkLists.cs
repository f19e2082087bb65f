using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Engine;
using Quarn;

namespace Paperlight.Packer;

/// <summary>
/// Lists of links that fill themselves. Their root's attribute "fill" names folders, the first of which comes first; the list's class tells
/// by the names of the files in them what belongs to which link. What is written in the list itself stays.
/// </summary>
internal static class LinkLists
{
    private const string Fill = "fill";

    /// <summary>The files that a list chooses from, without their endings, or null when it is written by hand.</summary>
    internal static IReadOnlyList<string[]>? FindFiles(XElement root, Content content)
    {
        if (root.Attribute(Fill) is not { } folders || TypeRegistry.TryCreate<DataAsset>(root.Name.LocalName) is not ILinkList list)
            return null;
        string ending = list.GetFileExtension();
        return [.. folders.Value.Split(';').Select(folder => FilesIn(Path.Combine(content.Folder, folder), ending, content))];
    }

    /// <summary>
    /// Adds the links that are not written. One that is meant for a file comes before one for which the file only stands in.
    /// </summary>
    internal static TemplateSource Complete(TemplateSource source, string name, Content content)
    {
        if (FindFiles(source.Root, content) is not { } folders)
            return source;
        foreach (string folder in source.Root.Attribute(Fill)!.Value.Split(';'))
        {
            if (!Directory.Exists(Path.Combine(content.Folder, folder)))
                throw new InvalidDataException($"there is no folder \"{folder}\" to fill the list from");
        }

        var list = (DataAsset)TypeRegistry.TryCreate<DataAsset>(source.Root.Name.LocalName)!;
        list.Name = name;
        var root = new XElement(source.Root);
        foreach (var field in root.Attributes().Where(static attribute => attribute.Name != Fill))
            list.GetType().GetField(field.Name.LocalName)?.SetValue(list, field.Value == "true");
        root.Attribute(Fill)!.Remove();
        var links = (ILinkList)list;
        foreach (string link in links.GetLinkNameList() ?? [])
        {
            if (root.Elements("linkInfos").Any(info => info.Attribute("name")?.Value == link))
                continue;
            string? file = Choose(isSetAlready: true) ?? Choose(isSetAlready: false);
            if (file is not null)
                root.Add(new XElement("linkInfos", new XAttribute("name", link), new XAttribute("data", file)));

            string? Choose(bool isSetAlready) => folders.SelectMany(static files => files)
                .FirstOrDefault(path => links.CheckAutoSettingFile(path[(path.LastIndexOf('/') + 1)..], link, isSetAlready));
        }

        return source with { Root = root };
    }

    private static string[] FilesIn(string folder, string ending, Content content) => Directory.Exists(folder)
        ? [.. from file in Directory.EnumerateFiles(folder).Order(StringComparer.Ordinal)
              let place = Path.GetFileName(file).IndexOf('.', StringComparison.Ordinal)
              where place > 0 && Path.GetFileName(file)[place..].StartsWith(ending, StringComparison.Ordinal)
              select content.PathOf(file, Path.GetFileName(file)[place..])]
        : [];
}
