/*
 * Shows a message and its answers in a window that the processor paints, and holds the caller
 * until one is chosen. The constructor measures everything in units of the message and then opens
 * the window; the font comes first, since line breaks, height and button places depend on it.
 * WaitForAnswer then paints, waits for an event and lets Take turn it into an answer, over and
 * over. Painting and finding a button share FindPaper, so a click lands where the button was
 * drawn. Events of other windows are set aside and go back into SDL's queue on Dispose.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// A small window with a text and its answers. It needs neither OpenGL nor content nor a font of the system: the processor draws it, with
/// letters of its own.
/// </summary>
internal sealed unsafe class MessageWindow : IDisposable
{
    private const SDL_InitFlags Video = SDL_InitFlags.SDL_INIT_VIDEO;
    /// <summary>
    /// These are units of the message, not pixels: at a Scale of 2 the message is 1120 pixels wide.
    /// </summary>
    private const float Width = 560f;
    private const float Margin = 32f;
    private const float LineHeight = 26f;
    private const float ButtonHeight = 42f;
    private const float ButtonPadding = 24f;
    private const float ButtonGap = 12f;

    private static readonly SKColor ground = new(0xf7, 0xf4, 0xee);
    private static readonly SKColor ink = new(0x22, 0x30, 0x4a);
    private static readonly SKColor edge = new(0xc4, 0xc9, 0xd4);
    private static readonly SKColor chosenGround = new(0xc2, 0x42, 0x2f);

    private readonly string[] answers;
    private readonly SKFont font;
    private readonly List<string> lines;
    private readonly SKRect[] buttons;
    private readonly float height;

    // Events of the game's window, for when it goes on.
    private readonly List<SDL_Event> missed = new();

    private SDL_Window* handle;
    /// <summary>
    /// An index into the answers. It starts at 0, so Enter right away gives the first answer.
    /// </summary>
    private int chosen;
    /// <summary>
    /// The button under the last press of the mouse, or -1 when that was beside them.
    /// </summary>
    private int pressed = -1;

    /// <exception cref="WindowException">There is no display.</exception>
    internal MessageWindow(string title, string text, string[] answers)
    {
        this.answers = answers;
        font = FindFont(text);
        lines = BreakLines(text);
        // With three lines of text this is 32 + 78 + 32 = 142, and the height 142 + 42 + 32 = 216.
        float top = Margin + (lines.Count * LineHeight) + Margin;
        height = top + ButtonHeight + Margin;
        buttons = PlaceButtons(top);
        if (!SDL_InitSubSystem(Video) || !Open(title))
        {
            // Read before Dispose, whose own calls to SDL could replace the error. Dispose has to
            // be called here, because a constructor that throws leaves the caller nothing to
            // dispose.
            string error = SDL_GetError() ?? "";
            Dispose();
            throw new WindowException($"No message could be shown: {error}");
        }
    }

    /// <summary>Pixels for each unit of the message.</summary>
    private float Scale
    {
        get
        {
            // Worked out anew at each use, so it follows the window to another display. The larger
            // of the system's scale and our own growth wins; the growth is multiplied by the pixel
            // density to be in pixels too.
            SDL_Rect display;
            float growth = SDL_GetDisplayBounds(SDL_GetDisplayForWindow(handle), &display) ? Window.FindGrowth(display) : 1f;
            return MathF.Max(SDL_GetWindowDisplayScale(handle), growth * SDL_GetWindowPixelDensity(handle));
        }
    }

    internal SDL_WindowID Id => SDL_GetWindowID(handle);

    /// <summary>Which one the player chose, or the last when the window or the whole program is to end.</summary>
    internal int WaitForAnswer()
    {
        int? answer = null;
        while (answer is null && !EndSignals.WereGiven)
        {
            Draw();
            // Signals come without an event.
            SDL_Event next;
            if (SDL_WaitEventTimeout(&next, 100))
                answer = Take(next);
        }

        // Without an answer a signal ended the loop, which counts as the last one. If there is a
        // single answer, that is 0.
        return answer ?? answers.Length - 1;
    }

    public void Dispose()
    {
        if (handle != null)
            SDL_DestroyWindow(handle);
        // Put back here and not in Take, where the loop would get the same events again without
        // end.
        foreach (var next in missed)
            SDL_PushEvent(&next);
        // SDL counts the starts of a subsystem, so this takes back our own and leaves the game's
        // running.
        SDL_QuitSubSystem(Video);
        font.Dispose();
    }

    /// <summary>Names of files may have letters that only the system's fonts know.</summary>
    private static SKFont FindFont(string text)
    {
        using var file = typeof(MessageWindow).Assembly.GetManifestResourceStream("letters.otf")!;
        var found = new SKFont(SKTypeface.FromStream(file), 17f) { Subpixel = true, Edging = SKFontEdging.Antialias };
        foreach (var letter in text.EnumerateRunes())
        {
            if (letter.Value == '\n' || found.ContainsGlyph(letter.Value)
                || SKFontManager.Default.MatchCharacter(letter.Value) is not { } other)
                continue;
            // The first letter that is missing decides: its font then draws the whole message,
            // answers included.
            found.Typeface = other;
            break;
        }

        return found;
    }

    private List<string> BreakLines(string text)
    {
        var found = new List<string>();
        foreach (string paragraph in text.Split('\n'))
        {
            string rest = paragraph;
            // The room is 560 - 64 = 496 units. When not even one letter fits, the loop ends too,
            // or it would go on forever; an empty paragraph stays as an empty line.
            while (font.BreakText(rest, Width - (2f * Margin)) is > 0 and var fitting && fitting < rest.Length)
            {
                // A word longer than the line breaks anywhere.
                int end = rest.LastIndexOf(' ', fitting) is > 0 and var blank ? blank : fitting;
                found.Add(rest[..end]);
                rest = rest[end..].TrimStart();
            }

            found.Add(rest);
        }

        return found;
    }

    /// <summary>From the right, the first answer last.</summary>
    private SKRect[] PlaceButtons(float top)
    {
        var places = new SKRect[answers.Length];
        float right = Width - Margin;
        for (int i = 0; i < answers.Length; i++)
        {
            // A first answer 40 units wide reaches from 528 back to 528 - 40 - 48 = 440, and the
            // next one ends at 428.
            float left = right - font.MeasureText(answers[i]) - (2f * ButtonPadding);
            places[i] = new SKRect(left, top, right, top + ButtonHeight);
            right = left - ButtonGap;
        }

        return places;
    }

    private bool Open(string title)
    {
        // Only macOS has no surfaces without its graphics card.
        if (!OperatingSystem.IsMacOS())
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        handle = Create(title);
        if (handle == null)
            return false;
        // Else it would lie behind a game that fills the screen.
        if (SDL_GL_GetCurrentWindow() is var game && game != null)
            SDL_SetWindowParent(handle, game);
        // Window sizes are not in pixels where the density is above 1. With a Scale of 3 and a
        // density of 2 the window is 840 wide, which makes 1680 pixels, or 560 * 3.
        float scale = Scale / SDL_GetWindowPixelDensity(handle);
        SDL_SetWindowSize(handle, (int)(Width * scale), (int)(height * scale));
        SDL_SetWindowPosition(handle, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
        // Shown last, so that nobody sees it at its first size or place.
        return SDL_GetWindowSurface(handle) != null && SDL_ShowWindow(handle);
    }

    /// <summary>Some desktops place a window in a corner that is not born in the middle.</summary>
    private SDL_Window* Create(string title)
    {
        var wishes = SDL_CreateProperties();
        SDL_SetStringProperty(wishes, SDL_PROP_WINDOW_CREATE_TITLE_STRING, title);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_X_NUMBER, SDL_WINDOWPOS_CENTERED);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_Y_NUMBER, SDL_WINDOWPOS_CENTERED);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_WIDTH_NUMBER, (long)Width);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_HEIGHT_NUMBER, (long)height);
        SDL_SetBooleanProperty(wishes, SDL_PROP_WINDOW_CREATE_HIGH_PIXEL_DENSITY_BOOLEAN, true);
        SDL_SetBooleanProperty(wishes, SDL_PROP_WINDOW_CREATE_HIDDEN_BOOLEAN, true);
        var created = SDL_CreateWindowWithProperties(wishes);
        SDL_DestroyProperties(wishes);
        return created;
    }

    private int? Take(SDL_Event next)
    {
        // An event without a window, such as the one to quit, comes this way too. Quitting is both
        // kept for the game and taken as the last answer.
        if (SDL_GetWindowFromEvent(&next) != handle)
        {
            // A click into the game meanwhile means nothing; what became of its window does.
            if (next.Type is < SDL_EventType.SDL_EVENT_KEY_DOWN or >= SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED)
                missed.Add(next);
            return next.Type == SDL_EventType.SDL_EVENT_QUIT ? answers.Length - 1 : null;
        }

        switch (next.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                return answers.Length - 1;
            // A key still held down from before must not answer by its repeats.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !next.key.repeat:
                return TakeKey(Keys.Find(next.key.key));
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                if (FindButton(next.motion.x, next.motion.y) is >= 0 and var pointed)
                    chosen = pointed;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
                pressed = FindButton(next.button.x, next.button.y);
                break;
            // Letting go elsewhere gives no answer, so a press can be taken back.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when pressed >= 0 && pressed == FindButton(next.button.x, next.button.y):
                return pressed;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                // Fingers are told in parts of the window, from 0 to 1, but FindButton wants
                // window coordinates.
                int width, height;
                SDL_GetWindowSize(handle, &width, &height);
                return FindButton(next.tfinger.x * width, next.tfinger.y * height) is >= 0 and var touched ? touched : null;
        }

        return null;
    }

    private int? TakeKey(Key key)
    {
        switch (key)
        {
            case Key.Enter or Key.Space:
                return chosen;
            case Key.Escape:
                return answers.Length - 1;
            case Key.Tab or Key.Left or Key.Right:
                // Goes round: from the last answer back to the first.
                chosen = (chosen + 1) % answers.Length;
                break;
        }

        return null;
    }

    private int FindButton(float x, float y)
    {
        // From window coordinates to pixels, then to units. At a density of 2, a Scale of 3 and no
        // corner, x = 420 becomes 840 and then 280, the middle of the message. Beside the buttons
        // the result is -1.
        var place = new Vector2(x, y) * SDL_GetWindowPixelDensity(handle);
        SDL_Surface* surface = SDL_GetWindowSurface(handle);
        var (scale, corner) = FindPaper(surface);
        place = (place - corner) / scale;
        return Array.FindIndex(buttons, button => button.Contains(place.X, place.Y));
    }

    /// <summary>Some desktops make the window larger than asked: the message is in its middle.</summary>
    private (float Scale, Vector2 Corner) FindPaper(SDL_Surface* surface)
    {
        float scale = Scale;
        // A surface 1920 pixels wide at a Scale of 2 leaves (1920 - 1120) / 2 = 400 on the left.
        return (scale, (new Vector2(surface->w, surface->h) - new Vector2(Width, height) * scale) / 2f);
    }

    private void Draw()
    {
        // Asked for each time, since a surface is no longer valid once the window changes its
        // size.
        SDL_Surface* surface = SDL_GetWindowSurface(handle);
        if (surface == null)
            return;
        using var picture = new SKBitmap(new SKImageInfo(surface->w, surface->h, SKColorType.Bgra8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(picture))
        {
            var (scale, corner) = FindPaper(surface);
            canvas.Clear(ground);
            // Moved before it is scaled, because the corner is in pixels.
            canvas.Translate(corner.X, corner.Y);
            canvas.Scale(scale);
            Draw(canvas);
        }

        // This surface borrows the memory of the picture, so it has to go before the picture does.
        SDL_Surface* drawn =
            SDL_CreateSurfaceFrom(surface->w, surface->h, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, picture.GetPixels(), picture.RowBytes);
        SDL_BlitSurface(drawn, null, surface, null);
        SDL_DestroySurface(drawn);
        SDL_UpdateWindowSurface(handle);
    }

    private void Draw(SKCanvas canvas)
    {
        // From the middle of a line to its base.
        float drop = font.Size * 0.35f;
        using var paint = new SKPaint { Color = ink, IsAntialias = true };
        for (int i = 0; i < lines.Count; i++)
            canvas.DrawText(lines[i], Margin, Margin + ((i + 0.5f) * LineHeight) + drop, SKTextAlign.Left, font, paint);
        for (int i = 0; i < buttons.Length; i++)
        {
            paint.Color = i == chosen ? chosenGround : edge;
            canvas.DrawRoundRect(buttons[i], 8f, 8f, paint);
            paint.Color = i == chosen ? SKColors.White : ink;
            canvas.DrawText(answers[i], buttons[i].Left + ButtonPadding, buttons[i].MidY + drop, SKTextAlign.Left, font, paint);
        }
    }
}
