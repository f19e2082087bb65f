using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// How one background follows another: the old one is drawn once into a texture, which covers the new one and fades away.
/// </summary>
public partial class BackGroundManager
{
    private readonly Tween tween = new(Tween.ValueType.Float);
    private Camera bgCamera = null!;

    /// <summary>Shows the frozen picture.</summary>
    private CanvasItem bgFaderCanvas;
    private RawImageEx bgFaderImage = null!;

    /// <summary>Carries the flashes.</summary>
    private CanvasItem bgFaderTweenCanvas;
    private RenderTexture? bgScreenRenderTexture;
    private Routine? nowRoutine;

    /// <summary>How many changes there have been.</summary>
    private int changes;

    /// <summary>The picture was frozen, and blurred, before the change.</summary>
    private bool isPretreat;
    private Bokeh? bokeEffect;

    /// <param name="fade_time">Seconds.</param>
    /// <param name="on_change">Changes what is shown.</param>
    /// <param name="fade_type">What else is to be seen.</param>
    /// <param name="on_complete">Called when the old picture is gone. A change that replaces this one leaves it out.</param>
    public void ChangeScreen(float fade_time, Action on_change, FadeType fade_type = FadeType.Normal, Action? on_complete = null)
    {
        StopChange();
        if (fade_time > 0f)
        {
            nowRoutine = StartRoutine(DoChange(fade_time, Change(on_change), fade_type, on_complete));
            return;
        }

        isPretreat = false;
        bgFaderCanvas.sceneObject.SetActive(false);
        on_change();
        on_complete?.Invoke();
    }

    /// <inheritdoc cref="ChangeScreen(float, Action, FadeType, Action?)"/>
    public void ChangeScreen(float fade_time, IEnumerator change, FadeType fade_type = FadeType.Normal, Action? on_complete = null)
    {
        StopChange();
        nowRoutine = StartRoutine(DoChange(fade_time, change, fade_type, on_complete));
    }

    /// <summary>Freezes a blurred picture of the background, from which the next change will fade.</summary>
    public void PretreatScreenShot(Action? on_complete)
    {
        isPretreat = false;
        StartRoutine(DoPretreat(on_complete));
    }

    /// <summary>Makes the texture of the frozen picture. The next change does so too.</summary>
    public void CreateBGScreenRenderer()
    {
        DestroyBGScreenRenderer();
        var texture = new RenderTexture((int)Screen.Size.X, (int)Screen.Size.Y) { Name = "BGScreen" };
        bgCamera.SetTargetBuffers(texture.ColorBuffer, texture.DepthBuffer);
        bgFaderImage.Texture = texture;
        bgScreenRenderTexture = texture;
    }

    /// <summary>Gives the texture's memory back for as long as the background stays as it is. A frozen picture goes with it.</summary>
    public void DestroyBGScreenRenderer()
    {
        if (bgScreenRenderTexture == null)
            return;
        changes++;
        isPretreat = false;
        Release();
        bgFaderCanvas.sceneObject.SetActive(false);
        bgCamera.SetTargetBuffers(default, default);
        bgFaderImage.Texture = null;
        Destroy(bgScreenRenderTexture);
        bgScreenRenderTexture = null;
    }

    public void ResetBGCamera()
    {
        if (!UISystemManager.isValid)
            return;
        var ui = UISystemManager.instance.uiCamera;
        bgCamera.Background = ui.Background;
        bgCamera.FieldOfView = ui.FieldOfView;
        bgCamera.Orthographic = ui.Orthographic;
        bgCamera.Near = ui.Near;
        bgCamera.Far = ui.Far;
        bgCamera.Transform.Position = ui.Transform.Position;
        bgCamera.Transform.Rotation = ui.Transform.Rotation;
    }

    public static void SetAlpha(Graphic? graphic, float alpha)
    {
        if (graphic != null)
            graphic.Color = graphic.Color with { A = alpha };
    }

    private static IEnumerator Change(Action on_change)
    {
        on_change();
        yield break;
    }

