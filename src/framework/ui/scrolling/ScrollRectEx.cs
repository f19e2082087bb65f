using Engine;

namespace Quarn;

/// <summary>A scroll view that stays still when its canvas is handed to another camera.</summary>
public class ScrollRectEx : ScrollView
{
    private Canvas? parentCanvas;
    private Camera? prevCam;

    protected override void OnCreated()
    {
        base.OnCreated();
        parentCanvas = GetInParents<Canvas>(true);
        prevCam = parentCanvas != null ? parentCanvas.Camera : null;
    }

    protected override void OnLateFrame()
    {
        // For a frame the content seems to have jumped, which would count as speed.
        if (parentCanvas != null && parentCanvas.Camera != prevCam && ContentBounds.Size != default)
            prevCam = parentCanvas.Camera;
        else
            base.OnLateFrame();
    }
}
