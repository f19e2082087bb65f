/*
 * Shows one card picture, as the event that opens the page asks: id 1 gives the close view, any
 * other id the whole one. OnPretreat reads the event and fills the chosen view, and OnInitialize
 * works out the lowest zoom and applies the first one. In the close view OnFrame turns pinches,
 * drags and taps into Zoom, ScrollAdd and a back event, while OnScroll passes the wheel on to
 * Zoom. Zoom and Scroll share the scroll limits, which depend on the scale and must follow each
 * change of it.
 */
using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;
using static Quarn.InputArea.Conditions;

namespace Paperlight;

/// <summary>
/// A card's picture on its own: all of it, or close by. Close by it follows a finger, grows with two fingers or the wheel, and a tap leads
/// back.
/// </summary>
public class CharacterDetailImage : Page, IScroll
{
    private const int CloseBy = 1;
    private const float FirstZoom = 0.5f;
    private const float StillPinch = 0.01f;

    /// <summary>How much the picture grows in a frame.</summary>
    public float zoomScaleValue = 0.05f;

    public CardFullImage img_ImageH = null!;
    public CardFullImage img_ImageV = null!;
    public SceneObject go_ImageHRoot = null!;
    public SceneObject go_ImageVRoot = null!;
    public RawImageEx img_BackGround = null!;

    private int imageId;
    private bool isLimitBreakMax;
    private bool isShowSREffect;
    private int directionType;
    private InputArea inputArea = null!;

    /// <summary>How far the picture can go from the middle.</summary>
    private float scrollLengthX;

    private float scrollLengthY;
    private float zoomScaleMin = 1f;
    private float zoomScale = 1f;

    /// <summary>The finger has moved the picture: it is no tap.</summary>
    private bool isDragAndPinch;

    private Transform Picture => img_ImageV.Transform;

    public void SetImage()
    {
        bool isCloseBy = directionType == CloseBy;
        go_ImageHRoot.SetActive(!isCloseBy);
        go_ImageVRoot.SetActive(isCloseBy);
        // Touches are read only in the close view, so the background takes pointers only there.
        img_BackGround.TakesPointers = isCloseBy;
        var image = isCloseBy ? img_ImageV : img_ImageH;
        image.SceneObject.SetActive(true);
        image.ShowCard(imageId, isLimitBreakMax, isShowSREffect);
    }

    /// <summary>Keeps in the middle of the screen what is there.</summary>
    public void Zoom(float scale)
    {
        // The lowest zoom is applied last, so the result lies between zoomScaleMin and 1: with a
        // minimum of 0.6, asking for 0.5 gives 0.6.
        scale = MathF.Max(MathF.Min(scale, 1f), zoomScaleMin);
        Picture.LocalScale = new Vector3(scale, scale, 1f);
        if (zoomScaleMin < 1f)
        {
            // The limits come from the scale set just above. The offset grows with the picture, so
            // going from 0.5 to 0.55 turns 100 into 110 before Scroll clamps it.
            CalcScrollLength();
            var place = Picture.LocalPosition * (scale / zoomScale);
            Scroll(place.X, place.Y);
        }

        // Stored last, because the ratio above needs the old scale.
        zoomScale = scale;
    }

    public void CalcScrollLength()
    {
        var screen = RectTransform.Size;
        var size = img_ImageV.RectTransform.Size * new Vector2(Picture.LocalScale.X, Picture.LocalScale.Y);
        if (IsTurned())
            size = new Vector2(size.Y, size.X);
        // Half of what sticks out goes to each side: a width of 1200 on a page of 1000 allows 100
        // either way. A narrower picture gives 0, which holds it in the middle.
        scrollLengthX = MathF.Max(0f, (size.X - screen.X) / 2f);
        scrollLengthY = MathF.Max(0f, (size.Y - screen.Y) / 2f);
    }

    public void Scroll(float x, float y) => Picture.LocalPosition = new Vector3(
        float.Clamp(x, -scrollLengthX, scrollLengthX), float.Clamp(y, -scrollLengthY, scrollLengthY), Picture.LocalPosition.Z);

    public void ScrollAdd(float x, float y) => Scroll(Picture.LocalPosition.X + x, Picture.LocalPosition.Y + y);

    public void OnScroll(PointerEvent pointer)
    {
        // Only the direction of the wheel counts, so a big turn and a small one both zoom by one
        // step.
        if (directionType == CloseBy && pointer.Scroll.Y != 0f)
            Zoom(zoomScale + MathF.Sign(pointer.Scroll.Y) * zoomScaleValue);
    }

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        // An event without numbers leaves the card fields as they were.
        if (ev.ints.Count > 0)
            (imageId, isLimitBreakMax, isShowSREffect) = (ev.GetInt(0), ev.GetInt(1) != 0, ev.GetInt(2) != 0);
        directionType = ev.id;
        PyxUIUtility.FitCard(go_ImageHRoot.Transform);
        inputArea = img_BackGround.SceneObject.Add<InputArea>();
        SetImage();
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        zoomScale = FirstZoom;
        var half = img_ImageV.RectTransform.Size / 2f;
        var screen = RectTransform.Size;
        // For each side, the scale at which half the picture fills the page, at most 1; the larger
        // one wins. A picture of 3000 by 2000 on a page of 1000 by 500 gives 0.67 and 0.5, so
        // 0.67.
        zoomScaleMin = MathF.Max(MathF.Min(1f, screen.X / half.X), MathF.Min(1f, screen.Y / half.Y));
        Zoom(FirstZoom);
        return base.OnInitialize(ev);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (directionType == 0 || hierarchyData is null)
            return;
        // Pinch is asked first, so a frame that zoomed does not drag as well.
        if (!Pinch() && inputArea.GetEventDataByConditions(MainDrag | IsMoving, true) is { } drag)
        {
            // Turns screen pixels into units of the page: 54 pixels on a screen 1080 wide are 36
            // on a page 720 wide.
            var way = (drag.position - drag.beforePosition) * RectTransform.Size / Screen.Size;
            ScrollAdd(way.X, way.Y);
            isDragAndPinch = true;
        }

        // Two fingers are never lifted in the same frame.
        if (inputArea.GetEventDataByConditions(Up, true) is null || inputArea.GetEventDataByConditions(Down) is not null)
            return;
        if (!isDragAndPinch)
            SendEvent("[BACK]", 0);
        isDragAndPinch = false;
    }

    /// <summary>Whether it has zoomed.</summary>
    private bool Pinch()
    {
        if (inputArea.GetEventDataByConditions(MainPinch | GroupOwner, true) is not { } pinch)
            return false;
        // Set before the check for stillness, so two resting fingers do not count as a tap either.
        isDragAndPinch = true;
        if (MathF.Abs(pinch.pinchWidthScaleDelta) < StillPinch)
            return false;
        Zoom(zoomScale + MathF.Sign(pinch.pinchWidthScaleDelta) * zoomScaleValue);
        return true;
    }

    /// <summary>A template may lay the picture on its side.</summary>
    private bool IsTurned() => MathF.Abs(MathF.Sin(Picture.LocalEulerAngles.Z * MathF.PI / 180f)) > 0.5f;
}
