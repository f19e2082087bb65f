using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A story, a chapter or a group of them: a picture and a title. The page says what it shows by choosing the builder.</summary>
public class StoryListItem1 : DynamicListItemBase
{
    public ButtonEx btn_Button = null!;
    public SceneObject? go_ListTypeRBattle;
    public SceneObject? go_ListTypeBattle;
    public SceneObject? go_ListTypeStory;
    public TextEx txt_Title = null!;
    public SplitAlphaImage img_ChapterIcon = null!;

    /// <summary>Holds one mark for each series of the main story.</summary>
    public SceneObject? go_SeriesLabel;
    public SceneObject[] go_SeriesLabels = [];

    /// <summary>What can be marked about an entry.</summary>
    public enum Type
    {
        None,
        RBattle,
        Battle,
        Story,
    }

    /// <summary>Knows what an entry of the list is.</summary>
    public interface IBuilder
    {
        void Build(StoryListItem1 item, int index, int x_index, int y_index);
    }

    /// <summary>One for all items: the page chooses it together with the list that it reads.</summary>
    public static IBuilder? builder { get; set; }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        builder?.Build(this, index, x_index, y_index);
        base.UpdateItem(index, x_index, y_index);
    }

    public void SetType(Type type)
    {
        TemplateParts.Show(go_ListTypeRBattle, type == Type.RBattle);
        TemplateParts.Show(go_ListTypeBattle, type is Type.RBattle or Type.Battle);
        TemplateParts.Show(go_ListTypeStory, type == Type.Story);
    }

    /// <summary>The icon is not seen before its picture has come.</summary>
    public void SetChapterIcon(AssetPath path)
    {
        img_ChapterIcon.Enabled = false;
        LoadSupportUtility.LoadSprite(loader, img_ChapterIcon, path);
    }

    internal void Show(StoryEntry entry)
    {
        txt_Title.Content = entry.Title;
        (btn_Button.clickEventName, btn_Button.clickEventID, btn_Button.Interactable) = (entry.Event, entry.Id, entry.IsOpen);
        SetType(entry.Type);
        SetChapterIcon(entry.Icon);
        bool isMarked = entry.Series > 0 && entry.Series <= go_SeriesLabels.Length && StoryManager.instance.isMultiSeries;
        TemplateParts.Show(go_SeriesLabel, isMarked);
        for (int i = 0; isMarked && i < go_SeriesLabels.Length; i++)
            go_SeriesLabels[i].SetActive(entry.Series == i + 1);
    }
}
