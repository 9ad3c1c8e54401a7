using System.Text.Json;
using Backend.Definitions;
using Engine.Animation;
using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Platform;
using Game.Framework;
using Game.Idle;
using Game.Live;

namespace Game.Tests.Live;

/// <summary>The rules of the fight, in the real gallery with the real gloamlings. A shot does 10 damage.</summary>
public sealed class BossFightTests : TestGame
{
    private const int Mote = 1, Kite = 2, Pocket = 3, Bolster = 4, Boss = 5;
    private const int Far = 0, Between = 1, Near = 2;
    private const int Bonus = 100;

    private readonly BossFight _fight;
    private readonly List<int> _scores = [];

    public BossFightTests()
    {
        Runtime.Assets.UnmountAll();
        Runtime.Assets.MountUnpacked(ContentFolder.Authored!);
        Provide(new Game.Ui.UIMgr());
        Provide(new Game.Shell.GameService { CurrentWorldMode = Game.Shell.GameService.WorldMode.BossFight });
        Provide(new HidePoolService());
        Runtime.Scenes.Add(Runtime.Assets.Load<Template>("bossfightscene/BossFight"));
        _fight = ServiceManager.Resolve<BossFight>();
        _fight.OnScoreChanged += _scores.Add;
    }

    private IReadOnlyList<Enemy> Enemies => _fight.enemyManager.activeEnemies;

    [Fact]
    public void A_shot_lands_in_the_frame_of_the_press_and_where_the_button_went_down()
    {
        Begin(Wave(kills: 9));
        var bolster = Raise(Bolster);

        Host.SendInOneFrame(
            0.1, new(HostEventKind.PointerDown) { Position = bolster.myCollider.WorldCenter }, new(HostEventKind.PointerMoved));

        Assert.Equal(60, bolster.currHP);
    }

    [Fact]
    public void A_second_shot_within_the_flood_rate_is_ignored()
    {
        Begin(Wave(kills: 9));
        var bolster = Raise(Bolster);

        foreach (var pause in new[] { 0.02, 0.01, 0.01 })
            Shoot(bolster.myCollider.WorldCenter, pause);

        Assert.Equal(50, bolster.currHP);
    }

    [Fact]
    public void Every_click_of_a_long_frame_is_a_shot()
    {
        Begin(Wave(kills: 9));
        var bolster = Raise(Bolster);
        var press = new HostEvent(HostEventKind.PointerDown) { Position = bolster.myCollider.WorldCenter };

        Host.SendInOneFrame(0.25,
            press with { Age = 0.2 }, new(HostEventKind.PointerUp), press with { Age = 0.05 }, new(HostEventKind.PointerUp));

        Assert.Equal(50, bolster.currHP);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(3440, 1440)]
    [InlineData(800, 1000)]
    public void Whoever_spawns_can_be_hit_in_a_window_of_any_shape(int width, int height)
    {
        Host.Resize(new Vector2(width, height));
        Begin(Wave(kills: 20, Mote));

        while (_fight.IsPlaying)
        {
            Host.Run(seconds: 0.4);
            if (Enemies.FirstOrDefault(enemy => enemy is { IsDead: false, TimeSinceSpawn: > 0.3f }) is not { } target)
                continue;

            var point = target.myCollider.WorldCenter;
            Assert.True(WaveManager.IsPointVisible(point, epsilon: 0.02f));
            Shoot(point);
            Assert.Contains(Enemies, enemy => enemy.IsDead);
        }

        Assert.Equal(20 * 10 + Bonus, _fight.Score);
        Assert.InRange(Enemies.Count + _fight.enemyManager.inactiveEnemies.Count, 1, 5);
    }

    [Fact]
    public void A_shot_hits_what_is_seen_under_the_pointer()
    {
        Begin(Wave(kills: 9));
        var (behind, before) = (Raise(Bolster, Far), Raise(Bolster, Near));
        var top = before.Transform.ToWorld(new Vector2(0, before.myCollider.size.Y));
        var hidden = _fight.SpawnEnemy(Mote, new Vector2(-318, 0), Near);

        Assert.Equal(before, _fight.enemyManager.RaycastEnemy(top - new Vector2(0, 2)));
        Assert.Equal(behind, _fight.enemyManager.RaycastEnemy(top + new Vector2(0, 2)));
        Assert.Equal(before, _fight.enemyManager.RaycastEnemy(before.Transform.ToWorld(new Vector2(120, 60))));
        Assert.Null(_fight.enemyManager.RaycastEnemy(hidden.myCollider.WorldCenter));
    }

