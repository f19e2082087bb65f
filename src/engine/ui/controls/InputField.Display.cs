/*
 * Chooses the part of the text that fits into the text component, shows it, and maps between
 * pointer positions, character indexes and caret rectangles. ShowText runs after a change of text,
 * caret or focus: it builds the string, lets FindShownPart pick a range and ends in PlaceCaret,
 * which draws caret, selection and underline. The caret counts in the whole text but drawing
 * counts from firstShown, so indexes are shifted by it both ways. The one layout is refilled for
 * different strings, so it must be populated before its lines or characters are read.
 */
using System;
using System.Numerics;

namespace Engine;

public partial class InputField
{
    private const char HiddenCharacter = '•';
    private const float BlinkTime = 0.5f;
    private const float DoubleClickTime = 0.35f;

    // Lays out the whole text first, to find the part that fits, and then that part.
    private readonly TextGenerator layout = new();

    private TextCaret? caretGraphic;
    /// <summary>
    /// Index in the whole text of the first character on show. It is kept between calls, so the
    /// view scrolls no further than the caret demands.
    /// </summary>
    private int firstShown;
    private double caretMovedAt;
    /// <summary>
    /// The lowest value makes the first press far too late to count as the second of a double
    /// click.
    /// </summary>
    private double lastPressAt = double.MinValue;
    private bool isCaretSeen;

    public override void OnPointerDown(PointerEvent pointer)
    {
        // Read before Focus changes it. Without it, Shift on the press that gives focus would
        // extend from the anchor that SelectAll has just set.
        bool wasFocused = IsFocused;
        base.OnPointerDown(pointer);
        Focus();
        if (!IsFocused || !TryFind(pointer, out int index))
            return;
        bool isDouble = wasFocused && Time.UnscaledNow - lastPressAt < DoubleClickTime;
        lastPressAt = Time.UnscaledNow;
        if (isDouble)
            Selection = TextWords.At(text, index);
        else
            MoveCaret(index, wasFocused && Input.IsHeld(Key.Shift));
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
    }

    public virtual void OnPotentialDrag(PointerEvent pointer)
    {
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (IsFocused && TryFind(pointer, out int index))
            MoveCaret(index, true);
    }

    /// <summary>Puts the part of the text into the text component that fits, with the caret in it.</summary>
    private void ShowText()
    {
        if (!WasCreated)
            return;
        // One sign stands for each char, so caret and selection indexes hold for the hidden text
        // too.
        string whole = IsHidden ? new string(HiddenCharacter, text.Length) : text;
        if (composition.Length > 0)
            whole = whole.Insert(caret, composition);
        // Tests the string with the composition in it, so the placeholder goes as soon as the
        // input method shows something.
        if (Placeholder != null)
            Placeholder.Enabled = whole.Length == 0;
        if (TextComponent == null)
            return;
        // Markup has to stay visible as typed, or the characters laid out would no longer match
        // the indexes of the text. These settings come before FindShownPart, which measures with
        // the component's settings.
        TextComponent.RichText = false;
        TextComponent.Wrap = isMultiLine;
        TextComponent.Truncate = false;
        TextComponent.Content = whole[FindShownPart(whole)];
        // Starts the blinking anew, so the caret is seen right after a move or a typed character.
        caretMovedAt = Time.UnscaledNow;
        isCaretSeen = true;
        PlaceCaret();
    }

    private Range FindShownPart(string whole)
    {
        var size = TextComponent!.RectTransform.Size;
        if (!IsFocused)
            firstShown = 0;
        // With nothing to measure, or no room to measure against, the whole string is handed over.
        if (whole.Length == 0 || size.X <= 0f || size.Y <= 0f)
            return ..;
        var settings = TextComponent.GetSettings(size);
        layout.Populate(whole, settings);
        // Without a font there are no letters to choose from.
        if (layout.Lines.Count == 0)
            return ..;
        // The caret is drawn behind the composition, so that is the place which must stay in view.
        int seen = caret + composition.Length;
        return isMultiLine
            ? FindShownLines(whole, seen, size.Y * settings.ScaleFactor) : FindShownCharacters(whole, seen, size.X * settings.ScaleFactor);
    }

    /// <summary>
    /// Scrolls sideways by whole characters. With 20 characters of 10 pixels, room for 100 and the
    /// caret at 15, firstShown goes from 0 to 5, and 5..15 is shown.
    /// </summary>
    private Range FindShownCharacters(string whole, int seen, float room)
    {
        firstShown = Math.Min(firstShown, seen);
        while (firstShown < seen && PlaceOf(seen) - PlaceOf(firstShown) > room)
            firstShown++;
        // Moves back while the rest of the text still fits, so that erasing at the end does not
        // leave free room beside hidden characters.
        while (firstShown > 0 && PlaceOf(whole.Length) - PlaceOf(firstShown - 1) <= room)
            firstShown--;
        // Neither end may part a surrogate pair or split a mark from its letter.
        firstShown = CutAt(whole, firstShown);
        int end = seen;
        while (end < whole.Length && PlaceOf(end + 1) - PlaceOf(firstShown) <= room)
            end++;
        return firstShown..Math.Max(firstShown, CutAt(whole, end));

        // An index behind the last character has no entry of its own; its place is the right edge
        // of that character.
        float PlaceOf(int index) =>
            index < layout.Characters.Count ? layout.Characters[index].X : layout.Characters[^1].X + layout.Characters[^1].Advance;
    }

