using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Shows one sprite while a toggle is on and another while it is off.</summary>
public class ToggleImageChanger : Component
{
    /// <summary>The one on the object above, unless another is set.</summary>
    public ToggleEx? tgl_TargetToggle;

    public Sprite? onSprite;
    public Texture? onAlphaTexture;
    public Sprite? offSprite;
    public Texture? offAlphaTexture;

    public void Change(bool is_on)
    {
        if (Get<ImageEx>() is { } image)
            image.spriteData = is_on ? new(onSprite, onAlphaTexture) : new(offSprite, offAlphaTexture);
    }

    protected override void OnCreated() => ToggleFollowing.Follow(this, ref tgl_TargetToggle, Change);
}
