/*
 * Fills one row of the list of series with its number, its highlight and its icon, all worked out
 * from the row's index and the static SeriesNum, which therefore has to be set before the list is
 * filled.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A series of the main story. The last one comes first.</summary>
public class StorySeriesListItem : DynamicListItemBase
{
    public ButtonEx btn_Select = null!;
    public ImageEx img_Select = null!;
    public ImageEx img_Series = null!;

    public enum Mode
    {
        Normal,
        Memories,
    }

    /// <summary>How many are in the list.</summary>
    public static int SeriesNum { get; set; } = 1;

    public Mode mode { get; private set; }

    public void SetMode(Mode mode) => this.mode = mode;

    public int GetSeries() => btn_Select.clickEventID;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        // With SeriesNum 3, index 0 gives series 3 and index 2 gives series 1.
        int series = SeriesNum - index;
        btn_Select.clickEventID = series;
        bool isSelected = series == StoryId.LargeId(StoryManager.instance.selectStoryId);
        LoadSupportUtility.LoadSpriteFromAtlas(
            loader, img_Select, "common", isSelected ? "common_quest_btn_hexagon_blue" : "common_quest_btn_hexagon_white");
        // An icon that already shows this series stays as it is, so updating the row does not make
        // it vanish until a picture is loaded.
        if (img_Series.Sprite is not { } shown || shown.Name != LoadSupportUtility.GetStorySeriesIconAssetName(series))
        {
            img_Series.Enabled = false;
            LoadSupportUtility.LoadSprite(loader, img_Series, LoadSupportUtility.GetStorySeriesIconAssetPath(series));
        }

        base.UpdateItem(index, x_index, y_index);
    }
}
