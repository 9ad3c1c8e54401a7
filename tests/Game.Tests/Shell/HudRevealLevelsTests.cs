using Engine;
using Game.Shell;

namespace Game.Tests.Shell;

public sealed class HudRevealLevelsTests : TestGame
{
    [Theory]
    [InlineData(0, true, 0, 0)]
    [InlineData(0, false, 0, 1)]
    [InlineData(4, true, 4, 1)]
    [InlineData(-1, true, 1, 1)]
    [InlineData(null, true, 1, 1)]
    public void Only_a_permanent_override_to_an_earlier_stage_outlasts_the_run(int? level, bool permanent, int now, int later)
    {
        var levels = new HudRevealLevels();
        levels.SetOverride("shop", level, permanent);

        Assert.Equal((now, later), (levels.shop, NextRun().shop));
    }

    [Fact]
    public void A_new_player_inherits_no_overrides()
    {
        new HudRevealLevels().SetOverride("agents", 0, permanent: true);
        HudRevealLevels.ClearPreferences();

        Assert.Equal(3, NextRun().agents);
    }

    [Fact]
    public void What_never_shows_is_not_lowered_into_view()
    {
        var levels = new HudRevealLevels();
        levels.SetToLowest("missions", 2, permanent: false);

        Assert.Null(levels.missions);
    }

    [Fact]
    public void An_unknown_entry_is_saved_with_a_warning()
    {
        new HudRevealLevels().SetOverride("attic", 2, permanent: true);

        Assert.Equal(2, Runtime.Preferences.GetInt("override_hud_reveal_level_attic"));
        Assert.Contains(Host.Logged, entry => entry.Message == "Unknown hud reveal: attic");
    }

    private static HudRevealLevels NextRun()
    {
        var levels = new HudRevealLevels();
        levels.UpdateFromPreferences();
        return levels;
    }
}
