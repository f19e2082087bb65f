/*
 * Holds the parts of one talent's display and fills in those that come from the skill itself. Set
 * writes name, rank, description and icon, and gives the icon button its event ids. Costs, the
 * next rank, overlays and badges are left to the caller, who reaches them through the read-only
 * properties. Parts may be null, so whoever uses one has to allow for that.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A hidden talent of a card. Screens on which talents grow use more of it than others.</summary>
public class CharacterLatentAbilityItem : Component
{
    public TextEx? txt_latentAbilityName;
    public TextEx? txt_needItemNum;
    public TextEx? txt_haveItemNum;
    public ImageEx? img_needItemIcon;
    public ImageEx? img_haveItemIcon;
    public LongDownableButton? btn_latentAbilityIcon;
    public TextEx? txt_latentAbilityNowRankNum;
    public TextEx? txt_latentAbilityAfterRankNum;
    public SceneObject? go_latentAbilityAfterRankArrow;
    public ButtonEx? btn_latentAbilityUp;
    public ButtonEx? btn_getBtn;
    public SceneObject? go_buttonOverlay;
    public SceneObject? go_badge;
    public ImageEx? img_latentAbilityIcon;
    public TextEx? txt_description;

    /// <summary>The card has not risen far enough.</summary>
    public SceneObject? go_latentAbilityOverlay;

    public ButtonEx? btn_latentAbilityOverlay;
    public ButtonEx? btn_latentAbilityOverlayIcon;
    public Transform? t_btnEffectPos;
    public Transform? t_iconEffectPos;
    public Transform? t_fTextPos;

    public TextEx? txt_LatentAbilityName => txt_latentAbilityName;

    public TextEx? txt_NeedItemNum => txt_needItemNum;

    public TextEx? txt_HaveItemNum => txt_haveItemNum;

    public ImageEx? img_NeedItemIcon => img_needItemIcon;

    public ImageEx? img_HaveItemIcon => img_haveItemIcon;

    public LongDownableButton? btn_LatentAbilityIcon => btn_latentAbilityIcon;

    /// <summary>
    /// The name differs from its field: this is the current rank, the one that Set writes.
    /// </summary>
    public TextEx? txt_LatentAbilityRankNum => txt_latentAbilityNowRankNum;

    public TextEx? txt_LatentAbilityAfterRankNum => txt_latentAbilityAfterRankNum;

    public SceneObject? go_LatentAbilityAfterRankArrow => go_latentAbilityAfterRankArrow;

    public ButtonEx? btn_LatentAbilityUp => btn_latentAbilityUp;

    public ButtonEx? btn_GetBtn => btn_getBtn;

    public SceneObject? go_ButtonOverlay => go_buttonOverlay;

    public SceneObject? go_Badge => go_badge;

    public ImageEx? img_LatentAbilityIcon => img_latentAbilityIcon;

    public TextEx? txt_Description => txt_description;

    public SceneObject? go_LatentAbilityOverlay => go_latentAbilityOverlay;

    public ButtonEx? btn_LatentAbilityOverlay => btn_latentAbilityOverlay;

    public ButtonEx? btn_LatentAbilityOverlayIcon => btn_latentAbilityOverlayIcon;

    public Transform? t_BtnEffectPos => t_btnEffectPos;

    public Transform? t_IconEffectPos => t_iconEffectPos;

    public Transform? t_FTextPos => t_fTextPos;

    /// <summary>
    /// Can be called again to show another skill. It changes only the parts named here, so a caller
    /// that reuses the item must reset the others itself.
    /// </summary>
    public void Set(SkillContainer.Item skill, int rank)
    {
        Write(txt_latentAbilityName, skill.name);
        // The rank is written as it comes, so 0 shows as "0" and not as an empty text.
        Write(txt_latentAbilityNowRankNum, $"{rank}");
        Write(txt_description, skill.description);
        // The icon is checked here because it goes to the card manager and not through the Write
        // helper, which is handed parts that may be null.
        if (img_latentAbilityIcon != null)
            CardManager.instance.SetLatentAbilityIcon(img_latentAbilityIcon, skill.iconid);
        // Tap and long press carry the same id, the skill's key and not its place in a list, so a
        // handler can look the skill up directly.
        if (btn_latentAbilityIcon != null)
            btn_latentAbilityIcon.clickEventID = btn_latentAbilityIcon.longDownEventID = skill.key;
    }

    /// <summary>
    /// Hides only the button, not its overlay. Nothing in this class shows it again, so a caller
    /// that reuses the item has to.
    /// </summary>
    public void HideButton() => Show(btn_latentAbilityUp, false);
}
