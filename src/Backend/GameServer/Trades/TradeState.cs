using Backend.Definitions;
using Backend.GameServer.State;

namespace Backend.GameServer.Trades;

/// <summary>The trade of each operation in which trades have opened, by the operation's id.</summary>
[Stored("trades")]
internal sealed class TradeState
{
    public Dictionary<long, Trade> Trades { get; set; } = [];
}

/// <summary>An offer that waits for an answer, or the pause before the next one.</summary>
internal sealed class Trade
{
    public TradeOffer? Offer { get; set; }

    /// <summary>When the pause ends.</summary>
    public double NextAt { get; set; }
}

internal sealed record TradeOffer(Reward Ask, List<Reward> Receives)
{
    /// <summary>False once something in it has left the definitions.</summary>
    public bool IsIntact => Receives.Append(Ask).All(reward => reward.Resource is not null);
}
