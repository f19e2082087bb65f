using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Engine;

namespace Paperlight.Packer;

/// <summary>What is said in stories, and how it sounds: each line that asks for a voice gets a melody of its own.</summary>
internal sealed partial class DialogueImporter : SpeechTextImporter
{
    /// <summary>In the column of voices: this line has one.</summary>
    private const int OwnVoice = 1;

    public override IReadOnlyList<string> Endings => ["/story_text"];

    protected override IEnumerable<Source> FindVoices(string file, Content content, Dictionary<int, SpeechVoice> voices)
    {
        if (!int.TryParse(StoryId().Match(Path.GetFileNameWithoutExtension(file)).Groups[1].Value, out int story))
        {
            content.Errors.Add(file, 0, "dialogue is called \"story_text_\" and the number of its story");
            yield break;
        }

        foreach (var line in StoryText.Read(File.ReadAllText(file)).Where(static line => line is { voice: OwnVoice, talkid: < 0 }))
        {
            var voice = FindVoice(line, voices);
            // Letters, notices, and the parts of a play.
            if (line.message is ['“', .., '”'])
                voice = voice.Reading;
            yield return Speak($"xor/dir/voice_story/{story:D9}/vc_story_{story:D9}_{line.key:D3}_m.sab", file, voice,
                Babble.Compose(line.message, voice.Leap, voice.Tempo));
        }
    }

    /// <summary>That of the figure or of its character. Whoever has neither gets a voice by name, and keeps it.</summary>
    private static SpeechVoice FindVoice(StoryText.Item line, Dictionary<int, SpeechVoice> voices)
    {
        if (voices.TryGetValue(line.charaid, out var known) || voices.TryGetValue(line.charaid / 1_000_000, out known))
            return known;
        uint chance = (uint)StableHash.Of(line.name);
        return new SpeechVoice
        {
            Tempo = 90 + chance % 50, Shift = (int)(chance / 50 % 20) - 14, Leap = 1 + (int)(chance / 1000 % 3),
            Throat = 0.8 + 0.1 * (chance / 3000 % 5),
        };
    }

    [GeneratedRegex(@"^story_text_(\d{9,10})(_\d\d)?$")]
    private static partial Regex StoryId();
}
