using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using Paperlight.Tests.MasterData;

namespace Paperlight.Tests.Shell;

/// <summary>Reads page data and templates as they are written, with every picture the same.</summary>
internal sealed class Screens
{
    private static readonly string[] sourceEndings = [".svg", ".xml", ".mat.xml", ".data.xml"];

    private readonly string content = Repository.Find("content");
    private readonly Dictionary<string, SceneObject?> templates = new();
    private readonly Sprite picture = new(Texture.White);
    private readonly Material paint = new((Shader?)null);
    private readonly HashSet<string> drawn;

    /// <summary>Most pictures are files; others are drawn while the content is packed, from lists that begin with their paths.</summary>
    public Screens() =>
        drawn =
            [.. Directory.GetFiles($"{content}/pictures", "*.csv").SelectMany(File.ReadLines).Select(static line => line.Split(',')[0])];

    public T Load<T>(string path) where T : EngineObject
    {
        string folder = $"{content}/{path}";
        // A folder of that name is read as a whole; otherwise the path means a single XML file.
        var source = TemplateSource.Read(Directory.Exists(folder) ? folder : folder + ".xml");
        var packed = new TemplateCompiler(FindTemplate, HasAsset).Compile(source);
        return (T)TemplateLoader.Load(path, packed.Bytes, link => link.Type == typeof(Sprite) ? picture
            : link.Type == typeof(Material) ? paint
            : link.Type == typeof(SceneObject) ? GetTemplate(Path.GetFileName(link.Path))
            : null);
    }

    /// <summary>The template of a page; null when there is none.</summary>
    public SceneObject? GetTemplate(string name)
    {
        string path = "xor/one/ui_prefab/" + name.ToLowerInvariant();
        // Null is kept too, so a missing template is looked for once. Callers share the object
        // returned and should instantiate it before changing it.
        if (!templates.TryGetValue(path, out var template))
            templates[path] = template = File.Exists($"{content}/{path}.xml") ? Load<SceneObject>(path) : null;
        return template;
    }

    private TemplateSource? FindTemplate(string name)
    {
        // A bare name is looked up under templates/, one with a slash from the content folder
        // itself.
        string file = $"{content}/{(name.Contains('/') ? "" : "templates/")}{name}.xml";
        return File.Exists(file) ? TemplateSource.Parse(file, File.ReadAllText(file)) : null;
    }

    private bool HasAsset(string path, Type type)
    {
        int name = path.LastIndexOf('/');
        // A picture may also be part of an atlas: a/b/c is then found as a/b.atlas/c.svg.
        return drawn.Contains(path) || sourceEndings.Any(ending => File.Exists($"{content}/{path}{ending}"))
            || File.Exists($"{content}/{path[..name]}.atlas/{path[(name + 1)..]}.svg");
    }
}
