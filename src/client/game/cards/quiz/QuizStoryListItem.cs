using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The story that a quiz is about.</summary>
public class QuizStoryListItem : DynamicListItemBase
{
    public TextEx txt_Title = null!;
    public SplitAlphaImage img_CoverImage = null!;

    /// <summary>The cover is not seen before its picture has come.</summary>
    public void SetQuizStoryCover(AssetPath path, int ss, string story_name)
    {
        img_CoverImage.Enabled = false;
        LoadSupportUtility.LoadSprite(loader, img_CoverImage, path);
        txt_Title.Content = story_name;
    }
}
