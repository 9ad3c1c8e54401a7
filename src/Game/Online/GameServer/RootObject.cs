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

    /// <summary>Whether the server never brings it back, so that a record after its deletion is an old one.</summary>
    internal virtual bool StaysDeleted => false;

    public virtual void Serialize(IStreamSerializer s)
    {
        s.Serialize("id", ref id);
        SerializeFields(s);
        AfterUpdate();
    }

    /// <summary>Runs after every stream that has passed through the object, whichever its direction.</summary>
    public virtual void AfterUpdate() => Raise(OnUpdate);

    public virtual void AfterDelete() => Raise(OnDelete);

    protected virtual void SerializeFields(IStreamSerializer s)
    {
    }

    // A view that fails must not cost the rest of the reply.
    private static void Raise(BindMethod? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Guard.Raise(static call => call(), listener, listener.Target as Component);
    }
}
