/*
 * Picks a random tip from a category and shows it in one of two panels. SetTips hides both, asks
 * GetRandomTipsItem for a tip that suits the player's latest main story, fills the panel's texts
 * and, for a tip with a picture, starts loading it. Panels, titles and details are parallel arrays
 * that share one index.
 */
using System;
using System.Linq;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>Tells something useful while the player waits. There is one panel for tips with a picture, and one for those without.</summary>
public class DownloadTipsScreen : Component
{
    private const int WithPicture = 0;
    private const int WithoutPicture = 1;

    /// <summary>The panels. The texts are those of the same place.</summary>
    public SceneObject?[] go_Tips = [];
    public TextEx?[] txt_Titles = [];
    public TextEx?[] txt_DetailTexts = [];
    public SplitAlphaRawImage? img_TipsImage;

    private AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>Shows any tip of a category that fits how far the player has come.</summary>
    public void SetTips(string category)
    {
        // Hiding first means that no panel stays up when the category is unknown or no tip fits.
        Hide();
        if (GetRandomTipsItem(category) is not { } tip)
            return;
        int panel = tip.imageId > 0 ? WithPicture : WithoutPicture;
        if (txt_Titles.ElementAtOrDefault(panel) is { } title)
            title.Content = tip.title;
        if (txt_DetailTexts.ElementAtOrDefault(panel) is { } detail)
            detail.Content = tip.description;
        if (go_Tips.ElementAtOrDefault(panel) is { } shown)
        {
            shown.SetActive(true);
            // The group above the panel may have been faded out, which would leave an active panel
            // unseen.
            if (shown.Transform.Parent is { } parent && parent.Get<CanvasGroup>() is { } fade)
                fade.Alpha = 1f;
        }

        if (panel == WithPicture && img_TipsImage is { } image)
            LoadPicture(image, tip.imageId);
    }

    public void Hide() => TemplateParts.Show(go_Tips, false);

    public DownloadTipsContainer.ContainerItem.Item? GetRandomTipsItem(string category)
    {
        if (DownloadTipsContainer.instance.Get(category) is not { } entry)
            return null;
        var tips = entry.container.items;
        // A player without any story data skips the filter and may get any tip of the category.
        if (PlayerData.Store?.user_story is { Count: > 0 } stories)
        {
            int last = GetLastMainStory(stories);
            // Both ends are inclusive, and an end of 0 or less means open-ended. With last = 10, a
            // range of 5 to 0 fits and 5 to 9 does not.
            tips = Array.FindAll(tips, tip => last >= tip.start_storyid && (tip.end_storyid <= 0 || tip.end_storyid >= last));
        }

        return tips.Length > 0 ? tips[Utility.Random(tips.Length)] : null;
    }

    private static int GetLastMainStory(Lenient.List<UserStoryInfo> stories)
    {
        // Stays 0 when no normal main story is open or cleared; then only tips that start at 0 or
        // below fit.
        int last = 0;
        foreach (var story in stories)
        {
            if (StoryId.IsMainStory(story.storyid) && !StoryId.IsStoryHard(story.storyid)
                && (UserStoryInfoEx.IsOpen(story) || UserStoryInfoEx.IsClear(story)))
                last = int.Max(last, story.storyid);
        }

        return last;
    }

    private void LoadPicture(SplitAlphaRawImage image, int id)
    {
        // Switched off before loading, so that the picture of the previous tip is not seen beside
        // the new text.
        image.Enabled = false;
        LoadSupportUtility.LoadTexture(loader, image, LoadSupportUtility.GetTipsAssetPath(id), true);
    }
}
