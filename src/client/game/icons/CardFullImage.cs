using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The whole picture of a card. A rare one that can rise no further has a layer of light over it.</summary>
public class CardFullImage : Component
{
    public SplitAlphaRawImage? img_Image;
    public SplitAlphaRawImage? img_Effect;

    private string lastImagePath = "";
    private int loadCount;

    /// <summary>Tells answers to the last load from those to earlier ones.</summary>
    private int loadNumber;

    /// <summary>0 for none.</summary>
    public int imageId { get; private set; }

    public bool isLimitBreakMax { get; private set; }

    public bool isShowSREffect { get; private set; }

    /// <summary>By what name the settings know how the light is drawn; empty for plainly.</summary>
    public string effectMaterial { get; private set; } = "";

    public SplitAlphaRawImage? image => img_Image;

    public SplitAlphaRawImage? effect => img_Effect;

    public bool isLoading => loadCount > 0;

    public bool IsValid => imageId != 0;

    public AssetLoader loader => AssetLoader.For(this, ref field);

    public void Initialize()
    {
        (imageId, isLimitBreakMax, isShowSREffect, effectMaterial) = (0, false, false, "");
        Clear();
    }

    /// <summary>Shows nothing. The same picture is loaded anew next time.</summary>
    public void Clear()
    {
        lastImagePath = "";
        loadCount = 0;
        loadNumber++;
        Show(img_Image, null, null);
        Show(img_Effect, null, null);
    }

    /// <param name="illust_info">The card.</param>
    /// <param name="is_valid_sheader">Draws its light in the card's own way.</param>
    public void Set(in CardManager.CardIllustInfo illust_info, bool is_valid_sheader) => Set(
        illust_info.imageid, illust_info.isEffect, illust_info.isEffect && illust_info.isSpecial,
        is_valid_sheader ? illust_info.effectMaterial : null);

    public void Set(int image_id, Rarity rarity, int limit_break_count, string? material_name) => Set(
        image_id, CardUtility.IsLimitBreakMax(limit_break_count), CardUtility.IsShowSREffect(rarity, limit_break_count), material_name);

    public void Set(int image_id, bool limit_break_max, bool is_show_sreffect, string? material_name)
    {
        (imageId, isLimitBreakMax, isShowSREffect, effectMaterial) = (image_id, limit_break_max, is_show_sreffect, material_name ?? "");
        TemplateParts.Show(img_Effect, isShowSREffect);
    }

    /// <summary>Shows a card. Its light is drawn plainly.</summary>
    public void ShowCard(int image_id, bool limit_break_max, bool is_show_sreffect)
    {
        Set(image_id, limit_break_max, is_show_sreffect, null);
        Load(null);
    }

    /// <summary>Answers at once when that picture is shown or under way already.</summary>
    public void Load(Action? on_complete)
    {
        var path = LoadSupportUtility.GetCardFullAssetPath(imageId, isLimitBreakMax);
        if (lastImagePath == path.ToString())
        {
            on_complete?.Invoke();
            return;
        }

        Clear();
        loader.ReleaseAllAssetLoadObjects();
        lastImagePath = path.ToString();
        bool hasEffect = img_Effect != null && isShowSREffect;
        loadCount = hasEffect ? 2 : 1;
        Load(path, img_Image, on_complete);
        if (!hasEffect)
            return;
        img_Effect!.Material = effectMaterial.Length > 0 ? OutGameSettings.instance.materials.GetCardEffectMaterial(effectMaterial) : null;
        Load(LoadSupportUtility.GetCardFullEffectAssetPath(imageId), img_Effect, on_complete);
    }

    private void Load(AssetPath path, SplitAlphaRawImage? layer, Action? on_complete)
    {
        int number = loadNumber;
        LoadSupportUtility.LoadTexture(loader, path, true, (texture, alpha) =>
        {
            if (this == null || number != loadNumber)
                return;
            Show(layer, texture, alpha);
            // The light waits for the picture.
            if (img_Effect != null && img_Image != null)
                img_Effect.Enabled = img_Effect.Texture != null && img_Image.Texture != null;
            if (layer == img_Image && texture == null)
                lastImagePath = "";
            if (--loadCount == 0)
                on_complete?.Invoke();
        });
    }

    /// <summary>Without a texture there is nothing to see, not a white sheet.</summary>
    private static void Show(SplitAlphaRawImage? layer, Texture? texture, Texture? alpha)
    {
        if (layer == null)
            return;
        layer.Texture = texture;
        layer.alphaTexture = alpha;
        layer.SetMaterialDirty();
        layer.Enabled = texture != null;
    }
}