    /// <summary>
    /// Does for lines what FindShownCharacters does for characters: up to the caret's line, down
    /// until that line fits, then up again while the rest fits. Here firstShown ends at the start
    /// of a line.
    /// </summary>
    private Range FindShownLines(string whole, int seen, float room)
    {
        var lines = layout.Lines;
        int first = LineOf(Math.Min(firstShown, whole.Length));
        int wanted = LineOf(seen);
        first = Math.Min(first, wanted);
        while (first < wanted && HeightOf(first, wanted) > room)
            first++;
        while (first > 0 && HeightOf(first - 1, lines.Count - 1) <= room)
            first--;
        int last = wanted;
        while (last + 1 < lines.Count && HeightOf(first, last + 1) <= room)
            last++;
        firstShown = lines[first].Start;
        int end = last + 1 < lines.Count ? lines[last + 1].Start : whole.Length;
        // The line end itself would show one more, empty line.
        if (last + 1 < lines.Count && end > firstShown && whole[end - 1] == '\n')
            end--;
        return firstShown..end;

        // Top falls from line to line, so this is the distance from the top of one line to the
        // bottom of another. Half a pixel is let off so that rounding does not push out a line
        // that just fits: three lines of 20 count as 59.5.
        float HeightOf(int from, int to) => lines[from].Top - lines[to].Top + lines[to].Height - 0.5f;
    }

    /// <summary>
    /// Searches from the last line back, so an index at a line's start belongs to that line and the
    /// end of the text to the last one. Gives -1 without lines, so callers check for that first.
    /// </summary>
    private int LineOf(int index)
    {
        int line = layout.Lines.Count - 1;
        while (line > 0 && layout.Lines[line].Start > index)
            line--;
        return line;
    }

    /// <summary>Draws caret, selection and underline anew for the shown part of the text.</summary>
    private void PlaceCaret()
    {
        if (!IsFocused || TextComponent == null)
        {
            if (caretGraphic != null)
                caretGraphic.Enabled = false;
            return;
        }

        if (caretGraphic == null)
            caretGraphic = MakeCaret(TextComponent);
        caretGraphic.Enabled = true;
        caretGraphic.parts.Clear();
        var settings = TextComponent.GetSettings(TextComponent.RectTransform.Size);
        // FindShownPart left the whole string in the layout; from here on, indexes count in the
        // shown part.
        layout.Populate(TextComponent.Content, settings);
        if (layout.Lines.Count == 0)
            return;

        // With the caret at 12, a composition of 2 and firstShown at 5, the caret is drawn before
        // character 9.
        int seen = caret + composition.Length - firstShown;
        if (HasSelection && composition.Length == 0)
            Mark(Selection.Start.Value - firstShown, Selection.End.Value - firstShown, SelectionColor, 1f);
        if (composition.Length > 0)
            Mark(caret - firstShown, seen, CaretColor, 0.06f);
        var place = PlaceAt(seen);
        if (isCaretSeen)
            caretGraphic.parts.Add((place, CaretColor));
        caretGraphic.SetVerticesDirty();
        Input.TextArea = ToScreen(place);
    }

    private void UpdateCaret()
    {
        // Counts half seconds since the last move: 0.7 s gives 1, odd and unseen; 1.2 s gives 2,
        // even and seen. The caret is drawn anew just when this changes.
        bool isSeen = (int)((Time.UnscaledNow - caretMovedAt) / BlinkTime) % 2 == 0;
        if (isSeen == isCaretSeen)
            return;
        isCaretSeen = isSeen;
        PlaceCaret();
    }

    /// <summary>Adds a rectangle for each line between two places of the shown text.</summary>
    private void Mark(int from, int to, Color color, float height)
    {
        // A selection may reach beyond the shown part: 3..12 with firstShown at 5 arrives as -2..7
        // and is cut to 0..7.
        from = Math.Max(0, from);
        to = Math.Min(layout.Characters.Count, to);
        while (from < to)
        {
            int line = LineOf(from);
            // Stops at the next line's start. With lines starting at 0 and 6, a mark from 2 to 9
            // becomes 2..6 and 6..9.
            int end = line + 1 < layout.Lines.Count ? Math.Min(to, layout.Lines[line + 1].Start) : to;
            var start = PlaceAt(from);
            var last = layout.Characters[end - 1];
            float width = (last.X + last.Advance - layout.Characters[from].X) / TextComponent!.PixelsPerUnit;
            // PlaceAt starts at the bottom of the line, so a small height gives an underline; it
            // is at least one unit thick.
            caretGraphic!.parts.Add((start with { Width = width, Height = MathF.Max(1f, start.Height * height) }, color));
            from = end;
        }
    }

