using Backend;
using Game.Framework;
using Game.Idle;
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
        Claim();
    }

    /// <summary>Up to a minute of each absence may be missing: the player could still have been there.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(50)]
    public void An_absence_that_begins_with_a_power_cut_counts_too(double secondsPlayed)
    {
        Play(secondsPlayed);
        Stage.generators[0].IncrementGeneratorUnit(1);
        Settle();
        Host.Clock.Advance(TimeSpan.FromSeconds(150));
        Restart();
        Assert.False(Goal.canClaim);
        Settle();
        Assert.InRange(Operation.Goals[2].progression, 90, 150);

        Host.Clock.Advance(TimeSpan.FromSeconds(150));
        Restart();
        Claim();
    }

    [Fact]
    public void Nothing_is_lost_by_a_power_cut_while_the_window_is_minimised()
    {
        Play(30);
        Host.Minimise();
        Host.RunFrames(3);
        Host.Clock.Advance(TimeSpan.FromSeconds(120));
        Restart();

        Assert.Equal(120, Operation.Goals[2].progression, tolerance: 2);
    }

    [Fact]
    public void Closing_the_game_while_it_loads_keeps_the_absence_since_a_power_cut()
    {
        ServiceManager.OnTeardown();
        Host.Clock.Advance(TimeSpan.FromSeconds(160));
        ForcedIdleGoal.SaveLastPlayedPreference(onQuit: true);
        Restart();

        Assert.Equal(100, Operation.Goals[2].progression, tolerance: 2);
    }

    private void Claim()
    {
        Assert.True(Goal.canClaim);
        var claimed = Operation.Goals[2].Archetype;
        Stage.ClaimGoal(Goal);
        Settle();
        Assert.NotSame(claimed, Operation.Goals[2].Archetype);
    }
}
