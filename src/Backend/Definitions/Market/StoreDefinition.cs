using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Market;

/// <summary>One section of a market: fixed listings, and perhaps a shelf that the backend stocks for each player.</summary>
internal sealed class StoreDefinition
{
    private const string StagePlaceholder = "{stage}";

    /// <summary>The keys that the client has a place for.</summary>
    public static readonly string[] Keys =
        ["loot_boxes", "time_skips", "shards", "soft_exchange", "hard_currency", "special_offer", "automation_offers"];

    public StoreDefinition(Source source, string marketKey)
    {
        Key = source.Text("section");
        if (!Keys.Contains(Key))
            throw source.Problem($"\"section\" must be one of {string.Join(", ", Keys)}, but is \"{Key}\"");

        Title = source.Has("title") ? source.Localized("title") : null;
        Listings = [.. source.Children("listing").Select(listing => new ListingDefinition(listing, marketKey, Key))];
        Shelf = source.Child("shelf", shelf => Key == "shards"
            ? new ShelfDefinition(shelf, marketKey)
            : throw shelf.Problem("only the store \"shards\" can have one"));
        Symbol = Shelf is null ? $"store.{marketKey}.{Key}" : $"store.{marketKey}.{Key}.{StagePlaceholder}";
    }

    public string Key { get; }

    /// <summary>
    /// The symbol. That of a store with a shelf holds a placeholder, so that the client fetches it anew in each stage.
    /// </summary>
    public string Symbol { get; }

    public Localized? Title { get; }

    public IReadOnlyList<ListingDefinition> Listings { get; }

    public ShelfDefinition? Shelf { get; }

    public string SymbolIn(StageDefinition stage) => Symbol.Replace(StagePlaceholder, stage.Key);
}

/// <summary>Cards with shards of the player's own agents and generators. Each gets dearer with every purchase.</summary>
internal sealed class ShelfDefinition(Source source, string marketKey)
{
    public string Symbol { get; } = $"listing.{marketKey}.shelf";

    public Gate Gate { get; } = new(source);

    public int Cards { get; } = source.Integer("cards");

    public Amount Amount { get; } = Amount.Read(source, "amount");

    /// <summary>The first price, and also the step by which it rises.</summary>
    public Goods Price { get; } = Goods.Read(source, "price") is { Resource: CurrencyDefinition } price
        ? price
        : throw source.Problem("\"price\" must be in a currency");

    /// <summary>The moment from which the last card holds shards of a generator; null for never.</summary>
    public Gate? Generators { get; } = source.Child("spare_parts", parts => new Gate(parts));
}
