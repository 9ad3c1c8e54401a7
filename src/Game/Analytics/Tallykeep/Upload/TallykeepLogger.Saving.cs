using System.Collections;
using Job = System.Threading.Tasks.Task;

namespace Game.Analytics.Tallykeep;

// The cache file is read and written on a worker thread, one job at a time and always from a copy.
public sealed partial class TallykeepLogger
{
    /// <summary>Keeps a job that starts late from writing over what <see cref="SaveNow"/> has saved.</summary>
    private readonly Lock _fileGate = new();

    private bool _isLoaded;
    private bool _isDetached;
    private bool _pendingSave;
    private bool _saveLocked;

    /// <summary>Has the cache written at the end of the frame.</summary>
    public void SaveCachedEventsToDisk() => _pendingSave = true;

    private void LoadCachedEvents() =>
        Runtime.Work.Run(_ => Job.FromResult(EventCacheFile.Read(config.cachedEventsFilePath)), Adopt);

    private void Adopt(List<EventTable> loaded)
    {
        if (!_isLoaded)
            _cachedEvents.InsertRange(0, loaded);
        _isLoaded = true;
    }

    private IEnumerator EndOfFrameLoop()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            CheckSaveStatus();
        }
    }

    private void CheckSaveStatus()
    {
        if (!_isLoaded || _saveLocked || !_pendingSave)
            return;

        _pendingSave = false;
        _saveLocked = true;
        var copy = CopyUndelivered();
        Runtime.Work.Run(_ =>
        {
            lock (_fileGate)
            {
                if (!_isDetached)
                    Guard.Raise(() => EventCacheFile.Write(config.cachedEventsFilePath, copy));
            }

            return Job.FromResult(true);
        }, _ => _saveLocked = false);
    }

    private void SaveNow()
    {
        if (!_isLoaded)
            Adopt(EventCacheFile.Read(config.cachedEventsFilePath));

        lock (_fileGate)
        {
            _isDetached = true;
            EventCacheFile.Write(config.cachedEventsFilePath, CopyUndelivered());
        }
    }

    private List<EventTable> CopyUndelivered() => [.. _pendingEvents.Concat(_cachedEvents).Select(data => new EventTable(data))];
}
