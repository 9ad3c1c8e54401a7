using Backend;
using Engine.Platform;
using Game.Idle;
using Varrow.Tools;
using Varrow.Tools.Climb;

namespace Play.Tests.Climb;

public sealed class ClimbCheckTests : IDisposable
{
    private readonly string _content = Directory.CreateTempSubdirectory("climb-").FullName;

    [Fact]
    public void The_first_buildings_take_as_long_as_they_were_designed_to()
    {
        double[] designedMinutes = [7.9, 12.8, 18.9, 44];

        // With luck in its parcels the fourth takes 40 minutes, without it 60.
        var climbs = new[] { 1, 2, 3 }
            .Select(seed => ClimbCheck.Run(ContentFolder.Shipped, designedMinutes.Length, seed: seed)).ToList();

        Assert.All(climbs, climb => Assert.Empty(climb.Findings));
        var minutes = designedMinutes.Select((_, building) => climbs.Average(climb => MinutesOf(climb.Timeline[building])));
        Assert.Equal(designedMinutes, minutes, (a, b) => Math.Abs(a / b - 1) < 0.25);

        static double MinutesOf(Lamp lamp) => (lamp.Lit - lamp.Began) / 60;
    }

    /// <summary>Milestones lie ever further apart, so three more can be far off by the time that a goal asks for them.</summary>
    [Theory]
    [InlineData("glasshouse")]
    [InlineData("harbour_kiosk_again")]
    [InlineData("bakehouse_again")]
    public void A_player_who_seldom_takes_rewards_does_not_wait_for_days_until_the_next_milestones(string building)
    {
        using var game = new ScreenlessGame(ContentFolder.Shipped);
        game.Server.BeginNewPlayers(new HeadStart(building));
        game.Start();
        var player = new SensiblePlayer(game, claimsEvery: 12);

        PlayUntil(() => MilestoneGoal() is not null);
        var cameUpAt = game.Now;
        PlayUntil(() => MilestoneGoal() is not { } goal || goal.progression >= goal.dynamicTargetProgression);

        Assert.InRange((game.Now - cameUpAt) / 3600, 0, 3);

        Goal? MilestoneGoal() => game.Operation.Goals.FirstOrDefault(
            goal => goal.Archetype?.GoalType == GoalType.hit_generator_unit_targets);

        void PlayUntil(Func<bool> condition)
        {
            while (!condition())
                player.TakeTurn();
        }
    }

    [Theory]
    [InlineData("01_harbour_kiosk.xml", "automate_needs=\"wick\"", "automate_needs=\"wick 10\"",
        "Harbour Kiosk is not finished after 0.25 days: Automate")]
    [InlineData("goods.xml", "symbol=\"hard_currency\"", "symbol=\"hard\"",
        "It cannot be played until the definitions are in order")]
    public void A_climb_that_cannot_be_played_is_reported(string file, string text, string edit, string expected)
    {
        EditedDefinitions.Write(_content, file, text, edit);

        var (timeline, findings) = ClimbCheck.Run(_content, buildings: 1, patience: TimeSpan.FromHours(6));

        Assert.Empty(timeline);
        Assert.StartsWith(expected, Assert.Single(findings));
    }

    [Fact]
    public void A_goal_on_the_way_to_the_first_lamp_that_the_arrow_cannot_lead_to_is_reported()
    {
        EditedDefinitions.Write(_content, "01_harbour_kiosk.xml", "<collect_from_specific_generator", """
            <automate_generators id="2.90" amount="2" reward="5 brass"/>
            <collect_from_specific_generator
            """);

        Assert.Contains("<automate_generators> has no strategy", Assert.Single(GoalCheck.Run(_content)));
    }

    [Fact]
    public void An_event_that_is_over_before_its_last_threshold_is_reported()
    {
        EditedDefinitions.Write(_content, "market_square.xml", "duration=\"172800\"", "duration=\"1200\"");

        var (timeline, findings) = EventCheck.Run(_content);

        Assert.Empty(timeline);
        Assert.StartsWith("First Spark is over after", Assert.Single(findings));
    }

    public void Dispose() => Directory.Delete(_content, recursive: true);
}
