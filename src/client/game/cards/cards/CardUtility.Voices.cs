namespace Paperlight;

public static partial class CardUtility
{
    /// <summary>The character whose voice the card speaks with; 0 for an unknown card.</summary>
    public static int GetVoiceCharaIDFromCardID(int card_id) => CardContainerEx.Find(card_id)?.GetVoiceCharaId() ?? 0;
}
