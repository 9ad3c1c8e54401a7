using Backend;
using Game.Framework;
using Game.Online.GameServer;

namespace Game.Tests.Idle;

public sealed class HeadStartTests
{
    /// <summary>It owns one of every kind of thing, so the wire check sees each kind of record.</summary>
    [Fact]
    public void A_player_begins_in_a_later_stage_with_holdings_and_plays_on()
    {
        using var game = new IdleGame(new HeadStart("glasshouse", "500 brass, 2 button, odo level 3, festival_hat level 1")
        {
            Goals = "1.4",
            IsAutomated = true,
        });
        game.Settle();
        var before = game.Money;
        game.Play(60);
        game.Settle();

        var agents = ServiceManager.Resolve<RootObjectStore>().All<Game.Collection.Agent>()
            .ToDictionary(agent => agent.Archetype!.full_resource_symbol, agent => agent.level);
        Assert.Equal(1, agents["agent.wick"]);
        Assert.Equal(3, agents["agent.odo"]);
        Assert.Equal(3, game.Operation.currentStageIndex);
        Assert.True(game.Money > before);
    }

    [Theory]
    [InlineData("greenhouse", "", "", "greenhouse")]
    [InlineData(null, "5 bras", "", "bras")]
    [InlineData(null, "brass", "", "brass")]
    [InlineData("glasshouse", "", "1.4, 9.9", "9.9")]
    [InlineData("glasshouse", "", "4 done", "4 done")]
    public void A_mistake_is_reported_by_name(string? stage, string owning, string goals, string named)
    {
        using var game = new BackendGame();
        var start = new HeadStart(stage, owning) { Goals = goals };
        Assert.Contains($"\"{named}\"", Assert.Throws<ArgumentException>(() => game.BeginNewPlayers(start)).Message);
    }
}
