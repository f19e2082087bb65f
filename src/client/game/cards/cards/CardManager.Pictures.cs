using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Shows cards: their names, stars, icons and pictures. What is loaded here stays in memory as long as the manager.</summary>
public partial class CardManager
{
    private const int StarCount = 6;

    public AssetLoader loader => AssetLoader.For(this, ref field);

    public void SetCharaNameText(TextEx? txt_Name, TextEx? txt_AliasName, string name, string second_name)
    {
        if (txt_Name == null)
            return;
        txt_Name.Content = name;
        TemplateParts.Write(txt_AliasName, Utility.Text("card_name", 2, second_name));
    }

    /// <summary>Lights the stars of a rarity, and behind them those that the card gained by rising.</summary>
    /// <param name="img_Rarity">Up to six stars; further ones stay as they are.</param>
    /// <param name="rarity">None changes nothing.</param>
    /// <param name="limitBreakCount">All stars that are lit; 0 for those of the rarity only.</param>
    /// <param name="is_show_empty">Keeps the stars that are not lit.</param>
    public void SetRarityImage(Image[]? img_Rarity, Rarity rarity, int limitBreakCount, bool is_show_empty)
    {
        if (img_Rarity is null || rarity == Rarity.None)
            return;
        var atlas = OutGameSettings.instance.linkResources.commonAtlas;
        int lit = limitBreakCount > 0 ? limitBreakCount : (int)rarity;
        for (int i = 0; i < StarCount && i < img_Rarity.Length; i++)
        {
            var star = img_Rarity[i];
            bool isOfRarity = i < (int)rarity;
            star.Sprite = isOfRarity
                ? atlas.common_tmb_icon_rarity_on : i < lit ? atlas.common_tmb_icon_rarity_pink : atlas.common_tmb_icon_rarity_off;
            if (isOfRarity)
                star.SceneObject.SetActive(true);
            else if (i >= lit && !is_show_empty)
                star.SceneObject.SetActive(false);
        }
    }

    public void SetSkillIcon(ImageEx img, int icon_id, Action? on_complete = null) =>
        SetIcon(img, LoadSupportUtility.GetSkillIconAssetPath(icon_id), on_complete);

    public void SetLatentAbilityIcon(ImageEx img, int icon_id, Action? on_complete = null) =>
        SetIcon(img, LoadSupportUtility.GetLatentAbilityIconAssetPath(icon_id), on_complete);

    /// <summary>The large picture of a card. The image is hidden until it is there, and stays so when it cannot be had.</summary>
    public void SetCardCutinImage(ImageEx? img_Image, int image_id, bool is_limit_break_max)
    {
        if (img_Image == null)
            return;
        var path = LoadSupportUtility.GetCardCutinImageAssetPath(image_id, is_limit_break_max);
        img_Image.Enabled = img_Image.Sprite != null && img_Image.Sprite.Name == path.assetName.ToString();
        if (img_Image.Enabled)
            LoadSupportUtility.KeepPicture(img_Image);
        else
            LoadSupportUtility.LoadSprite(loader, img_Image, path, true);
    }

    /// <summary>The large picture of one of the player's cards; without it the image stays as it is.</summary>
    public void SetCharacterImage(ImageEx? img_Image, CharacterType characterType, long uniqId)
    {
        if (characterType is not (CharacterType.Battle or CharacterType.Assist))
            SetCardCutinImage(img_Image, 0, false);
        else if (GetOwned(characterType, uniqId) is { row: { } row } card)
            SetCardCutinImage(img_Image, row.imageid, CardUtility.IsLimitBreakMax(card.limit_break_count));
    }

    public CardIllustInfo GetIllustInfo(int cardid)
    {
        var card = CardContainerEx.Find(cardid);
        return new CardIllustInfo
        {
            type = GetCharacterType(cardid),
            isSpecial = card?.rarity > Rarity.R,
            isEffect = CardUtility.IsLimitBreakMax(GetOwned(cardid).limit_break_count),
            imageid = card?.imageid ?? 0,
            effectMaterial = card?.effectMaterial,
        };
    }

    private void SetIcon(ImageEx img, AssetPath path, Action? loaded) => LoadSupportUtility.LoadSprite(loader, img, path, true, () =>
    {
        img.FitSpriteSize();
        loaded?.Invoke();
    });

    /// <summary>What the home page and the costumes need to show a card's picture.</summary>
    public struct CardIllustInfo
    {
        public CharacterType type;

        /// <summary>Rare enough for a picture that shines.</summary>
        public bool isSpecial;

        /// <summary>The player's card has risen as far as it can.</summary>
        public bool isEffect;

        public int imageid;
        public string? effectMaterial;
    }
}
