using Engine;

namespace Play.Tests.Playthrough;

public sealed class PlaythroughTests : PlayedGame
{
    [Fact]
    public void A_player_who_only_looks_and_taps_lights_the_first_lamp_and_starts_the_second_building()
    {
        var player = new SightedPlayer(Host, Look);
        Session.Boot();

        player.PlayUntil(screen => screen.IsLateInTheFirstBuilding);
        player.PlayUntil(screen => screen.Goals.Contains("Automate the Glow Oven"));

        Assert.NotNull(player.Look().Find("The Bakehouse"));
        Assert.InRange(Time.RealSinceStart / 60, 5, 25);
        Host.AssertNoWarnings();
    }

    /// <summary>Two hours of play and most of a minute to run, so only with <c>-explicit on</c>.</summary>
    [Fact(Explicit = true)]
    public void The_same_player_gets_through_three_buildings()
    {
        var player = new SightedPlayer(Host, Look) { Patience = TimeSpan.FromMinutes(45) };
        Session.Boot();

        player.PlayUntil(screen => screen.IsAtHome && screen.Find("The Glasshouse") is not null);
    }
}
