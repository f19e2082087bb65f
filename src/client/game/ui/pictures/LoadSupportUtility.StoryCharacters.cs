namespace Paperlight;

/// <summary>
/// Which figure of the stories shows a character or the character of a card. The usual one stands in for what no table has.
/// </summary>
public static partial class LoadSupportUtility
{
    private const int FiguresOfOne = 1_000_000;

    private static int UsualFigure => OutGameSettings.instance.uiSettings.defaultStoryCharaID;

    public static int GetStoryCharaIDFromChara(int chara_id) =>
        CharaContainer.instance != null && CharaContainer.instance.Get(chara_id) is { } chara ? chara.imageid : UsualFigure;

    public static int GetCharaIdFromStoryCharaID(int chara_id) => chara_id / FiguresOfOne;

    public static int GetStoryCharaIDFromCard(int card_id) =>
        CostumeContainer.instance.Get(GetCostume(card_id)) is { adventure_costumeid: not 0 and var figure }
            ? figure
            : UsualFigure;

    private static int GetCostume(int card_id)
    {
        if (CardId.IsBattle(card_id) && BattleCardContainer.instance != null)
            return BattleCardContainer.instance.Get(card_id)?.costumeid ?? 0;
        if (CardId.IsAssist(card_id) && AssistCardContainer.instance != null)
            return AssistCardContainer.instance.Get(card_id)?.costumeid ?? 0;
        return 0;
    }
}
