/*
 * Keeps the modifier cache in step with the static records and runs values through it. Load
 * subscribes to the bus and fills the cache with the known modifiable ids, so it should come
 * before modifiers are registered. RegisterModifier gives each line its id and category, files the
 * modifier and announces it. ApplyModifiers then gathers the lines for one target and category
 * type and lets each category change the value in turn, each starting from the result of the one
 * before.
 */
namespace Tickwork;

/// <summary>
/// Applies the registered modifiers in the order of <see cref="ModifierMath"/>. A line that makes no sense is reported
/// and skipped alone. Every registration is forgotten when a content begins.
/// </summary>
public partial class ModifierManager(IStaticDataManager staticDataManager, IEventManager eventManager) : IModifierManager
{
    /// <summary>
    /// One list that is reused between calls to spare an allocation; null before the first call and
    /// while a call has it in use.
    /// </summary>
    private List<GatheredLine>? _spareLines;

    protected virtual ModifierCache modifierCache { get; } = new(eventManager);

    public virtual void Load(Action<IService>? callback = null)
    {
        eventManager.SubscribeEventListener<StaticDataAddedEvent>(StaticDataAdded);
        eventManager.SubscribeEventListener<BeginContentAction>(ContentChanged);
        ResetCache();
        callback?.Invoke(this);
    }

    public virtual void Cleanup()
    {
        eventManager.UnsubscribeEventListener<StaticDataAddedEvent>(StaticDataAdded);
        eventManager.UnsubscribeEventListener<BeginContentAction>(ContentChanged);
    }

    public virtual void RegisterModifier(IModifier modifier)
    {
        // Must precede the cache's Add, which files lines by category type. A category that is not
        // found leaves the line without one, so it takes no effect.
        foreach (var line in modifier.modifierDataCollection.modifierDatas)
            line.Init(FreshId.Next(), staticDataManager.GetData<IModifierCategoryData>(line.modifierCategoryId));
        modifierCache.Add(modifier);
        Announce<ModifierRegisteredEvent>(modifier);
    }

    public virtual void UnregisterModifier(IModifier modifier)
    {
        // Removed before the announcement, so a listener that recalculates its value no longer
        // gets this modifier's lines.
        modifierCache.Remove(modifier);
        Announce<ModifierUnregisteredEvent>(modifier);
    }

    public virtual T? GetModifier<T>(string id) where T : class, IModifier =>
        modifierCache.All.OfType<T>().FirstOrDefault(modifier => modifier.modifierDataCollection.id == id);

    public virtual T[] GetAllModifiersOfType<T>() where T : class, IModifier => [.. modifierCache.All.OfType<T>()];

    /// <summary>
    /// Copied into an array, so the caller's result does not change with later registrations.
    /// </summary>
    public virtual IModifier[]? GetModifiersAffectingModifiable(string modifiableId) =>
        modifierCache.Naming(modifiableId)?.ToArray();

    public virtual IModifier[] GetModifiersAffectingModifiable<T>(string modifiableId) where T : IModifierCategoryData =>
        [.. modifierCache.Affecting(modifiableId, typeof(T))];

    public virtual void ApplyModifiers<T>(IModifiable modifiable, ref double modifiedValue) where T : IModifierCategoryData =>
        ApplyModifiers<T>(modifiable, ref modifiedValue, 0);

    public virtual void ApplyModifiers<T>(IModifiable modifiable, ref double modifiedValue, int additionalLevels)
        where T : IModifierCategoryData
    {
        // Taken out while in use: a listener that hears of a bad line may ask for another value meanwhile.
        var lines = _spareLines ?? [];
        // A nested call now finds null and makes its own list, so it cannot clear the one being
        // walked here.
        _spareLines = null;

        modifierCache.Gather(modifiable.modifiableData.modifiableId, typeof(T), lines);
        foreach (var (line, category, modifier) in lines)
        {
            // Asked at each use, so a boost that is switched off stays registered and merely drops
            // out of the result.
            if (!modifier.canBeApplied)
                continue;

            try
            {
                // The extra levels only shift the index: a modifier at index 2 with 3 additional
                // levels uses the amount for index 5, and its own level does not change.
                category.Apply(line.GetAmount(modifier.modifierDataIndex + additionalLevels), ref modifiedValue);
            }
            catch (Exception failure) when (failure is IndexOutOfRangeException or DataNotFoundException)
            {
                // The value keeps what the earlier lines made of it, and the loop goes on with the
                // next line. A failure of another type leaves the method, and the next call then
                // starts with a new list.
                eventManager.Report(this, failure);
            }
        }

        // Emptied before it is handed back, since Gather adds to the list it gets and would
        // otherwise mix in lines of this call.
        lines.Clear();
        _spareLines = lines;
    }

    protected virtual void StaticDataAdded(StaticDataAddedEvent added) =>
        AddModifiables(added.RecordsOf<IModifiableData>(staticDataManager));

    protected virtual void ContentChanged(BeginContentAction action) => ResetCache();

    protected virtual void ResetCache()
    {
        modifierCache.Clear();
        // The ids go back in right after the clearing, because a line that names an id missing
        // from the cache is reported as not found.
        AddModifiables(staticDataManager.GetAllData<IModifiableData>());
    }

    private void AddModifiables(IModifiableData[] records)
    {
        // Ids that are already in the cache are passed over there, so a record may come up more
        // than once.
        foreach (var record in records)
            modifierCache.AddModifiable(record.modifiableId);
    }

    private void Announce<T>(IModifier modifier) where T : ModifierEvent
    {
        var announcement = eventManager.RequireEvent<T>();
        announcement.modifier = modifier;
        // The modifier is passed as the instance too, so the event is queued for the one it
        // concerns.
        eventManager.QueueEvent(announcement, modifier);
    }
}
