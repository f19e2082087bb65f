using System;

namespace Engine;

/// <summary>A plain message in a window of its own, for when the game cannot show it.</summary>
public static class MessageBox
{
    /// <summary>Shows a text with two answers and tells whether the first was chosen. A test may answer instead.</summary>
    public static Func<string, string, string, bool> Asker { get; set; } = Show;

    public static void Tell(string text) => Asker(text, "OK", "");

    /// <summary>
    /// Waits for the player. Closing the window, having none, and a system that wants the program to end count as the second answer.
    /// </summary>
    public static bool Ask(string text, string first, string second) => Asker(text, first, second);

    private static bool Show(string text, string first, string second)
    {
        // Also where nobody sees a window.
        Log.Warning(text);
        try
        {
            using var window = new MessageWindow("Paperlight", text, second.Length > 0 ? [first, second] : [first]);
            return window.WaitForAnswer() == 0;
        }
        catch (WindowException error)
        {
            Log.Warning(error.Message);
            return false;
        }
    }
}
