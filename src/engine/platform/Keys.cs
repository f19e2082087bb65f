/*
 * Translates SDL's key codes and modifier bits into the engine's. Codes go through one table,
 * filled once before its first use: the initializer sets the single keys, then the static
 * constructor adds the rows of letters, digits and function keys. Left and right variants share
 * one key, so the side is lost.
 */
using System.Collections.Generic;
using SDL;

namespace Engine;

/// <summary>The system's keys in the engine's names.</summary>
internal static class Keys
{
    private static readonly Dictionary<SDL_Keycode, Key> known = new()
    {
        [SDL_Keycode.SDLK_ESCAPE] = Key.Escape,
        [SDL_Keycode.SDLK_AC_BACK] = Key.Escape,
        [SDL_Keycode.SDLK_RETURN] = Key.Enter,
        [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
        [SDL_Keycode.SDLK_TAB] = Key.Tab,
        [SDL_Keycode.SDLK_SPACE] = Key.Space,
        [SDL_Keycode.SDLK_BACKSPACE] = Key.Backspace,
        [SDL_Keycode.SDLK_DELETE] = Key.Delete,
        [SDL_Keycode.SDLK_INSERT] = Key.Insert,
        [SDL_Keycode.SDLK_HOME] = Key.Home,
        [SDL_Keycode.SDLK_END] = Key.End,
        [SDL_Keycode.SDLK_PAGEUP] = Key.PageUp,
        [SDL_Keycode.SDLK_PAGEDOWN] = Key.PageDown,
        [SDL_Keycode.SDLK_LEFT] = Key.Left,
        [SDL_Keycode.SDLK_RIGHT] = Key.Right,
        [SDL_Keycode.SDLK_UP] = Key.Up,
        [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_LSHIFT] = Key.Shift,
        [SDL_Keycode.SDLK_RSHIFT] = Key.Shift,
        [SDL_Keycode.SDLK_LCTRL] = Key.Control,
        [SDL_Keycode.SDLK_RCTRL] = Key.Control,
        [SDL_Keycode.SDLK_LALT] = Key.Alt,
        [SDL_Keycode.SDLK_RALT] = Key.Alt,
        [SDL_Keycode.SDLK_LGUI] = Key.Command,
        [SDL_Keycode.SDLK_RGUI] = Key.Command,
        [SDL_Keycode.SDLK_MINUS] = Key.Minus,
        [SDL_Keycode.SDLK_PLUS] = Key.Plus,
    };

    static Keys()
    {
        AddRow(SDL_Keycode.SDLK_A, Key.A, 26);
        AddRow(SDL_Keycode.SDLK_0, Key.Digit0, 10);
        AddRow(SDL_Keycode.SDLK_F1, Key.F1, 12);
    }

    /// <summary>
    /// A code that is not in the table gives the Key whose value is 0.
    /// </summary>
    internal static Key Find(SDL_Keycode code) => known.GetValueOrDefault(code);

    internal static KeyModifiers Find(SDL_Keymod held)
    {
        var modifiers = KeyModifiers.None;
        // Each SDL mask here holds the left and the right bit, so one of them held is enough;
        // comparing with the whole mask would demand both.
        if ((held & SDL_Keymod.SDL_KMOD_SHIFT) != 0)
            modifiers |= KeyModifiers.Shift;
        if ((held & SDL_Keymod.SDL_KMOD_CTRL) != 0)
            modifiers |= KeyModifiers.Control;
        if ((held & SDL_Keymod.SDL_KMOD_ALT) != 0)
            modifiers |= KeyModifiers.Alt;
        if ((held & SDL_Keymod.SDL_KMOD_GUI) != 0)
            modifiers |= KeyModifiers.Command;
        return modifiers;
    }

    /// <summary>Both name these keys one after another.</summary>
    private static void AddRow(SDL_Keycode code, Key key, int count)
    {
        // In the first row, i = 2 maps SDLK_C to Key.A + 2. Key must therefore keep its letters,
        // digits and F1 to F12 in unbroken order, or keys are silently mistaken.
        for (int i = 0; i < count; i++)
            known[code + (uint)i] = key + i;
    }
}
