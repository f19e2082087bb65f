/*
 * Turns typed characters, keys and the clipboard into changes of text, caret and selection.
 * TakeKeys runs once a frame while the field has focus and passes characters to Append and keys to
 * TakeKey, in the order they came. Append and Erase work out the new text, set the caret and hand
 * over to Replace, which stores, shows and reports it; plain moves go through MoveCaret. The
 * selection is what lies between anchor and caret, in either order, and is empty when they are
 * equal.
 */
using System;

namespace Engine;

public partial class InputField
{
    private int caret;
    /// <summary>
    /// The end of the selection that stays put while Shift moves the caret.
    /// </summary>
    private int anchor;
    /// <summary>
    /// What the input method is still working on. It is shown at the caret but is not part of the
    /// text.
    /// </summary>
    private string composition = "";
    /// <summary>
    /// Frame whose input is already used. Focus sets it to the current one, so keys of the frame
    /// that opened the field are not typed into it.
    /// </summary>
    private int keysTakenIn = -1;

    /// <summary>Where the next character is inserted; setting it ends the selection.</summary>
    public int CaretPosition
    {
        get => caret;
        set => MoveCaret(value, false);
    }

    /// <summary>The selected part; empty at the caret when nothing is selected.</summary>
    public Range Selection
    {
        get => Math.Min(caret, anchor)..Math.Max(caret, anchor);
        set
        {
            // Throws when the range reaches outside the text. The caret goes to the far end, so a
            // later move with Shift extends from the start.
            var (start, length) = value.GetOffsetAndLength(text.Length);
            anchor = start;
            caret = start + length;
            ShowText();
        }
    }

    public string SelectedText => text[Selection];

    private bool HasSelection => caret != anchor;

    public void SelectAll() => Selection = ..;

    /// <summary>Inserts typed or pasted text in place of the selection, as far as the rules of the field let it through.</summary>
    protected virtual void Append(string input)
    {
        // Leaves readOnly to the callers, which pass nothing on or do not call while it is set.
        string before = text;
        string wanted = text.Remove(Selection.Start.Value, Selection.End.Value - Selection.Start.Value);
        int at = Selection.Start.Value;
        for (int i = 0; i < input.Length; i++)
        {
            bool isPair = i + 1 < input.Length && char.IsSurrogatePair(input, i);
            // Checks against the text built so far, not the old one: pasting 1.2.3 into an empty
            // Decimal field gives 1.23, as the second point finds the first.
            string checkedInput = Check(wanted, at, input.AsSpan(i, isPair ? 2 : 1));
            if (isPair)
                i++;
            // The limit counts chars, so a surrogate pair takes two. One that does not fit is
            // dropped whole, and a single character after it may still enter.
            if (checkedInput.Length == 0 || (characterLimit > 0 && wanted.Length + checkedInput.Length > characterLimit))
                continue;
            wanted = wanted.Insert(at, checkedInput);
            at += checkedInput.Length;
        }

        // Set before Replace, which draws with the caret and may call a handler that reads it.
        caret = anchor = at;
        Replace(before, wanted);
    }

    /// <summary>
    /// Takes what was typed in this frame, once: a field that is left by a click gets it before the next one has the keys.
    /// </summary>
    private void TakeKeys()
    {
        if (keysTakenIn == Time.Frame)
            return;
        keysTakenIn = Time.Frame;
        if (composition != Input.Composition)
        {
            composition = readOnly ? "" : Input.Composition;
            ShowText();
        }

        // Keys and characters count in the order in which they came. While the input method is at work the keys are meant for it.
        string typed = readOnly ? "" : Input.TypedText;
        int taken = 0;
        // For a and b typed with Backspace between them, TextBefore is 1: a goes in, is erased,
        // then b follows. Enter may end the edit midway, and the rest is then dropped.
        for (int i = 0; i < Input.KeyPresses.Count && IsFocused && composition.Length == 0; i++)
        {
            var press = Input.KeyPresses[i];
            TakeText(typed, ref taken, press.TextBefore);
            if (!press.IsComposing)
                TakeKey(press);
        }

        if (IsFocused)
            TakeText(typed, ref taken, typed.Length);
    }

    private void TakeText(string typed, ref int taken, int end)
    {
        // A read-only field has an empty typed text, though a key may still report characters
        // before it.
        end = Math.Min(end, typed.Length);
        if (end <= taken)
            return;
        Append(typed[taken..end]);
        taken = end;
    }

