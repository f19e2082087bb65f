using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>How far all running loads have come together.</summary>
public sealed partial class AssetLoadInfo
{
    private readonly List<Info> loadInfos = new();
    private int loadCountMax;
    private int downloadCount;
    private int downloadedCount;

    /// <summary>Of everything fetched from the network since nothing was loading; -1 while there was none.</summary>
    public float downloadProgress
    {
        get
        {
            if (downloadCount <= 0)
                return -1f;
            return (downloadedCount + loadInfos.Sum(static info => info.isWWWDownload ? info.downloadProgress : 0f)) / downloadCount;
        }
    }

    /// <summary>Of the assets that are being taken out of their bundles; 1 when nothing loads.</summary>
    public float GetLoadProgress() => Average(static info => info.request?.Progress ?? 0f);

    /// <summary>Of fetching the bundles, those that others need included; 1 when nothing loads.</summary>
    public float GetDownLoadProgress() =>
        Average(static info => (!info.isDownLoad && info.isDependenciesLoadEnd ? 1f : 0f) + info.downloadProgress);

    public int GetLoadRemainingCount() => loadInfos.Count;

    /// <summary>Loads begun since nothing was loading.</summary>
    public int GetLoadCount() => loadCountMax;

    internal Info GetInfo()
    {
        var info = Info.Get();
        loadInfos.Add(info);
        loadCountMax++;
        return info;
    }

    /// <summary>Takes back the record of a load that has ended. One that begins anew is not counted twice.</summary>
    internal void ReleaseInfo(ref Info? info, bool is_retry)
    {
        if (is_retry)
        {
            loadCountMax--;
            if (info!.isWWWDownload)
            {
                downloadCount--;
                downloadedCount--;
            }
        }

        loadInfos.Remove(info!);
        Info.Release(ref info);
        if (loadInfos.Count == 0)
            loadCountMax = downloadCount = downloadedCount = 0;
    }

    internal void IncDownloadCount() => downloadCount++;

    internal void IncDownloadedCount() => downloadedCount++;

    private float Average(Func<Info, float> progress) => loadInfos.Count == 0 ? 1f : loadInfos.Sum(progress) / loadInfos.Count;
}
