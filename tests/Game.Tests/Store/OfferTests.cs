using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Store;

namespace Game.Tests.Store;

public sealed class OfferTests : TestGame
{
    private const string Hour = "3600";

    [Theory]
    [InlineData(Hour, 100, 3000)]
    [InlineData(Hour, 5000, 5000)]
    [InlineData("an hour", 100, 100)]
    [InlineData(null, -100, 0)]
    public void Its_clock_starts_at_the_first_look_and_outlasts_a_restart(string? duration, int endsIn, float expected)
    {
        Offer.TimeRemaining(Listing("hamper", duration, endsIn: 0));

        Host.Clock.Advance(TimeSpan.FromMinutes(10));
        Offer.Unload();

        Assert.Equal(expected, Offer.TimeRemaining(Listing("hamper", duration, endsIn)), tolerance: 0.1);
        Assert.Equal(duration == Hour ? "hamper\nTotal: 1" : "Total: 0", Offer.GetKnownExpirations());
    }

    [Fact]
    public void A_new_event_forgets_the_clocks_of_the_last()
    {
        foreach (var symbol in new[] { "event_parcel", "parcel.event.1", "Event_parcel", "hamper" })
            Offer.TimeRemaining(Listing(symbol, Hour, endsIn: 0));

        Offer.ClearEventData();
        Offer.Unload();

        Assert.Equal("Event_parcel\nhamper\nTotal: 2", Offer.GetKnownExpirations());
    }

    private static PlayerListingView Listing(string symbol, string? duration, int endsIn) => new()
    {
        symbol = symbol,
        endTime = Engine.Time.UtcNow.AddSeconds(endsIn),
        clientDataList = duration is null ? [] : [new VemloClientDataEntry("duration", duration)],
    };
}
