using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Fades all that lies on the fader's canvas together.</summary>
public class PyxFaderController : FaderController
{
    public override void DefaultGraphicUpdate(
        UISystemManager manager, float dt, CanvasItem fader, ref Graphic? faderGraphic, ref MoveFloat faderAlpha) =>
        fader.canvasGroup.Alpha = faderAlpha.now;
}
