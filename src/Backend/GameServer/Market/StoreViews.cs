using System.Security.Cryptography;
using System.Text;
using Backend.Definitions;
using Backend.Definitions.Market;
using Backend.Platform.Realtime;

namespace Backend.GameServer.Market;

/// <summary>Describes stores to the client, and tells it to fetch those again that have changed since.</summary>
internal static class StoreViews
{
    /// <summary>The key under which the count of coupons is kept among the digests of the stores.</summary>
    private const string CouponsKey = "coupons";

    /// <summary>
    /// A store that is none of the player's is answered as an empty one: the client waits for each that it names.
    /// </summary>
    /// <param name="turn">The player's turn.</param>
    /// <param name="symbols">The stores that are asked for; null for all.</param>
    /// <param name="language">That of the texts.</param>
    public static object Describe(Turn turn, string[]? symbols, string language)
    {
        var stores = (from stall in Stall.All(turn) from store in stall.Market.Stores select (stall, store))
            .ToDictionary(each => each.store.SymbolIn(each.stall.Operation.Stage));
        var views = (symbols ?? [.. stores.Keys]).Select(symbol =>
            stores.TryGetValue(symbol, out var found) ? View(found.stall, found.store, symbol, language) : new { symbol });
        return new { stores = views.ToList() };
    }

    public static void AnnounceChanges(Turn turn, Stall stall)
    {
        var told = stall.State.Told;
        var changed = new List<string>();
        foreach (var store in stall.Market.Stores)
        {
            if (told.ContainsKey(store.Key) && NoteChange(store.Key, Digest(stall, store)))
                changed.Add(store.SymbolIn(stall.Operation.Stage));
        }

        if (changed is not [])
            Publish("commerce.refresh", new { scopes = changed });

        if (told.Count > 0 && NoteChange(CouponsKey, $"{stall.Coupons}", unknown: "0"))
            Publish("commerce.coupons_updated", new object());

        bool NoteChange(string key, string digest, string unknown = "")
        {
            var before = told.GetValueOrDefault(key, unknown);
            told[key] = digest;
            return digest != before;
        }

        void Publish(string topic, object payload) => turn.Realm.Send(turn.Db, topic, turn.Player.Id, payload);
    }

    private static bool IsShown(Stall stall, Ware ware) => ware.ReadyAt <= stall.Now || ware.Listing is { HasCooldown: true };

    private static string Digest(Stall stall, StoreDefinition store)
    {
        var lines = stall.WaresOf(store).Select(ware =>
            $"{ware.Symbol} {ware.ReadyAt <= stall.Now} {ware.Price?.Quantity} {string.Join(' ', ware.Goods.Select(Name))}");
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', lines))), 0, 6);

        static string Name(Reward goods) => $"{goods.Quantity}:{goods.Resource.Id}";
    }

    private static object View(Stall stall, StoreDefinition store, string symbol, string language)
    {
        stall.State.Told[store.Key] = Digest(stall, store);
        var wares = stall.WaresOf(store).ToList();
        var restock = SecondsUntil(stall, store.Shelf is null ? null : stall.State.Shelf?.RestocksAt);
        var changes = wares.SelectMany(ware => new[] { SecondsUntil(stall, ware.ReadyAt), SecondsUntil(stall, ware.EndsAt) });
        return new
        {
            symbol,
            title = store.Title?[language] ?? "",
            listings = wares.Where(ware => IsShown(stall, ware)).Select(ware => Listing(stall, ware, language)).ToList(),
            secondsRemain = restock,
            nextDeltaSeconds = changes.Append(restock).Where(seconds => seconds > 0).DefaultIfEmpty().Min(),
        };
    }

    private static long SecondsUntil(Stall stall, double? time) => (long)Math.Ceiling(Math.Max(0, time - stall.Now ?? 0));

    private static object Listing(Stall stall, Ware ware, string language)
    {
        var listing = ware.Listing;
        var isActive = ware.ReadyAt <= stall.Now;

        // The client counts the time of an automation offer itself, from the moment that the generator is bought.
        var endsAt = ware.Edition is { Automates: null } ? ware.EndsAt : null;
        return new
        {
            symbol = ware.Symbol,
            active = isActive,
            secondsRemain = SecondsUntil(stall, isActive ? endsAt : ware.ReadyAt),
            cooldown = listing is { HasCooldown: true } ? ware.Pause : 0,
            purchasesRemain = !isActive ? 0 : ware.Pause > 0 ? 1 : ware.Remaining ?? int.MaxValue,
            queryAfterPurchase = ware.Pause > 0 || ware.Step > 0 || ware.Remaining is not null,
            clientDataList = ClientData(ware, language).Select(datum => new { name = datum.Name, value = datum.Value }),
            offer = new
            {
                symbol = ware.Symbol,
                titles = new[] { listing?.Title[language] }.OfType<string>(),
                descriptions = new[] { listing?.Description?[language] }.OfType<string>(),
                images = listing?.Images ?? [],
                obtain = ware.Goods.Select(goods => new { ent = "grant", spec = goods.Resource.Symbol, count = goods.Quantity }),
                coupons = listing?.Coupons ?? 0,
                price = new
                {
                    type = listing?.Sku is null ? "in_game_currency" : "sku",
                    symbol = listing?.Sku ?? ware.Price?.Resource.Symbol ?? "",
                    amount = ware.Price?.Quantity ?? 0,
                    step = ware.Step,
                },
            },
        };
    }

    private static IEnumerable<(string Name, string Value)> ClientData(Ware ware, string language)
    {
        foreach (var (name, value) in ware.Listing?.ClientData ?? [])
            yield return (name, value(language));

        if (ware.Edition is { Stage: { } stage, Automates: { } generator })
        {
            yield return ("stage", stage.Symbol);
            yield return ("generator", generator.Symbol);
            yield return ("duration", $"{ware.Listing!.Lasts}");
        }
    }
}
