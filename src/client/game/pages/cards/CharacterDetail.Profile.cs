/*
 * Fills the profile sheet from detail, which SetupDetail must have set before. SetProfile writes
 * the profile texts, compares the pieces the player holds with what the card costs, and sets up
 * the two replay buttons through ShowReplay. Ownership is asked anew from CardManager by card id,
 * so it does not hang on how the page was opened.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Who is on the card, and what it takes to have it.</summary>
public partial class CharacterDetail
{
    private const string TooFew = "<color=#FF0060>{0}</color>";

    public TextEx? txt_Cv;
    public TextProhibition? txt_Intro;
    public TextEx? txt_LimitBreakHaveNum;
    public TextEx? txt_LimitBreakNeedNum;
    public SceneObject? go_LimitBreakNeedBase;

    /// <summary>The player has enough pieces.</summary>
    public SceneObject? go_GetBadge;

    /// <summary>Shows again how the card was won.</summary>
    public ButtonEx? btn_DirectionBtn;

    /// <summary>Shows again how it reached its limit.</summary>
    public ButtonEx? btn_MaxDirectionBtn;

    public void SetProfile()
    {
        var profile = CharaProfileDataContainer.instance.Get(detail.profileCharaId);
        Write(txt_Cv, profile?.cv_name ?? "");
        if (txt_Intro != null)
            txt_Intro.text = profile?.introduction ?? "";
        if (itemIcon != null)
        {
            itemIcon.SetParam(ItemManager.instance.GetLimitBreakItemID(), detail.cardId, 0);
            itemIcon.Load();
        }

        var card = CardManager.instance.GetOwned(detail.cardId);
        int held = GetLimitBreakItemNum();
        // An owned card needs nothing, so its count is written plain. For an unowned one that
        // costs 50, 30 held pieces are coloured and the badge stays hidden; with 50 the count is
        // plain and the badge shows.
        int need = card.exists ? 0 : CardUtility.ExchangeNeedMaterialNum(detail.rarity);
        Show(go_LimitBreakNeedBase, !card.exists);
        Show(go_GetBadge, !card.exists && held >= need);
        Write(txt_LimitBreakNeedNum, $"{need}");
        Write(txt_LimitBreakHaveNum, held < need ? string.Format(TooFew, held) : $"{held}");
        ShowReplay(btn_DirectionBtn, card.exists);
        ShowReplay(btn_MaxDirectionBtn, CardUtility.IsLimitBreakMax(card.limit_break_count));
    }

    /// <summary>How many pieces of this card the player has.</summary>
    public int GetLimitBreakItemNum() => ItemManager.instance.GetHaveNumLimitBreak(detail.cardId);

    /// <summary>
    /// Up to rarity R the button is hidden altogether; above it, it stays visible and is only
    /// disabled while there is nothing to replay.
    /// </summary>
    private void ShowReplay(ButtonEx? button, bool canPlay)
    {
        if (button == null)
            return;
        Show(button, detail.rarity > Rarity.R);
        button.Interactable = canPlay;
        PyxUIUtility.ShowButtonDisable(button);
    }
}
