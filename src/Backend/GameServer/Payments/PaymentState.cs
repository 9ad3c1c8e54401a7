using Backend.Definitions;
using Backend.GameServer.State;

namespace Backend.GameServer.Payments;

/// <summary>A player's purchases with a receipt or a coupon that are under way.</summary>
[Stored("payments")]
internal sealed class PaymentState
{
    public List<Payment> Open { get; set; } = [];

    /// <summary>
    /// The transactions that coupons have paid for, so that a repeated completion can be told from a false one.
    /// </summary>
    public List<long> Redeemed { get; set; } = [];
}

/// <summary>One transaction, from its beginning until it is granted, cancelled or replaced.</summary>
/// <param name="Id">The client's "txid".</param>
/// <param name="Listing">The symbol of what is being bought.</param>
/// <param name="Sku">The product that the till must sell for it; null if it is paid with coupons.</param>
internal sealed record Payment(long Id, string Listing, string? Sku)
{
    /// <summary>What is owed, from the moment the till has rung: whatever becomes of the listing, this is granted.</summary>
    public List<Reward>? Owed { get; set; }

    public long OperationId { get; set; }
}