    [Fact]
    public void Kite_is_not_cut_off_at_the_ridge_when_she_leaves_before_she_is_up()
    {
        Begin(Wave(kills: 1), Wave(kills: 9));
        var mote = Raise(Mote);
        var kite = _fight.SpawnEnemy(Kite, new Vector2(318, 0), Near);
        Host.Run(seconds: 0.03);
        Assert.Null(_fight.enemyManager.RaycastEnemy(kite.myCollider.WorldCenter));

        mote.OnHit(10);
        Host.Run(seconds: 0.3);

        Assert.True(kite.Position.Y + kite.myCollider.size.Y / 2 < 0);
        Assert.Equal(kite, _fight.enemyManager.RaycastEnemy(kite.myCollider.WorldCenter));
        Assert.Null(kite.Owner.GetInParents<Mask>());
    }

    [Fact]
    public void A_kill_scores_the_hit_points_and_not_the_damage_and_only_once()
    {
        Begin(Wave(kills: 9));
        var bolster = Raise(Bolster);

        Assert.Equal([60, 10, 0], new[] { bolster.OnHit(60), bolster.OnHit(60), bolster.OnHit(60) });
        Assert.Equal([70], _scores);
        Assert.Equal(bolster, _fight.enemyManager.RaycastEnemy(bolster.myCollider.WorldCenter));

        Host.Run(seconds: 0.2);
        Assert.Empty(Enemies);
        Assert.Same(bolster, Raise(Mote));
    }

    [Theory]
    [InlineData(Boss, 4)]
    [InlineData(Boss, 12)]
    [InlineData(Bolster, 7)]
    public void Who_takes_many_hits_does_not_flash_however_quick_they_are(int rating, int clicksPerSecond)
    {
        Begin(Wave(kills: 9));
        var enemy = Raise(rating, Near);

        Assert.InRange(Flashes.FromClicks(Host, enemy.myCollider.WorldCenter, clicksPerSecond), 0, 0.5f);
        Assert.True(enemy.currHP < enemy.maxHP);
    }

    [Fact]
    public void Stragglers_of_a_wave_leave_and_count_nothing_towards_the_next()
    {
        Begin(Wave(kills: 1), Wave(kills: 1));
        var (first, caught, spared) = (Raise(Mote), Raise(Mote), Raise(Bolster));

        first.OnHit(10);
        caught.OnHit(10);
        Host.Run(seconds: 0.5);

        Assert.Equal([Bonus, Bonus + 10, Bonus + 20], _scores);
        Assert.Equal((1, true, -1), (_fight.CurrentWaveIndex, _fight.IsPlaying, spared.WaveIndex));
    }

    [Theory]
    [InlineData(1.5f)]
    [InlineData(0)]
    public void The_last_wave_ends_play_and_the_result_follows_after_the_cooldown(float cooldown)
    {
        var results = new List<int>();
        _fight.OnGameOver += results.Add;
        Begin(cooldown, Wave(kills: 1));

        Raise(Mote).OnHit(10);
        Assert.Equal(BossFight.GameState.GameOverCooldown, _fight.gameState);
        Host.Run(seconds: 2);

        Assert.Equal([Bonus + 10], results);
    }

    [Fact]
    public void Each_building_names_the_hit_points_of_those_who_survive_a_plain_hit()
    {
        var stages = DefinitionCheck.Records(ContentFolder.Authored!).Select(definition => definition.Record)
            .Where(record => record.ValueKind == JsonValueKind.Object && record.TryGetProperty("shootout_config", out _))
            .ToList();
        Assert.NotEmpty(stages);
        Assert.All(stages, stage =>
        {
            var name = stage.GetProperty("shootout_config").GetProperty("asset").GetString();
            var fight = Runtime.Assets.Load<ShootoutConfig>($"shootout_configs/{name}");
            var hitPoints =
                from wave in fight.waves
                from weight in wave.config.enemySpawnWeights
                let enemy = (wave.overrideOpFor ?? fight.opFor).Find(weight.minEnemyRating)
                select (int)(enemy.maxHealth * wave.hpMultiplier);

            Assert.Equal(StageBonuses.PlainDamage, fight.player.damage);
            Assert.Equal(
                hitPoints.Where(points => points > fight.player.damage).Distinct().Order(),
                stage.GetProperty("tough_gloamlings").EnumerateArray().Select(points => points.GetInt32()));
        });
    }

    [Fact]
    public void Whoever_is_up_when_the_time_runs_out_leaves_before_the_result_and_scores_nothing()
    {
        Begin(Wave(kills: 99));
        var kinds = Runtime.Assets.Load<ShootoutConfig>("shootout_configs/harbour_kiosk").opFor.enemies;
        var pictures = kinds.Select(kind => _fight.SpawnEnemy(kind.classRating, Vector2.Zero, Between))
            .Select(enemy => enemy.Owner.GetInChildren<Image>()!).ToList();
        Host.Run(seconds: 1);

        _fight.Skip();
        Host.Run(seconds: 0.05);
        Assert.All(pictures, picture => Assert.True(IsSeen(picture)));
        Host.RunUntil(() => _fight.gameState == BossFight.GameState.GameOver);

        Assert.DoesNotContain(pictures, IsSeen);
        Assert.Empty(_scores);

        static bool IsSeen(Image picture) => picture is { Picture: not null, Alpha: > 0 };
    }

