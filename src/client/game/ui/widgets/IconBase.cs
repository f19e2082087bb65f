using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Loads the picture of an icon, one at a time, and holds it as long as the icon shows it. An answer for a picture that is no longer
/// wanted is dropped.
/// </summary>
public class IconBase : Component
{
    private AssetPath loadingIconPath;

    public AssetLoader? loader { get; private set; }

    public Sprite? iconSprite { get; private set; }

    /// <summary>Holds the sprite's alpha, if that was asked for.</summary>
    public Texture? iconAlpha { get; private set; }

    /// <summary>Waits until nothing loads here any more.</summary>
    public virtual Routine Wait() => StartRoutine(DoWait());

    public virtual IEnumerator DoWait()
    {
        while (loader != null && loader.isLoading)
            yield return null;
    }

    /// <summary>Asked for the same picture again, it answers at once, even if that is still under way.</summary>
    public virtual void Load(AssetPath icon_path, bool find_alpha = true, Action? on_complete = null)
    {
        if (loadingIconPath.Equals(icon_path))
        {
            OnLoadComplete();
            on_complete?.Invoke();
            return;
        }

        var loader = GetLoader();
        loader.ReleaseAllAssetLoadObjects();
        loadingIconPath = icon_path;
        bool isThere = LoadSupportUtility.TakeSprite(loader, icon_path, find_alpha, out var sprite, out var alpha);
        (iconSprite, iconAlpha) = (sprite, alpha);
        if (!isThere)
        {
            Fetch(icon_path, find_alpha, on_complete);
            return;
        }

        OnLoadComplete();
        on_complete?.Invoke();
    }

    /// <summary>The picture is there, or cannot be had.</summary>
    public virtual void OnLoadComplete()
    {
    }

    /// <summary>Wants no picture any more; the same one is loaded anew next time.</summary>
    public void ClearLoadingIconPath() => loadingIconPath = default;

    /// <summary>For what belongs to the picture. The next picture takes its place.</summary>
    protected AssetLoader GetLoader()
    {
        if (loader == null)
            loader = SceneObject.Add<AssetLoader>();
        return loader;
    }

    /// <summary>Wants no picture any more, and lets go of the one that it has.</summary>
    protected void ClearIcon()
    {
        ClearLoadingIconPath();
        iconSprite = null;
        iconAlpha = null;
    }

    /// <summary>Wants no picture any more, lets go of the one that it has, and hides the image that showed it.</summary>
    protected void ClearIcon(SplitAlphaImage? image)
    {
        ClearIcon();
        if (image == null)
            return;
        image.SceneObject.SetActive(false);
        image.spriteData = default;
        image.Material = null;
    }

    /// <summary>Puts the picture into an image. False where either is missing.</summary>
    protected bool ShowIcon(SplitAlphaImage? image)
    {
        if (image == null || iconSprite == null)
            return false;
        image.spriteData = new ImageEx.SpriteData(iconSprite, iconAlpha);
        image.SceneObject.SetActive(true);
        return true;
    }

    private void Fetch(AssetPath path, bool hasAlpha, Action? onComplete) =>
        LoadSupportUtility.LoadSprite(GetLoader(), path, hasAlpha, (sprite, alpha) =>
        {
            if (this == null || !loadingIconPath.Equals(path))
                return;
            (iconSprite, iconAlpha) = (sprite, alpha);
            OnLoadComplete();
            onComplete?.Invoke();
        });
}
