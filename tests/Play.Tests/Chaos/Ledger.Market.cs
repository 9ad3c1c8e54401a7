using System.Text.Json.Nodes;
using System.Xml.Linq;

namespace Play.Tests.Chaos;

// What the dice decide cannot be foretold, so it is taken from the reply: the contents of a parcel, the cards on the shelf and
// the sides of a trade. Prices come from the rulebook, and every parcel that is owed must be opened exactly once.
internal sealed partial class Ledger
{
    /// <summary>What the trade of each operation asks for.</summary>
    private readonly Dictionary<long, (string Id, int Quantity)> _asks = [];

    /// <summary>The listing of each transaction that is open, at the till or for a coupon.</summary>
    private readonly Dictionary<long, string> _transactions = [];

    /// <summary>The goods of each sale that the till has rung and the platform has not granted, by its receipt.</summary>
    private readonly Dictionary<string, List<(string Id, int Quantity)>> _sales = [];

    private int _parcelsOwed;

    public bool HasUndeliveredSales => _sales.Count > 0;

    /// <param name="symbol">Such as "listing.night_market.hamper.glasshouse.3" or "listing.night_market.shelf.17.ID".</param>
    private (OperationBooks Books, XElement Listing) CountSale(string symbol)
    {
        var (market, id) = (_rules[symbol.Split('.')[1]], symbol.Split('.')[2]);
        var books = BooksOf(market.Text("operation"));
        var listing = market.Descendants().Single(each => each.Name == id || each.Text("id") == id);
        var times = books.TimesBought[symbol] = books.TimesBought.GetValueOrDefault(symbol) + 1;
        Assert.True(times <= ((int?)listing.Attribute("limit") ?? times), $"{symbol} was sold beyond its limit.");
        if (listing.Attribute("again_after") is { } pause)
            StartWait(symbol, (double)pause);
        return (books, listing);
    }

    private void EnterPurchase(string symbol, JsonNode reply)
    {
        var (books, listing) = CountSale(symbol);
        Count(books != Main ? Deed.PurchaseInEvent : listing.Elements("edition").Any() ? Deed.PurchaseOffer : Deed.Purchase);
        var price = listing.Words("price");
        var each = int.Parse(price[0], null) * (price is [_, "purses", _] ? books.Purse : 1);
        _holdings.Add(price[^1], -each * (listing.Is("shelf") ? books.TimesBought[symbol] : 1));
        Give(books, Goods(Records(reply, "context_rewards").Single()["contents"]!));
    }

    private void Ring(long transaction, string receipt)
    {
        if (!_transactions.Remove(transaction, out var symbol))
            return;

        var (_, listing) = CountSale(symbol);
        _sales[receipt] = [.. listing.Goods("gives").Select(goods =>
            _rules[goods.Id].Is("costume") && _holdings.LevelOf(goods.Id) > 0 ? listing.Goods("instead").Single() : goods)];
    }

    private void DeliverSale(string receipt)
    {
        if (_sales.Remove(receipt, out var goods))
            SendGift(Deed.PayAtTill, "payments", goods);
    }

    private void RedeemCoupon(long transaction)
    {
        if (_transactions.Remove(transaction, out var symbol))
            SendGift(Deed.RedeemCoupon, "payments", CountSale(symbol).Listing.Goods("gives"));
    }

    private void EnterTrade(long operation, JsonNode reply)
    {
        var books = _operations[operation];
        Count(books == Main ? Deed.Trade : Deed.TradeInEvent);
        _holdings.Add(_asks[operation].Id, -_asks[operation].Quantity);
        Give(books, Goods(Records(reply, "rewards").Single()));
    }

    private List<(string Id, int Quantity)> Goods(JsonNode rewards) =>
        [.. rewards.AsArray().Select(reward => (_names[(long)reward!["resource_id"]!], (int)reward["quantity"]!))];

    private void OpenParcels(JsonNode reply)
    {
        var opened = Records(reply, "loot_box_result").ToList();
        Assert.Equal(_parcelsOwed, opened.Count);
        _parcelsOwed = 0;
        foreach (var parcel in opened)
        {
            Count(Deed.OpenParcel);
            foreach (var (reward, (id, quantity)) in parcel["rewards"]!.AsArray().Zip(Goods(parcel["rewards"]!)))
            {
                // An amount of idle currency is sent in the bits of the id.
                if (_rules[id].Is("operation"))
                    BooksOf(id).GrantGlim(BitConverter.Int64BitsToDouble((long)reward!["id"]!));
                else
                    _holdings.Add(id, quantity);
            }
        }
    }
}
