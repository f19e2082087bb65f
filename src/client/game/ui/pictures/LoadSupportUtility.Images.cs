using System;
using System.Runtime.CompilerServices;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Fills images with what was loaded for them and shows them. An image keeps what it has when the load fails, when the answer is
/// another picture than was asked for, and when something else was asked for since.
/// </summary>
public static partial class LoadSupportUtility
{
    private static readonly ConditionalWeakTable<Graphic, object> requests = new();

    /// <summary>What an image waits for that has its picture.</summary>
    private static readonly object nothing = new();

    /// <param name="loader">Holds the picture.</param>
    /// <param name="img">The image to fill.</param>
    /// <param name="asset_path">The picture.</param>
    /// <param name="find_alpha">Loads its alpha texture too.</param>
    /// <param name="on_complete">Told once the image is filled.</param>
    /// <param name="is_alpha_check">Does not fill the image without the alpha texture that was asked for.</param>
    /// <param name="do_check">Whether the picture is still wanted when it comes.</param>
    /// <param name="is_size_variable">Gives the image the size of its picture.</param>
    public static void LoadSprite(
        AssetLoader? loader,
        Image img,
        AssetPath asset_path,
        bool find_alpha = false,
        Action? on_complete = null,
        bool is_alpha_check = true,
        Func<AssetPath, bool>? do_check = null,
        bool is_size_variable = false)
    {
        object request = Request(img);
        LoadSprite(loader, asset_path, find_alpha, (sprite, alpha) =>
        {
            if (!IsCurrent(img, request) || do_check?.Invoke(asset_path) == false)
                return;
            if (sprite == null || (find_alpha && is_alpha_check && alpha == null) || !IsNamed(sprite.Texture, asset_path))
                return;
            Fill(img, sprite, find_alpha ? alpha : null);
            Show(img);
            if (is_size_variable)
                img.SetNativeSize();
            on_complete?.Invoke();
        });
    }

    /// <inheritdoc cref="LoadSprite(AssetLoader, Image, AssetPath, bool, Action, bool, Func{AssetPath, bool}, bool)"/>
    public static void LoadTexture(
        AssetLoader? loader,
        RawImage img,
        AssetPath asset_path,
        bool find_alpha = false,
        Action? on_complete = null,
        Func<AssetPath, bool>? do_check = null)
    {
        object request = Request(img);
        LoadTexture(loader, asset_path, find_alpha, (texture, alpha) =>
        {
            if (!IsCurrent(img, request) || do_check?.Invoke(asset_path) == false)
                return;
            if (texture == null || (find_alpha && alpha == null) || !IsNamed(texture, asset_path))
                return;
            img.Texture = texture;
            if (img is SplitAlphaRawImage split)
            {
                split.alphaTexture = find_alpha ? alpha : null;
                split.SetMaterialDirty();
            }

            Show(img);
            on_complete?.Invoke();
        });
    }

    /// <summary>Shows a picture of the web; none when it cannot be had.</summary>
    public static void LoadTextureFromURL(string url, RawImage image)
    {
        object request = Request(image);
        UIManager.instance.LoadTextureFromURL(url, texture =>
        {
            if (IsCurrent(image, request))
                image.Texture = texture;
        });
    }

    public static void LoadSpriteFromAtlas(AssetLoader? loader, Image img, string? atlas_name, string? sprite_name, bool find_alpha = false)
    {
        object request = Request(img);
        LoadSpriteFromAtlas(loader, atlas_name, sprite_name, find_alpha, (sprite, alpha) =>
        {
            if (!IsCurrent(img, request) || sprite == null || sprite.Name != sprite_name || (find_alpha && alpha == null))
                return;
            Fill(img, sprite, find_alpha ? alpha : null);
            Show(img);
        });
    }

    /// <summary>The icon of a currency. The check is asked whether it is still this one.</summary>
    public static void LoadMoneySprite(
        AssetLoader? loader, Image img, RewardType type, int param = 0, Action? on_complete = null, Func<RewardType, bool>? do_check = null)
    {
        var path = RewardManager.instance.GetRewardIconAssetPath(type, 0, param);
        LoadSprite(loader, img, path, true, on_complete, do_check: do_check is null ? null : _ => do_check(type));
    }

