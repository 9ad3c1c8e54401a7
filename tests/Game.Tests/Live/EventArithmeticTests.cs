using System.Globalization;
using Engine;
using Engine.Drawing;
using Game.Live;
using Game.Online.Platform.Events;
using Game.Online.Platform.Leaderboards;

namespace Game.Tests.Live;

public sealed class EventArithmeticTests : TestGame
{
    private static readonly EventView Tiers =
        new() { scoreRewards = [new() { min = 100 }, new() { min = 500 }, new() { min = 2000 }] };

    [Fact]
    public void The_tracker_reports_a_jump_over_two_tiers_once_and_never_goes_back()
    {
        var content = new Game.Idle.Content();
        content.SetCumulativeAmount(0);
        var progress = new EventThresholdProgress(Tiers, content);

        content.SetCumulativeAmount(1250);
        Assert.Equal((true, 0, 2, 0.5f), (progress.Update(), progress.LastTier, progress.NextTier, progress.GetProgress()));
        content.SetCumulativeAmount(10);
        Assert.Equal((false, 2), (progress.Update(), progress.NextTier));
        content.SetCumulativeAmount(2000);
        Assert.Equal((true, true, 0f), (progress.Update(), progress.AtEnd, progress.GetProgress()));
    }

    [Theory]
    [InlineData(0, 20)]
    [InlineData(300, 460)]
    [InlineData(500, 620)]
    [InlineData(9000, 920)]
    public void The_bar_stops_short_of_a_threshold_until_it_is_reached(double score, float fill)
    {
        var owner = new SceneObject("Bar");
        var bar = new EventThresholdPanel.ProgressBar
        {
            parent = owner.Transform,
            filling = new SceneObject("Filling", owner).Transform,
            empty = new SceneObject("Empty", owner).Transform,
        };

        bar.Set(Tiers.scoreRewards, score, EventThresholdProgress.FindNextTier(Tiers, score));

        Assert.Equal((920, fill), (owner.Transform.Size.X, bar.filling.SizeOffset.X));
    }

    [Theory]
    [InlineData(2, -100, 3, -40, 440)]
    [InlineData(2, -100, 3, -200, 200)]
    [InlineData(2, 50, 3, 100, 0)]
    public void A_row_grows_from_its_time_on_and_faster_while_boosted(
        double v, double t, double boost, double boostEnd, double growth)
    {
        var now = (Time.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        RankEntryStat[] stats = [Stat("v", v), Stat("t", now + t), Stat("boost", boost), Stat("boost_t", now + boostEnd)];
        var row = new RankEntry { gt = 7, rank = 2, score = 1000, stats = stats };
        var source = new LeaderboardListSource([new RankEntry { gt = 1, rank = 1, score = 1300 }, row], qzid: 7, theme: null);

        source.ProcessRankings(LeaderboardMode.Extrapolate);

        Assert.Equal(1000 + growth, row.score, tolerance: 1e-3);
        Assert.Equal(growth > 300 ? (1, 0) : (2, 1), (row.rank, source.FindOwnIndex()));

        static RankEntryStat Stat(string name, double value) => new(name, value.ToString(CultureInfo.InvariantCulture));
    }

    [Theory]
    [InlineData(8, EventEnterPanel.DefaultDisplayType.Any, 8)]
    [InlineData(9, EventEnterPanel.DefaultDisplayType.Any, 8)]
    [InlineData(12, EventEnterPanel.DefaultDisplayType.Any, 10)]
    [InlineData(12, EventEnterPanel.DefaultDisplayType.AgentOnly, 3)]
    public void The_banner_shows_a_late_prize_of_the_wanted_kind(
        int prizes, EventEnterPanel.DefaultDisplayType wanted, int place)
    {
        List<EventReward> rewards =
            [.. Enumerable.Range(1, prizes).Select(each => new EventReward { obtain = [new("brass", each)] })];
        rewards[2].obtain = [new("costume.hat", 3)];

        Assert.Equal(
            place, new EventEnterPanel { defaultMilestoneType = wanted }.ChooseMilestoneReward(rewards).obtain[0].count);
    }

    [Fact]
    public void A_snapshot_undoes_all_the_themes_that_were_applied_after_it()
    {
        var material = Runtime.Assets.Load<Material>("materials/recolor").Copy();
        var original = material.GetColor("_RedColor");
        ThemeMapping.ColorOverride[] colors = [new() { name = "_RedColor", value = ThemeColorKey.Currency_Dark }];
        var mapping = new ThemeMapping { materialSpecs = [new() { targetMaterial = material, colorOverrides = colors }] };
        var snapshot = mapping.TakeSnapshot();

        mapping.Apply(new Game.Live.Theme());
        mapping.Apply(new Game.Live.Theme { currencyDark = Color.White });
        Assert.Equal(Color.White, material.GetColor("_RedColor"));
        snapshot.Restore();
        Assert.Equal(original, material.GetColor("_RedColor"));
    }
}
