using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Market;

/// <summary>What can be bought and traded in one operation.</summary>
internal sealed class MarketDefinition
{
    public MarketDefinition(Source source)
    {
        Operation = source.Reference<OperationDefinition>("operation");
        Stores = [.. source.Children("store").Select(store => new StoreDefinition(store, source.Key))];
        Coupons = [.. source.Children("coupon").Select(coupon => new Gate(coupon))];
        Swap = source.Child("swap", swap => new SwapDefinition(swap));

        if (source.Catalog.All<MarketDefinition>().Any(other => other.Operation == Operation))
            throw source.Problem($"{Operation.Symbol} has a market already");
        if (Repeated(Stores.Select(store => store.Key)) is { } key)
            throw source.Problem($"there are two stores with the key \"{key}\"");

        // A purchase on the platform names only the listing.
        if (Repeated(Stores.SelectMany(store => store.Listings).Select(listing => listing.Symbol)) is { } symbol)
            throw source.Problem($"there are two listings {symbol}");
    }

    public OperationDefinition Operation { get; }

    public IReadOnlyList<StoreDefinition> Stores { get; }

    /// <summary>The player is handed one coupon as each of these opens.</summary>
    public IReadOnlyList<Gate> Coupons { get; }

    public SwapDefinition? Swap { get; }

    private static string? Repeated(IEnumerable<string> names) =>
        names.CountBy(name => name).FirstOrDefault(count => count.Value > 1).Key;
}
