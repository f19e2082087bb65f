using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Stars, arrows, and the marks of awakened and promoted cards.</summary>
public partial class CardIcon
{
    public SceneObject? go_Rarity;
    public ImageEx[] img_Raritys = [];

    /// <summary>One for each direction in which a card can strike, and what stands there where it does not.</summary>
    public ImageEx[] img_ArrowsOn = [];

    public ImageEx[] img_ArrowsOff = [];
    public ImageEx? img_AwakenSkill;

    /// <summary>For a card that can be awakened and is not.</summary>
    public ImageEx? img_NotAwakenSkill;

    public SceneObject? go_ElementPromotion;
    public ImageEx? img_ElementPromotionElement;
    public ImageEx? img_AttackTypeEF;
    public TweenGroup? twn_AttackTypeEF;
    public TweenGroup? twn_ElementEF;

    /// <param name="b">Shows them; never those of something without a rarity.</param>
    /// <param name="is_default_limit">Only the stars of the rarity, none that the card gained.</param>
    /// <param name="is_show_empty">Keeps those that are not lit.</param>
    public void ShowRarity(bool b, bool is_default_limit, bool is_show_empty)
    {
        if (img_Raritys.Length == 0)
            return;
        Show(go_Rarity, b);
        b &= rarity != Rarity.None;
        Show(img_Raritys, b);
        if (b)
            CardManager.instance.SetRarityImage(img_Raritys, rarity, is_default_limit ? 0 : limitBreakCount, is_show_empty);
    }

    /// <summary>Where a battle card strikes.</summary>
    public void ShowArrow(bool b)
    {
        b &= battleCardItem is not null;
        for (int i = 0; i < img_ArrowsOn.Length; i++)
        {
            bool isOn = GetArrowState(i);
            Show(img_ArrowsOn[i], b && isOn);
            if (i < img_ArrowsOff.Length)
                Show(img_ArrowsOff[i], b && !isOn);
            if (b)
                img_ArrowsOn[i].Color = GetColor(GlobalSettings.instance.cardIcon.ArrowColor, isOn ? (int)GetElement() : 0);
        }
    }

    public bool GetArrowState(int pos) => battleCardItem is { } card && (card.attackDir >> pos & 1) != 0;

    public bool IsAwaken()
    {
        if (owned.exists)
            return UserCardInfoEx.IsAwaken(owned);
        return limitBreakCount >= OutGameSettings.instance.cardSettings.awakenOpenLimitBreakCount && row?.IsAwakenSkill() == true;
    }

    public void UpdateAwakenSkill()
    {
        bool isAwaken = IsAwaken();
        Show(img_AwakenSkill, isAwaken);
        if (isAwaken && img_AwakenSkill != null)
            img_AwakenSkill.Sprite = OutGameSettings.instance.linkResources.commonAtlas.GetAwakenIcon(GetElement());
        Show(img_NotAwakenSkill, !isAwaken && CardAwakenStatusOpenContainer.instance.Find(cardId));
    }

    public void HideAwakenSkill(bool bHide)
    {
        if (!bHide)
        {
            UpdateAwakenSkill();
            return;
        }

        Show(img_AwakenSkill, false);
        Show(img_NotAwakenSkill, false);
    }

    /// <summary>The card's partner gives it a stronger element.</summary>
    public void ShowElementPromotion(ElementType element)
    {
        Show(go_ElementPromotion, true);
        if (img_ElementPromotionElement != null)
            img_ElementPromotionElement.Sprite = OutGameSettings.instance.linkResources.commonAtlas.GetElementPromotionIcon(element);
    }

    public void HideElementPromotion() => Show(go_ElementPromotion, false);

    /// <summary>Glows where the card's attack or its element does more damage.</summary>
    public void ShowAddDamageRate(bool is_show_attack_type, bool is_show_element_type)
    {
        if (battleCard is not null || battleCardInfo is not null)
            Glow(img_AttackTypeEF, twn_AttackTypeEF, is_show_attack_type);
        Glow(img_ElementEF, twn_ElementEF, is_show_element_type);
    }

    private static void Glow(ImageEx? image, TweenGroup? tweens, bool b)
    {
        Show(image, b);
        if (b && image != null && tweens != null && !tweens.isPlaying)
            tweens.PlayTweens();
    }
}