    /// <summary>Ends a running change. What it had changed stays, without the picture of before.</summary>
    private void StopChange()
    {
        changes++;
        tween.Stop();
        nowRoutine?.Stop();
        nowRoutine = null;
        HideFlashes();
        Release();
        if (!isPretreat)
            bgFaderCanvas.sceneObject.SetActive(false);
    }

    private IEnumerator DoChange(float fade_time, IEnumerator change, FadeType fade_type, Action? on_complete)
    {
        if (!isPretreat)
            yield return DoFreeze();
        bgCamera.Enabled = false;
        yield return change;
        Release();
        isPretreat = false;
        PlayFlash(fade_type);
        if (fade_time > 0f)
        {
            tween.Play(new Float4(1f), new Float4(0f), fade_time, 0f, Curves.easeIn, () => Uncover(on_complete), ShowFade);
            yield break;
        }

        Uncover(on_complete);
    }

    /// <summary>Takes one frame, in which the background is drawn into the texture.</summary>
    private IEnumerator DoFreeze()
    {
        while (IsBlurred())
            yield return null;
        if (bgScreenRenderTexture == null)
            CreateBGScreenRenderer();
        var canvas = UIManager.instance.backScreenCanvas.canvas;
        if (canvas.Camera == UIManager.instance.uiCamera)
            canvas.Camera = bgCamera;
        ResetBGCamera();
        bgCamera.Enabled = true;
        SetAlpha(bgFaderImage, 1f);
        bgFaderCanvas.sceneObject.SetActive(true);
        yield return null;
    }

    /// <summary>A change that comes meanwhile takes the frozen picture away. Whoever waits for it hears so all the same.</summary>
    private IEnumerator DoPretreat(Action? on_complete)
    {
        while (IsBlurred())
            yield return null;
        int before = changes;
        yield return DoFreeze();
        if (before == changes)
        {
            bokeEffect?.SetRate(0f);
            bokeEffect = new Bokeh(
                bgCamera, bgScreenRenderTexture, UIMaterials.Get(UIMaterials.Type.Bokeh, false, UIMaterials.Type.Basic));
            bokeEffect.SetRate(1f);
            yield return null;
            bokeEffect.SetRate(0f);
        }

        if (before == changes)
        {
            Release();
            isPretreat = true;
        }

        on_complete?.Invoke();
    }

    /// <summary>Something in front blurs the back screen with a camera of its own.</summary>
    private static bool IsBlurred()
    {
        var blurring = UIManager.instance.effectScreenCamera;
        return blurring != null && UIManager.instance.backScreenCanvas.canvas.Camera == blurring;
    }

    /// <summary>The user interface's camera draws the background again.</summary>
    private void Release()
    {
        bgCamera.Enabled = false;
        var canvas = UIManager.instance.backScreenCanvas.canvas;
        if (canvas.Camera == bgCamera)
            canvas.Camera = UIManager.instance.uiCamera;
    }

    private void ShowFade() => SetAlpha(bgFaderImage, tween.value.x);

    private void Uncover(Action? on_complete)
    {
        bgFaderCanvas.sceneObject.SetActive(false);
        on_complete?.Invoke();
    }

    private void PlayFlash(FadeType fade_type)
    {
        var (flash, group) = fade_type switch
        {
            FadeType.LeftFlash => (go_LeftFlashObject, twn_LeftFlashObject),
            FadeType.AllFlash => (go_AllScreenFlashObject, twn_AllScreenFlashObject),
            _ => (null, null),
        };
        if (flash == null || group == null)
            return;
        bgFaderTweenCanvas.sceneObject.SetActive(true);
        flash.SetActive(true);
        group.ResetTweens();
        group.PlayTweens(HideFlashes);
    }

    private void HideFlashes()
    {
        go_LeftFlashObject.SetActive(false);
        go_AllScreenFlashObject.SetActive(false);
        bgFaderTweenCanvas.sceneObject.SetActive(false);
    }
}
