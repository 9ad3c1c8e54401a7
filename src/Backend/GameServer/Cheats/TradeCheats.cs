using Backend.GameServer.Trades;

namespace Backend.GameServer.Cheats;

/// <summary>Cheats on an operation's trade.</summary>
internal static class TradeCheats
{
    /// <summary>Drops the offer, if there is one, and says when the next one comes.</summary>
    public static void SetPause(GameCall call)
    {
        var trade = TradeFeature.Find(call).Trade;
        trade.Offer = null;
        trade.NextAt = call.Turn.Now + CheatFeature.Seconds(call);
    }

    /// <summary>Makes an offer now, with at most so many things to choose from.</summary>
    public static void Populate(GameCall call)
    {
        var (operation, swap, trade) = TradeFeature.Find(call);
        var choices = call.Form.Integer("receive_count", 1, int.MaxValue);
        var offer = TradeOffers.Make(call.Turn, operation, swap);
        trade.Offer = offer with { Receives = [.. offer.Receives.Take(choices)] };
    }
}
