using Game.Serialization;

namespace Game.Online.GameServer;

/// <summary>
/// The client's replica of an object on the game server. A subclass names its fields in <see cref="SerializeFields"/> and its
/// server type key in a <see cref="RootObjectStore.RegisterAttribute"/>.
/// </summary>
public abstract class RootObject : ISerializeIdentifiable, IBindable, IDeletable
{
    public long id;

    public event BindMethod? OnUpdate;

    public event BindMethod? OnDelete;

    public long SerializationID => id;

    /// <summary>Whether a deletion is final, so that any later record for this id is stale and is ignored.</summary>
    internal virtual bool StaysDeleted => false;

    public virtual void Serialize(IStreamSerializer s)
    {
        s.Serialize("id", ref id);
        SerializeFields(s);
        AfterUpdate();
    }

    /// <summary>Raises <see cref="OnUpdate"/>. Called after every load and every save of the object.</summary>
    public virtual void AfterUpdate() => Raise(OnUpdate);

    public virtual void AfterDelete() => Raise(OnDelete);

    protected virtual void SerializeFields(IStreamSerializer s)
    {
    }

    // Each listener is guarded, so that one that throws does not stop the rest of the reply from being applied.
    private static void Raise(BindMethod? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Guard.Raise(static call => call(), listener, listener.Target as Component);
    }
}
