namespace Paperlight;

public static partial class CardUtility
{
    /// <summary>The character whose voice the card speaks with; 0 for an unknown card.</summary>
    public static int GetVoiceCharaIDFromCardID(int card_id)
    {
        if (CardId.IsBattle(card_id))
            return BattleCardContainer.instance.Get(card_id) is { } battle ? Voice(battle.voiceCharaid, battle.charaid) : 0;
        return AssistCardContainer.instance.Get(card_id) is { } assist ? Voice(assist.voiceCharaid, assist.charaid) : 0;

        static int Voice(int voiceCharaid, int charaid) => voiceCharaid != 0 ? voiceCharaid : charaid;
    }
}
