using Engine;

namespace Varrow.Tools;

/// <summary>
/// Calls back on the main thread when files under a folder have changed and are still again: editors save in several steps.
/// </summary>
internal sealed class FolderWatcher : IDisposable
{
    private static readonly TimeSpan Stillness = TimeSpan.FromMilliseconds(150);

    private readonly FileSystemWatcher _watcher;
    private readonly Timer _timer;

    public FolderWatcher(string folder, Action changed)
    {
        _timer = new Timer(_ => Runtime.Work.Post(changed));
        _watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true };
        _watcher.Changed += Postpone;
        _watcher.Created += Postpone;
        _watcher.Deleted += Postpone;
        _watcher.Renamed += Postpone;
        _watcher.EnableRaisingEvents = true;
    }

    public void Dispose()
    {
        _watcher.Dispose();
        _timer.Dispose();
    }

    private void Postpone(object sender, FileSystemEventArgs change) => _timer.Change(Stillness, Timeout.InfiniteTimeSpan);
}
