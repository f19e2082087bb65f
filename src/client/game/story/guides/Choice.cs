using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Asks the player of a story something. It shows up to four answers, or leads to one part of the page below: a copy of that part, or a
/// hole in the dark over it, with a frame and an arrow. It shows one thing at a time.
/// </summary>
public partial class Choice : Component
{
    public ButtonEx[] btn_Choices = [];

    /// <summary>Takes touches where something of the page below is shown.</summary>
    public ButtonEx? btn_Dummy;
    public RectTransform? rt_Dummy;

    /// <summary>Darkens the story. Its material cuts the hole.</summary>
    public ImageEx? img_Choice;
    public RectTransform? rt_Arrow;
    public TemplateLinker? lnk_Arrow;
    public TemplateLinker? lnk_Frame;

    /// <summary>Where the answers lie, for one, two, three and four.</summary>
    public ChoicePosition[] ChoicePositions = [];

    /// <summary>Brings the answers in.</summary>
    public TweenGroup? twn_choices;

    private SkitArrow? _arrow;
    private RectTransform? _frame;

    /// <summary>Told when what was shown has been used.</summary>
    public Action? OnChoice { get; set; }

    private SkitArrow? arrow => _arrow != null ? _arrow : _arrow = TemplateParts.Take<SkitArrow>(lnk_Arrow);

    private RectTransform? frame =>
        _frame != null ? _frame : _frame = lnk_Frame != null && lnk_Frame.instantiatedObject is { } made ? made.RectTransform : null;

    /// <summary>
    /// Shows answers, each as "WORDS:[LABEL]"; an empty one keeps its place. A fifth cell of "1" has them come in with a movement, a sixth
    /// leaves the story bright.
    /// </summary>
    public void Init(Lenient.List<string> cells)
    {
        ClearModals();
        int count = int.Min(cells.Count, 4);
        if (cells.Count > 4 && cells.datas[4] == "1" && twn_choices is { } movement)
        {
            SetPressable(false);
            movement.PlayTweens(() => SetPressable(true));
        }

        if (img_Choice != null)
            img_Choice.Enabled = !(cells.Count > 5 && cells.datas[5] == "1");
        var places = (uint)(count - 1) < (uint)ChoicePositions.Length ? ChoicePositions[count - 1].poss : [];
        for (int i = 0; i < int.Min(count, btn_Choices.Length); i++)
        {
            if (cells.datas[i].Split(':') is not [{ Length: > 0 } words, .. var rest])
                continue;
            var button = btn_Choices[i];
            button.SceneObject.SetActive(true);
            if (button.SceneObject.GetInChildren<TextEx>(true) is { } label)
                label.Content = words;
            button.clickEventName = $"choice:{(rest.Length > 0 ? rest[0] : "")}:{i}";
            if (i < places.Length)
                button.Transform.LocalPosition = new Vector3(places[i], button.Transform.LocalPosition.Z);
        }
    }

    /// <summary>What was shown has been used.</summary>
    public void OnSelect()
    {
        ShowOrigin();
        OnChoice?.Invoke();
    }

    /// <summary>Shows nothing but the dark.</summary>
    public void ClearModals()
    {
        ShowOrigin();
        foreach (var button in btn_Choices)
            button.SceneObject.SetActive(false);
        foreach (var copy in modals)
        {
            if (copy != null)
                Destroy(copy.SceneObject);
        }

        modals.Clear();
        if (btn_Dummy != null)
        {
            btn_Dummy.Interactable = true;
            btn_Dummy.SceneObject.SetActive(false);
        }

        TemplateParts.Show(rt_Arrow, false);
        if (frame != null)
            frame.SceneObject.SetActive(false);
        SetArrowType(SkitArrow.TextType.Tap);
        CutHole(default);
        if (img_Choice == null)
            return;
        img_Choice.Enabled = true;
        img_Choice.TakesPointers = true;
    }

    /// <summary>Whoever closes this closes what it shows.</summary>
    protected override void OnDisabled() => ShowOrigin();

    /// <summary>Others that use the same material have no hole.</summary>
    protected override void OnCreated()
    {
        if (img_Choice is { Material: { } shared })
            img_Choice.Material = new Material(shared);
    }

    private void SetPressable(bool on)
    {
        foreach (var button in btn_Choices)
            button.Interactable = on;
    }

    [Authored]
    public class ChoicePosition
    {
        public Vector2[] poss = [];
    }
}
