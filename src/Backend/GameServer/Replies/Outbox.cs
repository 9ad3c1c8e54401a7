using System.Text.Json;
using Backend.GameServer.Idle;
using Backend.GameServer.Saves;
using Backend.GameServer.State;

namespace Backend.GameServer.Replies;

/// <summary>
/// Works out what the client must be told of one turn, by comparing the features' descriptions before and after. It goes
/// into the reply, or into a gift's message; what finds neither is kept in <see cref="Player.Untold"/> for the next reply.
/// </summary>
internal sealed class Outbox
{
    private readonly Turn _turn;
    private readonly byte[]? _outline;
    private readonly List<Untold> _untold;
    private readonly List<Operation> _heldOperations;
    private readonly List<object> _attachments = [];
    private Dictionary<Place, string>? _held;

    /// <summary>Takes the turn's player, as yet unchanged, for what the client holds.</summary>
    /// <param name="turn">The turn whose changes are to be told.</param>
    /// <param name="save">What the player was read from; null if it cannot be read from there again as it is now.</param>
    public Outbox(Turn turn, Save? save)
    {
        _turn = turn;
        _untold = turn.Player.Untold;
        _heldOperations = [.. turn.Player.Operations.Select(operation => operation.CopyOfStage())];
        if (save is null)
            _held = HeldBy(turn);
        else
            _outline = turn.Realm.Players.Outline(save);
    }

    /// <summary>Whether the client holds nothing, so that the reply is a log-in.</summary>
    public bool SendsEverything { get; set; }

    /// <summary>The player's outline at the end of the turn, if it is still that of the beginning.</summary>
    public byte[]? Outline { get; private set; }

    /// <summary>The places that the reply has told of, unless it was a log-in.</summary>
    public IReadOnlyCollection<Place> Told { get; private set; } = [];

    /// <summary>
    /// What the client holds. Most batches change nothing of it, and to describe a player costs more than all the rest of a
    /// request. So it is worked out only if something has changed, from the save, which the turn has not touched yet.
    /// </summary>
    private Dictionary<Place, string> Held => _held ??= HeldBy(_turn.AsLoaded());

    private bool HasNews =>
        _held is not null || _untold.Count > 0 || !_turn.Realm.Players.Outline(_turn.Player).AsSpan().SequenceEqual(_outline);

    public void Attach(object record) => _attachments.Add(record);

    /// <summary>Has the operation sent whole, as if the client had never had it.</summary>
    public void Resend(Operation operation) => Held.Remove(Replicas.PlaceOf(operation));

    /// <summary>
    /// Has the next reply tell how things stand at these places. The client is just getting an older reply once more, which may
    /// revive what has gone since.
    /// </summary>
    public void TellAgain(IEnumerable<Place> places) =>
        _turn.Player.Untold.AddRange(places.Select(place => new Untold(place, Held: "outdated")));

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
        var changes = !SendsEverything && HasNews ? Compare() : null;
        Outline = SendsEverything || changes is not null ? null : _outline;
        Told = changes?.Places ?? [];
        _turn.Player.Untold = [];
        if (SendsEverything)
            return [.. Changes.All(new Replicas(_turn))];

        var simulated =
            from operation in _turn.Player.Operations
            where changes?.Places.Contains(Replicas.PlaceOf(operation)) is not true
            join held in _heldOperations on operation.Id equals held.Id
            from record in OperationRecords.Changes(_turn.Player, held, operation, operation == settled)
            select record;
        return [.. changes?.At(changes.Places) ?? [], .. simulated, .. _attachments];
    }

    /// <summary>
    /// Ends a turn without such a reply: keeps its changes for the next one, except those that gifts have told.
    /// </summary>
    public void Postpone(IEnumerable<Gift> announced)
    {
        if (!HasNews)
        {
            Outline = _outline;
            return;
        }

        var changes = Compare();
        _turn.Player.Untold = [.. changes.Places.Except(announced.SelectMany(gift => gift.Places)).Select(changes.Postpone)];
    }

    private Dictionary<Place, string> HeldBy(Turn before)
    {
        var held = new Replicas(before).Snapshot();
        foreach (var (place, value) in _untold)
        {
            if (value is null)
                held.Remove(place);
            else
                held[place] = value;
        }

        return held;
    }

    private Changes Compare() => new(Held, new Replicas(_turn));
}
