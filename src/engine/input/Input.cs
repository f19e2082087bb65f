using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>What pointers and keys did in this frame.</summary>
public static class Input
{
    /// <summary>The mouse acts as this finger.</summary>
    public const int MouseId = 0;

    private static readonly PointerQueue pointers = new();
    private static readonly List<KeyPress> coming = new();
    private static readonly List<KeyPress> presses = new();
    private static readonly HashSet<Key> held = new();
    private static readonly StringBuilder comingText = new();
    private static Vector2 comingScroll;

    /// <summary>Some systems report the key that ends a composition after its end.</summary>
    private static bool hasComposed;

    /// <summary>All pointers, the mouse also while it only hovers.</summary>
    public static ReadOnlySpan<PointerState> Pointers => pointers.States;

    /// <summary>The keys that went down, in order, with their repetitions.</summary>
    public static IReadOnlyList<KeyPress> KeyPresses => presses;

    /// <summary>The text typed in this frame, as the system's input method gave it.</summary>
    public static string TypedText { get; private set; } = "";

    /// <summary>The text that the input method is still working on.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>
    /// Where text is being typed, in screen units. While it is set the system's input method works, and keeps its windows off it.
    /// </summary>
    public static Rect? TextArea { get; set; }

    /// <summary>How far the wheel turned, in notches; up is positive.</summary>
    public static Vector2 Scroll { get; private set; }

    public static bool WentDown(Key key)
    {
        foreach (var press in presses)
        {
            if (press.Key == key && !press.IsRepeat)
                return true;
        }

        return false;
    }

    /// <summary>Takes a key that went down away from all who ask for it later in this frame.</summary>
    public static void Take(Key key) => presses.RemoveAll(press => press.Key == key);

    /// <summary>Holds also for a key that went down and up again since the last frame.</summary>
    public static bool IsHeld(Key key) => held.Contains(key) || WentDown(key);

    /// <summary>Ends every press without a click, also of fingers that still touch.</summary>
    public static void ForgetPointers() => pointers.Forget();

    internal static void CancelPointers() => pointers.Cancel();

    /// <param name="time">When it happened, in seconds of any clock.</param>
    internal static void AddPointer(int id, PointerPhase phase, Vector2 position, double time) => pointers.Add(id, phase, position, time);

    internal static void AddKey(KeyPress press)
    {
        coming.Add(press with { TextBefore = comingText.Length, IsComposing = hasComposed || Composition.Length > 0 });
        held.Add(press.Key);
    }

    internal static void ReleaseKey(Key key) => held.Remove(key);

    internal static void AddText(string text) => comingText.Append(text);

    internal static void SetComposition(string text)
    {
        hasComposed |= Composition.Length > 0;
        Composition = text;
    }

    internal static void AddScroll(Vector2 notches) => comingScroll += notches;

    /// <summary>Takes up what was reported since the last frame.</summary>
    internal static void BeginFrame()
    {
        pointers.BeginFrame();
        presses.Clear();
        presses.AddRange(coming);
        coming.Clear();
        hasComposed = false;
        TypedText = comingText.Length == 0 ? "" : comingText.ToString();
        comingText.Clear();
        Scroll = comingScroll;
        comingScroll = Vector2.Zero;
    }

    internal static void Reset()
    {
        pointers.Clear();
        coming.Clear();
        presses.Clear();
        held.Clear();
        comingText.Clear();
        TypedText = Composition = "";
        hasComposed = false;
        TextArea = null;
        Scroll = comingScroll = Vector2.Zero;
    }
}
