using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace Paperlight.Packer;

/// <summary>What is said in stories, and how it sounds: each line that asks for a voice gets a melody of its own.</summary>
internal sealed partial class DialogueImporter : IImporter
{
    /// <summary>In the column of voices: this line has one.</summary>
    private const int OwnVoice = 1;

    private static readonly AssetName text = new("", nameof(TextAsset));

    public IReadOnlyList<string> Endings => ["/story_text"];

    public ImportCode Code => ImportCode.Sounds;

    public IEnumerable<Source> Split(Source source, Content content)
    {
        var voices = SpeechImporter.FindVoices(content);
        return source.Files.SelectMany(file => SplitFile(file, content, voices));
    }

    public IEnumerable<AssetName> Announce(Source source, Content content) => [text];

    public void Import(Source source, ImportContext context)
    {
        byte[] bytes = source.Content is Score melody ? SoundImporter.Play(melody).Write() : Encoding.UTF8.GetBytes(File.ReadAllText(source.File));
        context.Add(text, bytes);
    }

    /// <summary>The dialogue itself, and each voice in it.</summary>
    private static IEnumerable<Source> SplitFile(string file, Content content, Dictionary<int, SpeechVoice> voices)
    {
        var dialogue = new Source(content.PathOf(file, Path.GetExtension(file)), file);
        yield return dialogue;
        if (!int.TryParse(StoryId().Match(dialogue.Path).Groups[1].Value, out int story))
        {
            content.Errors.Add(file, 0, "dialogue is called \"story_text_\" and the number of its story");
            yield break;
        }

        foreach (var line in StoryText.Read(File.ReadAllText(file)).Where(static line => line is { voice: OwnVoice, talkid: < 0 }))
        {
            var voice = FindVoice(line, voices);
            string notes = Babble.Compose(line.message, voice.Leap);
            yield return new Source($"xor/dir/voice_story/{story:D9}/vc_story_{story:D9}_{line.key:D3}_m.sab", file)
            {
                Files = [],
                Text = voice.Describe(notes),
                Content = voice.Say(notes),
            };
        }
    }

    /// <summary>That of the figure or of its character. Whoever has neither gets a voice by name, and keeps it.</summary>
    private static SpeechVoice FindVoice(StoryText.Item line, Dictionary<int, SpeechVoice> voices)
    {
        if (voices.TryGetValue(line.charaid, out var known) || voices.TryGetValue(line.charaid / 1_000_000, out known))
            return known;
        uint chance = (uint)StableHash.Of(line.name);
        return new SpeechVoice { Tempo = 90 + chance % 50, Shift = (int)(chance / 50 % 20) - 14, Leap = 1 + (int)(chance / 1000 % 3) };
    }

    [GeneratedRegex(@"/story_text_(\d{9,10})(_\d\d)?$")]
    private static partial Regex StoryId();
}
