using Quarn.Collections;

namespace Quarn;

/// <summary>Fetches a whole list of bundles into the store, some at a time, and tells how far it has come.</summary>
public class AssetBundleDownloader : AssetLoader
{
    /// <summary>The bytes that have come of each file, by the id of its load.</summary>
    private readonly IntKeyDictionary<long> downloadingDatas = new();

    private AssetBundleFiles.Iterator it;
    private AssetLoadFlag loadFlag;
    private int concurrentCount;

    /// <summary>Files that were begun and have not ended for good. Some of them may wait for the answer to a failure.</summary>
    private int openCount;
    private long fixedDownloadedSize;
    private bool isStarting;

    public bool isDownloading { get; private set; }

    public bool isFinished { get; private set; }

    /// <summary>In bytes, as the manifest has them.</summary>
    public long totalDownloadSize { get; private set; }

    public long downloadedSize => isDownloading ? fixedDownloadedSize + downloadingDatas.list.Sum(static data => data.value) : 0;

    /// <summary>From 0 to 1.</summary>
    public float progress => totalDownloadSize <= 0 ? 0f : float.Min((float)downloadedSize / totalDownloadSize, 1f);

    /// <param name="_files">The list. An empty one is refused.</param>
    /// <param name="concurrent_requests_num">How many at once; -1 leaves it to the manager.</param>
    public bool StartDownload(AssetBundleFiles _files, int concurrent_requests_num = -1)
    {
        if (_files.count == 0)
            return false;
        var manager = AssetLoadManager.instance;
        it = _files.iterator;
        concurrentCount = concurrent_requests_num > 0 ? concurrent_requests_num : int.Max(1, manager.parallelDownloadMaxCount);
        bool isReserve = manager.reserveManifest != null && manager.reserveManifest.data.datas == _files.mainData.datas;
        loadFlag = AssetLoadFlag.DownloadOnly | AssetLoadFlag.NoDependencies | (isReserve ? AssetLoadFlag.ReferenceReserve : 0);
        totalDownloadSize = _files.totalSize;
        fixedDownloadedSize = 0;
        openCount = 0;
        isFinished = false;
        isDownloading = true;
        StartNext();
        return true;
    }

    protected internal override void OnLoadStart(int uniq_id, AssetLoadInfo.Info info) => downloadingDatas.Add(uniq_id, 0);

    protected internal override void OnDownloading(int uniq_id, AssetLoadInfo.Info info)
    {
        downloadingDatas[uniq_id] = info.downloadedSize;
        OnDownloadProgress(info.downloadedSize);
    }

    protected internal override void OnLoadEnd(int uniq_id, AssetLoadInfo.Info info, bool is_retry)
    {
        long size = downloadingDatas.Pop(uniq_id);
        if (is_retry)
            return;
        fixedDownloadedSize += size;
        openCount--;
        StartNext();
    }

    /// <param name="size">Bytes that have come of one file.</param>
    protected virtual void OnDownloadProgress(long size)
    {
    }

    protected virtual void OnDownloadComplete()
    {
    }

    /// <summary>A file that is stored already ends inside its own start: then this goes on in the outer call.</summary>
    private void StartNext()
    {
        if (isStarting || !isDownloading)
            return;
        isStarting = true;
        while (openCount < concurrentCount && it.Next())
        {
            openCount++;
            Start(it.file);
        }

        isStarting = false;
        if (isLoading)
            return;
        isDownloading = false;
        isFinished = true;
        OnDownloadComplete();
    }

    private void Start(AssetBundleData.File file)
    {
        file.GetAssetBundleName(out var name);
        AssetLoadObject? load = Load<Engine.EngineObject>(new AssetPath(name), loadFlag);
        ReleaseAssetLoadObject(ref load);
    }
}
