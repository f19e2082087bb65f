using System;
using Engine;
using Quarn;

namespace Paperlight;

public partial class HomeManager
{
    /// <summary>
    /// What one character says, and when. A row of its text is: occasion, words, card, voice, face, motion, conversation, speaker.
    /// Rows of one occasion and conversation follow one another; only the first can be asked for.
    /// </summary>
    public partial class CharaReactionData : UserManager.ICharaReactionData
    {
        private const int AnyCard = -1;

        public readonly Lenient.Dictionary<string, Reaction> reactionList = new();

        private Lenient.List<Reaction>? reactionListIncCard;

        /// <summary>Answers to earlier loads do not count.</summary>
        private int generation;

        /// <summary>Whose lines these are: a character, or one of its costumes.</summary>
        public int charaId { get; private set; }

        public bool isLoaded { get; private set; }

        public bool isValid => charaId > 0;

        public void Load(int chara_id, Action<bool>? on_complete)
        {
            if (HomeManager.isValid)
                Load(HomeManager.instance.loader, chara_id, on_complete);
            else
                on_complete?.Invoke(false);
        }

        /// <param name="loader">Loads the text.</param>
        /// <param name="chara_id">0 stands for the character of the profile card.</param>
        /// <param name="on_complete">Told whether there are lines.</param>
        public void Load(AssetLoader? loader, int chara_id, Action<bool>? on_complete)
        {
            if (chara_id <= 0)
                chara_id = UserManager.instance.GetMainCharaID();
            if (isLoaded && charaId == chara_id)
            {
                on_complete?.Invoke(true);
                return;
            }

            Clear();
            charaId = chara_id;
            if (loader == null || chara_id <= 0)
            {
                on_complete?.Invoke(false);
                return;
            }

            int asked = generation;
            var path = new AssetPath(AssetPacking.one, AssetEncrypt.xor, "chara_reaction", $"chara_reaction_{chara_id:D9}");
            loader.Load<TextAsset>(
                path, AssetLoadFlag.IgnoreError, () => End(AssetLoadManager.current?.GetAsset<TextAsset>()), () => End(null));

            void End(TextAsset? text)
            {
                if (asked == generation && text != null)
                    Read(text.Text);

                on_complete?.Invoke(text != null);
            }
        }

        public void Clear()
        {
            generation++;
            charaId = 0;
            reactionList.Clear();
            reactionListIncCard = null;
            isLoaded = false;
        }

        /// <summary>All lines for an occasion; null without any.</summary>
        public Reaction[]? GetReactions(int reaction_type, int card_id)
        {
            var found = new Lenient.List<Reaction>();
            AddReactions(found, reaction_type, card_id);
            return found.Count > 0 ? found.AsSpan().ToArray() : null;
        }

        /// <summary>An empty one when there is nothing to say.</summary>
        public Reaction GetRandom(int reaction_type) =>
            GetReactions(reaction_type, AnyCard) is { } found ? found[Utility.Random(found.Length)] : new Reaction();

        public Reaction? Get(int reaction_type, int idx) =>
            GetReactions(reaction_type, AnyCard) is { } found && idx < found.Length ? found[idx] : null;

        /// <summary>The lines of the card count too. Null while nothing is loaded.</summary>
        public Reaction? GetRandomIncludeCard(int reaction_type, int card_id) =>
            GetIncludeCard(reaction_type, card_id, Random.Shared.Next(int.MaxValue));

        /// <inheritdoc cref="GetRandomIncludeCard"/>
        public Reaction? GetIncludeCard(int reaction_type, int card_id, int idx)
        {
            if (!isLoaded)
                return null;
            reactionListIncCard ??= new Lenient.List<Reaction>();
            reactionListIncCard.Clear();
            AddReactions(reactionListIncCard, reaction_type, card_id);
            if (reaction_type != (int)ReactionType.CHARACTER_CARD_TAP)
                AddReactions(reactionListIncCard, (int)ReactionType.CHARACTER_CARD_TAP, card_id);
            return reactionListIncCard.Count > 0 ? reactionListIncCard.datas[idx % reactionListIncCard.Count] : new Reaction();
        }

        internal void Read(string text)
        {
            LoadSupportUtility.ReadLines(text, ReadRow);
            isLoaded = true;
        }

        private void ReadRow(CsvReader reader)
        {
            if (!reader.Pop(out string key, ""))
                return;
            var line = new Reaction();
            reader.Pop(out line.text, line.text);
            reader.Pop(out line.card_id, line.card_id);
            reader.Pop(out line.voice_id, line.voice_id);
            reader.Pop(out line.face_id, line.face_id);
            reader.Pop(out line.motion_id, line.motion_id);
            reader.Pop(out line.talk_id, line.talk_id);
            reader.Pop(out int speaker, 0);
            line.speker_idx = speaker - 1;
            if (line.talk_id > 0 && FindConversation(key, line.talk_id) is { } last)
                last.next_talk = line;
            else
                reactionList.AddMulti(key, line);
        }

        /// <summary>The last line so far of a conversation that has begun.</summary>
        private Reaction? FindConversation(string key, int talk)
        {
            Reaction? last = null;
            reactionList.Each(key, head => last ??= head.talk_id == talk ? head : null);
            while (last?.next_talk is { } next)
                last = next;
            return last;
        }

        private void AddReactions(Lenient.List<Reaction> into, int type, int card)
        {
            if (!isLoaded || Enum.GetName((ReactionType)type) is not { } key)
                return;
            bool isOfCard = type == (int)ReactionType.CHARACTER_CARD_TAP && card != AnyCard;
            reactionList.Each(key, line =>
            {
                if (!isOfCard || line.card_id == card)
                    into.Add(line);
            });
        }

        /// <summary>One line of a character.</summary>
        public class Reaction
        {
            public string text = "";

            /// <summary>The card that it belongs to.</summary>
            public int card_id;
            public long voice_id;
            public int face_id = 10;
            public int motion_id;

            /// <summary>Lines with the same number above 0 are one conversation.</summary>
            public int talk_id;
            public Reaction? next_talk;

            /// <summary>Which of two characters speaks; below 0 the one whose table it is.</summary>
            public int speker_idx = -1;
        }
    }
}
