using Backend.Definitions.Reading;
using Backend.GameServer;
using Backend.GameServer.State;

namespace Backend.Definitions;

/// <summary>A definition that can stand in a reward.</summary>
internal abstract class Grantable(Source source, string rootType, string symbol) : Definition(source, rootType, symbol)
{
    /// <summary>Gives so many to the turn's player. The goals of <paramref name="operation"/> count them.</summary>
    public abstract IssuedReward Give(Turn turn, Operation operation, int quantity);
}
