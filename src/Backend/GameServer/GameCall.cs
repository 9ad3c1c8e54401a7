using System.Text.Json;
using Backend.GameServer.Replies;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;
using Backend.Storage;

namespace Backend.GameServer;

/// <summary>
/// One request to the game server. A handler reads the <see cref="Form"/> and changes the player through the
/// <see cref="Turn"/>; the reply tells those changes by itself. The other methods add what is not part of the player.
/// </summary>
internal sealed class GameCall(Realm realm, Transaction db, long account, Form form)
{
    private readonly List<object> _records = [];
    private Turn? _turn;
    private Operation? _settled;
    private object? _plainAnswer;

    public Realm Realm => realm;

    public Transaction Db => db;

    public long Account => account;

    /// <summary>The query of a GET, the body of anything else.</summary>
    public Form Form => form;

    /// <summary>The query of the address, whatever the method.</summary>
    public Form Query { get; init; } = new([]);

    /// <summary>The player is loaded when this is first used.</summary>
    public Turn Turn => _turn ??= new Turn(realm, db, account) { MayPay = false };

    /// <summary>The id that the client gives all its requests from one start to the next.</summary>
    public string? Session { get; init; }

    /// <summary>How many requests the client had made since its start when it made this one.</summary>
    public long Number { get; init; }

    /// <summary>The operation that "content_id" names.</summary>
    public Operation Operation => Turn.Operation(form.Id("content_id"));

    /// <summary>Adds an update record of an object that does not belong to the player.</summary>
    public void Update(string type, object fields) => _records.Add(Records.Update(type, fields));

    /// <summary>Adds an ephemeral record, which the client's callback finds under this key.</summary>
    public void Tell(string key, object value) => _records.Add(Records.Ephemeral(key, value));

    /// <summary>Tells rewards as a bare list.</summary>
    public void TellRewardList(string key, IEnumerable<IssuedReward> rewards) =>
        Tell(key, rewards.Select(reward => reward.Record()));

    /// <summary>Tells rewards in the form of a gift's message, for the client's feature of this context.</summary>
    public void TellContextRewards(string context, IEnumerable<IssuedReward> rewards) =>
        _records.Add(Records.ContextRewards(context, Turn.Player.NewId(), rewards));

    /// <summary>Tells rewards as the field "rewards" of an object.</summary>
    public void TellRewards(string key, IEnumerable<IssuedReward> rewards) =>
        Tell(key, new { rewards = rewards.Select(reward => reward.Record()) });

    /// <summary>Answers a request that enters an operation: the client gets it whole, and its id.</summary>
    public void SwitchTo(Operation operation)
    {
        Turn.Outbox.Resend(operation);
        Tell("content_id", operation.Id);
    }

    /// <summary>Makes this object the whole reply, in place of records. Changes to the player go with the next reply.</summary>
    public void AnswerPlainly(object answer) => _plainAnswer = answer;

    /// <summary>
    /// Refuses a client that is not the one that logged in last. It does not know what has changed since, and both would report
    /// the production of the same seconds.
    /// </summary>
    public void RequireCurrentSession()
    {
        if (Session != Turn.Player.Session)
            throw new Refusal(409, "OtherSessionError", "This account has since been opened elsewhere.");

        Turn.MayPay = true;
    }

    /// <summary>Applies the request's commands, and answers with the balance that the client must have predicted.</summary>
    public void Settle()
    {
        RequireCurrentSession();

        // The queue sends one request at a time, so an older one has long been answered or given up.
        if (Number <= Turn.Player.LastBatch)
            throw new Refusal(409, "OutdatedRequestError", "A newer batch of this session has been carried out already.");

        Turn.Player.LastBatch = Number;
        _settled = Operation;
        Batch.Apply(Turn, _settled, form);
        Tell("idle_check", new { currency = _settled.Balance, extra_currency = 0, late_extra_currency = 0 });
    }

    /// <summary>Saves the player and writes the reply.</summary>
    public ToldReply Finish()
    {
        if (_plainAnswer is not null)
        {
            _turn?.Save();
            return new ToldReply(JsonSerializer.SerializeToUtf8Bytes(_plainAnswer), []);
        }

        if (_turn is not null)
            _records.InsertRange(0, _turn.SaveAndTell(_settled));
        return new ToldReply(JsonSerializer.SerializeToUtf8Bytes(_records), _turn?.Outbox.Told ?? []);
    }
}
