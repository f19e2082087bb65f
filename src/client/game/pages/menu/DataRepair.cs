using Quarn;

namespace Paperlight;

/// <summary>
/// Has everything that was downloaded fetched anew, if the player agrees. Without servers nothing could be, and nothing happens.
/// </summary>
internal static class DataRepair
{
    public static bool IsPossible => DownloadManager.isValid && OfflineManager.instance.isAvailableServer;

    /// <summary>The page takes no touches until it is over.</summary>
    public static void Ask(Page page)
    {
        if (!IsPossible)
            return;
        var end = page.Hold();
        DownloadManager.instance.CheckAndRepair(isWanted =>
        {
            end();
            if (!isWanted)
                return;
            CardInventoryManager.DeletePlayerPrefs();
            // The next start looks for what is missing.
            OfflineManager.instance.SetStepTransfer(OfflineManager.TransferStep.DLAssetBundle);
        });
    }
}
