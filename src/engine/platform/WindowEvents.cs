/*
 * Turns waiting system events into calls on the input, the host, the sounds and the drawing. Read
 * first brings the system's text input in line with the area that Input asks for, then empties the
 * event queue through Take, and last tells the host whether to pause. Positions of the mouse and
 * of fingers meet in Screen.FromWindow, which takes them as shares of the window. Between calls it
 * remembers which finger holds which pointer number, and the text area last passed to the system.
 */
using System.Collections.Generic;
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Passes on what the system reports about the window, its pointers and its keys.</summary>
internal sealed unsafe class WindowEvents
{
    private readonly Window window;
    private readonly EngineHost host;
    /// <summary>
    /// The index of an entry gives the finger its pointer number, and a default entry is a free
    /// place. Entries are emptied, not removed, since removal would shift the numbers of fingers
    /// still down.
    /// </summary>
    private readonly List<SDL_FingerID> fingers = new();
    /// <summary>
    /// What FollowTextArea last acted on; null while no text is being taken.
    /// </summary>
    private Rect? textArea;

    internal WindowEvents(Window window, EngineHost host)
    {
        this.window = window;
        this.host = host;
        // Touches are reported as such; the mouse that the system makes out of them would be a second finger.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
    }

    internal void Read()
    {
        FollowTextArea();
        while (window.TryReadEvent(out var next))
        {
            var target = SDL_GetWindowFromEvent(&next);
            // Events without a window, such as quitting or a new audio device, give null and must
            // pass; those of another window are dropped.
            if (target == null || target == window.Handle)
                Take(next);
        }

        // Comes after the loop because reading events is what brings the window's state up to
        // date.
        host.SetPaused(window.IsUnseen);
    }

    private void Take(in SDL_Event next)
    {
        switch (next.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                host.Quit();
                break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                Machine.TellMemoryLow();
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
                Sounds.Open();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                Drawing.MarkStale();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                host.SetFocused(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // A pointer still held is cancelled, since its release may never arrive here once
                // the focus is elsewhere.
                Input.CancelPointers();
                host.SetFocused(false);
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.AddPointer(Input.MouseId, PointerPhase.Moved, FromWindow(next.motion.x, next.motion.y), Seconds(next));
                break;
            // Other buttons match no case and are ignored, while motion counts with or without a
            // button.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when next.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Input.AddPointer(Input.MouseId, PointerPhase.Pressed, FromWindow(next.button.x, next.button.y), Seconds(next));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when next.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Input.AddPointer(Input.MouseId, PointerPhase.Released, FromWindow(next.button.x, next.button.y), Seconds(next));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.AddScroll(new Vector2(next.wheel.x, next.wheel.y));
                break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                TakeFinger(next, PointerPhase.Pressed);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                TakeFinger(next, PointerPhase.Moved);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                TakeFinger(next, PointerPhase.Released);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                TakeFinger(next, PointerPhase.Cancelled);
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                Input.AddKey(new KeyPress(Keys.Find(next.key.key), Keys.Find(next.key.mod), next.key.repeat));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                Input.ReleaseKey(Keys.Find(next.key.key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.AddText(next.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.SetComposition(next.edit.GetText() ?? "");
                break;
        }
    }

    /// <summary>
    /// SDL stamps events in nanoseconds, so 2,500,000,000 becomes 2.5.
    /// </summary>
    private static double Seconds(in SDL_Event happened) => happened.common.timestamp / 1e9;

    /// <summary>
    /// Gives a finger the first free place and keeps it there until it is lifted or cancelled. With
    /// fingers in places 0, 1 and 2, lifting the first frees 0; the next finger down gets MouseId +
    /// 1 again, while the others keep MouseId + 2 and + 3.
    /// </summary>
    private void TakeFinger(in SDL_Event next, PointerPhase phase)
    {
        var touch = next.tfinger;
        int place = fingers.IndexOf(touch.fingerID);
        if (place < 0)
        {
            place = fingers.IndexOf(default);
            if (place < 0)
            {
                place = fingers.Count;
                fingers.Add(default);
            }

            fingers[place] = touch.fingerID;
        }

        // SDL gives finger positions as shares of the window already, so they skip the division
        // that the mouse needs.
        Input.AddPointer(Input.MouseId + 1 + place, phase, Screen.FromWindow(new Vector2(touch.x, touch.y), window.PixelSize),
            Seconds(next));
        if (phase is PointerPhase.Released or PointerPhase.Cancelled)
            fingers[place] = default;
    }

    private Vector2 FromWindow(float x, float y) => Screen.FromWindow(new Vector2(x, y) / window.Size, window.PixelSize);

    /// <summary>Starts and ends the system's input method, and shows it where the text is.</summary>
    private void FollowTextArea()
    {
        // Runs on each Read, so an unchanged area must not start the input method again.
        if (textArea == Input.TextArea)
            return;
        textArea = Input.TextArea;
        if (textArea is not { } area)
        {
            SDL_StopTextInput(window.Handle);
            Input.SetComposition("");
            return;
        }

        var scale = window.Size / window.PixelSize;
        // The area counts upwards and the system downwards, so its upper left corner is taken and
        // y is turned over. With 1200 pixels on 600 units, a corner 1000 pixels up lands at (1200
        // - 1000) * 0.5 = 100 units from the top.
        var corner = (new Vector2(area.XMin, area.YMax) * Screen.PixelScale) + Screen.Viewport.Position;
        var size = area.Size * Screen.PixelScale * scale;
        var place = new SDL_Rect
        {
            x = (int)(corner.X * scale.X),
            y = (int)((window.PixelSize.Y - corner.Y) * scale.Y),
            w = (int)size.X,
            h = (int)size.Y,
        };
        SDL_SetTextInputArea(window.Handle, &place, 0);
        SDL_StartTextInput(window.Handle);
    }
}
