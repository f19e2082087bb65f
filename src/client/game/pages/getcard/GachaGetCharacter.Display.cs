using Engine;
using Quarn;
using static Paperlight.TemplateParts;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>
/// The parts of the template, and what they show of the card. Lists of two have the common look first, then the rare one.
/// </summary>
public partial class GachaGetCharacter
{
    private const int ElementCount = 10;

    public SceneObject? go_Animation1;
    public SceneObject? go_Animation2;
    public SceneObject? go_SkipButton;
    public SceneObject? rt_SkipButtonBase;

    /// <summary>A common card, and the same in the colour of its rarity behind it.</summary>
    public CardFullImage? img_CharaImage;

    public CardFullImage? img_CharaImageShadow;
    public SplitAlphaImage? img_CutinFront;
    public SplitAlphaImage? img_CutinBack;

    /// <summary>A rare card, and two that pan past before it.</summary>
    public CardFullImage? img_SrCharaImage;

    public CardFullImage? img_SrCharaImagePan1;
    public CardFullImage? img_SrCharaImagePan2;
    public TweenGroup[] twn_ImageTween = [];

    /// <summary>The stars of a common card, in order.</summary>
    public SceneObject[] go_Rarity = [];

    public TextEx[] txt_AliasName = [];
    public TextEx[] txt_Name = [];
    public ImageEx? img_BaseBack;
    public ImageEx[] img_BaseFront = [];
    public ImageEx[] img_TypeLabel = [];
    public ImageEx[] img_Element = [];

    /// <summary>The pieces that the player gets for a card that they have already.</summary>
    public SceneObject[] go_Double = [];

    public TemplateLinker[] lnk_ItemLinker = [];
    public TextEx[] txt_ItemNum = [];

    /// <summary>In front of a card of the lowest rarity, and of the one above.</summary>
    public SceneObject[] go_FrontEffect = [];

    public SceneObject? go_BackEffect;
    public TextEx? txt_NewCharaText;
    public TextEx? txt_DoubleCharaText;

    /// <summary>The words of a rare card come and go with its groups "SerifTextAnim_in" and "SerifTextAnim_out".</summary>
    public SceneObject? go_SrTextTween;

    public TextEx? txt_SrText;

    /// <summary>A flash over the whole screen.</summary>
    public ImageEx? img_Screen;

    public SceneObject? go_EffectRoot;
    public TweenGroup? twn_FadeOut;

    /// <summary>The corners of the picture: upper left, upper right, lower left.</summary>
    public Transform? t_effectPointTL;

    public Transform? t_effectPointTR;
    public Transform? t_effectPointBL;
    public SceneObject? go_SrUiAnchor;
    public SceneObject? go_SrCutIn;
    public string N_COLOR = "#7a747c";
    public string R_COLOR = "#FF7100";

    private readonly ItemIcon?[] itemIcon = new ItemIcon?[2];

    private void UpdateDisplay()
    {
        characterType = CardId.IsBattle(cardId) ? CharacterType.Battle : CharacterType.Assist;
        var card = CardContainerEx.Find(cardId);
        (cardRarity, imageId) = (card?.rarity ?? cardRarity, card?.imageid ?? imageId);
        tweenType = cardRarity > Rarity.R ? 1 : 0;
        HideAll();
        if (tweenType == 0)
            ShowCommon();
        else
            ShowRare(card?.gachaText ?? "");

        Write(Get(txt_Name), card?.name() ?? "");
        Write(Get(txt_AliasName), card?.second_name ?? "");
        Show(Get(go_Double), isLimitbreakItem && itemNum > 0);
        Write(Get(txt_ItemNum), $"x{itemNum}");
        Show(txt_NewCharaText, !isLimitbreakItem);
        Show(txt_DoubleCharaText, isLimitbreakItem);
        var element = card?.element ?? ElementType.None;
        Draw(Get(img_BaseFront), results, "gacha_plate_" + EnumGenEx.ToBaseElement(element) switch
        {
            ElementType.Red => "red",
            ElementType.Blue => "blue",
            ElementType.Green => "green",
            ElementType.Yellow => "yellow",
            ElementType.Purple => "purple",
            _ => "assist",
        });
        bool hasElement = element is > ElementType.None and <= (ElementType)ElementCount;
        Show(Get(img_Element), hasElement);
        if (hasElement)
            Draw(Get(img_Element), results, $"gacha_plate_icon_{(int)element:D2}");
        Draw(Get(img_TypeLabel), cutins, characterType == CharacterType.Battle ? "gacha_label_battle" : "gacha_label_assist");
        Draw(img_Screen, results,
            cardRarity switch { Rarity.R => "gacha_screen_02", Rarity.N => "gacha_screen_01", _ => "gacha_screen_00" });
        if (itemIcon[tweenType].Alive is { } icon)
        {
            icon.SetParam(itemId, cardId, 0);
            icon.Load();
        }

        if (img_GachaGetCharacter != null)
            img_GachaGetCharacter.TakesPointers = true;
    }

    private void ShowCommon()
    {
        bool isR = cardRarity == Rarity.R;
        for (int i = 0; i < go_Rarity.Length; i++)
            Show(go_Rarity[i], i < (int)cardRarity);
        ShowPicture(img_CharaImage, false, false);
        ShowPicture(img_CharaImageShadow, false, false);
        Draw(img_CutinFront, cutins, isR ? "gacha_cutin_01" : "gacha_cutin_00");
        if (Color.TryParse(isR ? R_COLOR : N_COLOR, out var color))
        {
            foreach (var part in new Graphic?[] { img_CharaImageShadow != null
                ? img_CharaImageShadow.image : null, img_BaseBack, img_CutinBack, txt_NewCharaText, txt_DoubleCharaText })
            {
                if (part != null)
                    part.Color = color;
            }
        }

        for (int i = 0; i < go_FrontEffect.Length; i++)
            Show(go_FrontEffect[i], i == (isR ? 1 : 0));
        Show(go_BackEffect, isR);
    }

    private void ShowRare(string words)
    {
        Write(txt_SrText, words);
        foreach (var image in new[] { img_SrCharaImage, img_SrCharaImagePan1, img_SrCharaImagePan2 })
            ShowPicture(image, isLimitBreakMax, isShowSREffect);
    }

    private void ShowPicture(CardFullImage? image, bool isMax, bool isShining)
    {
        if (image == null)
            return;
        image.ShowCard(imageId, isMax, isShining);
    }

    private void HideAll()
    {
        Show(go_Animation1, false);
        Show(go_Animation2, false);
        ShowScreen(false);
    }

    /// <summary>The part that belongs to the look of this card.</summary>
    private T? Get<T>(T[] parts) where T : class => tweenType < parts.Length ? parts[tweenType] : null;

    private static void Draw(ImageEx? image, TextureSpriteList? from, string sprite)
    {
        if (image != null && from != null)
            image.Sprite = from.Get(sprite);
    }
}
