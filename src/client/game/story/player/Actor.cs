using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A figure of the stories as it stands on the screen: its body, and its face on top.</summary>
public partial class Actor : Component
{
    public SplitAlphaImage? img_Base;
    public SplitAlphaImage? img_Diff;

    public StoryCharacterContainer.Item? info { get; private set; }

    /// <summary>Where effects belong, seen from the figure.</summary>
    public Vector2 effectOffset { get; private set; }

    /// <summary>Shows pictures that are loaded already. An unknown figure changes nothing.</summary>
    public void Init(int id, Sprite? base_sprite, Texture? base_alpha, Sprite? face_sprite, Texture? face_alpha)
    {
        info = StoryCharacterContainer.instance.Get(id);
        if (info is null)
            return;
        if (Utility.TryParseVector(info.effect_offset, out Vector2 offset))
            effectOffset = offset;
        Utility.TryParseVector(info.face_offset, out Vector2 face);
        Show(img_Base, base_sprite, base_alpha);
        Show(img_Diff, face_sprite, face_alpha);
        if (img_Diff == null || face_sprite == null)
            return;
        img_Diff.SetNativeSize();
        img_Diff.RectTransform.AnchoredPosition = face;
    }

    private static void Show(SplitAlphaImage? image, Sprite? sprite, Texture? alpha)
    {
        if (image == null)
            return;
        image.SceneObject.SetActive(true);
        image.spriteData = new ImageEx.SpriteData(sprite, alpha);
        image.Enabled = true;
    }
}
