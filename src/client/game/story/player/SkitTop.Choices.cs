using System.Numerics;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Questions and guides, and what they mean for the rest of the page.</summary>
public partial class SkitTop
{
    private const string ChoiceEvent = "choice:";
    private const string GuideEvent = "modal:";
    private const string DismissEvent = GuideEvent + "dummy";

    public Choice? c_Choice;
    public Touch? t_Touch;

    private readonly Guide guide;

    /// <summary>The player can use the pages below the story.</summary>
    public static bool isFree { get; private set; }

    /// <summary>A choice of the script itself is open, not one of the page's buttons.</summary>
    public bool isChoiceWaitBusy
    {
        get => guide.isChoiceWaitBusy;
        set => guide.isChoiceWaitBusy = value;
    }

    /// <summary>The story waits for the player's choice.</summary>
    public bool IsChoice() => guide.isChoiceWaitBusy || guide.IsShown;

    /// <summary>Darkens all but a place, and lets the player use the pages below.</summary>
    public void SetModalMask(Vector3 pos, Vector2 size)
    {
        guide.Open(choice => choice.InitMask(pos.X, pos.Y, pos.Z, size.X, size.Y), false);
        EnableInput(true);
    }

    /// <summary>Points at a place of the screen.</summary>
    public void ShowArrow(Vector2 pos, float height) =>
        guide.Open(choice => choice.InitArrow(pos.X, pos.Y, height, SkitArrow.TextType.Tap), false);

    public void ShowArrow(Vector2 pos, bool is_reverse) =>
        guide.Open(choice => choice.InitArrow(pos.X, pos.Y, is_reverse, SkitArrow.TextType.Tap), false);

    public void SetArrowType(SkitArrow.TextType type)
    {
        if (c_Choice != null)
            c_Choice.SetArrowType(type);
    }

    private void OnChoices(Lenient.List<string> texts)
    {
        guide.Open(choice => choice.Init(texts), false);
        menu.ShowButton(false);
        Show(go_NextBtn, false);
    }

    private void OnModalObject(SceneObject part, bool is_timer)
    {
        guide.Open(choice => choice.InitObject(part, is_timer));
        layers.BringWords(true);
        words.LeaveFree(part.RectTransform);
    }

    private void OnEndModalTimer() => CloseGuide();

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

    /// <summary>A tap reads on while something is said of the part that is shown, which stays until the last word.</summary>
    private void Dismiss()
    {
        if (words is { IsWaitingForTap: true, IsShown: true })
        {
            if (OnBlocker())
                return;
            words.TakeTap();
        }

        CloseGuide();
    }

    private void CloseGuide()
    {
        if (!guide.Close())
            return;
        layers.BringWords(false);
        menu.ShowButton();
    }

    /// <summary>The name of the event is "choice:[LABEL]:NUMBER".</summary>
    private void Choose(string name)
    {
        CloseGuide();
        string label = name.Split(':')[1];
        if (label.Length > 0 && Scripter.Alive is { } scripter)
            scripter.Jump(label);
    }

    private void PassOn(string name)
    {
        CloseGuide();
        Guide.PassOn(name);
    }
}
