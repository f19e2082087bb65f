/*
 * Shows one background as a thumbnail, or an empty frame in its place. SetBg and Empty both go
 * through Show, which swaps the empty object and the picture. Shadow and overlay have no fields of
 * their own: their properties read and write the scene objects directly.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A background that the player may choose for the home screen.</summary>
public class BgThumbnail : Component
{
    public SceneObject? go_EmptyBg;
    public ImageEx? img_BGItem;
    public SceneObject? go_FrameShadow;
    public SceneObject? go_NoBgOverlay;

    public bool shadow
    {
        get => TemplateParts.IsShown(go_FrameShadow);
        set => TemplateParts.Show(go_FrameShadow, value);
    }

    public bool enable
    {
        // Stands for the absence of the overlay, hence the negation here and in the setter.
        get => !TemplateParts.IsShown(go_NoBgOverlay);
        set => TemplateParts.Show(go_NoBgOverlay, !value);
    }

    private AssetLoader loader => AssetLoader.For(this, ref field);

    public void SetBg(int bg_id)
    {
        Show(isEmpty: bg_id <= 0);
        // An id of 0 or less gives the empty frame with the overlay on it, whereas Empty gives the
        // same frame without it.
        enable = bg_id > 0;
        if (bg_id > 0 && img_BGItem != null)
            LoadSupportUtility.LoadSprite(loader, img_BGItem, LoadSupportUtility.GetPrivateBGIconAssetPath(bg_id));
    }

    public void Empty()
    {
        Show(isEmpty: true);
        enable = true;
    }

    private void Show(bool isEmpty)
    {
        TemplateParts.Show(go_EmptyBg, isEmpty);
        if (img_BGItem == null)
            return;
        if (isEmpty)
            LoadSupportUtility.KeepPicture(img_BGItem);
        img_BGItem.SceneObject.SetActive(!isEmpty);
    }
}
