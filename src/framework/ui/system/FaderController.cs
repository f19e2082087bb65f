using Engine;

namespace Quarn;

/// <summary>
/// Can take over how the fader looks. Whoever overrides an operation gets the fader's canvas, its graphic and its opacity.
/// </summary>
public class FaderController
{
    public virtual void Initialize(UISystemManager manager, CanvasItem fader, ref Graphic? faderGraphic, ref MoveFloat faderAlpha)
    {
    }

    public virtual void Clear()
    {
    }

    /// <summary>One more wants the screen covered.</summary>
    public virtual void FadeOut(int type, UISystemManager manager, CanvasItem fader, ref Graphic? faderGraphic, ref MoveFloat faderAlpha)
    {
    }

    /// <summary>The screen begins to be covered.</summary>
    public virtual void StartFadeOut(
        int type, UISystemManager manager, CanvasItem fader, ref Graphic? faderGraphic, ref MoveFloat faderAlpha, bool instant)
    {
    }

    /// <summary>One needs it no longer.</summary>
    public virtual void FadeIn(int type, UISystemManager manager, CanvasItem fader, ref Graphic? faderGraphic, ref MoveFloat faderAlpha)
    {
    }

    /// <summary>Nobody needs it any more.</summary>
    public virtual void StartFadeIn(
        int type, UISystemManager manager, CanvasItem fader, ref Graphic? faderGraphic, ref MoveFloat faderAlpha)
    {
    }

    public virtual void OnFadeOutEnd()
    {
    }

    public virtual void OnFadeInEnd()
    {
    }

    public virtual void Callback(bool is_out)
    {
        if (is_out)
            OnFadeOutEnd();
    }

    public virtual void OnUpdate(
        UISystemManager manager, float dt, CanvasItem fader, ref Graphic? faderGraphic, ref MoveFloat faderAlpha) =>
            DefaultUpdate(manager, dt, fader, ref faderGraphic, ref faderAlpha);

    /// <summary>Moves the fader on. As long as the screen is covered all are told so in every frame.</summary>
    public virtual void DefaultUpdate(
        UISystemManager manager, float dt, CanvasItem fader, ref Graphic? faderGraphic, ref MoveFloat faderAlpha)
    {
        if (!fader.sceneObject.Active)
            return;
        faderAlpha.Update(dt);
        DefaultGraphicUpdate(manager, dt, fader, ref faderGraphic, ref faderAlpha);
        if (faderAlpha.isMoving)
            return;
        if (faderAlpha.target != 0f)
        {
            manager.UpdateNoRenderingCanvases();
            manager.__CallbackFader(true);
        }
        else
        {
            fader.sceneObject.SetActive(false);
            OnFadeInEnd();
        }
    }

    public virtual void DefaultGraphicUpdate(
        UISystemManager manager, float dt, CanvasItem fader, ref Graphic? faderGraphic, ref MoveFloat faderAlpha)
    {
        if (faderGraphic != null)
            faderGraphic.Color = faderGraphic.Color with { A = faderAlpha.now };
    }
}
