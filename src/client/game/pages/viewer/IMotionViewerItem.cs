namespace Paperlight;

/// <summary>Lies in a list of the <see cref="MotionViewer"/>, which says what it shows.</summary>
internal interface IMotionViewerItem
{
    MotionViewer viewer { get; set; }
}
