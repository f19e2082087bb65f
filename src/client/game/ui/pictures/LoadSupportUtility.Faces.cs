using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The round icon of a figure of the stories: a head, and on it a layer with its expression.</summary>
public static partial class LoadSupportUtility
{
    /// <summary>Expressions from here on belong to a second head.</summary>
    private const int FirstOfSecondHead = 90;
    private const int Silhouette = -2;
    private const int UsualExpression = 10;

    /// <summary>
    /// Loads both layers. The callbacks get the name that was asked for with the picture, and fill the images when that is still
    /// the last one, which the two texts tell.
    /// </summary>
    public static void LoadChara8FacialIcon(
        AssetLoader? loader,
        SplitAlphaImage img_base,
        ref string last_base_path,
        Action<string, Sprite?, Texture?>? on_complete_base,
        SplitAlphaImage img_diff,
        ref string last_diff_path,
        Action<string, Sprite?, Texture?>? on_complete_diff,
        int story_chara_id,
        int facial = UsualExpression)
    {
        int head = facial >= FirstOfSecondHead ? 1 : 0;
        last_base_path = GetFaceImageName(story_chara_id, head);
        img_base.Enabled = false;
        LoadLayer(loader, story_chara_id, head, on_complete_base);
        if (facial == Silhouette)
        {
            img_base.Color = Color.Black;
            last_diff_path = "";
            return;
        }

        img_base.Color = Color.White;
        int expression = facial > 0 ? facial : UsualExpression;
        int owner = GetFaceOwner(story_chara_id);
        last_diff_path = GetFaceImageName(owner, expression);
        // The head that was there already has been shown by its callback.
        if (!img_base.Enabled)
            img_diff.Enabled = false;
        LoadLayer(loader, owner, expression, on_complete_diff);
    }

    /// <summary>The figure whose expressions this one wears.</summary>
    private static int GetFaceOwner(int story_chara_id) =>
        StoryCharacterContainer.instance.Get(story_chara_id) is { base_id: > 0 } figure ? figure.base_id : story_chara_id;

    private static void LoadLayer(AssetLoader? loader, int figure, int variant, Action<string, Sprite?, Texture?>? on_complete)
    {
        string name = GetFaceImageName(figure, variant);
        LoadSprite(loader, GetFaceImageAssetPath(figure, variant), true, (sprite, alpha) => on_complete?.Invoke(name, sprite, alpha));
    }
}
