/*
 * Asks the server which tutorials the player has, sending the ids and versions already held, and
 * reads the answer into this object's two lists. Once the resource cache has finished loading, it
 * registers and initializes each listed tutorial, then fires the listed events. It passes itself
 * to the tutorials as their storage, so they read saved states from the object store and post new
 * ones to the server.
 */
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Online.GameServer.Tutorial;

/// <summary>Fetches the player's tutorials at start-up and resumes them. Afterwards it saves their progress.</summary>
public sealed class TutorialInitializer : ITutorialStateStorage, ISerializable
{
    private readonly IStateMachineManager _manager = TutorialManager.Current.StateMachineManager;
    private List<long> _activeIds = [];
    private List<EventArgs> _events = [];

    private static RootObjectStore Store => ServiceManager.Resolve<RootObjectStore>();

    public void Initialize(Action onInitialized, Action onFailure)
    {
        // Both arrays come from one list, so position pairs them. A null version goes out as "" to
        // keep its place: ids 7 and 9 with versions "a" and null send "a" and "".
        var held = Store.All<TutorialStateMachine>().ToList();
        NetMsg.Post("tutorial/list/")
            .ArrayParam("ids", held.Select(tutorial => tutorial.id))
            .ArrayParam("versions", held.Select(tutorial => tutorial.version ?? ""))
            .OnSuccess(response => OnListed(response, onInitialized))
            .OnError(_ => onFailure())
            .Send();
    }

    public string? GetTutorialState(string symbol) =>
        Store.All<TutorialProgress>().FirstOrDefault(progress => progress.Archetype?.Symbol == symbol)?.state;

    public void SetTutorialState(string symbol, string state) =>
        NetMsg.Post("tutorial/set_state/").Param("symbol", symbol).Param("state", state).Send();

    public void Serialize(IStreamSerializer s)
    {
        s.SerializeList("active_ids", ref _activeIds);
        s.SerializeList("events", ref _events);
    }

    private void OnListed(Response response, Action onInitialized)
    {
        response.payload?.DeserializeInto("tutorials", this);
        // Without a payload the lists stay as they were, empty on a first call, and start-up ends
        // at once. A single event with no ids still waits for the cache.
        if (_activeIds.Count == 0 && _events.Count == 0)
        {
            onInitialized();
            return;
        }

        ResourceCache.Current.WaitForComplete(() =>
        {
            ProcessFetchedTutorials();
            onInitialized();
        });
    }

    private void ProcessFetchedTutorials()
    {
        foreach (var id in _activeIds)
        {
            if (ResourceCache.Current.GetCached(id) is not TutorialStateMachine tutorial)
            {
                Log.Warning(FormattableString.Invariant($"Tutorial {id} is listed, but its definition has not come."));
                continue;
            }

            _manager.Register(tutorial);
            Guard.Raise(() => tutorial.Initialize(this));
        }

        // Runs after the loop above, because an event fired earlier would miss tutorials not yet
        // registered or not yet resumed from their saved state.
        foreach (var replayed in _events)
        {
            if (replayed.args is { } entries)
                _manager.FireEvent(entries);
        }
    }

    /// <summary>An event that the server wants fired at start-up.</summary>
    public sealed class EventArgs : ISerializable
    {
        public Dictionary<string, string?>? args;

        public void Serialize(IStreamSerializer s) => s.SerializeDictionary("args", ref args);
    }
}
