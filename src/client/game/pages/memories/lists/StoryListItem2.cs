using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>An event or a kind of memories, as a banner with a label that says what it is. The page chooses the builder.</summary>
public class StoryListItem2 : DynamicListItemBase
{
    public ButtonEx btn_Button = null!;
    public TextEx txt_LabelMain = null!;
    public SplitAlphaImage img_ChapterIcon = null!;
    public SceneObject? go_TitleExtra;

    // One of them is shown, or none.
    public SceneObject? go_EventLabelStory;
    public SceneObject? go_EventLabelAngel;
    public SceneObject? go_EventLabelRaid;
    public SceneObject? go_EventLabelGuild;
    public SceneObject? go_EventLabelWorld;
    public SceneObject? go_EventLabelReprintStory;
    public SceneObject? go_EventLabelReprintRaid;
    public SceneObject? go_EventLabelPvp;
    public SceneObject? go_EventLabelCharacterAward;
    public SceneObject? go_EventLabelReproduce;

    // What is written on them.
    public TextEx? txt_EventLabel;
    public TextEx? txt_AngelLabel;
    public TextEx? txt_RaidLabel;
    public TextEx? txt_GuildLabel;
    public TextEx? txt_WorldLabel;
    public TextEx? txt_PvpLabel;
    public TextEx? txt_ReproduceLabel;

    /// <inheritdoc cref="StoryListItem1.IBuilder"/>
    public interface IBuilder
    {
        void Build(StoryListItem2 item, int index, int x_index, int y_index);
    }

    /// <inheritdoc cref="StoryListItem1.builder"/>
    public static IBuilder? builder { get; set; }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        builder?.Build(this, index, x_index, y_index);
        base.UpdateItem(index, x_index, y_index);
    }

    /// <summary>The icon is not seen before its picture has come, and without a path not at all.</summary>
    public void SetEventChapterIcon(AssetPath? path)
    {
        img_ChapterIcon.Enabled = false;
        if (path is { } picture)
            LoadSupportUtility.LoadSprite(loader, img_ChapterIcon, picture);
        else
            LoadSupportUtility.KeepPicture(img_ChapterIcon);
    }

    /// <summary>Hides all labels but one.</summary>
    internal void ShowLabel(SceneObject? label)
    {
        foreach (var other in (ReadOnlySpan<SceneObject?>)[go_EventLabelStory, go_EventLabelAngel, go_EventLabelRaid, go_EventLabelGuild,
            go_EventLabelWorld,
            go_EventLabelReprintStory, go_EventLabelReprintRaid, go_EventLabelPvp, go_EventLabelCharacterAward, go_EventLabelReproduce])
        {
            TemplateParts.Show(other, other == label);
        }
    }

    internal void ShowExtra(bool isShown) => TemplateParts.Show(go_TitleExtra, isShown);

    internal void Lead(string name, int id) =>
        (btn_Button.clickEventName, btn_Button.clickEventID, btn_Button.Interactable) = (name, id, true);

    /// <summary>The label on which these words stand; null for none.</summary>
    internal SceneObject? FindLabel(string words)
    {
        foreach (var (text, label) in (ReadOnlySpan<(TextEx?, SceneObject?)>)[(txt_EventLabel, go_EventLabelStory),
            (txt_AngelLabel, go_EventLabelAngel),
            (txt_RaidLabel, go_EventLabelRaid), (txt_GuildLabel, go_EventLabelGuild), (txt_WorldLabel, go_EventLabelWorld),
            (txt_PvpLabel, go_EventLabelPvp)])
        {
            if (text != null && text.Content == words)
                return label;
        }

        return null;
    }
}
