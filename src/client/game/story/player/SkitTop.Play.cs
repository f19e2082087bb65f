using System;
using System.Linq;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How other pages have stories played.</summary>
public partial class SkitTop
{
    private const string PageName = "SkitTop";

    /// <summary>What is still to be played.</summary>
    private static readonly Lenient.List<PlayData> playDataList = new();

    /// <summary>The player asked to skip the script that plays, and it has not ended yet.</summary>
    private static bool isDoSkip;

    private static Action? cbStart;

    /// <summary>Opens the player for one script.</summary>
    /// <param name="id">The script.</param>
    /// <param name="cb_s">Once, when the script is ready and about to begin. Only over the present page.</param>
    /// <param name="cb_e">Once, when the player has closed, with the script's id.</param>
    /// <param name="black_start">The player begins in the dark.</param>
    /// <param name="popup">Over the present page, instead of in its place.</param>
    /// <param name="scene">0 or more chooses a part of the script; -1 leaves that to the player page.</param>
    public static void Play(
        int id, Action? cb_s = null, Action<PageEvent>? cb_e = null, bool black_start = true, bool popup = true, int scene = -1) =>
        PlayChain(new Lenient.List<PlayData>([new PlayData { id = id, scene = scene }]), cb_s, cb_e, black_start, popup);

    /// <summary>As <see cref="Play"/>, and reads on by itself from now on, or no longer.</summary>
    public static void PlayTutorial(
        int id, Action? cb_s, Action<PageEvent>? cb_e, bool black_start, bool popup, int scene, bool auto_flag)
    {
        autoFlag = auto_flag;
        Play(id, cb_s, cb_e, black_start, popup, scene);
    }

    /// <summary>Plays a script that is given as text, with its dialogue.</summary>
    public static void PlayInstance(string commands, string talks, Action<PageEvent>? cb_e) =>
        PlayChain(new Lenient.List<PlayData>([new PlayData { commands = commands, talks = talks }]), cbStart, cb_e, false);

    /// <summary>Plays scripts one after the other. The end is told once, after the last, with the id of that one.</summary>
    public static void PlayChain(
        Lenient.List<PlayData> playdata_list, Action? cb_s, Action<PageEvent>? cb_e, bool black_start = true, bool popup = true)
    {
        PlayData[] wanted = [.. playdata_list];
        playDataList.SetArray(wanted);
        isDoSkip = false;
        cbStart = cb_s;
        var ev = (PageEvent?)PageEvent.Get();
        ev!.objects.Add(black_start);
        if (popup)
        {
            int last = wanted.LastOrDefault()?.id ?? -1;
            if (UIManager.instance.loadingCanvas is { isValid: true } loading)
                loading.sceneObject.SetActive(false);
            PageManager.instance.skitContext!.Change(PageName, ev, _ => cb_e?.Invoke(new PageEvent { id = last, page = PageName }));
        }
        else
        {
            ev.objects.Add(cb_e);
            // A change to the page that is open already does nothing.
            if (SkitNormalTop.open.Alive is { } open)
                open.Play(ev);
            else
                PageManager.instance.mainContext!.Change("SkitNormalTop", ev);
        }

        PageEvent.Release(ref ev);
    }

    /// <summary>Ends the script that plays, as if it had come to its end. It stands still from now on; the next one follows.</summary>
    public static void Skip()
    {
        isDoSkip = true;
        if (Player is { } page)
            page.Pause();
        if (GetFader().Alive is { } cover)
            cover.FadeStart(SkitFader.Fade.Out, OutGameSettings.instance.skitFadeTime, 0f, 0f, 0f, 1f, EndSkipped);
        else
            EndSkipped();
    }

    /// <summary>What is still to be played, for a page that opens the player itself.</summary>
    internal static Lenient.List<PlayData> TakeQueue() => new([.. playDataList]);

    private static void EndSkipped()
    {
        if (Player is { } page)
            page.End();
        isDoSkip = false;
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
