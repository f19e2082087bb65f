using System;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>How other pages have stories played.</summary>
public partial class SkitTop
{
    /// <summary>Opens the player for one script.</summary>
    /// <param name="cb_s">Once, when the script is ready and about to begin.</param>
    /// <param name="cb_e">Once, when the player has closed, with the script's id.</param>
    /// <param name="black_start">The player begins in the dark.</param>
    /// <param name="popup">Over the present page, instead of in its place.</param>
    /// <param name="scene">0 or more chooses a part of the script; -1 leaves that to the player page.</param>
    public static void Play(
        int id, Action? cb_s = null, Action<PageEvent>? cb_e = null, bool black_start = true, bool popup = true, int scene = -1)
    {
        cb_s?.Invoke();
        cb_e?.Invoke(new PageEvent());
    }

    /// <summary>As <see cref="Play"/>, and reads on by itself from now on, or no longer.</summary>
    public static void PlayTutorial(
        int id, Action? cb_s, Action<PageEvent>? cb_e, bool black_start, bool popup, int scene, bool auto_flag)
    {
        Play(id, cb_s, cb_e, black_start, popup, scene);
    }

    /// <summary>Plays a script that is given as text, with its dialogue.</summary>
    public static void PlayInstance(string commands, string talks, Action<PageEvent>? cb_e)
    {
        cb_e?.Invoke(new PageEvent());
    }

    /// <summary>Plays scripts one after the other. The end is told once, after the last.</summary>
    public static void PlayChain(
        List<PlayData> playdata_list, Action? cb_s, Action<PageEvent>? cb_e, bool black_start = true, bool popup = true)
    {
        cb_s?.Invoke();
        cb_e?.Invoke(new PageEvent());
    }

    /// <summary>Ends the script that plays, as if it had come to its end.</summary>
    public static void Skip()
    {
    }

    /// <summary>A script to play: its own text, or the id of one that is loaded.</summary>
    public class PlayData
    {
        public string commands = "";
        public string talks = "";
        public int id = -1;
        public int scene = -1;
    }
}
