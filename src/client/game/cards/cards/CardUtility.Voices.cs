namespace Paperlight;

/// <summary>Names, costumes and voices of cards.</summary>
public static partial class CardUtility
{
    /// <summary>The character's name as the card gives it, and the card's own.</summary>
    public static string GetCardFullName(ICardRow card, bool is_short) =>
        StringContainer.instance.Format("card_name", 1, is_short ? card.shortName() : card.name(), card.second_name);

    /// <summary>The first card that wears the costume, battle cards first; 0 for none.</summary>
    public static int GetCardIDForCostumeID(int costume_id) => FindWearer(costume_id, static card => card.key);

    /// <summary>The character whose voice goes with the costume; 0 for none.</summary>
    public static int GetVoiceCharaIDFromCostumeID(int costume_id) => FindWearer(costume_id, static card => card.GetVoiceCharaId());

    /// <inheritdoc cref="CardContainerEx.GetVoiceCharaId(int)"/>
    public static int GetVoiceCharaIDFromCardID(int card_id) => CardContainerEx.GetVoiceCharaId(card_id);

    /// <summary>What the first battle card with the costume answers, or else the first assist card.</summary>
    private static int FindWearer(int costumeId, System.Func<ICardRow, int> ask)
    {
        foreach (var card in BattleCardContainer.instance.items)
        {
            if (card.costumeid != costumeId)
                continue;
            if (ask(card) is not 0 and var answer)
                return answer;
            break;
        }

        var assist = System.Array.Find(AssistCardContainer.instance.items, card => card.costumeid == costumeId);
        return assist is null ? 0 : ask(assist);
    }
}
