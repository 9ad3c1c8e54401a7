/*
 * Adds storage to the batch manager: a change only raises a flag, and a heartbeat that finds it
 * raised writes the whole open batch as JSON under the storage key. The first start reads the
 * stored items back before the heartbeat begins, so that it cannot overwrite them unread. Errors
 * in storing or loading are logged and do not stop the heartbeat.
 */
using Game.Serialization;

namespace Game.Analytics;

/// <summary>Keeps the open batch in the preferences, as of the last heartbeat, so that its items outlast the program.</summary>
public sealed class PersistentBatchManager<T>(
    CoroutineService coroutineService, string storageKey, int batchCapacity, double batchTimeoutSeconds, float heartbeatInterval)
    : BatchManager<T>(coroutineService, batchCapacity, batchTimeoutSeconds, heartbeatInterval)
    where T : class, ISerializable, new()
{
    private bool _backupBatchNow;
    private bool _hasStarted;

    public override void Add(T item)
    {
        base.Add(item);
        _backupBatchNow = true;
    }

    public void BackupEventBatch()
    {
        // Lowered before the attempt, so a failed save waits for the next item or batch.
        _backupBatchNow = false;
        Attempt("BackupEventBatch: An error occurred during saving of an analytics event batch to disk", () =>
        {
            using var pooled = StringBuilderPool.LargeStaticPool.Spawn();
            var tree = JsonSerializable.Serialize((SerializableBatch<T>)CurrentBatch);
            Runtime.Preferences.SetString(storageKey, Json.Serialize(tree, pooled.Builder));
            Runtime.Preferences.Save();
        });
    }

    /// <summary>The stored items join the open batch, and leave with it.</summary>
    public void RestoreEventBatch() =>
        Attempt("RestoreEventBatch: An error occurred while loading an analytics event batch from disk", () =>
        {
            if (Json.Deserialize(Runtime.Preferences.GetString(storageKey)) is not IDictionary<string, object?> tree)
                return;

            // Only a carrier for the items: the stored deadline and capacity are dropped, and
            // those of the open batch apply.
            var stored = NewBatch();
            JsonSerializable.Deserialize(stored, tree);
            foreach (var item in stored.Items)
                Add(item);
        });

    protected override void OnStart()
    {
        // A restart must not restore again, or items still in the open batch would be doubled.
        if (!_hasStarted)
            RestoreEventBatch();
        _hasStarted = true;
    }

    protected override void RotateBatch()
    {
        Open(NewBatch());
        // Stays false for the batch that the base constructor opens. Later the new batch must
        // replace the stored one, whose items have been handed over.
        _backupBatchNow = _hasStarted;
    }

    protected override void OnHeartbeat()
    {
        // Expiry comes first, so that a rotation is stored in the same heartbeat.
        base.OnHeartbeat();
        if (_backupBatchNow)
            BackupEventBatch();
    }

    private SerializableBatch<T> NewBatch() => new(BatchCapacity, BatchTimeoutSeconds);

    private static void Attempt(string complaint, Action work)
    {
        try
        {
            work();
        }
        catch (Exception problem)
        {
            Log.Warning($"[PersistentBatchManager] {complaint} => {problem.Message}");
        }
    }
}
