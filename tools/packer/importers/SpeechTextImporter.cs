using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Engine;

namespace Paperlight.Packer;

/// <summary>A folder of texts in which somebody speaks: the texts themselves, and a sound bank for each voice in them.</summary>
internal abstract class SpeechTextImporter : IImporter
{
    private static readonly AssetName text = new("", nameof(TextAsset));

    public abstract IReadOnlyList<string> Endings { get; }

    public ImportCode Code => ImportCode.Sounds;

    public IEnumerable<Source> Split(Source source, Content content)
    {
        var voices = SpeechImporter.FindVoices(content);
        return source.Files.SelectMany(
            file => FindVoices(file, content, voices).Prepend(new Source(content.PathOf(file, Path.GetExtension(file)), file)));
    }

    public IEnumerable<AssetName> Announce(Source source, Content content) => [text];

    public void Import(Source source, ImportContext context)
    {
        byte[] bytes = source.Content is Score melody
            ? SoundImporter.Play(melody).Write() : Encoding.UTF8.GetBytes(File.ReadAllText(source.File));
        context.Add(text, bytes);
    }

    /// <summary>What is heard of a text.</summary>
    /// <param name="file">The text.</param>
    /// <param name="content">Is told of faults.</param>
    /// <param name="voices">Those of all characters by their numbers, and of guests by the numbers of their figures.</param>
    protected abstract IEnumerable<Source> FindVoices(string file, Content content, Dictionary<int, SpeechVoice> voices);

    /// <summary>A sound bank in which a voice says this.</summary>
    protected static Source Speak(string path, string file, SpeechVoice voice, string notes) =>
        new(path, file) { Files = [], Text = voice.Describe(notes), Content = voice.Say(notes) };
}
