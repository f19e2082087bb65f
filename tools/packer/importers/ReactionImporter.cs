using System.Collections.Generic;
using System.IO;
using Quarn;

namespace Paperlight.Packer;

/// <summary>
/// What the characters say at home. A voice's number ends with that of its mood, and two digits that tell the lines of a mood apart: its
/// melody begins as the mood does, and lasts as long as the words.
/// </summary>
internal sealed class ReactionImporter : SpeechTextImporter
{
    private const int LinesOfAMood = 100;

    /// <summary>Voices at home, before the number of their mood.</summary>
    private const int AtHome = 2_020_000;

    private const long Unit = 10_000_000;
    private const long Character = 1_000_000 * Unit;

    public override IReadOnlyList<string> Endings => ["/chara_reaction"];

    protected override IEnumerable<Source> FindVoices(string file, Content content, Dictionary<int, SpeechVoice> voices)
    {
        for (var line = new CsvReader(File.ReadAllText(file)); !line.isAllEnd; line.NextLine())
        {
            line.Pop(out string _, "");
            line.Pop(out string words, "");
            line.Pop(out string _, "");
            if (!line.Pop(out long id, 0L) || id % Unit - AtHome is not (>= LinesOfAMood and < Unit / 1000 and var number))
                continue;
            int character = (int)(id / Character);
            if (!voices.TryGetValue(character, out var voice)
                || !voice.Lines.TryGetValue(AtHome + (int)number / LinesOfAMood, out string? mood))
            {
                content.Errors.Add(file, line.lineNumber, $"there is no voice {id}: nobody speaks so, or there is no such mood");
                continue;
            }

            string folder = $"{character:D3}0000002";
            yield return Speak(
                $"xor/dir/voice_chara/{folder}/vc_chara_{folder}{id % (Unit / 10):D6}_m.sab", file, voice,
                $"{mood} -/0.1 {Babble.Compose(words, voice.Leap, voice.Tempo)}");
        }
    }
}
