/*
 * Fills one cell of the album from the shared dataList; an index without a character skips the
 * filling.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A character in the album.</summary>
public class MemoriesLyrinBookListItem : DynamicListItemBase
{
    public ButtonEx btn_Button = null!;
    public TextEx txt_Name = null!;
    public SplitAlphaImage img_Photo = null!;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        if (StoryEntry.Get(MemoriesLyrinBookSelect.dataList, index) is { } character)
        {
            // The index in dataList, not the character's key, is what the detail page receives.
            btn_Button.clickEventID = index;
            txt_Name.Content = character.name;
            // A cell can be filled again for another character, so the former photo is hidden
            // before the new one is requested.
            img_Photo.Enabled = false;
            LoadSupportUtility.LoadSprite(loader, img_Photo, LoadSupportUtility.GetCharacterIconAssetPath(character.item.imageid), true);
        }

        base.UpdateItem(index, x_index, y_index);
    }
}
