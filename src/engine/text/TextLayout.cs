/*
 * Turns a text into letters with a look, a place and an advance, and into stacked lines that
 * TextGenerator then puts into a rectangle. Build runs the steps in a fixed order: Read fills
 * Letters and Runs, Measure sets the advances, BreakLines sets the pens and cuts the lines,
 * StackLines gives those their heights. Letters has one entry for each char of the text, so one
 * index serves both. The lists are reused, so a result holds only until the next Build.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Breaks a text into lines. All lengths are pixels from the upper left of the text, y down.</summary>
internal sealed class TextLayout
{
    // Sums of advances may be off by this much against the width they were measured to.
    private const float Rounding = 0.02f;

    private readonly TextMarkup markup = new();

    /// <summary>
    /// Tags, line feeds and second halves of surrogate pairs have entries too, with Character 0;
    /// dropping them would shift each later index against the text.
    /// </summary>
    internal List<Letter> Letters { get; } = new();

    /// <summary>
    /// Letters point in here by index. A run is added at the start and after each tag, so some runs
    /// have no letters.
    /// </summary>
    internal List<Run> Runs { get; } = new();

    internal List<Line> Lines { get; } = new();

    internal Vector2 Size { get; private set; }

    /// <summary>
    /// Without a font there are no lines, which TextGenerator tests for; with one there is at least
    /// one line, even for an empty text. An infinite limit turns breaking off.
    /// </summary>
    internal void Build(ReadOnlySpan<char> text, in TextSettings settings, float widthLimit)
    {
        Letters.Clear();
        Runs.Clear();
        Lines.Clear();
        Size = Vector2.Zero;
        if (settings.Font == null)
            return;
        Read(text, settings);
        Measure(settings.Font);
        BreakLines(text, widthLimit);
        StackLines(settings);
    }

    /// <summary>Gives each character its style, and markup none.</summary>
    private void Read(ReadOnlySpan<char> text, in TextSettings settings)
    {
        markup.Reset();
        // The first run must exist before any letter refers to it; it has the plain look of the
        // settings.
        AddRun(settings);
        for (int i = 0; i < text.Length; i++)
        {
            int tag = settings.RichText && text[i] == '<' ? markup.Read(text[i..]) : 0;
            if (tag > 0)
            {
                for (int j = 0; j < tag; j++)
                    Letters.Add(new Letter(0, Runs.Count - 1));
                // The loop adds the last step itself: a tag of 3 chars at 5 moves i to 7, and
                // reading goes on at 8.
                i += tag - 1;
                AddRun(settings);
                continue;
            }

            int character = text[i];
            if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
                character = char.ConvertToUtf32(text[i], text[i + 1]);
            // The first half of a pair carries the whole code point, and the second gets an empty
            // entry below.
            Letters.Add(new Letter(IsShown(character) ? character : 0, Runs.Count - 1));
            if (character > char.MaxValue)
            {
                Letters.Add(new Letter(0, Runs.Count - 1));
                i++;
            }
        }
    }

    /// <summary>
    /// A line feed fails this test as well; BreakLines finds it in the text instead.
    /// </summary>
    private static bool IsShown(int character) =>
        character is (>= ' ' or '\t') and not (0x7f or 0xfeff) and not (>= 0x200b and <= 0x200f) and not (>= 0xfe00 and <= 0xfe0f);

    private void AddRun(in TextSettings settings)
    {
        var color = settings.Color;
        // The alphas are multiplied, so that fading the whole text fades tagged parts too: 0.5 in
        // the tag and 0.5 in the settings give 0.25.
        if (markup.Color is { } tagged)
            color = tagged with { A = tagged.A * color.A };
        // Size 20 at scale 2 makes 40 pixels. Tags can add bold or italic to the settings' style
        // but not take it away.
        Runs.Add(new Run((markup.Size ?? settings.FontSize) * settings.ScaleFactor, settings.Style | markup.Style, color));
    }

    private void Measure(Font font)
    {
        var letters = CollectionsMarshal.AsSpan(Letters);
        int last = -1;
        for (int i = 0; i < letters.Length; i++)
        {
            ref var letter = ref letters[i];
            if (letter.Character == 0)
                continue;
            var (pixels, style, _) = Runs[letter.Run];
            letter.Advance = pixels
                * (letter.Character == '\t' ? font.GetAdvance(' ', style) * 4f : font.GetAdvance(letter.Character, style));
            // Kerning widens or narrows the letter before. Empty entries are skipped, so a color
            // tag between two letters does not part them, but a change of size does.
            if (last >= 0 && Runs[letters[last].Run].Pixels == pixels)
                letters[last].Advance += font.GetKerning(letters[last].Character, letter.Character) * pixels;
            last = i;
        }
    }

    /// <summary>
    /// Fills each line as far as it goes and remembers in breakAt the last place where it may end.
    /// With advances of 10 and a limit of 45, "aa bb" overflows at the last b: the line ends before
    /// the first b with width 20, and "bb" starts anew at 0.
    /// </summary>
    private void BreakLines(ReadOnlySpan<char> text, float widthLimit)
    {
        var letters = CollectionsMarshal.AsSpan(Letters);
        int start = 0;
        int breakAt = 0;
        float x = 0f;
        char before = '\0';
        for (int i = 0; i < letters.Length; i++)
        {
            if (text[i] == '\n')
            {
                AddLine(start, i, false);
                // The line feed lies between the End of one line and the Start of the next, in
                // neither of them.
                start = breakAt = i + 1;
                x = 0f;
                before = '\0';
                continue;
            }

            ref var letter = ref letters[i];
            if (letter.Character == 0)
                continue;
            if (before != '\0' && LineBreaks.IsAllowed(before, text[i]))
                breakAt = i;
            before = text[i];

            // Blanks may hang over the edge. The first letter of a line stays however wide it is,
            // or a narrow limit would give empty lines without end.
            if (x + letter.Advance > widthLimit + Rounding && x > 0f && !LineBreaks.IsBlank(letter.Character))
            {
                // A word that is longer than a line is broken where the line ends.
                int next = breakAt > start ? breakAt : i;
                AddLine(start, next, true);
                start = breakAt = next;
                x = 0f;
                // These letters had pens on the line that just ended, and get new ones from the
                // left edge.
                for (int j = next; j < i; j++)
                {
                    letters[j].X = x;
                    x += letters[j].Advance;
                }
            }

            letter.X = x;
            x += letter.Advance;
        }

        // Runs for an empty text and after a final line feed too, so StackLines can rely on a last
        // line.
        AddLine(start, letters.Length, false);
    }

    private void AddLine(int start, int end, bool isBroken)
    {
        float width = 0f;
        float pixels = 0f;
        for (int i = start; i < end; i++)
        {
            var letter = Letters[i];
            if (letter.Character == 0)
                continue;
            pixels = MathF.Max(pixels, Runs[letter.Run].Pixels);
            // Blanks at which the line was broken do not count.
            if (!isBroken || !LineBreaks.IsBlank(letter.Character))
                width = letter.X + letter.Advance;
        }

        // A line that shows nothing still needs a height: it takes the size of its first entry's
        // run, or of the last run when it starts past the end.
        if (pixels == 0f)
            pixels = Runs[start < Letters.Count ? Letters[start].Run : ^1].Pixels;
        Lines.Add(new Line { Start = start, End = end, Width = width, Pixels = pixels });
    }

    private void StackLines(in TextSettings settings)
    {
        var font = settings.Font!;
        float top = 0f;
        float width = 0f;
        foreach (ref var line in CollectionsMarshal.AsSpan(Lines))
        {
            line.Top = top;
            line.Height = line.Pixels * font.LineHeight;
            line.Baseline = top + line.Pixels * font.Ascent;
            top += line.Height * settings.LineSpacing;
            width = MathF.Max(width, line.Width);
        }

        // Spacing counts between lines but not below the last: two lines of height 20 at spacing
        // 1.5 have tops 0 and 30, and the text is 50 high.
        Size = new Vector2(width, Lines[^1].Top + Lines[^1].Height);
    }

    /// <summary>A character of the text, or 0 for what shows nothing and takes no room.</summary>
    internal struct Letter(int character, int run)
    {
        internal readonly int Character = character;
        internal readonly int Run = run;
        /// <summary>
        /// Counted from the line's left edge; not kept up for Character 0, which TextGenerator puts
        /// at the end of the letter before.
        /// </summary>
        internal float X;
        internal float Advance;
    }

    /// <summary>Neighbours of one look.</summary>
    internal readonly record struct Run(float Pixels, FontStyle Style, Color Color);

    /// <summary>
    /// End is exclusive. Pixels is the largest font size in the line, from which height and base
    /// line follow.
    /// </summary>
    internal struct Line
    {
        internal int Start;
        internal int End;
        internal float Width;
        internal float Pixels;
        internal float Top;
        internal float Height;
        internal float Baseline;
    }
}
