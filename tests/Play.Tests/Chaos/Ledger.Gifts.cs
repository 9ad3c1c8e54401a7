using System.Text.Json.Nodes;

namespace Play.Tests.Chaos;

// Errands, notices, the calendar and the prizes of events. A gift is booked when the backend grants it, except for what the dice
// decide: that is known only when its realtime message arrives. Every gift must be announced, with the goods that were due.
internal sealed partial class Ledger
{
    private const double Day = 24 * 3600;

    private readonly List<(string Context, List<(string Id, int Quantity)> Goods)> _giftsUnderWay = [];

    /// <summary>The id of the first reward in each message. One comes again if its acknowledgement is lost.</summary>
    private readonly HashSet<long> _announced = [];

    private readonly HashSet<string> _claimed = [];
    private double _starterScore;

    public bool HasGiftsUnderWay => _giftsUnderWay.Count > 0;

    public void EnterGiftMessage(JsonNode message)
    {
        var gift = Records(message, "context_rewards").Single();
        var context = (string)gift["context"]!;
        if (context == "gift" || !_announced.Add((long)gift["contents"]![0]!["id"]!))
            return;

        var index = _giftsUnderWay.FindIndex(each => each.Context == context);
        Assert.True(index >= 0, $"Nothing was due for this gift: {gift}");
        var due = _giftsUnderWay[index].Goods;
        _giftsUnderWay.RemoveAt(index);
        EnterDraws(due, Goods(gift["contents"]!));
        OpenParcels(message);
    }

    private bool IsLeftToDice(string id) => _rules[id].Is("parcel", "contextual_loot");

    private void SendGift(Deed deed, string context, IEnumerable<(string Id, int Quantity)> goods)
    {
        Count(deed);
        _giftsUnderWay.Add((context, GiveWhatIsCertain(goods)));
    }

    /// <summary>Answers all the goods.</summary>
    private List<(string Id, int Quantity)> GiveWhatIsCertain(IEnumerable<(string Id, int Quantity)> goods)
    {
        var due = goods.ToList();
        Give(Main, due.Where(each => !IsLeftToDice(each.Id)));
        return due;
    }

    /// <summary>What was told must be what was due, with a draw of as many in place of each contextual loot.</summary>
    private void EnterDraws(List<(string Id, int Quantity)> due, List<(string Id, int Quantity)> told)
    {
        var draws = due.FindAll(each => _rules[each.Id].Is("contextual_loot"));
        Assert.All(due.Where(each => !draws.Contains(each)), each => Assert.True(told.Remove(each), $"{each} is missing."));
        Assert.Equal(draws.Select(each => each.Quantity), told.Select(each => each.Quantity));
        Give(Main, [.. told, .. due.Where(each => _rules[each.Id].Is("parcel"))]);
    }

    private void ClaimOnce(string what) => Assert.True(_claimed.Add(what), $"{what} was paid twice.");

    private void ClaimErrand(string id)
    {
        ClaimOnce(id);
        var errand = _rules["errand_board"].Elements().Single(each => each.Text("id") == id);
        SendGift(Deed.ClaimErrand, "tapjoy", errand.Goods("reward"));
    }

    private void ClaimNotice(string id)
    {
        ClaimOnce(id);
        SendGift(Deed.ClaimNotice, "announcements", _rules[id].Goods("gift"));
    }

    private void ClaimCalendarDay()
    {
        StartWait(Dabbler.Calendar, Day);
        var day = _rules[Dabbler.Calendar].Elements().ElementAt(Deeds.GetValueOrDefault(Deed.ClaimCalendarDay));
        SendGift(Deed.ClaimCalendarDay, "calendars", day.Goods("reward"));
    }

    private void ClaimStarterEvent(JsonNode reply)
    {
        Count(Deed.ClaimStarterEvent);
        ClaimOnce("first_spark");
        var prizes = GiveWhatIsCertain(EndEvent("first_spark", _starterScore, rank: 0));
        EnterDraws(prizes, Goods(Records(reply, "rewards").Single()));
    }

    /// <summary>The rank is believed: the rivals' scores are thrown with dice.</summary>
    private void ClaimRecurringEvent(JsonNode view)
    {
        ClaimOnce((string)view["id"]!);
        SendGift(Deed.ClaimRecurringEvent, "events", EndEvent("regatta", (double)view["score"]!, (long)view["rank"]!));
    }

    /// <summary>Takes away all that belongs to an event, pays for leftover currency, and returns the prizes by kind.</summary>
    private IEnumerable<(string Id, int Quantity)> EndEvent(string liveEvent, double score, long rank)
    {
        var (id, books) = _operations.Single(each => each.Value.Event == _rules[liveEvent]);
        books.AuditFinalScore(score);
        _operations.Remove(id);

        var generators = books.Stage.Elements("room").Select(room => room.Text("generator")).ToList();
        var crew = _holdings.Levels.Keys
            .Where(owned => _rules[owned].Elements("bonus").Any(bonus => bonus.Words("for").Intersect(generators).Any()));
        var collectors = _rules[books.Definition.Text("collectors")].Words("members");
        foreach (var owned in crew.Concat(generators).Concat(collectors).ToList())
        {
            _holdings.Remove(owned);
            _readyAt.Remove(owned);
        }

        var terms = books.Definition.Element("event")!;
        var pay = _holdings.Remove(terms.Text("currency")) * terms.Number("convert_percent") / 100;
        _holdings.Add("brass", (int)Math.Min(pay, terms.Number("convert_cap")));
        return Rulebook.Prizes(_rules[liveEvent], score, rank)
            .GroupBy(prize => prize.Id, (kind, same) => (kind, same.Sum(prize => prize.Quantity)));
    }
}
