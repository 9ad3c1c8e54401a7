using Backend.Definitions.Collection;
using Backend.GameServer.State;

namespace Backend.GameServer.Market;

/// <summary>What a player has bought, in each operation that they run.</summary>
[Stored("market")]
internal sealed class MarketState
{
    /// <summary>The stalls by the id of the operation, so that each edition of an event starts afresh.</summary>
    public Dictionary<long, StallState> Stalls { get; set; } = [];
}

/// <summary>One operation's part of the <see cref="MarketState"/>.</summary>
internal sealed class StallState
{
    /// <summary>How many stages have begun. It tells the laps of one stage apart.</summary>
    public int Visit { get; set; }

    /// <summary>What was sold, by the symbol of the listing.</summary>
    public Dictionary<string, Sales> Sales { get; set; } = [];

    public int CouponsSpent { get; set; }

    public ShelfStock? Shelf { get; set; }

    /// <summary>A digest of what the client knows of each store that it has fetched, by the store's key.</summary>
    public Dictionary<string, string> Told { get; set; } = [];
}

/// <summary>The history of one listing.</summary>
internal sealed class Sales
{
    public int Count { get; set; }

    /// <summary>When it went on sale. Kept only for a listing that lasts for a time.</summary>
    public double? OpenedAt { get; set; }

    /// <summary>When the pause after the last purchase ends.</summary>
    public double ReadyAt { get; set; }

    /// <summary>How long that pause is in all.</summary>
    public int Pause { get; set; }

    /// <summary>Whether it is dropped when the next stage begins.</summary>
    public bool IsOfStage { get; set; }
}

/// <summary>What lies on the shelf. Its id is part of the listings' symbols, so the old stock cannot be bought.</summary>
internal sealed record ShelfStock(long Id, double RestocksAt, List<Upgradable?> Cards);