    private void TakeKey(KeyPress press)
    {
        bool extends = (press.Modifiers & KeyModifiers.Shift) != 0;
        bool byWord = (press.Modifiers & (KeyModifiers.Control | KeyModifiers.Command)) != 0;
        switch (press.Key)
        {
            case Key.Left:
                // Without Shift, a selection collapses to its left edge instead of moving one
                // further.
                MoveCaret(HasSelection && !extends ? Selection.Start.Value : byWord ? TextWords.Previous(text, caret) : Before(caret),
                    extends);
                break;
            case Key.Right:
                MoveCaret(HasSelection && !extends ? Selection.End.Value : byWord ? TextWords.Next(text, caret) : After(caret), extends);
                break;
            case Key.Up:
                MoveCaret(isMultiLine ? FindAcrossLines(-1) : 0, extends);
                break;
            case Key.Down:
                MoveCaret(isMultiLine ? FindAcrossLines(1) : text.Length, extends);
                break;
            case Key.Home:
                MoveCaret(byWord ? 0 : FindLineEdge(false), extends);
                break;
            case Key.End:
                MoveCaret(byWord ? text.Length : FindLineEdge(true), extends);
                break;
            case Key.Backspace:
                Erase(byWord ? TextWords.Previous(text, caret) : Before(caret));
                break;
            case Key.Delete:
                Erase(byWord ? TextWords.Next(text, caret) : After(caret));
                break;
            case Key.Enter when isMultiLine && !readOnly:
                Append("\n");
                break;
            // Reached in single-line fields and in read-only ones with many lines.
            case Key.Enter:
                EndEdit();
                break;
            default:
                if (byWord)
                    TakeShortcut(press.Key);
                break;
        }
    }

    private void TakeShortcut(Key key)
    {
        switch (key)
        {
            case Key.A:
                SelectAll();
                break;
            case Key.C when HasSelection && !IsHidden:
                Clipboard.Text = SelectedText;
                break;
            case Key.X when HasSelection && !IsHidden && !readOnly:
                Clipboard.Text = SelectedText;
                // There is a selection here, so Erase takes that and ignores the place given.
                Erase(caret);
                break;
            case Key.V when !readOnly:
                Append(Clipboard.Text.Replace("\r", ""));
                break;
        }
    }

    /// <summary>Takes away the selection, or what lies between the caret and another place.</summary>
    private void Erase(int to)
    {
        if (readOnly)
            return;
        // Makes a selection up to the given place, so both cases share the removal below.
        // Backspace at 0 gives an empty one, and Replace reports nothing.
        if (!HasSelection)
            anchor = to;
        string before = text;
        int start = Selection.Start.Value;
        string wanted = text.Remove(start, Selection.End.Value - start);
        caret = anchor = start;
        Replace(before, wanted);
    }

    private void Replace(string before, string wanted)
    {
        text = wanted;
        ShowText();
        // Told last, when text, caret and display agree, so a handler may read or set the field.
        if (text != before)
            ValueChanged?.Invoke(text);
    }

    /// <summary>What the rules make of a typed character, which may be a pair of surrogates.</summary>
    private string Check(string present, int at, ReadOnlySpan<char> typed)
    {
        if (!isMultiLine && typed[0] == '\n')
            return "";
        Span<char> passed = stackalloc char[2];
        for (int i = 0; i < typed.Length; i++)
        {
            // Control characters other than a line break are dropped before the content type is
            // asked; ValidateInput then sees what the type made of the character.
            char next = char.IsControl(typed[i]) && typed[i] != '\n' ? '\0' : InputRules.Check(contentType, present, at, typed[i]);
            if (next != '\0' && ValidateInput is { } validate)
                next = validate(present, at, next);
            // Losing one half drops the pair, as a lone surrogate is no character.
            if (next == '\0')
                return "";
            passed[i] = next;
        }

        return new string(passed[..typed.Length]);
    }

    private void MoveCaret(int to, bool extends)
    {
        // CutAt also limits the index to the text, so callers may pass places outside it.
        caret = CutAt(text, to);
        if (!extends)
            anchor = caret;
        ShowText();
    }

    private int Before(int index) => CutAt(text, index - 1);

    private int After(int index)
    {
        int next = Math.Min(index + 1, text.Length);
        // CutAt just searches backwards, so this steps on until a place stands by itself. For a
        // letter, a combining mark and x, After(0) gives 2.
        while (next < text.Length && CutAt(text, next) != next)
            next++;
        return next;
    }
}
