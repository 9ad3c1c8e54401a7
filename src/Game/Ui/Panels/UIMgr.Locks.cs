namespace Game.Ui;

// While the interface is locked, no panel can be used. There is one nameless lock, and any number that have an id.
public sealed partial class UIMgr
{
    private readonly HashSet<object> _locks = [];
    private bool _uiLocked;

    /// <summary>Raised with the new value of <see cref="IsAnyUILocked"/>.</summary>
    public event Action<bool>? OnUILockedChanged;

    /// <summary>The lock without an id, for requests whose error handler lifts it.</summary>
    public bool IsUILocked
    {
        get => _uiLocked;
        set => ChangeLocks(() => _uiLocked = value);
    }

    public bool IsAnyUILocked => _uiLocked || _locks.Count > 0;

    /// <summary>Sets the nameless lock without the event, and so without the spinner.</summary>
    public void LockUIQuiet() => ChangeLocks(() => _uiLocked = true, quiet: true);

    /// <summary>Adds a lock. Ids are compared by equality and not counted: one removal undoes all additions.</summary>
    public void AddLock(object lockId, bool quiet = false) => ChangeLocks(() => _locks.Add(lockId), quiet);

    public void RemoveLock(object lockId) => ChangeLocks(() => _locks.Remove(lockId));

    /// <summary>Raises the event for a lock that was quiet so far, because the player has to wait after all.</summary>
    public void AnnounceLock() => Guard.Raise(OnUILockedChanged, IsAnyUILocked);

    public LockScope MakeLockScope(object lockId) => new(this, lockId);

    private void ChangeLocks(Action change, bool quiet = false)
    {
        var wasLocked = IsAnyUILocked;
        change();
        if (IsAnyUILocked == wasLocked)
            return;

        // What the player has asked for is done, and the same button may now sell the next thing, at another price.
        if (wasLocked)
            Runtime.Pointer.NoteChange();

        UpdatePanelLockState();
        if (!quiet)
            Guard.Raise(OnUILockedChanged, IsAnyUILocked);
    }

    private void UpdatePanelLockState()
    {
        var isBelowModal = false;
        foreach (var panel in FromTheTop())
        {
            panel.SetLocked(IsAnyUILocked || _isResting || isBelowModal);
            isBelowModal |= panel.LocksLowerLayers;
        }
    }

    /// <summary>
    /// Holds a lock until it is disposed. In a routine, <c>using</c> also releases it when the routine is stopped.
    /// </summary>
    public struct LockScope : IDisposable
    {
        private UIMgr? _uiMgr;
        private object? _id;

        public LockScope(UIMgr uiMgr, object id)
        {
            (_uiMgr, _id) = (uiMgr, id);
            uiMgr.AddLock(id);
        }

        public void Unlock()
        {
            _uiMgr?.RemoveLock(_id!);
            (_uiMgr, _id) = (null, null);
        }

        public void Dispose() => Unlock();
    }
}
