using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

public partial class HomeManager
{
    /// <summary>What the shown favourite can say, and when each line was heard last.</summary>
    private sealed class Lines
    {
        private readonly CharaReactionData charaReactionData = new();
        private readonly CharaReactionData voiceCharaReactionData = new();

        /// <summary>The favourite speaks with another one's voice, and says what that one says.</summary>
        private bool isValidVoiceChara;

        private readonly Dictionary<string, int> turns = new();
        private int turn;

        /// <summary>What was said last.</summary>
        internal CharaReactionData.Reaction Last
        {
            get;
            set
            {
                field = value;
                turns[value.text] = ++turn;
            }
        } = new();

        internal void Load(AssetLoader loader, UserManager.FavoriteInfo info)
        {
            charaReactionData.Load(loader, info.charaid, null);
            int voice = info.is_anime != 0
                ? CardUtility.GetVoiceCharaIDFromCostumeID(info.costume_id) : CardUtility.GetVoiceCharaIDFromCardID(info.cardid);
            isValidVoiceChara = voice != 0 && voice != info.charaid;
            if (isValidVoiceChara)
                voiceCharaReactionData.Load(loader, voice, null);
        }

        /// <param name="isOfVoice">The lines of whoever lends the voice, if that is somebody else.</param>
        internal CharaReactionData Get(bool isOfVoice) => isOfVoice && isValidVoiceChara ? voiceCharaReactionData : charaReactionData;

        /// <summary>Grows with each line; 0 for one that was not said yet.</summary>
        internal int GetTurn(CharaReactionData.Reaction line) => turns.GetValueOrDefault(line.text);
    }
}
