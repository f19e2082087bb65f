using System;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The picture and the ground behind it.</summary>
public partial class CardIcon
{
    public SplitAlphaImage? img_Icon;
    public ImageEx? img_BG;
    public ImageEx? img_Element;
    public ImageEx? img_ElementEF;
    public SceneObject? go_CardType;
    public TextEx? txt_CardType;

    /// <summary>Draws pictures without their colours.</summary>
    public Material? grayMaterial;

    /// <summary>A small card on the ground of its element; otherwise the ground is that of decks.</summary>
    public bool is_Thumbnail;

    public SplitAlphaImage? icon => img_Icon;

    public ImageEx? bg => img_BG;

    /// <summary>A card that can rise no further may show its better picture.</summary>
    public bool isLimitBreakChange { get; private set; } = true;

    /// <summary>Loads the picture of what is bound.</summary>
    public void Load(Action? on_complete, bool is_limit_break_change)
    {
        isLimitBreakChange = is_limit_break_change;
        if (row is { } card)
            Load(card.imageid, false, on_complete);
        else
            Load(CharaItem?.imageid ?? 0, CharaItem is not null, on_complete);
    }

    /// <summary>Shows a character's picture without binding the character.</summary>
    public void LoadChara(int image_id, Action? on_complete)
    {
        Initialize();
        Load(image_id, true, on_complete);
    }

    public override void OnLoadComplete()
    {
        ShowIcon(img_Icon);
        UpdateCardType();
        LoadBG(iconSprite != null ? GetElement() : ElementType.None);
    }

    /// <summary>Empties the display and keeps what is bound, so that it can be loaded again.</summary>
    public void Clear()
    {
        ClearIcon(img_Icon);
        Show(img_BG, false);
        ShowRarity(false, false, true);
        ShowArrow(false);
        ShowElement(false);
        ShowStatus(false);
        ClearBadges();
        ShowExpGauge(false);
        ShowCpGauge(false);
        ShowHpGauge(false);
        Show(go_CpRankUpText, false);
        Show(go_ExpRankUpText, false);
        ShowAddDamageRate(false, false);
        HideElementPromotion();
    }

    public void SetGrayScale(bool b)
    {
        if (img_Icon != null)
            img_Icon.Material = b ? grayMaterial : null;
        if (img_BG != null)
            img_BG.Material = b ? grayMaterial : null;
    }

    public void ShowElement(bool b) => Show(img_Element, b);

    public void ShowCardType(bool b) => Show(go_CardType, b);

    internal void Load(int image_id, bool is_chara, Action? on_complete)
    {
        if (image_id <= 0)
        {
            Clear();
            OnLoadComplete();
            on_complete?.Invoke();
            return;
        }

        var path = is_chara
            ? LoadSupportUtility.GetCharacterIconAssetPath(image_id)
            : LoadSupportUtility.GetCardIconImageAssetPath(image_id, isLimitBreakChange && CardUtility.IsLimitBreakMax(limitBreakCount));
        Load(path, true, on_complete);
    }

    private void LoadBG(ElementType element)
    {
        if (img_BG == null)
            return;
        ElementGround.Load(GetLoader(), img_BG, img_Element, is_Thumbnail, element);
        if (img_ElementEF != null)
            img_ElementEF.Color = GetColor(OutGameSettings.instance.uiSettings.elementEFColors, (int)element);
    }

    private void UpdateCardType() =>
        Write(txt_CardType, Utility.Text("card_type_label", battleCardItem is not null ? 1 : assistCardItem is not null ? 2 : 3));
}
