using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The story that a quiz is about.</summary>
public class QuizStoryListItem : DynamicListItemBase
{
    public TextEx txt_Title = null!;
    public SplitAlphaImage img_CoverImage = null!;

    private AssetLoader? _loader;

    /// <summary>The cover is not seen before its picture has come.</summary>
    public void SetQuizStoryCover(AssetPath path, int ss, string story_name)
    {
        if (_loader == null)
            _loader = SceneObject.Add<AssetLoader>();
        img_CoverImage.Enabled = false;
        LoadSupportUtility.LoadSprite(_loader, img_CoverImage, path);
        txt_Title.Content = story_name;
    }
}