    /// <summary>The image keeps what it shows, whatever it still waits for.</summary>
    internal static void KeepPicture(Graphic img) => requests.AddOrUpdate(img, nothing);

    /// <summary>The ground behind small cards. Strengthened elements share it with the plain ones.</summary>
    public static void LoadElementBG(Image img, ElementType element)
    {
        var atlas = OutGameSettings.instance.linkResources.commonAtlas;
        SetShared(img, EnumGenEx.ToBaseElement(element) switch
        {
            ElementType.None => atlas.common_tmb_bg_empty,
            ElementType.Red => atlas.common_tmb_bg_red,
            ElementType.Blue => atlas.common_tmb_bg_blue,
            ElementType.Green => atlas.common_tmb_bg_green,
            ElementType.Yellow => atlas.common_tmb_bg_yellow,
            ElementType.Purple => atlas.common_tmb_bg_purple,
            _ => null,
        });
    }

    public static void LoadElementIcon(Image img, ElementType element)
    {
        var atlas = OutGameSettings.instance.linkResources.commonAtlas;
        SetShared(img, element switch
        {
            ElementType.None => atlas.common_tmb_label_element_assist,
            ElementType.Red => atlas.common_tmb_label_element_red,
            ElementType.Blue => atlas.common_tmb_label_element_blue,
            ElementType.Green => atlas.common_tmb_label_element_green,
            ElementType.Yellow => atlas.common_tmb_label_element_yellow,
            ElementType.Purple => atlas.common_tmb_label_element_purple,
            ElementType.RedEx => atlas.common_tmb_label_element_red_ex,
            ElementType.BlueEx => atlas.common_tmb_label_element_blue_ex,
            ElementType.GreenEx => atlas.common_tmb_label_element_green_ex,
            ElementType.YellowEx => atlas.common_tmb_label_element_yellow_ex,
            ElementType.PurpleEx => atlas.common_tmb_label_element_purple_ex,
            _ => null,
        });
    }

    /// <summary>The kind of attack that hurts most.</summary>
    public static void LoadWeakIcon(Image img, WeakBonusType weak)
    {
        var atlas = OutGameSettings.instance.linkResources.commonAtlas;
        SetShared(img, weak switch
        {
            WeakBonusType.AttackPhysical => atlas.common_tmb_label_weak_physical,
            WeakBonusType.AttackMagical => atlas.common_tmb_label_weak_magical,
            _ => null,
        });
    }

    public static void LoadElementLargeBG(AssetLoader? loader, Image img, ElementType element, Action? on_complete = null) =>
        LoadSprite(loader, img, GetElementLargeBGPath(element), false, on_complete);

    /// <summary>A kind without a sprite leaves the image as it is.</summary>
    private static void SetShared(Image img, Sprite? sprite)
    {
        if (sprite == null)
            return;
        KeepPicture(img);
        Fill(img, sprite, null);
    }

    /// <summary>From now on the image waits for this and no longer for what was asked before.</summary>
    private static object Request(Graphic img)
    {
        object request = new();
        requests.AddOrUpdate(img, request);
        return request;
    }

    private static bool IsCurrent(Graphic img, object request) =>
        img != null && requests.TryGetValue(img, out object? last) && last == request;

    private static bool IsNamed(Texture texture, in AssetPath path) => texture.Name == path.assetName.ToString();

    /// <summary>The alpha of another picture would cut this one.</summary>
    private static void Fill(Image img, Sprite sprite, Texture? alpha)
    {
        if (img is SplitAlphaImage split)
            split.spriteData = new ImageEx.SpriteData(sprite, alpha);
        else
            img.Sprite = sprite;
    }

    private static void Show(Graphic img)
    {
        img.Enabled = true;
        img.SceneObject.SetActive(true);
    }
}
