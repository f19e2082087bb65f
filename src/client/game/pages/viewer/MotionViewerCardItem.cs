using Quarn;

namespace Paperlight;

/// <summary>A card in a list of the <see cref="MotionViewer"/>. It can be tapped, and held.</summary>
public abstract class MotionViewerCardItem : DynamicListItemBase, IMotionViewerItem
{
    public TemplateLinker lnk_Thumbnail = null!;

    private CharacterThumbnail? _thumbnail;

    public MotionViewer viewer { get; set; } = null!;

    /// <summary>Tells of a tap. With "Long" behind it, it tells that the card was held.</summary>
    protected abstract string EventName { get; }

    protected CharacterThumbnail thumbnail
    {
        get
        {
            if (_thumbnail != null)
                return _thumbnail;
            _thumbnail = TemplateParts.Take<CharacterThumbnail>(lnk_Thumbnail)!;
            (_thumbnail.btn!.clickEventName, _thumbnail.btn.longDownEventName) = (EventName, EventName + "Long");
            return _thumbnail;
        }
    }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        thumbnail.clickEventID = index;
        base.UpdateItem(index, x_index, y_index);
    }
}
