using Backend;
using Tickwork;

namespace Game.Tests.Idle;

/// <summary>The third goal is to stay away for 180 seconds.</summary>
public sealed class RestTests() : IdleGame(new HeadStart("clock_row") { Goals = "3.9", IsAutomated = true })
{
    private IGoal Goal => Stage.activeGoals[2]!;

    [Fact]
    public void What_the_game_takes_for_rest_the_server_pays_for()
    {
        StayAway(8);
        Settle();
        StayAway(174);
        Assert.False(Goal.canClaim);

        Settle();
        StayAway(10);
        Assert.True(Goal.canClaim);
        var claimed = Operation.Goals[2].Archetype;
        Stage.ClaimGoal(Goal);
        Settle();
        Assert.NotSame(claimed, Operation.Goals[2].Archetype);
    }
}
