/*
 * Makes sound banks and checks the audio library's configuration. A score is parsed and
 * synthesised, a recording is read and packed, and either way the bank holds one sound and one
 * material. Play also serves the importer of speech, which brings scores of its own. What the
 * readers throw for bad input is turned into a refusal.
 */
using System.Collections.Generic;
using System.IO;
using System.Text.Json;
using DWAL;
using Engine;
using Material = DWAL.Material;

namespace Paperlight.Packer;

/// <summary>Sound banks with one sound: recordings, and scores that the synthesiser plays.</summary>
internal sealed class SoundImporter : IImporter
{
    internal const string ScoreEnding = ".score.json";

    public IReadOnlyList<string> Endings => [ScoreEnding, ".wav", ".ogg"];

    public ImportCode Code => ImportCode.Sounds;

    public IEnumerable<AssetName> Announce(Source source, Content content) => [new("", nameof(TextAsset))];

    public void Import(Source source, ImportContext context)
    {
        try
        {
            byte[] file = File.ReadAllBytes(source.File);
            context.Add(new AssetName("", nameof(TextAsset)),
                (source.File.EndsWith(ScoreEnding) ? Play(ReadScore(file)) : Pack(SoundFile.Read(file))).Write());
        }
        catch (JsonException error)
        {
            context.Refuse((int)(error.LineNumber ?? 0) + 1, error.Message);
        }
        catch (InvalidDataException error)
        {
            context.Refuse(1, error.Message);
        }
    }

    internal static BankImage Play(Score score)
    {
        var (clip, loopStart, loopEnd) = Synthesizer.Play(score);
        return new BankImage(
            [new BankSound(new Playing("", score.Volume, score.Category, score.Category), score.Loop, [0])], [], [],
            [Material.Pack(clip, loopStart, loopEnd)]);
    }

    /// <summary>
    /// A file that holds just the JSON word null gives no score; the exception lets Import refuse
    /// it.
    /// </summary>
    internal static Score ReadScore(byte[] file) =>
        JsonSerializer.Deserialize(file, ScoreJson.Default.Score) ?? throw new InvalidDataException("the score is empty");

    /// <summary>
    /// A recording has no settings beside it, so it is an effect that does not loop, whereas a
    /// score brings its own volume, category and loop.
    /// </summary>
    private static BankImage Pack(AudioClip clip) =>
        new([new BankSound(new Playing("", Category: "effect"), false, [0])], [], [], [Material.Pack(clip)]);
}

/// <summary>The audio library's configuration.</summary>
internal sealed class MixImporter : IImporter
{
    public IReadOnlyList<string> Endings => [".mix.json"];

    public IEnumerable<AssetName> Announce(Source source, Content content) => [new("", nameof(TextAsset))];

    public void Import(Source source, ImportContext context)
    {
        byte[] text = File.ReadAllBytes(source.File);
        try
        {
            // Read for its exception alone: the text is stored byte for byte, and not at all when
            // this throws.
            Configuration.Read(text);
            context.Add(new AssetName("", nameof(TextAsset)), text);
        }
        catch (InvalidDataException error)
        {
            context.Refuse(1, error.Message);
        }
    }
}
