using Engine;

namespace Paperlight;

/// <summary>Makes the graphic beside it as transparent as the renderer of another one.</summary>
public class UIFollowCanvasAlpha : Component
{
    public Graphic? target;

    private Graphic? own;

    protected override void OnStarted() => own = Get<Graphic>();

    protected override void OnLateFrame()
    {
        if (own != null && target != null)
            own.Renderer.Alpha = target.Renderer.Alpha;
    }
}
