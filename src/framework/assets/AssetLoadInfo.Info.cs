using Engine;

namespace Quarn;

public sealed partial class AssetLoadInfo
{
    /// <summary>How far one load has come, and its download while there is one.</summary>
    public sealed class Info : PoolableObject<Info>
    {
        private WebRequest? req;
        private long oldSize;
        private double limitTime;

        /// <summary>The asset on its way out of its bundle.</summary>
        public Operation? request { get; internal set; }

        public bool isDependenciesLoadEnd { get; internal set; }

        /// <summary>Its bundle is being fetched.</summary>
        public bool isDownLoad { get; internal set; }

        /// <summary>It is fetched from the network, not out of what came with the application.</summary>
        public bool isWWWDownload { get; internal set; }

        public bool isDownloading => req is not null;

        public bool isDownloadDone => req is { IsDone: true };

        /// <summary>From 0 to 1.</summary>
        public float downloadProgress => req?.Progress ?? 0f;

        public long downloadedSize => req?.ReceivedBytes ?? 0;

        public byte[]? downloadedBytes => req?.Bytes;

        /// <summary>What a server says with its refusal.</summary>
        public string downloadText => downloadError.Length > 0 ? req!.Text : "";

        /// <summary>Empty while nothing is wrong.</summary>
        public string downloadError => req switch
        {
            { IsHttpError: true } => $"HttpError:{req.Status}",
            { IsNetworkError: true } => $"NetworkError:{req.Error}",
            _ => "",
        };

        public override void OnPool()
        {
            DisposeDownloadRequest();
            oldSize = 0;
            limitTime = 0f;
            request = null;
            isDependenciesLoadEnd = false;
            isDownLoad = false;
            isWWWDownload = false;
        }

        /// <param name="url">Whose answer is the file.</param>
        /// <param name="limit_time">When it counts as stalled if nothing has come by then.</param>
        internal void RequestDownload(string url, double limit_time)
        {
            req = new WebRequest(url);
            req.SetHeader("Accept-Encoding", "identity");
            req.Send();
            oldSize = 0;
            limitTime = limit_time;
        }

        /// <summary>Whether nothing has come for as long as a download may take a rest. A negative time-out is none.</summary>
        internal bool IsStalled(float timeOut)
        {
            if (timeOut < 0f)
                return false;
            if (downloadedSize == oldSize)
                return Time.Realtime > limitTime;
            oldSize = downloadedSize;
            limitTime = Time.Realtime + timeOut;
            return false;
        }

        internal void DisposeDownloadRequest()
        {
            req?.Dispose();
            req = null;
        }
    }
}
