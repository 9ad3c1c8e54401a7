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
        if (Second(Stores, store => store.Key) is { } section)
            throw source.Problem($"there are two stores for the section \"{section.Key}\"");

        // A purchase on the platform names only the listing.
        if (Second(Stores.SelectMany(store => store.Listings), listing => listing.Symbol) is { } twin)
            throw new InvalidDataException($"{twin.Origin}: <listing>: there is a {twin.Symbol} already");
    }

    public OperationDefinition Operation { get; }

    public IReadOnlyList<StoreDefinition> Stores { get; }

    /// <summary>The player is handed one coupon as each of these opens.</summary>
    public IReadOnlyList<Gate> Coupons { get; }

    public SwapDefinition? Swap { get; }

    /// <summary>The first item whose name an earlier one has, if there is one.</summary>
    private static T? Second<T>(IEnumerable<T> items, Func<T, string> name) =>
        items.GroupBy(name).SelectMany(same => same.Skip(1)).FirstOrDefault();
}
