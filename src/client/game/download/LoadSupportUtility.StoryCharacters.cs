/*
 * Translates between characters, cards and story figures by table lookup, falling back to the
 * configured default figure.
 */
namespace Paperlight;

/// <summary>Which figure of the stories shows a character or the character of a card.</summary>
public static partial class LoadSupportUtility
{
    private const int FiguresOfOne = 1_000_000;

    public static int GetStoryCharaIDFromChara(int chara_id) =>
        CharaContainer.instance.Get(chara_id)?.imageid ?? OutGameSettings.instance.uiSettings.defaultStoryCharaID;

    /// <summary>
    /// Takes a figure's number despite the parameter name. Whole division drops the last six
    /// digits: 12000034 gives 12.
    /// </summary>
    public static int GetCharaIdFromStoryCharaID(int chara_id) => chara_id / FiguresOfOne;

    public static int GetStoryCharaIDFromCard(int card_id)
    {
        int costume = 0;
        if (CardId.IsBattle(card_id))
            costume = BattleCardContainer.instance.Get(card_id)?.costumeid ?? 0;
        else if (CardId.IsAssist(card_id))
            costume = AssistCardContainer.instance.Get(card_id)?.costumeid ?? 0;
        // The default also answers for an unknown card, costume 0 or a costume without an entry.
        return costume != 0 && CostumeContainer.instance.Get(costume) is { } worn
            ? worn.adventure_costumeid
            : OutGameSettings.instance.uiSettings.defaultStoryCharaID;
    }
}
