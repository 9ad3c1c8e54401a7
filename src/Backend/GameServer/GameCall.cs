using System.Text.Json;
using Backend.GameServer.Replies;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;
using Backend.Storage;

namespace Backend.GameServer;

/// <summary>One request to the game server: what its handler works with, and what it adds to the reply.</summary>
internal sealed class GameCall(Realm realm, Transaction db, long account, Form form)
{
    private readonly List<object> _records = [];
    private Turn? _turn;
    private Operation? _settled;

    public Realm Realm => realm;

    /// <summary>The query of a GET, the body of anything else.</summary>
    public Form Form => form;

    /// <summary>The player is loaded when this is first used.</summary>
    public Turn Turn => _turn ??= new Turn(realm, db, account);

    /// <summary>The one that "content_id" names.</summary>
    public Operation Operation => Turn.Operation(form.Id("content_id"));

    public void Update(string type, object fields) => _records.Add(Records.Update(type, fields));

    public void Tell(string key, object value) => _records.Add(Records.Ephemeral(key, value));

    public void TellRewards(string key, IEnumerable<IssuedReward> rewards) =>
        Tell(key, new { rewards = rewards.Select(reward => reward.Record()) });

    /// <summary>Applies the request's commands, and answers with the balance that the client must have predicted.</summary>
    public void Settle()
    {
        _settled = Operation;
        Batch.Apply(Turn, _settled, form);
        Tell("idle_check", new { currency = _settled.Balance, extra_currency = 0, late_extra_currency = 0 });
    }

    /// <summary>Saves the player and writes the reply.</summary>
    public byte[] Finish()
    {
        if (_turn is not null)
        {
            _records.InsertRange(0, Changes.Of(_turn, _settled));
            _turn.Save();
        }

        return JsonSerializer.SerializeToUtf8Bytes(_records);
    }
}
