using System.Text.Json;
using Backend.GameServer.Idle;
using Backend.GameServer.State;

namespace Backend.GameServer.Replies;

/// <summary>
/// Works out what the client must be told of one turn, by comparing the features' descriptions before and after. It goes
/// into the reply, or into a gift's message; what finds neither is kept in <see cref="Player.Untold"/> for the next reply.
/// </summary>
internal sealed class Outbox
{
    private readonly Turn _turn;
    private readonly Dictionary<Place, string> _held;
    private readonly List<Operation> _heldOperations;
    private readonly List<object> _attachments = [];

    /// <summary>Takes the turn's player, as yet unchanged, for what the client holds.</summary>
    public Outbox(Turn turn)
    {
        _turn = turn;
        _held = new Replicas(turn).Snapshot();
        _heldOperations = [.. turn.Player.Operations.Select(operation => operation.CopyOfStage())];
        foreach (var (place, value) in turn.Player.Untold)
        {
            if (value is null)
                _held.Remove(place);
            else
                _held[place] = value;
        }
    }

    /// <summary>Whether the client holds nothing, so that the reply is a log-in.</summary>
    public bool SendsEverything { get; set; }

    public void Attach(object record) => _attachments.Add(record);

    /// <summary>Has the operation sent whole, as if the client had never had it.</summary>
    public void Resend(Operation operation) => _held.Remove(Replicas.PlaceOf(operation));

    /// <summary>Makes a gift of what <paramref name="grant"/> gives, changes and attaches.</summary>
    public Gift Wrap(string context, long contextId, Func<List<IssuedReward>> grant)
    {
        var before = new Replicas(_turn).Snapshot();
        var earlier = _attachments.Count;
        return new Gift(context, contextId, grant())
        {
            Places = [.. new Changes(before, new Replicas(_turn)).Places],
            Attachments = [.. _attachments.Skip(earlier).Select(record => JsonSerializer.SerializeToElement(record))],
        };
    }

    /// <summary>
    /// The records of a gift's realtime message. They show the state of this moment, not of the gift's, so a gift that has
    /// waited neither takes a balance back nor revives a grant that has been claimed.
    /// </summary>
    public List<object> MessageOf(Gift gift) =>
    [
        .. Compare().At(gift.Places.ToHashSet()),
        .. _turn.Player.Operations.SelectMany(OperationRecords.CountedGoals),
        .. gift.Attachments.Cast<object>(),
        Records.ContextRewards(gift.Context, gift.ContextId, gift.Rewards),
    ];

    /// <summary>The records of the reply to a game-server request. Afterwards nothing is untold.</summary>
    /// <param name="settled">The operation whose commands the request has carried, if any.</param>
    public List<object> Reply(Operation? settled)
    {
        _turn.Player.Untold = [];
        if (SendsEverything)
            return [.. Changes.All(new Replicas(_turn))];

        var changes = Compare();
        var simulated =
            from operation in _turn.Player.Operations
            where !changes.Places.Contains(Replicas.PlaceOf(operation))
            join held in _heldOperations on operation.Id equals held.Id
            from record in OperationRecords.Changes(_turn.Player, held, operation, operation == settled)
            select record;
        return [.. changes.At(changes.Places), .. simulated, .. _attachments];
    }

    /// <summary>
    /// Ends a turn without such a reply: keeps its changes for the next one, except those that gifts have told.
    /// </summary>
    public void Postpone(IEnumerable<Gift> announced)
    {
        var changes = Compare();
        _turn.Player.Untold = [.. changes.Places.Except(announced.SelectMany(gift => gift.Places)).Select(changes.Postpone)];
    }

    private Changes Compare() => new(_held, new Replicas(_turn));
}
