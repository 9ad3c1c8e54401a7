namespace Game.Bundles;

public sealed partial class AssetBundleManager
{
    /// <summary>The first download of a bundle: its size in bytes, and the frame in which it was taken in.</summary>
    public sealed record TrackedBundleData(string bundleName, ulong size, bool inlinedBundle, int frame);

    internal interface IDownloadWithDependencies
    {
        /// <summary>
        /// Whether the bundle holds a reference on each of its dependencies: one, however often it was loaded.
        /// </summary>
        bool IsLoadingDependencies { get; set; }
    }

    /// <summary>A bundle in memory, and how many references keep it there.</summary>
    public sealed class LoadedAssetBundle(AssetBundle assetBundle, int refCount, bool loadingDependencies)
        : IDownloadWithDependencies
    {
        public AssetBundle m_AssetBundle => assetBundle;
        public int m_ReferencedCount { get; internal set; } = refCount;
        bool IDownloadWithDependencies.IsLoadingDependencies { get; set; } = loadingDependencies;
    }

    /// <summary>The download of one bundle, over all its attempts.</summary>
    private sealed class DownloadWithRetry(string name, string url, Hash128 hash) : IDownloadWithDependencies
    {
        private const double FirstPause = 1;
        private const double LongestPause = 30;

        private byte[] _received = [];
        private double _pause;
        private double _pausedUntil;

        public string assetBundleName => name;

        /// <summary>The current attempt; null while the download waits for its turn.</summary>
        public BundleRequest? download { get; private set; }

        /// <summary>Counts the failures that waiting will not cure.</summary>
        public int retry { get; set; }

        public int refCount { get; set; } = 1;
        public bool IsLoadingDependencies { get; set; }

        public bool HasDownload => download is not null;
        public bool IsActivelyDownloading => download is { IsDone: false };
        public bool IsDue => !HasDownload && Time.RealSinceStart >= _pausedUntil;

        public override string ToString() => $"{name}  refs: {refCount}  retry: {retry}   {download?.Error}";

        public void StartDownload()
        {
            StopDownload();
            download = new BundleRequest(name, url, hash, _received);
        }

        public void StopDownload()
        {
            _received = download?.Received ?? _received;
            download?.Dispose();
            download = null;
        }

        /// <summary>
        /// Sends it back to the queue for a while: twice as long as last time, unless this attempt got further.
        /// </summary>
        public double Pause()
        {
            var before = _received.Length;
            StopDownload();
            _pause = _received.Length > before ? FirstPause : Math.Clamp(_pause * 2, FirstPause, LongestPause);
            _pausedUntil = Time.RealSinceStart + _pause;
            return _pause;
        }
    }
}
