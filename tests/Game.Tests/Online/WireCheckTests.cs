/*
 * Checks that a WireCheck names the JSON keys that nobody read, for an APIPayload searched by hand
 * and for a typed reply read through Wire.Read. The check starts with each test and Dispose stops
 * it before the base class is torn down.
 */
using Game.Online.GameServer;
using Game.Online.Platform;

namespace Game.Tests.Online;

/// <summary>A check that has gone blind would pass every other test.</summary>
public sealed class WireCheckTests : TestGame
{
    private const string Reply = """[{"action":"ephemeral","url":"/town"},{"action":"ephemeral","rewardz":[]}]""";

    private readonly WireCheck _check = new();

    [Fact]
    public void A_misspelt_ephemeral_key_is_named_once_its_caller_looks_into_the_reply()
    {
        // Building the payload alone reports nothing; rewardz shows up only after both lookups
        // have passed it by.
        var payload = new APIPayload(Reply);
        Assert.Empty(_check.Unread);

        payload.GetObjectByKey("url");
        payload.GetObjectByKey("rewards");
        Assert.Equal(["reply.rewardz"], _check.Unread);
    }

    [Fact]
    public void A_misspelt_key_deep_in_a_platform_reply_is_named()
    {
        Wire.Read<Game.Online.Platform.Events.EventsGetResponse>("""{"running":[{"id":"regatta","secondsRemainig":5}]}""");
        Assert.Contains("secondsRemainig", Assert.Single(_check.Unread));
    }

    public override void Dispose()
    {
        _check.Stop();
        base.Dispose();
    }
}
