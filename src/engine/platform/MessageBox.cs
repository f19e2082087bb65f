using System;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;

namespace Engine;

/// <summary>A plain message in a window of its own, for when the game cannot show it.</summary>
public static unsafe partial class MessageBox
{
    private const string Title = "Paperlight";

    /// <summary>Shows a text with two answers and tells whether the first was chosen. A test may answer instead.</summary>
    public static Func<string, string, string, bool> Asker { get; set; } = Show;

    /// <summary>Whether the library that draws letters is there, and all that it needs of the system.</summary>
    public static bool HasLetters { get; } = NativeLibrary.TryLoad("libSkiaSharp", typeof(SKTypeface).Assembly, null, out _);

    public static void Tell(string text) => Asker(text, "OK", "");

    /// <summary>
    /// Waits for the player. Closing the window, having none, and a system that wants the program to end count as the second answer.
    /// </summary>
    public static bool Ask(string text, string first, string second) => Asker(text, first, second);

    private static bool Show(string text, string first, string second)
    {
        // Also where nobody sees a window.
        Log.Warning(text);
        if (!HasLetters)
        {
            ShowPlainly(text);
            return false;
        }

        try
        {
            using var window = new MessageWindow(Title, text, second.Length > 0 ? [first, second] : [first]);
            return window.WaitForAnswer() == 0;
        }
        catch (WindowException error)
        {
            Log.Warning(error.Message);
            return false;
        }
    }

    /// <summary>With the system's own letters, which can look quite old. Windows needs none of our libraries for it.</summary>
    private static void ShowPlainly(string text)
    {
        if (OperatingSystem.IsWindows())
            MessageBoxW(0, text, Title, 0);
        else if (!SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title, text, null))
            Log.Warning($"No message could be shown: {SDL3.SDL_GetError()}");
    }

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint type);
}
