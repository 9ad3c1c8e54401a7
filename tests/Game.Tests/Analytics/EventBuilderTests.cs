using System.Globalization;
using Game.Analytics;
using Game.Collection;

namespace Game.Tests.Analytics;

public sealed class EventBuilderTests : BackendGame
{
    private readonly List<CoreEvent> _tracked = [];

    public EventBuilderTests() => SignIn().Analytics.Tracked += (sent, _) => _tracked.Add((CoreEvent)sent);

    [Fact]
    public void Fractions_are_texts_in_the_culture_of_the_device()
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");

        Assert.Equal(
            ["a", "b", "0,3", "1.234,50"], EventBuilder.RewardAdOpened("a", "b", 0.1 + 0.2, 1234.5f).eventParams.Values);
        Assert.Equal(
            ["0,30000000000000004", "1", "2", null, "-5"],
            EventBuilder.DesyncGoal(0.1 + 0.2, 1, 2, -5, null).eventParams.Values);
    }

    [Theory]
    [InlineData(null, 7)]
    [InlineData(1, 4)]
    public void A_trade_reports_the_chosen_offer_or_all_of_them(int? chosen, int quantity)
    {
        var trade = new TradeStatus { receives = [new() { amount = 3 }, new() { amount = 4 }] };

        var completed = EventBuilder.TradeCompleted(EventBuilder.TradeCompletionStatus.Reject, trade, chosen);
        Assert.Equal(("Reject", quantity), (completed.eventParams["trade_status"], completed.eventParams["reward_quantity"]));
    }

    [Fact]
    public void A_setting_is_reported_when_it_is_new_and_when_it_changes()
    {
        string[] values = ["on", "on", "off"];
        bool[] changes = [.. values.Select(value => EventBuilder.SetUserSettingIfChanged("bell", value))];

        Assert.Equal([false, false, true], changes);
        Assert.Equal(
            [("on", false), ("off", true)], _tracked.Select(sent => (sent.eventParams["bell"], sent.eventParams["changed"])));
    }

    [Fact]
    public void An_attribution_goes_to_the_reports_and_into_the_private_stats()
    {
        new SingularAttributionService().AttributePaid("harbour", "", new Dictionary<string, string> { ["stall"] = "fish" });
        Host.RunFrames(3);

        var stats = Await(Platform.Stats.GetStats("client", "private", "player", Platform.User.id));
        string[] keys = ["attribution_type", "ad_network", "ua_stall", "ad_id", "sys_device", "sys_os", "sys_platform"];
        Assert.Equal(keys, Assert.Single(_tracked).eventParams.Keys);
        Assert.Equal(("paid", "fish"), (stats["attribution_type"], stats["ua_stall"]));
    }
}
