using System;
using Engine;

namespace Quarn;

/// <summary>Covers the screen while pages change. It stays covered until all who wanted it are done.</summary>
public partial class UISystemManager
{
    private const float LongestFirstStep = 1f / 30f;

    protected CanvasItem fader;
    protected Graphic? faderGraphic;
    protected MoveFloat faderAlpha = new(0f, 0f, 4f);
    protected int faderCount;

    public static int faderSortID { get; set; } = 10;

    /// <summary>Takes over how the fader looks.</summary>
    public FaderController? faderController { get; set; }

    /// <summary>
    /// Told true when the screen is covered, with a controller in every frame in which it is, and false when it is about to be seen.
    /// </summary>
    public Action<bool>? faderCallback { get; set; }

    /// <summary>Covered, or on the way to it.</summary>
    public bool isFadeOut => faderAlpha.target == 1f;

    public bool isFadeAnimPlaying => faderAlpha.isMoving;

    /// <summary>How many want the screen covered.</summary>
    public int fadeOutCount => faderCount;

    /// <summary>Nothing behind the fader can be seen.</summary>
    internal bool isCovered => faderAlpha is { now: 1f, target: 1f };

    public void FadeOut(bool instant) => FadeOut(0, instant);

    /// <summary>Covers the screen for one more caller, who calls <see cref="FadeIn()"/> in the end.</summary>
    public void FadeOut(int type, bool instant)
    {
        int before = faderCount;
        faderController?.FadeOut(type, this, fader, ref faderGraphic, ref faderAlpha);
        faderCount++;
        if (before != 0)
            return;
        fader.sceneObject.SetActive(true);
        faderAlpha.target = 1f;
        if (instant)
            faderAlpha.now = 1f;
        if (!faderAlpha.isMoving)
            __CallbackFader(true);
        else
            faderController?.StartFadeOut(type, this, fader, ref faderGraphic, ref faderAlpha, instant);
    }

    /// <summary>Covers the screen for nobody: the first to call <see cref="FadeIn()"/> shows it.</summary>
    public void FadeOutStart()
    {
        FadeOut(0, true);
        faderCount = 0;
    }

    public void FadeIn() => FadeIn(0);

    /// <summary>One caller needs the screen covered no longer.</summary>
    public void FadeIn(int type)
    {
        faderController?.FadeIn(type, this, fader, ref faderGraphic, ref faderAlpha);
        if (faderCount <= 0)
        {
            Uncover();
            return;
        }

        faderCount--;
        if (faderCount != 0)
            return;
        __CallbackFader(false);
        // A listener may have covered it again.
        if (faderCount <= 0)
            Uncover();
        faderController?.StartFadeIn(type, this, fader, ref faderGraphic, ref faderAlpha);
    }

    public void __CallbackFader(bool is_out)
    {
        faderController?.Callback(is_out);
        faderCallback?.Invoke(is_out);
    }

    private void CreateFader()
    {
        fader = canvasContainer.Get("Fader", faderSortID, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        faderController?.Initialize(this, fader, ref faderGraphic, ref faderAlpha);
        if (faderGraphic == null)
            faderGraphic = AddBlocker(fader, 8f);
        fader.sceneObject.SetActive(false);
    }

    private void Uncover()
    {
        if (faderAlpha.target <= 0f)
            return;
        faderAlpha.target = 0f;
        UpdateNoRenderingCanvases();
    }

    private void UpdateFader(float dt)
    {
        // The first pictures behind it take long, and are not to take the opening with them.
        if (faderAlpha is { now: > 0.8f, target: 0f })
            dt = MathF.Min(dt, LongestFirstStep);
        if (faderController is not null)
        {
            faderController.OnUpdate(this, dt, fader, ref faderGraphic, ref faderAlpha);
            return;
        }

        if (!fader.sceneObject.Active || !faderAlpha.isMoving)
            return;
        faderAlpha.Update(dt);
        if (faderGraphic != null)
            faderGraphic.Color = faderGraphic.Color with { A = faderAlpha.now };
        if (faderAlpha.isMoving)
            return;
        if (faderAlpha.target != 0f)
        {
            UpdateNoRenderingCanvases();
            __CallbackFader(true);
        }
        else
        {
            fader.sceneObject.SetActive(false);
        }
    }
}
