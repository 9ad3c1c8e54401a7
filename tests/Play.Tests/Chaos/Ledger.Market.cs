using System.Text.Json.Nodes;

namespace Play.Tests.Chaos;

// What the dice decide cannot be foretold, so it is taken from the reply: the contents of a parcel, the cards on the shelf and
// the sides of a trade. Prices come from the rulebook, and every parcel that is owed must be opened exactly once.
internal sealed partial class Ledger
{
    private readonly Dictionary<string, int> _timesBought = [];
    private (long Id, int Quantity) _ask;
    private int _parcelsOwed;

    public int ParcelsOpened { get; private set; }

    public int Purchases => _timesBought.Values.Sum();

    public int Trades { get; private set; }

    private static IEnumerable<JsonNode> Records(JsonNode reply, string key) =>
        (reply as JsonArray ?? []).Select(record => record![key]).OfType<JsonNode>();

    private void EnterPurchase(string symbol, JsonNode reply, double now)
    {
        // "listing.night_market.hamper.glasshouse.3", or "listing.night_market.shelf.17.0"
        var id = symbol.Split('.')[2];
        var market = _rules["night_market"];
        var listing = market.Descendants().Single(each => each.Name == id || each.Text("id") == id);
        var times = _timesBought[symbol] = _timesBought.GetValueOrDefault(symbol) + 1;
        Assert.True(times <= ((int?)listing.Attribute("limit") ?? times), $"{symbol} was sold beyond its limit.");

        var price = listing.Words("price");
        var each = int.Parse(price[0], null) * (price is [_, "purses", _] ? (int)Stage.Number("purse") : 1);
        Give([(price[^1], -each * (id == "shelf" ? times : 1))]);
        if (listing.Parent!.Text("section") == "time_skips")
            EnterGift(id, 1, now);
        else
            Receive(Records(reply, "context_rewards").Single()["contents"]!);
    }

    private void EnterTrade(JsonNode reply)
    {
        Trades++;
        Give([(_names[_ask.Id], -_ask.Quantity)]);
        Receive(Records(reply, "rewards").Single());
    }

    private void Receive(JsonNode rewards) =>
        Give(rewards.AsArray().Select(reward => (_names[(long)reward!["resource_id"]!], (int)reward["quantity"]!)));

    private void OpenParcels(JsonNode reply)
    {
        var opened = Records(reply, "loot_box_result").ToList();
        Assert.Equal(_parcelsOwed, opened.Count);
        ParcelsOpened += opened.Count;
        _parcelsOwed = 0;
        opened.ForEach(parcel => Receive(parcel["rewards"]!));
    }
}
