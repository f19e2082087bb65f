using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// What lies behind all screens: a picture, a picture with a card cut into it, a film, or nothing. Every change is a cross-fade; of two
/// changes at once the later one wins. Where a picture or film cannot be had, the default picture remains.
/// </summary>
public partial class BackGroundManager : SceneSingleton<BackGroundManager>
{
    private const string Encryption = "xor";
    private const string Packing = "one";

    /// <summary>The default picture of the next change only.</summary>
    private Texture? nextDefaultTexture;

    public enum FadeType
    {
        /// <summary>Only cross-fades.</summary>
        Normal = 0,
        LeftFlash = 1,
        AllFlash = 2,
    }

    private static float FadeTime => OutGameSettings.instance.bgFadeTime;

    private static StorySetting Story => OutGameSettings.instance.story;

    private AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>
    /// Shows a picture by its name. "disable" shows nothing, at once; "black" is black; without a name only the default remains.
    /// </summary>
    public virtual void LoadImage(float fade_time, string? name, bool isMask = false, FadeType fade_type = FadeType.Normal)
    {
        switch (name)
        {
            case "disable":
                Disable();
                break;
            case "black":
                SetImage(fade_time, UIUtility.GetBlackTexture(), isMask, fade_type);
                break;
            case null or "":
                SetImage(fade_time, null, isMask, fade_type);
                break;
            default:
                string category = name.Contains("story", StringComparison.Ordinal) ? "story_background" : "background";
                LoadImage(fade_time, new AssetPath($"{Encryption}/{Packing}/{category}/{name}"), isMask, fade_type);
                break;
        }
    }

    public void LoadImage(float fade_time, int id, bool isMask = false, FadeType fade_type = FadeType.Normal) =>
        LoadImage(fade_time, LoadSupportUtility.GetBackGroundName(id), isMask, fade_type);

    public void LoadImage(float fade_time, AssetPath path, bool isMask = false, FadeType fade_type = FadeType.Normal) =>
        ChangeScreen(fade_time, DoLoadImage(path, isMask), fade_type);

    /// <summary>That of a series of the main story, which count from 1.</summary>
    public void LoadImageMainStoryBG(int series, bool isHard)
    {
        string[] names = isHard ? Story.bg_name_main_hards : Story.bg_name_main_normals;
        int index = int.Max(series - 1, 0);
        LoadImage(FadeTime, names.Length == 0 ? null : names[index < names.Length ? index : 0], true);
    }

    public void LoadImageOriginalStoryBG(bool isHard) =>
        LoadImage(FadeTime, isHard ? Story.bg_name_original_hard : Story.bg_name_original_normal, true);

    /// <summary>A card's picture on a background. Without the card's the background comes alone, and without a flash.</summary>
    public void LoadCardCutinImage(float fade_time, AssetPath cutin_path, AssetPath bg_path, bool isMask, FadeType fade_type)
    {
        if (cutin_path.isEmpty)
            LoadImage(fade_time, bg_path, isMask);
        else
            ChangeScreen(fade_time, DoLoadCardCutinImage(cutin_path, bg_path, isMask), fade_type);
    }

    public void SetImage(
        float fade_time, Texture? texture, bool isMask = false, FadeType fade_type = FadeType.Normal, Action? on_complete = null) =>
        ChangeScreen(
            fade_time,
            () =>
            {
                ResetDefault();
                ShowPicture(texture, isMask);
            },
            fade_type,
            on_complete);

    public void SetNextDefaultImage(Texture? texture) => nextDefaultTexture = texture;

    public void SetNextDefaultImage(int image_id, Action? on_complete) =>
        LoadSupportUtility.LoadTexture(
            loader, LoadSupportUtility.GetBackGroundAssetPath(image_id), AssetLoadFlag.IgnoreError, (texture, _) =>
            {
                nextDefaultTexture = texture;
                on_complete?.Invoke();
            });

    /// <summary>Shows nothing any more, at once.</summary>
    public void Disable()
    {
        isPretreat = false;
        StopChange();
        ResetDefault();
        loader.ReleaseAllAssetLoadObjects();
        rt_BackScreen.SceneObject.SetActive(false);
        rt_BackScreenNonScale.SceneObject.SetActive(false);
    }

    protected override void OnFrame() => tween.Update();

    protected override void OnDestroyed()
    {
        if (bgScreenRenderTexture != null)
            Destroy(bgScreenRenderTexture);
        base.OnDestroyed();
    }

    private IEnumerator DoLoadImage(AssetPath path, bool isMask)
    {
        ResetDefault();
        loader.ReleaseAllAssetLoadObjects();
        Texture? picture = null;
        if (!path.isEmpty)
            LoadSupportUtility.LoadTexture(loader, path, AssetLoadFlag.IgnoreError, (texture, _) => picture = texture);
        yield return Arrive(isMask);
        ShowPicture(picture, isMask);
    }

    private IEnumerator DoLoadCardCutinImage(AssetPath cutin_path, AssetPath bg_path, bool isMask)
    {
        ResetDefault();
        loader.ReleaseAllAssetLoadObjects();
        Texture? picture = null;
        if (!bg_path.isEmpty)
            LoadSupportUtility.LoadTexture(loader, bg_path, AssetLoadFlag.IgnoreError, (texture, _) => picture = texture);
        Sprite? cutin = null;
        Texture? cutinAlpha = null;
        LoadSupportUtility.LoadSprite(
            loader, cutin_path, AssetLoadFlag.LoadAllAssets | AssetLoadFlag.IgnoreError,
            (sprite, alpha) => (cutin, cutinAlpha) = (sprite, alpha));
        yield return Arrive(isMask);
        ShowPicture(picture, isMask);
        img_CardCutinImage.Sprite = cutin;
        img_CardCutinImage.alphaTexture = cutinAlpha;
        go_CardCutinObject.SetActive(cutin != null);
    }

    /// <summary>Waits for what is loaded, and for the picture that shows through a mask.</summary>
    private IEnumerator Arrive(bool isMask)
    {
        yield return loader.DoWait();
        while (isMask && !rt_Default.Restore())
            yield return null;
    }

    private void ShowPicture(Texture? texture, bool isMask)
    {
        cmp_BGMask.Enabled = isMask;
        img_BGImage.Texture = texture;
        img_BGImage.SceneObject.SetActive(texture != null);

        // What nobody sees need not be drawn.
        rt_Default.SceneObject.SetActive(isMask || texture == null || !texture.IsOpaque);
    }
}
