using Game.Account;
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Tests.Online.GameServer;

public sealed class GrantTests : LinkTest
{
    private readonly List<string?> _shown = [];

    public GrantTests() => Answer("resource/batch_update", Definitions((12, "material_archetype", "\"name\":\"Thread\"")));

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_grant_and_its_transaction_meet_once_whichever_comes_first(bool grantFirst)
    {
        using var claims = new GrantableClaimManager("events");

        if (grantFirst)
            Announce("events", 5);
        claims.OnTransactionComplete(5, Show);
        if (!grantFirst)
            Announce("events", 5);
        Assert.Empty(_shown);
        FinishFetching();
        claims.OnTransactionComplete(5, Show);

        Assert.Equal(["Thread"], _shown);
    }

    [Fact]
    public void Grants_of_other_features_without_a_transaction_or_after_the_end_are_ignored()
    {
        var claims = new GrantableClaimManager("events");
        claims.OnTransactionComplete(0, Show);
        claims.OnTransactionComplete(5, Show);

        Platform.Notification.Publish(GrantableClaimDispatcher.Topic, null);
        Announce("payments", 5);
        Announce("events", 0);
        claims.Dispose();
        Announce("events", 5);
        FinishFetching();

        Assert.Empty(_shown);
    }

    [Fact]
    public void A_grant_in_a_reply_is_taken_by_its_own_feature()
    {
        using var claims = new GrantableClaimManager("payments");

        claims.TryHandle(Receive(Grant("events", 0)).payload, Show);
        claims.TryHandle(Receive(Grant("payments", 0)).payload, Show);
        FinishFetching();

        Assert.Equal(["Thread"], _shown);
    }

    [Fact]
    public void A_message_that_a_reply_has_overtaken_takes_no_quantity_back_and_revives_no_claimed_grant()
    {
        Update("material", """{"id":12,"revision":8,"quantity":1}""");
        Update("idle_currency_grant", """{"id":7,"amount":100}""");
        Receive("""{"action":"delete","idle_currency_grant":{"id":7}}""");

        Platform.Notification.Publish(GrantableClaimDispatcher.Topic, Json.Deserialize("""
            {"action":"update","idle_currency_grant":{"id":7,"amount":100},
             "material":[{"id":12,"revision":7,"quantity":5},{"id":13,"revision":7,"quantity":2}]}
            """));

        Assert.Equal([1, 2], Store.All<Material>().Select(material => material.quantity));
        Assert.Empty(Store.All<CurrencyGrant>());
    }

    private static string Grant(string context, long id) => $$$"""
        {"action":"ephemeral","context_rewards":
            {"context":"{{{context}}}","context_id":{{{id}}},"contents":[{"resource_id":12,"quantity":2,"id":7}]}}
        """;

    private void Announce(string context, long id) =>
        Platform.Notification.Publish(GrantableClaimDispatcher.Topic, Json.Deserialize(Grant(context, id)));

    private void Show(GrantableReward[] rewards) => _shown.AddRange(rewards.Select(reward => reward.Resource?.Name));
}
