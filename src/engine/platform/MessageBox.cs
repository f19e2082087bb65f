using System;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A plain message in a window of the system, for when the game cannot show its own.</summary>
public static unsafe class MessageBox
{
    /// <summary>Shows a text with two answers and tells whether the first was chosen. A test may answer instead.</summary>
    public static Func<string, string, string, bool> Asker { get; set; } = Show;

    public static void Tell(string text) => Asker(text, "OK", "");

    /// <summary>Waits for the player. Closing the window, or having none, counts as the second answer.</summary>
    public static bool Ask(string text, string first, string second) => Asker(text, first, second);

    private static bool Show(string text, string first, string second)
    {
        byte* title = Copy("Paperlight");
        byte* message = Copy(text);
        byte* yes = Copy(first);
        byte* no = Copy(second);
        bool isQuestion = second.Length > 0;
        var buttons = stackalloc SDL_MessageBoxButtonData[]
        {
            new() { flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, buttonID = 0, text = no },
            new() { flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, buttonID = 1, text = yes },
        };
        var data = new SDL_MessageBoxData
        {
            flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING,
            title = title,
            message = message,
            numbuttons = isQuestion ? 2 : 1,
            buttons = isQuestion ? buttons : buttons + 1,
        };
        int answer = 0;
        bool isShown = SDL_ShowMessageBox(&data, &answer);
        foreach (nint copy in (ReadOnlySpan<nint>)[(nint)title, (nint)message, (nint)yes, (nint)no])
            Marshal.FreeCoTaskMem(copy);
        return isShown && answer == 1;
    }

    private static byte* Copy(string text) => (byte*)Marshal.StringToCoTaskMemUTF8(text);
}
