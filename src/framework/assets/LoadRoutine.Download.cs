/*
 * Runs a download as nested coroutines: Download repeats Attempt until the error is None or no
 * attempts are left. Each attempt waits for a free slot, polls the request once a frame, lets
 * TakeAnswer judge the outcome, and hands the bytes to the caller's delegate as side work. The
 * outcome travels through the error that Fail reports, not through a return value, so a good
 * attempt has to report None to end the loop.
 */
using System;
using System.Collections;
using Engine;

namespace Quarn;

internal abstract partial class LoadRoutine
{
    private const int DownloadAttempts = 3;
    private const string TimeUp = "Timeup";

    /// <summary>
    /// A field, not a local, so that Attempt can end the loop in Download: set to 0, it drops to -1
    /// and the loop stops.
    /// </summary>
    private int attemptsLeft;

    /// <summary>
    /// Called once for each attempt, after the request was made.
    /// </summary>
    protected virtual void OnDownloadStart()
    {
    }

    /// <summary>
    /// Called every frame of a request, also the one in which it ends.
    /// </summary>
    protected virtual void OnDownloading()
    {
    }

    /// <summary>Fetches a file, from the network or out of what came with the application. The network gets several attempts.</summary>
    /// <param name="url">Its address.</param>
    /// <param name="take">Takes the file in, beside the frames.</param>
    protected IEnumerator Download(string url, Func<byte[], Receipt> take)
    {
        bool isShipped = AssetLoadManager.IsShipped(url);
        if (!isShipped && !AssetLoadManager.hasServer())
        {
            Fail(AssetLoadManager.ErrorType.DownLoad);
            yield break;
        }

        info!.isDownLoad = true;
        info.isWWWDownload = !isShipped;
        if (!isShipped)
            manager.loadInfo.IncDownloadCount();
        try
        {
            for (attemptsLeft = isShipped ? 1 : DownloadAttempts; attemptsLeft > 0; attemptsLeft--)
            {
                // Only a failed attempt before this one makes it wait.
                if (error != AssetLoadManager.ErrorType.None)
                    yield return Wait.RealSeconds(AssetLoadManager.RetryWait);
                yield return Attempt(url, take);
                if (error == AssetLoadManager.ErrorType.None)
                    yield break;
            }
        }
        finally
        {
            // Reached after success and failure alike, so the second count tells finished
            // downloads, not good ones.
            info.isDownLoad = false;
            if (!isShipped)
                manager.loadInfo.IncDownloadedCount();
        }
    }

    private IEnumerator Attempt(string url, Func<byte[], Receipt> take)
    {
        // With a limit of 0 or less, one download may still run; otherwise this would wait
        // forever. Nothing yields between the check and the increment, so no other routine can
        // take the slot.
        while (manager.parallelDownloadCount >= int.Max(1, manager.parallelDownloadMaxCount))
            yield return null;
        byte[]? file = null;
        manager.parallelDownloadCount++;
        manager.errorCount++;
        try
        {
            info!.RequestDownload(url, Time.Realtime + manager.downloadTimeout);
            OnDownloadStart();
            bool isOver;
            do
            {
                yield return null;
                isOver = info.isDownloadDone || info.IsStalled(manager.downloadTimeout);
                OnDownloading();
            }
            while (!isOver);
            file = TakeAnswer(url);
        }
        finally
        {
            // What has come counts on until it is stored.
            if (file is null)
                info!.DisposeDownloadRequest();
            // The slot is free before the file is taken in, so slow storing does not hold up the
            // next download.
            manager.parallelDownloadCount--;
            manager.errorCount--;
        }

        if (file is null)
            yield break;
        var taking = new SideWork<Receipt>(() => take(file));
        yield return taking;
        info.DisposeDownloadRequest();
        Fail(taking.Result switch
        {
            Receipt.Good => AssetLoadManager.ErrorType.None,
            Receipt.NotStored => AssetLoadManager.ErrorType.SaveBundle,
            _ => AssetLoadManager.ErrorType.DownLoad,
        });
        // A full disk will not take it the next time either.
        if (taking.Result == Receipt.NotStored)
            attemptsLeft = 0;
    }

    private byte[]? TakeAnswer(string url)
    {
        // An empty fault means success; a request that is not done here has stalled.
        string fault = info!.isDownloadDone ? info.downloadError : TimeUp;
        if (fault.Length == 0)
            return info.downloadedBytes;
        DebugLog.LogWarning(null, AssetLoadManager.logTag, "{0}: {1}", url, fault);
        Fail(
            AssetLoadManager.IsShipped(url) ? AssetLoadManager.ErrorType.LoadLocalAsset : AssetLoadManager.ErrorType.DownLoad,
            info.isDownloadDone ? info.downloadText : TimeUp);
        return null;
    }
}
