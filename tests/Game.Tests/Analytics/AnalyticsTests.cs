using Engine;
using Game.Analytics;
using Game.Framework;
using Game.Serialization;
using Game.Tests.Online.Platform;

namespace Game.Tests.Analytics;

public sealed class AnalyticsTests : GatewayGame
{
    private const string Report = "/report/custom_batch/";

    private IEnumerable<int> BatchSizes =>
        Gateway.Calls(Report).Select(call => ((List<object?>)Json.Deserialize(call.Body)!).Count);

    [Fact]
    public void An_urgent_event_leaves_alone_and_without_a_token()
    {
        SignIn().Shard = "north";
        Track(1);
        var parameters = new Dictionary<string, object?> { ["text"] = "a\"b", ["count"] = 3, ["yes"] = true, ["none"] = null };
        Platform.Analytics.TrackEvent(new CoreEvent("kpi", "lit", parameters), sendImmediately: true);
        Host.RunFrames(2);

        var call = Assert.Single(Gateway.Calls(Report));
        Assert.Equal($"{Report}varrow/desktop/{Platform.User.id}", call.Url);
        Assert.Equal(
            """[{"op":"g.core","e":"lit","c":"kpi","p":{"text":"a\"b","count":3,"yes":true,"none":null},"shard":"north"}]""",
            call.Body);
        Assert.DoesNotContain("Authorization", call.Headers.Keys);
    }

    [Fact]
    public void A_batch_leaves_at_the_heartbeat_that_finds_it_full_or_old_but_never_empty()
    {
        SignIn();
        Track(11);
        Host.Run(seconds: 1.1);
        Track(1);
        Host.Run(seconds: 29);
        Assert.Equal([11], BatchSizes);

        Host.Run(seconds: 100, step: 0.25);
        Assert.Equal([11, 1], BatchSizes);
    }

    [Fact]
    public void New_settings_shape_the_next_batch_and_a_flush_sends_the_open_one()
    {
        SignIn().Analytics.UpdateBatchSettings(new(7, 2, 0.5f), flush: false);
        foreach (var count in (int[])[2, 8, 2, 1])
        {
            Track(count);
            Host.Run(seconds: 0.6);
        }
        Platform.Analytics.RevertBatchSettings(flush: true);
        Host.Step();

        Assert.Equal([10, 2, 1], BatchSizes);
    }

    [Fact]
    public void Unsent_events_outlast_the_program_and_are_sent_once()
    {
        SignIn();
        Track(3);
        for (var start = 0; start < 2; start++)
        {
            Host.Run(seconds: 1.1);
            ServiceManager.OnTeardown();
            SignIn().Analytics.UpdateBatchSettings(new(7, 5, 2), flush: false);
            Platform.Analytics.RevertBatchSettings(flush: true);
        }
        Host.Step();

        Assert.Equal([3], BatchSizes);
    }

    [Theory]
    [InlineData("[1]", 0)]
    [InlineData("""{"items":null}""", 0)]
    [InlineData("""{"items":[null,{"payload":"{}"}]}""", 1)]
    public void A_damaged_batch_restores_what_it_can(string stored, int events)
    {
        Runtime.Preferences.SetString("analytics_event_batch", stored);
        SignIn().Analytics.RevertBatchSettings(flush: true);
        Host.Step();

        Assert.Equal(events, BatchSizes.Sum());
    }

    private static void Track(int count)
    {
        for (; count > 0; count--)
            Platform.Analytics.TrackEvent(new SampleCustomEvent("foo", "bar"), sendImmediately: false);
    }
}
