/*
 * Shows one story of a place with its title and character icons, and puts the story id on the
 * button, which the page then plays. The page must call SetSpotIndex before the item is updated,
 * for the index finds the place whose list is read.
 */
using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Something that has happened at a place, with up to three who were there.</summary>
public class MemoriesSpotStoryListItem : DynamicListItemBase
{
    private const int None = -1;

    public ButtonEx btn_Button = null!;
    public TextEx txt_Name = null!;
    public SplitAlphaImage[] img_CharacterIcons = [];

    private int spotIndex = None;

    /// <summary>Among the places that the map shows.</summary>
    public void SetSpotIndex(int index) => spotIndex = index;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        // With no place set or no story at this index, it returns before anything is changed.
        if (spotIndex == None
            || StoryEntry.Get(SpotManager.instance.GetShowMemoriesSpotEvent(spotIndex)?.list, index) is not { item: var tale })
            return;
        (btn_Button.clickEventID, btn_Button.Interactable) = (tale.storyid, true);
        txt_Name.Content = tale.title;
        // Icons are matched to these by position, so img_CharacterIcons must not hold more than
        // three.
        ReadOnlySpan<int> characters = [tale.charaid1, tale.charaid2, tale.charaid3];
        for (int i = 0; i < img_CharacterIcons.Length; i++)
        {
            // Switched off first, so that a reused item does not show the icon of an earlier
            // story.
            img_CharacterIcons[i].Enabled = false;
            if (CharaContainer.instance.Get(characters[i]) is { } character)
                LoadSupportUtility.LoadSprite(
                    loader, img_CharacterIcons[i], LoadSupportUtility.GetSpotCharacterIconPath(character.imageid), true);
            else
                LoadSupportUtility.KeepPicture(img_CharacterIcons[i]);
        }

        base.UpdateItem(index, x_index, y_index);
    }
}
