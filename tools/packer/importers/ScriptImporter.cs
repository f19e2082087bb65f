/*
 * Adds story scripts as UTF-8 text after checking them against their dialogue. Split goes through
 * the whole group of files first and notes the assets that scripts and dialogues name, then makes
 * one source for each file. Import reads both texts again and refuses each fault with its line.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Engine;

namespace Paperlight.Packer;

/// <summary>All scripts of stories. One that would stop while it plays is refused.</summary>
internal sealed class ScriptImporter : IImporter
{
    private static readonly AssetName script = new("", nameof(TextAsset));

    public IReadOnlyList<string> Endings => ["/story_script"];

    public ImportCode Code => ImportCode.Game;

    public IEnumerable<Source> Split(Source source, Content content)
    {
        foreach (string file in source.Files)
        {
            string script = File.ReadAllText(file);
            foreach (var (name, line) in ScriptCheck.FindNames(script).Concat(ScriptCheck.FindFaces(script)))
                content.NamedAssets.Add((name, file, line));
            string dialogue = DialogueOf(file);
            foreach (var said in StoryText.Read(File.Exists(dialogue) ? File.ReadAllText(dialogue) : ""))
            {
                // A line counts when it has a character and a face above 1: character 5 with face
                // 1 notes nothing.
                if (said is { charaid: > 0, facial: > 1 })
                    content.NamedAssets.Add((LoadSupportUtility.GetBustUpImageName(said.charaid, said.facial), dialogue, said.Line));
            }
        }

        // Returned as a query instead of yielded, so that the loop above runs as soon as Split is
        // called.
        return source.Files.Select(file => new Source(content.PathOf(file, Path.GetExtension(file)), file));
    }

    public IEnumerable<AssetName> Announce(Source source, Content content) => [script];

    public void Import(Source source, ImportContext context)
    {
        string text = File.ReadAllText(source.File);
        foreach (var (line, message) in ScriptCheck.FindFaults(text, ReadDialogue(source, context)))
            context.Refuse(line, message);
        context.Add(script, Encoding.UTF8.GetBytes(text));
    }

    private static string DialogueOf(string script) => script.Replace("story_script", "story_text");

    private static string ReadDialogue(Source source, ImportContext context)
    {
        string file = DialogueOf(source.File);
        if (!File.Exists(file))
            return "";
        // The dialogue decides which faults are found, so the script depends on it too.
        context.DependsOn(file);
        return File.ReadAllText(file);
    }
}