    /// <summary>The caret's rectangle before a character of the shown text, in the space of the text component.</summary>
    private Rect PlaceAt(int index)
    {
        index = Math.Clamp(index, 0, layout.Characters.Count);
        var line = layout.Lines[LineOf(index)];
        // A line's start uses the line's own left edge, since an empty last line has no character
        // to ask.
        float x = index == line.Start ? line.Left
            : index < layout.Characters.Count ? layout.Characters[index].X
            : layout.Characters[^1].X + layout.Characters[^1].Advance;
        float scale = TextComponent!.PixelsPerUnit;
        return new Rect(new Vector2(x, line.Top - line.Height) / scale + TextComponent.GetPixelOffset(),
            new Vector2(CaretWidth, line.Height / scale));
    }

    private Rect ToScreen(Rect place)
    {
        var rect = TextComponent!.RectTransform;
        var low = rect.TransformPoint(new Vector3(place.XMin, place.YMin, 0f));
        var high = rect.TransformPoint(new Vector3(place.XMax, place.YMax, 0f));
        // With a camera on the root canvas the corners are world points that it must project;
        // otherwise they are used as they are.
        if (TextComponent.Canvas is { } canvas && canvas.Root.Camera is { } camera)
            (low, high) = (camera.WorldToScreen(low), camera.WorldToScreen(high));
        return Rect.FromEdges(low.X, low.Y, high.X, high.Y);
    }

    private static TextCaret MakeCaret(Text text)
    {
        var made = new SceneObject("Caret", text.Transform.Parent, true);
        var rect = made.RectTransform;
        // Takes over the text's rectangle, so that places reckoned in the text's space fit the
        // caret graphic without conversion.
        rect.Pivot = text.RectTransform.Pivot;
        rect.AnchorMin = text.RectTransform.AnchorMin;
        rect.AnchorMax = text.RectTransform.AnchorMax;
        rect.AnchoredPosition = text.RectTransform.AnchoredPosition;
        rect.SizeDelta = text.RectTransform.SizeDelta;
        rect.SiblingIndex = text.Transform.SiblingIndex;
        var graphic = made.Add<TextCaret>();
        graphic.TakesPointers = false;
        return graphic;
    }

    /// <summary>Finds the place between two characters that is nearest to the pointer.</summary>
    private bool TryFind(PointerEvent pointer, out int index)
    {
        index = 0;
        if (TextComponent == null
            || !Screen.TryGetLocalPoint(TextComponent.RectTransform, pointer.Position, pointer.PressCamera, out var local))
            return false;
        var settings = TextComponent.GetSettings(TextComponent.RectTransform.Size);
        layout.Populate(TextComponent.Content, settings);
        // The layout covers just the shown part, hence firstShown is added. The composition can
        // make that part longer than the text, hence the limit.
        if (layout.Lines.Count > 0)
            index = Math.Min(text.Length, firstShown + Nearest((local - TextComponent.GetPixelOffset()) * settings.ScaleFactor));
        return true;
    }

    private int Nearest(Vector2 pixel)
    {
        int line = 0;
        // Y grows upwards: goes on while the next line's top is still above the pixel.
        while (line + 1 < layout.Lines.Count && layout.Lines[line + 1].Top > pixel.Y)
            line++;
        int index = layout.Lines[line].Start;
        // Stops one short of the next line's start, because that index already belongs to the next
        // line.
        int end = line + 1 < layout.Lines.Count ? layout.Lines[line + 1].Start - 1 : layout.Characters.Count;
        // The middle of a character decides: at X 10 with an advance of 8, pixel 13 gives the
        // place before it and 15 the one after.
        while (index < end && layout.Characters[index].X + layout.Characters[index].Advance * 0.5f < pixel.X)
            index++;
        return index;
    }

    /// <summary>The place on the neighbouring line that lies above or below the caret.</summary>
    private int FindAcrossLines(int step)
    {
        // Lays out the whole text, as the neighbouring line may be scrolled out of view. MoveCaret
        // then calls ShowText, which fills the layout again for display.
        if (!TryLayWholeText())
            return caret;
        int line = LineOf(caret) + step;
        if (line < 0)
            return 0;
        if (line >= layout.Lines.Count)
            return text.Length;
        float x = caret < layout.Characters.Count ? layout.Characters[caret].X : layout.Characters[^1].X + layout.Characters[^1].Advance;
        // Aims at the middle of the line's height, at the caret's present X.
        return Nearest(new Vector2(x, layout.Lines[line].Top - layout.Lines[line].Height * 0.5f));
    }

    private int FindLineEdge(bool end)
    {
        if (!isMultiLine || !TryLayWholeText())
            return end ? text.Length : 0;
        int line = LineOf(caret);
        if (!end)
            return layout.Lines[line].Start;
        return line + 1 < layout.Lines.Count ? layout.Lines[line + 1].Start - 1 : text.Length;
    }

    private bool TryLayWholeText()
    {
        if (TextComponent == null || text.Length == 0)
            return false;
        layout.Populate(text, TextComponent.GetSettings(TextComponent.RectTransform.Size));
        return layout.Lines.Count > 0;
    }
}
