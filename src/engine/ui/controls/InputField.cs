using System;
using System.Globalization;

namespace Engine;

/// <summary>Lets the player type a text, with the system's input method, selection, clipboard and the usual keys.</summary>
public partial class InputField : Selectable, IPointerClick, IPotentialDrag, IDrag, IBackKey
{
    private string text = "";
    private string textBefore = "";
    private int characterLimit;
    private InputContentType contentType;
    private bool isMultiLine;
    private bool readOnly;

    /// <summary>Shows the text.</summary>
    [Authored]
    public Text? TextComponent { get; set; }

    /// <summary>Seen while the field is empty.</summary>
    [Authored]
    public Graphic? Placeholder { get; set; }

    [Authored]
    public virtual string Text
    {
        get => text;
        set => SetText(value, true);
    }

    /// <summary>The most characters that the text may have; 0 for any number.</summary>
    [Authored]
    public int CharacterLimit
    {
        get => characterLimit;
        set
        {
            characterLimit = Math.Max(0, value);
            SetText(text, true);
        }
    }

    [Authored]
    public InputContentType ContentType
    {
        get => contentType;
        set
        {
            contentType = value;
            ShowText();
        }
    }

    /// <summary>Lines are broken, and Enter begins a new one.</summary>
    [Authored]
    public bool MultiLine
    {
        get => isMultiLine;
        set
        {
            isMultiLine = value;
            ShowText();
        }
    }

    [Authored]
    public bool ReadOnly
    {
        get => readOnly;
        set => readOnly = value;
    }

    [Authored]
    public Color CaretColor { get; set; } = new(0.2f, 0.2f, 0.2f);

    [Authored]
    public Color SelectionColor { get; set; } = new(0.66f, 0.81f, 1f, 0.75f);

    /// <summary>In units.</summary>
    [Authored]
    public float CaretWidth { get; set; } = 2f;

    /// <summary>
    /// Given the text, the place and the typed character, gives the character to insert there, or 0 to drop it.
    /// Asked after the content type.
    /// </summary>
    public Func<string, int, char, char>? ValidateInput { get; set; }

    public Action<string>? ValueChanged { get; set; }

    /// <summary>Called with the text when the player leaves the field.</summary>
    public Action<string>? EditEnded { get; set; }

    /// <summary>Whether typed characters go here.</summary>
    public bool IsFocused { get; private set; }

    private bool IsHidden => contentType is InputContentType.Password or InputContentType.Pin;

    /// <summary>Begins the edit, with all text selected.</summary>
    public void Focus()
    {
        if (IsFocused || !IsActiveAndEnabled || !IsInteractable)
            return;
        if (EventSystem.Current is { } system)
            system.Selected = SceneObject;
        IsFocused = true;
        keysTakenIn = Time.Frame;
        textBefore = text;
        SelectAll();
        ShowText();
    }

    /// <summary>Ends the edit and keeps the text.</summary>
    public void EndEdit()
    {
        if (!IsFocused)
            return;
        IsFocused = false;
        Input.TextArea = null;
        composition = "";
        ShowText();
        EditEnded?.Invoke(text);
    }

    /// <summary>Ends the edit with the text as it was before.</summary>
    public virtual bool OnBackKey()
    {
        if (!IsFocused)
            return false;
        SetText(textBefore, true);
        EndEdit();
        return true;
    }

    public override void OnDeselected()
    {
        if (!IsFocused)
            return;
        TakeKeys();
        EndEdit();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        SetText(text, false);
        ShowText();
    }

    protected internal override void OnDisabled()
    {
        EndEdit();
        base.OnDisabled();
    }

    protected internal override void OnFrame()
    {
        if (!IsFocused)
            return;
        if (!IsInteractable)
        {
            EndEdit();
            return;
        }

        TakeKeys();
        if (IsFocused)
            UpdateCaret();
    }

    private void SetText(string? value, bool tell)
    {
        string wanted = value ?? "";
        if (!WasCreated)
        {
            // Templates may give the text before the limit and the kind of the field.
            text = wanted;
            return;
        }

        if (!isMultiLine && wanted.Contains('\n'))
            wanted = wanted.Replace("\n", "");
        if (characterLimit > 0 && wanted.Length > characterLimit)
            wanted = wanted[..CutAt(wanted, characterLimit)];
        if (text == wanted)
            return;
        text = wanted;
        caret = Math.Min(caret, text.Length);
        anchor = Math.Min(anchor, text.Length);
        ShowText();
        if (tell)
            ValueChanged?.Invoke(text);
    }

    /// <summary>The place at or before this one that does not part a character.</summary>
    private static int CutAt(string value, int index)
    {
        if (index <= 0 || index >= value.Length)
            return Math.Clamp(index, 0, value.Length);
        int start = index;
        while (start > 0
            && (char.IsLowSurrogate(value[start]) || CharUnicodeInfo.GetUnicodeCategory(value[start]) == UnicodeCategory.NonSpacingMark))
            start--;
        return start;
    }
}
