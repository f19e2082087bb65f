namespace Quarn;

/// <summary>Switches off what cannot be seen behind a canvas that covers the whole screen.</summary>
public partial class UISystemManager
{
    /// <summary>A fader that covers everything hides what lies behind it too.</summary>
    public bool isFaderBackCanvasesNoRendering { get; set; } = true;

    /// <summary>Leaves the fader's own canvas alone.</summary>
    public bool ignoreFaderBackCanvasesNoRendering { get; set; }

    /// <summary>To be called when canvases or the fader have opened, closed or moved.</summary>
    public void UpdateNoRenderingCanvases()
    {
        bool wasBackScreenOn = backScreenCanvas.isValid && backScreenCanvas.canvas.Enabled;
        int cover = -1;
        foreach (var item in new FrontToBack(canvasContainer))
        {
            // What opens or closes right now has to be seen, and so has what lies behind it.
            if (UITweenManager.IsPlayingRequest(item.canvas))
                continue;
            bool isFader = item.canvas == fader.canvas;
            if (cover < 0 && Covers(item, isFader))
            {
                item.canvas.Enabled = true;
                cover = item.canvas.SortingOrder;
            }
            else if (!isFader || !ignoreFaderBackCanvasesNoRendering)
            {
                item.canvas.Enabled = cover < 0 && item.canvasGroup.Interactable;
            }
        }

        SwitchBlocker(clearBlocker, cover);
        SwitchBlocker(colorBlocker, cover);
        SwitchBlocker(effectBlocker, cover);
        if (backScreenCanvas.isValid && backScreenCanvas.canvas.Enabled != wasBackScreenOn)
            onBackScreenCanvasEnabledChange?.Invoke(!wasBackScreenOn);
    }

    /// <summary>A blocker is seen when it serves the covering canvas or one before it.</summary>
    private static void SwitchBlocker(in CanvasItem blocker, int cover)
    {
        if (blocker.isValid)
            blocker.canvas.Enabled = blocker.canvasGroup.Interactable && (cover < 0 || blocker.canvas.SortingOrder >= cover - 1);
    }

    private bool Covers(in CanvasItem item, bool isFader) =>
        (item.backCanvasesNoRendering && item.canvasGroup is { Interactable: true, Alpha: 1f } && item.sceneObject.Layer != 0)
        || (isFader && isFaderBackCanvasesNoRendering && isCovered);
}
