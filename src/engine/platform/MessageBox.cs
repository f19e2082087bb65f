using System;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A plain message in a window of the system, for when the game cannot show its own.</summary>
public static unsafe class MessageBox
{
    /// <summary>Where the system has no colours of its own for this.</summary>
    private static readonly SDL_MessageBoxColorScheme paper = MakeColors(0xebedf2, 0x22304a, 0xc4c9d4, 0xf7f4ee, 0xe8604c);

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
        var colors = paper;
        var data = new SDL_MessageBoxData
        {
            flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING,
            title = title,
            message = message,
            numbuttons = isQuestion ? 2 : 1,
            buttons = isQuestion ? buttons : buttons + 1,
            colorScheme = &colors,
        };
        int answer = 0;
        bool isShown = SDL_ShowMessageBox(&data, &answer);
        foreach (nint copy in (ReadOnlySpan<nint>)[(nint)title, (nint)message, (nint)yes, (nint)no])
            Marshal.FreeCoTaskMem(copy);
        return isShown && answer == 1;
    }

    /// <summary>Of the ground, the text, the edge and ground of buttons, and the chosen button.</summary>
    private static SDL_MessageBoxColorScheme MakeColors(params ReadOnlySpan<int> colors)
    {
        var scheme = default(SDL_MessageBoxColorScheme);
        for (int i = 0; i < colors.Length; i++)
            scheme.colors[i] = new SDL_MessageBoxColor { r = (byte)(colors[i] >> 16), g = (byte)(colors[i] >> 8), b = (byte)colors[i] };
        return scheme;
    }

    private static byte* Copy(string text) => (byte*)Marshal.StringToCoTaskMemUTF8(text);
}