    [Theory]
    [InlineData(Mote, false)]
    [InlineData(Kite, true)]
    [InlineData(Pocket, true)]
    [InlineData(Bolster, false)]
    [InlineData(Boss, false)]
    public void Kite_and_Pocket_leave_when_overlooked_and_the_others_stay(int rating, bool leaves)
    {
        Begin(Wave(kills: 1));
        Raise(rating);

        Host.Run(seconds: 5);

        Assert.Equal(leaves, Enemies.Count == 0);
    }

    [Fact]
    public void A_move_by_rate_covers_a_share_of_what_is_left_until_it_arrives()
    {
        Begin(Wave(kills: 1));
        var config = Runtime.Assets.Load<EnemyConfig>("shootout_configs/enemies/old_overcast");
        config.spawnMoveConfig.moveMode = MoveMode.Rate;
        config.spawnMoveConfig.moveCurve = Curve.Parse("0.5");
        var boss = _fight.SpawnEnemy(Boss, Vector2.Zero, Near);

        for (var frame = 0; frame < 3; frame++)
            Host.Step();

        Assert.Equal(config.yOffset / 4, boss.Position.Y);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_clock_and_the_enemies_stand_still_while_paused_or_minimised(bool isMinimised)
    {
        Begin(Wave(kills: 9, Kite));
        Host.Run(seconds: 1);
        if (isMinimised)
            Host.Minimise();
        else
            _fight.Paused = true;

        Host.Step();
        var before = (_fight.SecondsRemaining, Enemies.Count, Enemies[0].Position);
        Host.Run(seconds: 60, step: 0.25);

        Assert.Equal(before, (_fight.SecondsRemaining, Enemies.Count, Enemies[0].Position));
    }

    [Fact]
    public void Ratings_are_drawn_by_weight()
    {
        var wave = Wave(kills: 1, Mote, Kite);
        wave.enemySpawnWeights[1].weight = 3;

        Assert.InRange(Enumerable.Range(0, 4000).Count(_ => wave.DrawRating() == Mote), 900, 1100);
        Assert.Null(Wave(kills: 1).DrawRating());
    }

    [Fact]
    public void A_boss_wave_spawns_in_the_nearest_lane()
    {
        var wave = Wave(kills: 9, Mote);
        wave.isBoss = true;
        var lanes = new HashSet<int>();
        _fight.OnEnemySpawned += (_, enemy) => lanes.Add(enemy.currentLane);

        Begin(wave);
        Host.Run(seconds: 8, step: 0.1);

        Assert.Equal([Near], lanes);
    }

    [Fact]
    public void A_wave_can_bring_a_roster_of_its_own()
    {
        Begin(Wave(kills: 9));
        var config = Runtime.Assets.Load<ShootoutConfig>("shootout_configs/harbour_kiosk");
        var boss = config.opFor.Find(Boss);
        config.waves[0].overrideOpFor = new OpForConfig { enemies = [boss] };

        Assert.Equal(boss.maxHealth, Raise(Mote).maxHP);
    }

    /// <summary>Without ratings, it spawns nobody by itself.</summary>
    private static WaveConfig Wave(int kills, params int[] ratings) => new()
    {
        enemiesToComplete = kills,
        pointsReward = Bonus,
        loopSpawning = true,
        enemySpawnWeights =
            [.. ratings.Select(rating => new EnemySpawnWeight { minEnemyRating = rating, maxEnemyRating = rating })],
        enemySpawns = [new() { enemiesToSpawn = 1, timeSinceWaveStart = 0.6f }],
    };

    private void Begin(params WaveConfig[] waves) => Begin(cooldown: 1.5f, waves);

    private void Begin(float cooldown, params WaveConfig[] waves)
    {
        var config = Runtime.Assets.Load<ShootoutConfig>("shootout_configs/harbour_kiosk");
        config.waves = [.. waves.Select(wave => new WaveSetup { config = wave })];
        config.gameOverCooldown = cooldown;
        _fight.SetShootout(config);
        _fight.StartGame();
        Host.Step();
    }

    /// <summary>Spawns an enemy behind the middle roof, and waits until it has come up.</summary>
    private Enemy Raise(int rating, int lane = Between)
    {
        var enemy = _fight.SpawnEnemy(rating, Vector2.Zero, lane);
        Host.RunUntil(() => enemy.Position.Y > -1);
        return enemy;
    }

    private void Shoot(Vector2 point, double frame = 0.02) =>
        Host.SendInOneFrame(frame, new(HostEventKind.PointerDown) { Position = point }, new(HostEventKind.PointerUp));
}
