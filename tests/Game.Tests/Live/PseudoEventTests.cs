using Game.Account;
using Game.Live;
using Game.Tests.Online.GameServer;

namespace Game.Tests.Live;

public sealed class PseudoEventTests : LinkTest
{
    private const string Fresh = """
        {"id":1,"pseudo_event":{"id":4,"end_in":90,"content_symbol":"fair","score_rewards":
            [{"min":10,"reward":{"symbol":"a","count":2}}, {"min":20,"reward":{"symbol":"b","count":1}}]}}
        """;

    [Fact]
    public void It_looks_like_an_event_of_the_platform_in_its_main_phase()
    {
        Update("character", Fresh);
        var view = Character.GetFirst()!.pseudoEvent!.View!;

        Assert.Equal((true, "fair", null), (view.IsMain(), view.GetContentSymbol(), view.leaderboardId));
        Assert.Equal([(10, "a"), (20, "b")], view.scoreRewards.Select(tier => (tier.min, tier.obtain.Single().symbol)));
        Assert.Equal(90, view.endTime.SecondsFromNow(), 0.1);
        Assert.False(view.HasEarnedAnyThreshold() || view.AnyRewardsClaimed());

        Host.Run(seconds: 91, step: 1);
        Assert.Equal((true, 0), (view.endTime.IsComplete(), view.endTime.SecondsFromNow()));
    }

    [Fact]
    public void Its_score_and_its_start_follow_the_server_and_every_change_is_announced()
    {
        var heard = Listen(typeof(PseudoEvent));
        Update("character", Fresh);
        Update("character", """{"id":1,"pseudo_event":{"started":true,"score":15,"score_rewards":[]}}""");
        var view = Character.GetFirst()!.pseudoEvent!.View!;
        Assert.Equal(("fake", 15, 2), (view.leaderboardId, view.score, view.scoreRewards.Count));

        Receive("""{"action":"delete","character":{"id":1,"pseudo_event":{"id":4}}}""");
        Assert.Equal((null, 3), (Character.GetFirst()!.pseudoEvent, heard.Count));
    }
}
