using Backend;
using Engine;
using Engine.Drawing;
using Engine.Hosting;
using Game.Audio;
using Game.Bundles;
using Game.Currency;
using Game.Framework;
using Game.Live;
using Game.Rewards;
using Game.Ui;

namespace Play.Tests.Story;

/// <summary>The fight between the question at the lamp and the rewards.</summary>
public sealed class GloamingHourTests : StoryGame
{
    /// <summary>The names on the reward cards that have been dealt.</summary>
    private readonly HashSet<string> _cards = [];

    private static AudioSourceManager Audio => ServiceManager.Resolve<AudioManager>().audioSourceManager;

    private static int StageIndex => Simulation.ServerContent.currentStageIndex;

    [Fact]
    public void Clearing_every_wave_scores_a_thousand_and_pays_the_top_tier()
    {
        var panel = BeginFight(new HeadStart(Owning: "1 varrow"));
        Host.Run(seconds: 1);
        Look("fight-countdown");
        Assert.Equal(12, Fight.player.damage);

        var clicks = 0;
        Hand.Quick.Play(Host, Fight, afterClick: () => Look($"fight-{++clicks:00}"));
        Host.Run(seconds: 2.8);
        Look("fight-over");

        Assert.Equal((1000, "5"), (Fight.Score, panel.rewardCounter.Value));
        Assert.InRange(CloseAndCountBrass(panel), 190, 210);
        Assert.Contains(_cards, card => card.Contains("Sunstones"));
        Assert.DoesNotContain(_cards, card => card.Contains("parcel", StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public void Whoever_never_clicks_gets_the_lowest_tier_when_the_time_is_up()
    {
        var panel = BeginFight(new HeadStart());

        Host.Run(seconds: 3 + 29.5, Stride);
        Assert.Equal(("6", panel.baseTimerColor), (panel.gameTimeRemaining.Value, panel.gameTimeRemaining.Color));
        Host.Run(seconds: 1, Stride);
        Assert.Equal(("5", panel.endingTimerColor), (panel.gameTimeRemaining.Value, panel.gameTimeRemaining.Color));

        // A finger that is still drumming does not dismiss the result, nor in its first second.
        Host.RunUntil(() => !Fight.IsPlaying, step: Stride);
        Host.Tap(Key.Escape);
        for (var click = 0; click < 12; click++)
        {
            Host.Click(new Vector2(200 + 30 * click, 300));
            Host.Run(seconds: 0.15);
        }
        Assert.True(panel.IsOpen);
        Host.Run(seconds: 1, Stride);

        Assert.Equal(10, CloseAndCountBrass(panel));
    }

    [Theory]
    [InlineData("harbour_kiosk", 1000)]
    [InlineData("glasshouse", 1600)]
    [InlineData("great_lamp_again", 3200)]
    public void A_quick_hand_clears_a_building_and_a_slow_one_still_gets_the_third_tier(string building, int perfect)
    {
        BeginFight(new HeadStart(building, "varrow level 3"));
        Hand.Quick.Play(Host, Fight);
        Assert.Equal(perfect, Fight.Score);

        Restart();
        LightTheLamp();
        Await<BossFightPanel>();
        Hand.Slow.Play(Host, Fight);
        Assert.InRange(Fight.Score, 0.35 * perfect, perfect);
    }

    [Fact]
    public void The_ring_follows_the_score_from_tier_to_tier()
    {
        var panel = BeginFight(new HeadStart());
        (int Score, float Ring, string Tiers)[] steps = [(30, 0.2f, "1"), (250, 0.5f, "2"), (630, 0.1f, "4"), (900, 1, "5")];

        foreach (var (score, ring, tiers) in steps)
        {
            Fight.AwardPoints(score - Fight.Score);
            Host.Run(seconds: 1.2, Stride);
            Assert.Equal(ring, panel.scoreSlider.Amount, tolerance: 0.001f);
            Assert.Equal((tiers, score < 900), (panel.rewardCounter.Value, panel.nextRewardDisplay.Owner.IsActive));
        }
    }

    [Fact]
    public void The_fight_its_end_and_the_gifts_have_each_their_music_and_never_two_at_once()
    {
        var panel = BeginFight(new HeadStart());
        var (fight, heard) = (Fight, new List<string>());
        Host.RunUntil(() =>
        {
            var music = Audio.PlayingSources.Where(source => source is { IsPlaying: true, Position: > 0, Group.Name: "Music" });
            if (music.SingleOrDefault()?.Clip is { } clip && heard.LastOrDefault() != clip.Name)
                heard.Add(clip.Name);
            if (fight is { IsPlaying: true, SecondsRemaining: < 33 })
                fight.Skip();
            if (heard.Count == 2 && panel.closeButton!.IsInteractable)
                Click(panel.closeButton);
            return heard.Count == 3;
        });

        Assert.Equal(["music_gloaming", "music_dawn", "music_gifts"], heard.Select(name => name.Split('/')[^1]));
    }

    [Fact]
    public void The_songs_return_to_a_result_that_stays_up_for_longer_than_its_music()
    {
        BeginFight(new HeadStart());
        Host.RunUntil(() => Fight.IsPlaying, step: Stride);
        Fight.Skip();
        Host.Run(seconds: 5, Stride);
        Assert.Equal(-80, LevelOfSongs());

        Host.Run(seconds: 4, Stride);
        Assert.Contains(Host.Listen(1), frame => Math.Abs(frame.X) > 0.02f);
        GoOnUntil(() => IsAtHome);
        Host.Run(seconds: 1, Stride);
        Assert.Equal(0, LevelOfSongs());

        static float? LevelOfSongs() => Runtime.Sound.Mixer!.GetLevel("Music_Volume");
    }

    [Fact]
    public void The_rewards_are_dealt_before_the_view_of_the_fight_the_right_way_up_and_not_of_the_next_building()
    {
        BeginFight(new HeadStart("observatory_again"));
        Assert.Equal(("building/observatory_again#evening", -1), View());

        GoOnUntil(() => Panels.IsPanelOpen<ShootOutRewardMomentPanel>() && StageIndex == 11);
        Assert.Equal(("building/observatory_again#evening", 1), View());

        static (string? Picture, float Height) View()
        {
            var town = Assert.Single(Runtime.Scenes.FindAll<ShootingGallery>()).town!;
            return (town.Owner.GetInChildren<Image>()!.Picture?.Name, town.Scale.Y);
        }
    }

    [Fact]
    public void The_hint_stays_until_it_can_have_been_read_and_the_fight_does_not_wait_for_it()
    {
        var panel = BeginFight(new HeadStart());
        var opened = Time.SinceStart;

        Host.RunUntil(() => Fight.IsPlaying);
        Assert.InRange(Time.SinceStart - opened, 2.5, 3.1);
        Host.RunUntil(() => panel.hintGroup.Alpha < 1);
        Assert.InRange(Time.SinceStart - opened, 5, 6.1);

        Host.Run(seconds: 1);
        Assert.Equal(0, panel.hintGroup.Alpha);
    }

    [Fact]
    public void Pausing_holds_the_countdown()
    {
        var panel = BeginFight(new HeadStart());

        Fight.Paused = true;
        Host.Run(seconds: 5, Stride);
        Assert.Equal(("3", false), (panel.timeUntilStart.Value, Fight.IsPlaying));

        Fight.Paused = false;
        Host.Run(seconds: 3.2, Stride);
        Assert.True(Fight.IsPlaying);
    }

    [Fact]
    public void A_fight_that_is_left_before_its_close_has_paid_nothing_and_can_be_fought_again()
    {
        BeginFight(new HeadStart());
        Host.RunUntil(() => Fight.IsPlaying, step: Stride);
        Fight.AwardPoints(1000);
        Fight.Skip();
        Host.Run(seconds: 3, Stride);

        Quit();
        Start();
        Assert.Equal((0, 0), (StageIndex, Brass));

        LightTheLamp();
        GoOnUntil(() => StageIndex == 1 && IsAtHome);
    }

    [Fact]
    public void A_fight_that_cannot_be_loaded_ends_in_an_error_and_no_ascension()
    {
        Start();
        var wasCalled = false;

        BossFightPanel.OpenWith(new AssetBundleReference("nowhere", "shootout_configs"), _ => wasCalled = true);
        Await<ErrorPanel>();
        Host.Tap(Key.Escape);
        Host.RunUntil(() => IsAtHome && !Panels.IsPanelOpen<ErrorPanel>());

        Assert.Contains(TakeErrors(), error => error.Contains("could not be loaded"));
        Assert.False(wasCalled);
        Assert.False(ServiceManager.Exists<BossFight>());
    }

    [Fact]
    public void A_load_that_never_ends_locks_the_screen_for_twenty_seconds_awake_at_most()
    {
        Start();
        ServiceManager.Resolve<CoroutineService>().StartRoutine(new Interlude(scene: null).WaitForLoads(new EndlessLoad()));

        // Some computers count the time asleep as passed.
        Host.Step(TimeSpan.FromHours(8).TotalSeconds);
        Host.Run(seconds: 19, Stride);
        Assert.True(Panels.IsAnyUILocked);
        Host.Run(seconds: 2, Stride);
        Assert.False(Panels.IsAnyUILocked);
    }

    private static long Brass => Balance(CurrencySymbols.Soft);

    private BossFightPanel BeginFight(HeadStart start)
    {
        Start(start);
        LightTheLamp();
        return Await<BossFightPanel>();
    }

    private long CloseAndCountBrass(BossFightPanel panel)
    {
        Click(panel.closeButton!);
        var moment = Await<ShootOutRewardMomentPanel>();
        GoOnUntil(() =>
        {
            _cards.Add(moment.rewardItem.label!.Value);
            return IsAtHome;
        });
        Assert.Equal(1, StageIndex);
        Assert.Null(Runtime.Scenes.Find(BossFightPanel.SceneName));
        return Brass;
    }

    private sealed class EndlessLoad : IPanelFuture
    {
        public bool IsLoaded => false;
        public string? Error => null;

        public void Then(Action<UIPanel>? action)
        {
        }

        public void Else(Action? action)
        {
        }
    }
}
