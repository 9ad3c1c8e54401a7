namespace Game.Bundles;

// The queue of downloads: how many run at once, what becomes of a finished one, and when a failed one is tried again.
public sealed partial class AssetBundleManager
{
    public const int MAX_WWW_REQUESTS = 8;

    private const int MaxRetries = 2;

    private readonly List<DownloadWithRetry> _downloadingWWW = [];
    private readonly Dictionary<string, string> _downloadingErrors = [];

    // Their references are still out, and must not be taken from a later download of the same bundle when they come back.
    private readonly Dictionary<string, DownloadWithRetry> _failedDownloads = [];

    public event Action<string>? OnDownloadBegin;

    /// <summary>The bundle's name, and its progress from 0 to 1.</summary>
    public event Action<string, float>? OnDownloadProgress;

    /// <summary>The bundle's name, and the error or null. It still counts in <see cref="DownloadCount"/>.</summary>
    public event Action<string, string?>? OnDownloadFinished;

    /// <summary>The bundle's name, and why its download failed for good.</summary>
    public event Action<string, string>? OnDownloadError;

    /// <summary>How long a frame may spend on taking in finished downloads, and again on decoding assets.</summary>
    public static float maxMsPerFrame { get; set; } = 10;

    public bool trackingOn { get; set; }
    public Dictionary<string, TrackedBundleData> trackingData { get; } = [];

    /// <summary>Queued and running downloads.</summary>
    public int DownloadCount => _downloadingWWW.Count;

    /// <summary>The sum of the downloads' progress, each from 0 to 1.</summary>
    public float GetScaledDownloadProgress()
    {
        var sum = 0f;
        foreach (var record in _downloadingWWW)
            sum += record.download?.Progress ?? 0;
        return sum;
    }

    private DownloadWithRetry? FindDownload(string bundleName) =>
        _downloadingWWW.Find(record => record.assetBundleName == bundleName);

    private int CountOutgoingRequests()
    {
        var count = 0;
        foreach (var record in _downloadingWWW)
            count += record.IsActivelyDownloading ? 1 : 0;
        return count;
    }

    private DownloadWithRetry? BeginDownload(string bundleName, bool isManifest)
    {
        if (string.IsNullOrEmpty(baseDownloadUrl))
            Log.Warning(NoBaseUrl);
        if ((isManifest ? baseDownloadUrl : GetDownloadUrlForBundle(bundleName)) is not { } folder)
            return null;

        var record = new DownloadWithRetry(bundleName, folder + bundleName, HashOf(bundleName));
        _downloadingErrors.Remove(bundleName);
        if (_failedDownloads.Remove(bundleName, out var failed))
            (record.refCount, record.IsLoadingDependencies) = (failed.refCount + 1, failed.IsLoadingDependencies);

        if (isManifest || CountOutgoingRequests() < MAX_WWW_REQUESTS || IsOnDisk(bundleName))
            record.StartDownload();
        _downloadingWWW.Add(record);
        Guard.Raise(OnDownloadBegin, bundleName);
        return record;
    }

    private void HandleDownloads()
    {
        var start = Time.RealSinceStart;
        for (var index = 0; index < _downloadingWWW.Count;)
        {
            var record = _downloadingWWW[index];
            if (record.download is { } request)
                Handle(record, request);
            if (index < _downloadingWWW.Count && _downloadingWWW[index] == record)
                index++;
            if (IsOverBudget(start))
                return;
        }
    }

    private void StartQueuedDownloads()
    {
        var free = MAX_WWW_REQUESTS - CountOutgoingRequests();
        foreach (var record in _downloadingWWW)
        {
            if (record.IsDue && free-- > 0)
                record.StartDownload();
        }
    }

    private void Handle(DownloadWithRetry record, BundleRequest request)
    {
        if (!request.IsDone)
            Guard.Raise(OnDownloadProgress, record.assetBundleName, request.Progress, this);
        else if (request.Files is { } files)
            Accept(record, files, request.BytesDownloaded);
        else
            Retry(record, request.Result, request.Error!);
    }

    private void Accept(DownloadWithRetry record, Dictionary<string, byte[]> files, long size)
    {
        var name = record.assetBundleName;
        if (trackingOn)
            trackingData.TryAdd(name, new TrackedBundleData(name, (ulong)size, IsInline(name), Time.Frame));

        // Released by everybody while it was under way: it takes the usual way out, later in this frame.
        if (record.refCount <= 0)
            Unload(new AssetBundleUnloadOperation(name));
        _loadedAssetBundles[name] =
            new LoadedAssetBundle(AssetBundle.Mount(name, files), Math.Max(record.refCount, 1), record.IsLoadingDependencies);
        Finish(record, error: null);
    }

    /// <summary>
    /// What is not found gets three attempts and what is damaged two. An interrupted download goes on, after a pause, for as
    /// long as somebody wants it.
    /// </summary>
    private void Retry(DownloadWithRetry record, BundleRequest.Outcome outcome, string error)
    {
        var name = record.assetBundleName;
        if (outcome == BundleRequest.Outcome.Damaged)
        {
            error = $"Asset Bundle downloaded is null, name: {name} retry: {record.retry++} ({error})";
            Log.Error(error);
        }

        if (record.retry >= MaxRetries || record.refCount <= 0)
        {
            GiveUp(record, error);
        }
        else if (outcome == BundleRequest.Outcome.Interrupted)
        {
            Log.Warning($"The download of {name} goes on in {record.Pause()} s: {error}");
        }
        else
        {
            record.retry += outcome == BundleRequest.Outcome.NotFound ? 1 : 0;
            record.StartDownload();
        }
    }

    private void GiveUp(DownloadWithRetry record, string error)
    {
        var name = record.assetBundleName;
        _downloadingErrors[name] = error;
        Guard.Raise(OnDownloadError, name, error, this);
        Finish(record, error);
        if (record.refCount > 0)
            _failedDownloads[name] = record;
        else
            UnloadDependencies(record, name);
    }

    private void Finish(DownloadWithRetry record, string? error)
    {
        Guard.Raise(OnDownloadFinished, record.assetBundleName, error, this);
        _downloadingWWW.Remove(record);
        record.StopDownload();
    }

    /// <summary>Takes a reference from the bundle's download, if it has one. A running download is left to finish.</summary>
    private bool RemoveDownload(string bundleName)
    {
        if ((FindDownload(bundleName) ?? _failedDownloads.GetValueOrDefault(bundleName)) is not { } record)
            return false;

        if (--record.refCount <= 0 && !record.HasDownload)
        {
            _downloadingWWW.Remove(record);
            _failedDownloads.Remove(bundleName);
            UnloadDependencies(record, bundleName);
        }
        return true;
    }
}
