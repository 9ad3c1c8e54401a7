namespace Game.Bundles;

/// <summary>Makes one progress of all the bundle downloads that run while it lives.</summary>
public sealed class DownloadProgressTracker : IDisposable
{
    private readonly AssetBundleManager _manager;

    public DownloadProgressTracker(AssetBundleManager manager)
    {
        _manager = manager;
        manager.OnDownloadFinished += Count;
    }

    /// <summary>The downloads that have finished.</summary>
    public int CurrentFiles { get; private set; }

    /// <summary>The number of downloaded and pending files, as of the last <see cref="Tick"/>.</summary>
    public int TotalFiles { get; private set; }

    /// <summary>The progress from 0 to 1, as of the last <see cref="Tick"/>. With nothing to download it is 1.</summary>
    public float Progress { get; private set; }

    public void Tick()
    {
        TotalFiles = CurrentFiles + _manager.DownloadCount;
        Progress = TotalFiles == 0 ? 1 : (CurrentFiles + _manager.GetScaledDownloadProgress()) / TotalFiles;
    }

    public void Dispose() => _manager.OnDownloadFinished -= Count;

    private void Count(string bundleName, string? error) => CurrentFiles++;
}
