using Backend.GameServer.State;

namespace Backend.GameServer.Replies;

/// <summary>All objects that the client is to hold of a player, as the features describe them at one moment.</summary>
internal sealed class Replicas
{
    private readonly OrderedDictionary<Place, Replica> _all = [];

    public Replicas(Turn turn)
    {
        User = Add("user", turn.Player.Id);
        Character = Add("character", turn.Player.Id);
        User.Embed("character", Character);
        foreach (var operation in turn.Player.Operations)
            Add("idle_content", operation.Id);
        foreach (var feature in Feature.All)
            feature.Describe(turn, this);
    }

    public Replica User { get; }

    public Replica Character { get; }

    public IEnumerable<Replica> All => _all.Values;

    public static Place PlaceOf(Operation operation) => new("idle_content", operation.Id);

    public Replica Of(Operation operation) => _all[PlaceOf(operation)];

    /// <summary>Adds an object that stands by itself. When it is no longer described, the client deletes it.</summary>
    public Replica Add(string type, long id)
    {
        var replica = new Replica(type, id);
        _all.Add(replica.Place, replica);
        return replica;
    }

    /// <summary>The value at every place, as text that can be compared.</summary>
    public Dictionary<Place, string> Snapshot()
    {
        var values = new Dictionary<Place, string>();
        foreach (var replica in All)
        {
            values.Add(replica.Place, replica.Edition);
            foreach (var member in replica.Members)
            {
                if (!values.TryAdd(member.Place, member.Value?.ToJsonString() ?? "null"))
                    throw new InvalidOperationException($"{member.Place} is described twice.");
            }
        }

        return values;
    }
}
