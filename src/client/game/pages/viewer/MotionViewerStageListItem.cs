/*
 * Shows one stage in a list of the motion viewer: each update ties the row's button, picture and
 * selection mark to the index that the list hands it.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A stage to fight on. The pictures follow the order of the list.</summary>
public class MotionViewerStageListItem : DynamicListItemBase, IMotionViewerItem
{
    public ButtonEx btn_Button = null!;
    public SplitAlphaImage img_StageImage = null!;
    public SceneObject go_Select = null!;

    private AssetPath backGroundAssetPath;

    public MotionViewer viewer { get; set; } = null!;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        btn_Button.clickEventID = index;
        // Rows count from 0 but pictures from 1, so row 0 loads picture 1.
        backGroundAssetPath = LoadSupportUtility.GetMotionViewerBackGroundAssetPath(index + 1);
        LoadSupportUtility.LoadSprite(loader, img_StageImage, backGroundAssetPath);
        go_Select.SetActive(index == viewer.selectStageIndex);
        base.UpdateItem(index, x_index, y_index);
    }
}
