using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Online.Resources;

/// <summary>
/// The definitions that the server has sent so far, by id and by symbol. A known one is handed out at once; all unknown ones
/// that are asked for within a frame leave in one request at its end. Nothing is evicted until the game restarts.
/// </summary>
[RootObjectStore.Register("resource_cache", EditorWindowExposure.FirstInstance)]
public partial class ResourceCache : RootObject
{
    /// <summary>The id under which the server addresses the cache.</summary>
    public const long Id = 1;

    private const int MaxRetries = 10;

    private readonly Dictionary<long, Resource> _resourcesById = [];
    private readonly Dictionary<string, Resource> _resourcesBySymbol = [];
    private readonly List<IFetchOperation> _pendingFetches = [];

    public static ResourceCache Current => ServiceManager.Resolve<ResourceCache>();

    public IReadOnlyCollection<Resource> AllResources => _resourcesById.Values;

    /// <summary>Whether a request is being collected, is under way, or waits to be repeated.</summary>
    public bool IsFetching => _pendingFetches.Count > 0;

    public Resource? GetCached(long resourceId) => _resourcesById.GetValueOrDefault(resourceId);

    public Resource? GetCached(string symbol) => _resourcesBySymbol.GetValueOrDefault(symbol);

    public void FetchById(long resourceId, IResourceCallback? callback)
    {
        if (GetCached(resourceId) is { } known)
            callback?.OnResourceFetched(known);
        else if (!JoinPending(resourceId, callback))
            Begin(CreateFetchByIdOperation([])).AddId(resourceId, callback);
    }

    public void FetchBySymbol(string symbol, IResourceCallback? callback)
    {
        if (GetCached(symbol) is { } known)
            callback?.OnResourceFetched(known);
        else if (!JoinPending(symbol, callback))
            Begin(CreateFetchBySymbolOperation([])).AddSymbol(symbol, callback);
    }

    /// <summary>
    /// Runs the action once the fetches that are pending now have ended. Those that they cause are not awaited.
    /// </summary>
    public void WaitForComplete(Action action)
    {
        if (IsFetching)
            _ = new FetchWaiter(_pendingFetches, action);
        else
            action();
    }

    /// <summary>A wait for the fetches that are pending now. Those that they cause are not awaited.</summary>
    public IWait WaitForComplete() => IsFetching ? new FetchWaiter(_pendingFetches, null) : CompletedYieldInstruction.Instance;

    /// <summary>Asks the server for every known definition whose version has changed.</summary>
    public void RefreshWithServer()
    {
        if (_resourcesById.Count > 0)
            Begin(CreateFetchByIdOperation(_resourcesById.Keys));
    }

    public void OnFetchComplete(IFetchOperation operation) => _pendingFetches.Remove(operation);

    protected virtual IFetchOperation CreateFetchByIdOperation(IEnumerable<long> ids) =>
        new FetchByIdOperation(this, ids, MaxRetries);

    protected virtual IFetchOperation CreateFetchBySymbolOperation(IEnumerable<string> symbols) =>
        new FetchBySymbolOperation(this, symbols, MaxRetries);

    protected override void SerializeFields(IStreamSerializer s)
    {
        Resource?[] resources = s.isSaving ? [.. AllResources] : [];
        if (!s.SerializeArray("resources", ref resources) || !s.isLoading)
            return;

        foreach (var resource in resources.OfType<Resource>())
            Index(resource);
        KeepOnDisk(s.GetValue("resources"));
    }

    internal void Index(Resource resource) =>
        _resourcesById[resource.id] = _resourcesBySymbol[resource.full_resource_symbol] = resource;

    private bool JoinPending(long resourceId, IResourceCallback? callback) =>
        _pendingFetches.Exists(operation => operation.AddId(resourceId, callback));

    private bool JoinPending(string symbol, IResourceCallback? callback) =>
        _pendingFetches.Exists(operation => operation.AddSymbol(symbol, callback));

    private IFetchOperation Begin(IFetchOperation operation)
    {
        _pendingFetches.Add(operation);
        return operation;
    }

    /// <summary>Waits until every one of some operations is complete.</summary>
    public sealed class FetchWaiter : IWait
    {
        private int _remaining;

        public FetchWaiter(IReadOnlyCollection<IFetchOperation> operations, Action? onComplete)
        {
            _remaining = operations.Count;
            foreach (var operation in operations)
            {
                operation.OnComplete += _ =>
                {
                    if (--_remaining == 0)
                        onComplete?.Invoke();
                };
            }
        }

        public bool KeepWaiting => _remaining > 0;
    }
}
