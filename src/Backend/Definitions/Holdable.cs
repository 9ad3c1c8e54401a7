using Backend.Definitions.Idle;
using Backend.Definitions.Reading;
using Backend.GameServer;
using Backend.GameServer.Rules;
using Backend.GameServer.State;

namespace Backend.Definitions;

/// <summary>
/// Something of which a player has a <see cref="Holding"/>, and the client an item in a list of the character.
/// </summary>
internal abstract class Holdable(Source source, string rootType, string symbol) : Grantable(source, rootType, symbol)
{
    /// <summary>The key of the character's list that holds the item.</summary>
    public abstract string List { get; }

    /// <summary>Whether it has a level, which is 1 from the first one given. Its quantity is then its shards.</summary>
    public virtual bool HasLevels => false;

    /// <summary>Whether the first one given is the thing itself, announced as new, instead of a shard.</summary>
    public virtual bool Joins => false;

    /// <summary>How many make a lot, the amount in which it is traded, in a stage whose measure is 1.</summary>
    public virtual int Lot => 1;

    /// <summary>The item's fields, named as the client reads them.</summary>
    public virtual object Record(Turn turn, Holding holding) => new { quantity = holding.Quantity };

    public override IssuedReward Give(Turn turn, Operation operation, int quantity)
    {
        var held = turn.Player[this];
        var isJoining = Joins && held.Level == 0;
        var added = isJoining ? quantity - 1 : quantity;
        turn.Player[this] = held with
        {
            Quantity = int.CreateSaturating((long)held.Quantity + added),
            Level = Math.Max(held.Level, HasLevels ? 1 : 0),
        };
        if (isJoining)
            Turn.Raise(feature => feature.OnJoined(turn, this));

        if (HasLevels)
            operation.Count(GoalType.CollectAnyUpgradeable, quantity);
        else
            operation.Count(GoalType.CollectVirtualCurrency, quantity, this);
        return new IssuedReward(turn.Player.NewId(), Id, quantity);
    }
}
