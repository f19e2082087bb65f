using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Works the scale of its canvas out only when something that it depends on has changed.</summary>
public class CanvasScalerEx : CanvasScaler
{
    private (Vector2 Resolution, Vector2 Picture, CanvasMatchMode Match) last;

    /// <summary>Looks for changes now instead of in the next frame.</summary>
    public void ForceUpdate()
    {
        if (!IsActiveAndEnabled || Canvas is not { } canvas)
            return;
        var picture = canvas.Camera != null ? canvas.Camera.PictureSize : Screen.Size;
        if (last == (ReferenceResolution, picture, MatchMode))
            return;
        last = (ReferenceResolution, picture, MatchMode);
        Scale();
    }

    protected override void OnFrame() => ForceUpdate();
}
