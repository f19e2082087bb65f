/*
 * Starts a fade on the fader that the GetFader hook supplies, and waits for as long as that fader
 * is playing. A plain fade starts within Exec, while a patterned one starts only when its picture
 * has been loaded.
 */
using System;
using Engine;
using Paperlight;
using Quarn;

namespace Skit;

/// <summary>"fade,in|out,SECONDS,COLOUR,PATTERN": uncovers or covers the screen, at once or along a pattern.</summary>
public class FadeCmd() : Command("fade")
{
    private SkitFader? fader;

    public static Func<SkitFader?>? GetFader { get; set; }

    public override bool Exec(Reader reader)
    {
        // Kept in the field so that Update asks the same fader.
        fader = GetFader?.Invoke();
        if (fader == null || !reader.Pop(out string direction))
            return false;
        reader.Pop(out float seconds, 1f);
        // A line without a colour fades with black.
        if (!reader.Pop(out Color color))
            color = Color.Black;
        reader.Pop(out int pattern);
        // Any other direction starts no fade, yet the line returns true.
        if (direction is not ("in" or "out"))
            return true;
        var fade = direction == "in" ? SkitFader.Fade.In : SkitFader.Fade.Out;
        // What was said before the screen was covered belongs to another scene.
        if (fade == SkitFader.Fade.In && fader.isCover)
            TalkCmd.ClearUI?.Invoke(true);
        // A pattern of 0 needs no picture.
        if (pattern == 0)
            fader.FadeStart(fade, seconds, color.R, color.G, color.B, color.A, null);
        else
            StartPatterned(fader, fade, seconds, color, pattern);
        return true;
    }

    public override bool Update() => fader != null && fader.isPlaying;

    private static void StartPatterned(SkitFader fader, SkitFader.Fade fade, float seconds, Color color, int pattern)
    {
        if (SkitScripter.current == null)
            return;
        // The number is padded to eight digits, so pattern 12 loads "pattern_00000012".
        var path = new AssetPath(AssetPacking.one, AssetEncrypt.xor, "story_pattern", $"pattern_{pattern:D8}");
        SkitScripter.current.LoadPicture(path, texture =>
        {
            // Checked again because the fader may be gone by the time the picture arrives.
            if (fader != null)
                fader.FadeStart(fade, seconds, color.R, color.G, color.B, color.A, texture, null);
        });
    }
}
