namespace Backend.Tests.Support;

/// <summary>Speaks to the night market. Listings and sections are named by their ids in the definitions.</summary>
public abstract class MarketTest : BackendTest
{
    protected const string Brass = "currency.soft_currency", Sunstone = "currency.hard_currency";

    protected static string Listing(string id) => $"listing.night_market.{id}";

    protected static string Store(string section) => $"store.night_market.{section}";

    protected static async Task<List<JsonNode>> Stores(Client client) =>
        (await client.Platform("GET", $"/object/commerce/{client.Id}").Ok()).Json.List("stores");

    protected static async Task<List<JsonNode>> Listings(Client client, string section = "") =>
    [
        .. (await Stores(client)).Where(store => store.Text("symbol").StartsWith(Store(section), StringComparison.Ordinal))
            .SelectMany(store => store.List("listings")),
    ];

    protected static Task<Reply> Buy(Client client, string section, string symbol) =>
        client.Post("resource/purchase_direct", Field("store", Store(section)) + Field("listing", symbol));

    /// <summary>As a new start of the game would find it.</summary>
    protected static async Task<int> Held(Client client, string symbol)
    {
        await client.LogIn();
        return (await client.Item(symbol))?.Int("quantity") ?? 0;
    }
}
