using Game.Idle;
using Game.Online.Resources;
using Game.Serialization;
using Tickwork;

namespace Game.Collection;

/// <summary>
/// What agents, costumes, collectors and generator upgrades share: a level, and the operation that they count in.
/// </summary>
public abstract class LevelledItem<T> : Item<T> where T : Resource
{
    public int level;

    private long _contentArchetypeId;
    private bool _justAdded;

    public long Id => id;

    public int Level => level;

    public int Shards => quantity;

    public long ContentArchetypeId => _contentArchetypeId;

    /// <summary>True once after the server has marked it as new, so that it is introduced once.</summary>
    public bool ClaimJustAdded()
    {
        var wasJustAdded = _justAdded;
        _justAdded = false;
        return wasJustAdded;
    }

    /// <summary>Null before the idle host is registered and after the game has been torn down.</summary>
    protected static TickworkService? IdleHost => ServiceManager.Find<TickworkService>();

    protected sealed override void SerializeFields(IStreamSerializer s)
    {
        var (oldLevel, oldShards, isNew) = (level, quantity, false);
        s.Serialize("level", ref level);
        s.Serialize("content_archetype_id", ref _contentArchetypeId);
        base.SerializeFields(s);
        SerializeDetails(s);
        if (!s.isLoading)
            return;

        s.Serialize("new", ref isNew);
        _justAdded |= isNew;
        OnLoaded(new Change(IsCreation: oldLevel == 0, IsLevelUp: oldLevel != 0 && level > oldLevel, isNew, oldShards));
    }

    protected abstract void SerializeDetails(IStreamSerializer s);

    /// <summary>Tells the rest of the game what a record has changed.</summary>
    protected abstract void OnLoaded(Change change);

    /// <summary>
    /// Sends an event about this item on the idle host's bus, unless its listeners would find no definition to show.
    /// </summary>
    protected void Announce<TEvent>(Action<TEvent> fill) where TEvent : class, IEvent
    {
        if (Archetype is null || IdleHost?.Events is not { } bus || bus.GetEvent<TEvent>() is not { } announcement)
            return;

        fill(announcement);
        bus.QueueEvent(announcement);
    }

    /// <param name="IsCreation">The item had no level before: this run of the game sees it for the first time.</param>
    /// <param name="IsLevelUp">It had a level, and has a higher one now.</param>
    /// <param name="IsNew">The server says that the player has just got it.</param>
    /// <param name="OldShards">How many shards it had before.</param>
    protected readonly record struct Change(bool IsCreation, bool IsLevelUp, bool IsNew, int OldShards);
}
