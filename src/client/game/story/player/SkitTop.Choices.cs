using System;
using System.Globalization;
using System.Numerics;
using Engine;
using Quarn;
using Quarn.Collections;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>What the player is asked, and led to on the pages below the story.</summary>
public partial class SkitTop
{
    private const string ChoiceEvent = "choice:";
    private const string GuideEvent = "modal:";
    private const string DismissEvent = GuideEvent + "dummy";

    public Choice? c_Choice;
    public Touch? t_Touch;

    /// <summary>The player can use the pages below the story.</summary>
    public static bool isFree { get; private set; }

    /// <summary>A choice of the script itself is open, not one of the page's buttons.</summary>
    public bool isChoiceWaitBusy { get; set; }

    /// <summary>The story waits for the player's choice.</summary>
    public bool IsChoice() => isChoiceWaitBusy || WaitChoice();

    /// <summary>Darkens all but a place, and lets the player use the pages below.</summary>
    public void SetModalMask(Vector3 pos, Vector2 size)
    {
        Guide(choice => choice.InitMask(pos.X, pos.Y, pos.Z, size.X, size.Y), false);
        EnableInput(true);
    }

    /// <summary>Points at a place of the screen.</summary>
    public void ShowArrow(Vector2 pos, float height) =>
        Guide(choice => choice.InitArrow(pos.X, pos.Y, height, SkitArrow.TextType.Tap), false);

    public void ShowArrow(Vector2 pos, bool is_reverse) =>
        Guide(choice => choice.InitArrow(pos.X, pos.Y, is_reverse, SkitArrow.TextType.Tap), false);

    public void SetArrowType(SkitArrow.TextType type)
    {
        if (c_Choice != null)
            c_Choice.SetArrowType(type);
    }

    private void OnChoices(List<string> texts)
    {
        Guide(choice => choice.Init(texts), false);
        Show(go_MenuBtn, false);
        Show(go_NextBtn, false);
    }

    private bool WaitChoice() => c_Choice is { IsActiveAndEnabled: true };

    private bool WaitModal() => WaitChoice();

    private void OnModal(SceneObject part) => Guide(choice => choice.Init(part));

    private void OnModalMask(SceneObject part) => Guide(choice => choice.InitMask(part));

    private void OnModalCharaTmb(CharacterThumbnail part) => Guide(choice => choice.InitMask(part.RectTransform, part.btn_Body));

    private void OnModalCharaTmb(CharacterCPThumbnail part) => Guide(choice => choice.InitMask(part.RectTransform, part.tmb.btn_Body));

    private void OnModalToggle(ToggleEx part) => Guide(choice => choice.Init(part));

    private void OnModalObject(SceneObject part, bool is_timer)
    {
        Guide(choice => choice.InitObject(part, is_timer));
        BringWords(true);
        LeaveFree(part.RectTransform);
    }

    private void OnEndModalTimer() => CloseGuide();

    private void OnSetChoice(bool on) => isChoiceWaitBusy = on;

    private void OnEndInput()
    {
        CloseGuide();
        EnableInput(false);
    }

    private void OnTouch()
    {
        if (t_Touch != null)
            t_Touch.Show();
    }

    private bool WaitTouch() => t_Touch is { SceneObject.ActiveInScene: true };

    private void EnableInput(bool enable)
    {
        if (img_SkitTop != null)
            img_SkitTop.TakesPointers = !enable;
        Show(go_Container, !enable);
        isFree = enable;
    }

    /// <summary>What is pointed at lies on the page below, which has to be seen.</summary>
    private void Guide(Action<Choice> show, bool hidesStage = true)
    {
        if (c_Choice == null)
            return;
        if (hidesStage)
            Show(img_Stage, false);
        Show(c_Choice, true);
        show(c_Choice);
    }

    /// <summary>What is said of a part lies in front of the dark around it, and else behind questions.</summary>
    private void BringWords(bool isForward) =>
        GetCanvasItem(FrontLayer).ChangeSortID(isForward ? OwnSortID : CANVAS_SORTIDS[FrontLayer]);

    /// <summary>The words are at the lower edge, or at the upper one where they cover less of a part.</summary>
    private void LeaveFree(RectTransform part)
    {
        PlaceWords("WordsBelow");
        if (go_TextBase == null)
            return;
        var words = go_TextBase.RectTransform;
        float covered = Height(words, words.Rect.YMax) - Height(part, part.Rect.YMin);
        if (covered <= 0f)
            return;
        PlaceWords("WordsAbove");
        if (Height(part, part.Rect.YMax) - Height(words, words.Rect.YMin) > covered)
            PlaceWords("WordsBelow");

        float Height(RectTransform of, float edge) => RectTransform.InverseTransformPoint(of.TransformPoint(new Vector3(0f, edge, 0f))).Y;
    }

    private void PlaceWords(string place)
    {
        if (TweenGroup.Find(SceneObject, place) is not { } movement)
            return;
        movement.PlayTweens(null);
        movement.FinishImmediate(true);
    }

    /// <summary>A tap reads on while something is said of the part that is shown, which stays until the last word.</summary>
    private void Dismiss()
    {
        if (messageBlock && go_TextBase is { ActiveInScene: true })
        {
            if (OnBlocker())
                return;
            TakeTap();
        }

        CloseGuide();
    }

    /// <summary>What was pointed at is seen again where it belongs.</summary>
    private void CloseGuide()
    {
        if (c_Choice == null || !c_Choice.SceneObject.Active)
            return;
        c_Choice.OnSelect();
        Show(c_Choice, false);
        BringWords(false);
        Show(go_MenuBtn, menuFlag);
    }

    /// <summary>The name of the event is "choice:[LABEL]:NUMBER".</summary>
    private void Choose(string name)
    {
        CloseGuide();
        string label = name.Split(':')[1];
        if (label.Length > 0 && Scripter is { } scripter && scripter != null)
            scripter.Jump(label);
    }

    /// <summary>Passes on to the page below what the player did. The name of the event is "modal:CONTEXT;PAGE;EVENT;ID".</summary>
    private void PassOn(string name)
    {
        CloseGuide();
        if (name[GuideEvent.Length..].Split(';') is not [var context, var page, var wanted, var number, ..]
            || !int.TryParse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int id))
            return;
        var manager = PageManager.instance;
        foreach (var place in (ReadOnlySpan<PageContextBase?>)[manager.mainContext, manager.headerContext, manager.globalContext, manager.systemContext])
        {
            if (place?.name == context && place.FindPage(page) is { } target && target != null)
                target.PostEvent(wanted, id);
        }
    }
}
