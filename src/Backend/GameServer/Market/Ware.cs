using Backend.Definitions;
using Backend.Definitions.Market;

namespace Backend.GameServer.Market;

/// <summary>A listing as it stands for one player at one moment, with plain amounts.</summary>
/// <param name="Symbol">What the client names when it buys.</param>
/// <param name="Goods">What it gives.</param>
/// <param name="Price">Null if it is paid at the till or with coupons.</param>
internal sealed record Ware(string Symbol, IReadOnlyList<Reward> Goods, Reward? Price)
{
    /// <summary>Null for a card of the shelf.</summary>
    public ListingDefinition? Listing { get; init; }

    public ListingDefinition.Edition? Edition { get; init; }

    /// <summary>How much dearer each purchase makes it.</summary>
    public int Step { get; init; }

    /// <summary>The time before which it cannot be bought.</summary>
    public double ReadyAt { get; init; }

    /// <summary>The length of the pause that ends at <see cref="ReadyAt"/>, or else of the next one.</summary>
    public int Pause { get; init; }

    public double? EndsAt { get; init; }

    /// <summary>Null if there is no limit.</summary>
    public int? Remaining { get; init; }
}
