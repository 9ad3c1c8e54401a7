namespace Tickwork;

/// <summary>
/// The three lists of a frame loop; the host calls the three walks. They run from the last entry to the first,
/// so an entry may remove itself, and one that is added waits for the next walk.
/// </summary>
public class GlobalUpdateManager : IGlobalUpdateManager
{
    private readonly List<IUpdateable> _update = [];
    private readonly List<IFixedUpdateable> _fixedUpdate = [];
    private readonly List<ILateUpdateable> _lateUpdate = [];

    public virtual void AddToUpdate(IUpdateable updateable) => _update.Add(updateable);
    public virtual void RemoveFromUpdate(IUpdateable updateable) => _update.Remove(updateable);
    public virtual void AddToFixedUpdate(IFixedUpdateable updateable) => _fixedUpdate.Add(updateable);
    public virtual void RemoveFromFixedUpdate(IFixedUpdateable updateable) => _fixedUpdate.Remove(updateable);
    public virtual void AddToLateUpdate(ILateUpdateable updateable) => _lateUpdate.Add(updateable);
    public virtual void RemoveFromLateUpdate(ILateUpdateable updateable) => _lateUpdate.Remove(updateable);

    public void Update(float deltaTime, float unscaledDeltaTime) =>
        Walk(_update, deltaTime, unscaledDeltaTime, static (entry, time, real) => entry.DoUpdate(time, real));

    public void FixedUpdate(float fixedDeltaTime) =>
        Walk(_fixedUpdate, fixedDeltaTime, fixedDeltaTime, static (entry, step, _) => entry.DoFixedUpdate(step));

    public void LateUpdate(float deltaTime, float unscaledDeltaTime) =>
        Walk(_lateUpdate, deltaTime, unscaledDeltaTime, static (entry, time, real) => entry.DoLateUpdate(time, real));

    private static void Walk<T>(List<T> entries, float scaled, float unscaled, Action<T, float, float> call)
    {
        for (var i = entries.Count - 1; i >= 0; i = Math.Min(i, entries.Count) - 1)
            call(entries[i], scaled, unscaled);
    }
}
