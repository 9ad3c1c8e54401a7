namespace Game.Serialization;

/// <summary>
/// Hands out streams that know the application's factories and its delete listener. The caller disposes of the stream.
/// </summary>
public sealed class StreamFactoryService
{
    private readonly List<ISerializableFactory> _loadFactories = [];
    private readonly List<IDeleteListener> _deleteListeners = [];

    public void AddGlobalISerializableFactory(ISerializableFactory factory) => _loadFactories.Add(factory);

    public void RemoveGlobalISerializableFactory(ISerializableFactory factory) => _loadFactories.Remove(factory);

    /// <summary>Only the listener that was added last is told.</summary>
    public void AddGlobalDeleteListener(IDeleteListener listener) => _deleteListeners.Add(listener);

    public void RemoveGlobalDeleteListener(IDeleteListener listener) => _deleteListeners.Remove(listener);

    public JsonSerializable.LoadStream CreateLoadStream(IDictionary<string, object?> data, ListMode mode)
    {
        var stream = JsonSerializable.LoadStream.Spawn();
        stream.Init(data, mode);
        foreach (var factory in _loadFactories)
            stream.RegisterISerializableFactory(factory);
        return stream;
    }

    public JsonSerializable.DeleteStream CreateDeleteStream(IDictionary<string, object?> data)
    {
        var stream = JsonSerializable.DeleteStream.Spawn();
        stream.Init(data);
        stream.RegisterDeleteListener(_deleteListeners.LastOrDefault());
        return stream;
    }
}
