/*
 * Opens a dialog page for each question or notice about downloads and turns the way it closes into
 * the caller's callback. Nearly all go through Open, which puts the sizes into a pooled event and
 * hands it to the download context; load errors use a context of their own. Nothing here blocks:
 * routines such as CheckData and DoCheckAndRepair poll until the callback has run.
 */
using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The dialogs about downloads, which lie in front of all others.</summary>
public partial class DownloadManager
{
    /// <summary>
    /// Takes one sum: Ask passes files and voices together, so 30 and 12 arrive as 42.
    /// </summary>
    public void OpenDownloadUpdate(long size, Action<bool>? on_complete) => Open("DownloadUpdate", ThenYes(on_complete), size);

    public void OpenDownloadAddition(long size, Action<bool>? on_complete) => Open("DownloadAddition", ThenYes(on_complete), size);

    /// <summary>Also answers whether voices are wanted.</summary>
    public void OpenDownloadAdditionContents(long size, long voice_size, long image_size, Action<bool, bool>? on_complete) =>
        Open("DownloadAdditionContents", ev => on_complete?.Invoke(IsYes(ev), ev.GetInt(0) != 0), size, voice_size, image_size);

    /// <summary>Also answers whether voices, and whether pictures of stories are wanted.</summary>
    public void OpenDownloadAll(long size, long voice_size, long image_size, Action<bool, bool, bool>? on_complete) =>
        Open("DownloadAll", ev => on_complete?.Invoke(IsYes(ev), ev.GetInt(0) != 0, ev.GetInt(1) != 0), size, voice_size, image_size);

    /// <summary>
    /// However it is closed, on_complete runs, which is what ends WaitFor in CheckData.
    /// </summary>
    public void OpenDownloadAllAlready(Action? on_complete) => Open("DownloadAllAlready", Then(on_complete));

    public void OpenDownloadCapacityError(Action? on_complete) => Open("DownloadCapacityError", Then(on_complete));

    public void OpenDownloadComplete(bool is_voice, bool is_image, Action? on_complete) => Open(
        (is_voice, is_image) switch
        {
            (true, true) => "DownloadCompleteWithVoiceImage",
            (true, false) => "DownloadCompleteWithVoice",
            (false, true) => "DownloadCompleteWithImage",
            _ => "DownloadComplete",
        },
        Then(on_complete));

    /// <summary>
    /// Something could not be fetched or stored. Answers whether to try again. All that loads may wait for that, so the question comes
    /// first.
    /// </summary>
    public void OpenErrorMessage(AssetLoadManager.ErrorType type, Action<bool>? on_complete)
    {
        var ev = (PageEvent?)PageEvent.Get();
        ev!.SetChangeControlFlag(PageEvent.ChangeControlType.Preferential, true);
        // Only "[NO]" declines here; any other close name means another try. A declined answer
        // makes OnError restart the game.
        PageManager.instance.loadErrorContext?.Change(
            type switch
            {
                AssetLoadManager.ErrorType.SaveBundle => "DownloadSaveError",
                AssetLoadManager.ErrorType.LoadLocalAsset => "GameFileError",
                _ => "DownloadError",
            },
            ev,
            answer => on_complete?.Invoke(answer.name != No));
        PageEvent.Release(ref ev);
    }

    /// <summary>
    /// Anything but "[YES]" answers false, and then DoCheckAndRepair removes nothing.
    /// </summary>
    public void OpenDownloadRepair(Action<bool>? on_complete) => Open("DownloadRepair", ThenYes(on_complete));

    public void OpenDownloadRepairComplete(Action? on_complete) => Open("DownloadRepairComplete", Then(on_complete));

    private const string No = "[NO]";

    private static bool IsYes(PageEvent ev) => ev.name == "[YES]";

    private static Action<PageEvent> Then(Action? on_complete) => _ => on_complete?.Invoke();

    private static Action<PageEvent> ThenYes(Action<bool>? on_complete) => ev => on_complete?.Invoke(IsYes(ev));

    /// <summary>
    /// The page gets its sizes by position, so their order must match what it expects. With no page
    /// manager or download context nothing opens and on_close is not called.
    /// </summary>
    private static void Open([PageName] string page, Action<PageEvent> on_close, params ReadOnlySpan<long> sizes)
    {
        var ev = (PageEvent?)PageEvent.Get();
        foreach (long size in sizes)
            ev!.longs.Add(size);
        if (PageManager.isValid && PageManager.instance.downloadContext is { } context)
            context.Change(page, ev, on_close);
        // Stands outside the condition so that the event is given back even when no dialog opens.
        PageEvent.Release(ref ev);
    }
}
