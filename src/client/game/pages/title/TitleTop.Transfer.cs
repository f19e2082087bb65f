using System.Collections;
using Quarn;
using static Paperlight.OfflineManager;

namespace Paperlight;

/// <summary>
/// Brings the player's data and the game's files onto this machine, step by step. Each step is stored, so that a start that was cut
/// short goes on where it was.
/// </summary>
public partial class TitleTop
{
    /// <param name="isResumed">The game has started anew for a download.</param>
    private void Next(bool isResumed)
    {
        if (!isResumed && !Offline.isFinishNetwork && RefundNotice.IsShow())
            PostEvent("RefundNotice");
        else
            TransferOffline();
    }

    private void TransferOffline()
    {
        if (Offline.stepTransfer == TransferStep.Agreed)
        {
            if (!Offline.isFinishNetwork)
            {
                PostEvent("OfflineMigrate");
                return;
            }

            Offline.SetStepTransfer(TransferStep.DataHandover);
        }

        if (Offline.stepTransfer == TransferStep.DataHandover)
        {
            if (!Offline.isFinishNetwork && !Offline.isOfflineUser)
            {
                FetchPlayer();
                return;
            }

            Offline.SetStepTransfer(TransferStep.DeleteAssetBundle);
        }

        if (Offline.stepTransfer == TransferStep.DeleteAssetBundle)
        {
            ClearStorage();
            Offline.SetStepTransfer(TransferStep.DLAssetBundle);
        }

        StartRoutine(TransferOffline_Complete());
    }

    private void FetchPlayer()
    {
        Busy();
        Offline.SendGetOfflineUserInfo(
            _ =>
            {
                Unbusy();
                Offline.SetStepTransfer(TransferStep.DeleteAssetBundle);
                TransferOffline();
            },
            (code, text) =>
            {
                Unbusy();
                CommonWarningCallback(code, text);
            });
    }

    /// <summary>Only what can be fetched again is cleared away.</summary>
    private static void ClearStorage()
    {
        if (!DownloadManager.isValid)
            return;
        if (!Offline.isFinishNetwork)
            DownloadManager.instance.ClearAssetBundleStorage();
        CardInventoryManager.DeletePlayerPrefs();
    }

    private IEnumerator TransferOffline_Complete()
    {
        if (!Offline.isFinishNetwork && Offline.isValidUserData && !Offline.isOfflineUser)
        {
            while (!PageManager.instance.isQuiet)
                yield return null;
            bool isDone = false;
            Busy();
            yield return DownloadManager.instance.CheckAndLoadData(DownloadManager.CheckAndLoadType.AfterLogin, (isLoaded, isReset) =>
            {
                isDone = isLoaded && !isReset;
                if (isLoaded)
                    Offline.SetStepTransfer(TransferStep.Complete);
                else
                    StayHere();
                if (isReset)
                    Main.connectData = connectData;
                return null;
            });
            Unbusy();
            if (!isDone)
                yield break;
            while (!PageManager.instance.isQuiet)
                yield return null;
        }

        Offline.SetStepTransfer(TransferStep.Complete);
        Offline.GoHome();
    }

    /// <summary>A title that came back only to go on, unseen, is shown when the player stays after all.</summary>
    private void StayHere()
    {
        if (hierarchyData?.context is not PageContext { isFadeOut: true } context)
            return;
        step = STEP.TITLE;
        context.CallFadeIn();
    }
}
