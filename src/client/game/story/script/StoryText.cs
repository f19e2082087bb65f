using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What is said in the story that plays. Its script names the lines by their numbers.</summary>
public partial class StoryText : SceneSingleton<StoryText>
{
    private readonly Lenient.IntKeyDictionary<Item> items = new();

    private AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>Takes up the lines of a story. Without any to be found there are none, and the callback comes all the same.</summary>
    public IEnumerator Load(int storyid, Action? on_complete = null) => Load($"story_text_{storyid:D9}", on_complete);

    /// <summary>Takes up the lines of one scene of a story.</summary>
    public IEnumerator Load(int storyid, int scene, Action? on_complete = null) =>
        Load($"story_text_{storyid:D9}_{scene:D2}", on_complete);

    /// <summary>Takes up the lines of a text in place of all others. Of two with one number, the first counts.</summary>
    public void ParseStoryText(string text)
    {
        items.Clear();
        foreach (var item in Read(text))
        {
            items.Add(item.key, item, false);
            if (item.effect.Length > 0 && EffectManager.isValid)
                EffectManager.instance.LoadAhead(item.effect);
        }
    }

    public Item? Get(int messageId) => items[messageId];

    /// <summary>The lines of a text. Those that do not begin with a number are notes.</summary>
    public static IEnumerable<Item> Read(string text)
    {
        var reader = new CsvReader(text);
        do
        {
            int line = reader.lineNumber;
            reader.Pop(out string first, "");
            if (int.TryParse(first, NumberStyles.Integer, CultureInfo.InvariantCulture, out int key))
                yield return new Item(key, line, ref reader);
        }
        while (reader.NextLine());
    }

    /// <summary>"{player}" stands for the name that the player has chosen.</summary>
    internal static string WriteName(string text)
    {
        string name = UserManager.isValid ? UserManager.instance.username : "";
        return text.Replace("{player}", name.Length > 0 ? TextParser.AsTyped(name) : "you", StringComparison.Ordinal);
    }

    private IEnumerator Load(string name, Action? onComplete)
    {
        items.Clear();
        var path = new AssetPath(AssetPacking.one, AssetEncrypt.xor, "story_text", name);
        TextAsset? text = null;
        if (AssetLoadManager.instance.CheckBundleExist(path.ToString()))
        {
            LoadSupportUtility.LoadCsv(loader, path, found => text = found);
            while (loader.isLoading)
                yield return null;
        }

        if (text != null)
            ParseStoryText(text.Text);
        else
            Log.Warning($"There is no dialogue \"{name}\".");
        onComplete?.Invoke();
    }

    /// <summary>Something that somebody says.</summary>
    public sealed class Item
    {
        private const int None = -1;

        public readonly int key;

        /// <summary>Who says it, as the player reads it.</summary>
        public readonly string name;

        /// <summary>Who says it, by number; -1 for nobody in particular.</summary>
        public readonly int charaid;
        public readonly string message;

        /// <summary>0 for silence, 1 for the voice of this line, else the number of another one.</summary>
        public readonly long voice;

        /// <summary>Which line of the story <see cref="voice"/> is heard; -1 when that is no story.</summary>
        public readonly int talkid;

        /// <summary>-1 leaves the face as it is.</summary>
        public readonly int facial;
        public readonly string effect;

        internal Item(int key, int line, ref CsvReader reader)
        {
            (this.key, Line) = (key, line);
            reader.Pop(out name, "");
            reader.Pop(out charaid, None);
            reader.Pop(out message, "");
            message = WriteName(message);
            reader.Pop(out string sound, "");
            reader.Pop(out facial, None);
            reader.Pop(out effect, "");
            int end = sound.IndexOf('_');
            long.TryParse(end < 0 ? sound : sound[..end], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out voice);
            if (end < 0 || !int.TryParse(sound.AsSpan(end + 1), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out talkid))
                talkid = None;
        }

        /// <summary>Where it is written.</summary>
        public int Line { get; }
    }
}
