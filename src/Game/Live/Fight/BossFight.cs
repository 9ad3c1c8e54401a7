using Engine.Interaction;
using Engine.Sound;
using Game.Audio;

namespace Game.Live;

/// <summary>
/// The shoot-out that ends a stage: for a fixed time the player clicks on enemies, wave after wave. A kill scores the enemy's
/// hit points and a completed wave its bonus. It lives in a scene of its own, which is loaded afresh for every fight.
/// </summary>
public sealed class BossFight : SceneLoadedServiceResolver<BossFight>
{
    /// <summary>The least time between two shots, in seconds.</summary>
    public const float playerInputFloodRate = 0.016f;

    private const float SecondsLeftAfterSkip = 0.01f;

    [Authored(Required = true)] public Player player = null!;
    [Authored(Required = true)] public Enemy enemyTemplate = null!;
    [Authored(Required = true)] public FXEventBroadcaster bossFightBroadcaster = null!;
    [Authored(Required = true)] public BossFightCamera bossfightCamera = null!;

    private ShootoutConfig? _shootout;
    private SoundSource? _activeMusic;
    private float _gameOverCooldown;
    private double _timeOfLastShot;

    public BossFight()
    {
        enemyManager = new EnemyManager(this);
        waveManager = new WaveManager(this);
        waveManager.OnWaveCompleted += CompleteWave;
    }

    public event Action<int>? OnScoreChanged;
    public event Action? OnGameOverCooldownBegan;
    public event Action<int>? OnGameOver;
    public event Action<WaveSetup, Enemy>? OnEnemySpawned;

    public enum GameState { Loading, Playing, GameOverCooldown, GameOver }

    public WaveManager waveManager { get; }
    public EnemyManager enemyManager { get; }
    public GameState gameState { get; private set; }
    public int CurrentWaveIndex { get; private set; }
    public float SecondsRemaining { get; private set; }
    public int Score { get; private set; }

    /// <summary>Stops the clock, the shots and the enemies, but not the cooldown after the game.</summary>
    public bool Paused { get; set; }

    /// <summary>Whether a shoot-out has been set.</summary>
    public bool IsActive => _shootout is not null;

    public bool IsPlaying => SecondsRemaining > 0;

    /// <summary>Paused, or in a minimised window, where the time would run out unseen.</summary>
    public bool IsOnHold => Paused || Runtime.IsPaused;

    /// <summary>Whether the music that follows the play is heard, or about to be.</summary>
    public bool IsCompleteMusicPlaying => _shootout?.shootoutCompleteMusic?.isPlaying is true;

    /// <summary>Puts up the gallery and starts the music. Play begins with <see cref="StartGame"/>.</summary>
    public void SetShootout(ShootoutConfig config)
    {
        _shootout = config;
        player.Spawn(config.player, bossFightBroadcaster);
        waveManager.gallery = config.gallery.Instantiate(bossfightCamera.Owner);

        // Behind the player.
        waveManager.gallery.Owner.SiblingIndex = 0;
        _activeMusic ??= config.shootoutMusic?.PlayOnce();
    }

    public void StartGame()
    {
        if (_shootout is null)
        {
            Log.Error("Cannot begin BossFight, no Shootout Config assigned.");
            return;
        }

        Score = 0;
        gameState = GameState.Playing;
        SecondsRemaining = _shootout.shootoutDuration;
        StartNextWave();
    }

    /// <summary>Ends play almost at once, with the score reached so far.</summary>
    public void Skip() => SecondsRemaining = SecondsLeftAfterSkip;

    public void StopCompleteMusic() => _shootout?.shootoutCompleteMusic?.Stop();

    public void AwardPoints(int points)
    {
        if (points == 0)
            return;

        Score += points;
        Guard.Raise(OnScoreChanged, Score, this);
    }

    /// <summary>Scores the kill. It counts towards the wave only if that wave spawned the enemy.</summary>
    public void OnEnemyKilled(Enemy enemy)
    {
        if (enemy.WaveIndex == CurrentWaveIndex)
            waveManager.CountKill();

        AwardPoints(enemy.maxHP);
    }

    /// <summary>Spawns an enemy of the current wave at a position of the lane.</summary>
    public Enemy SpawnEnemy(int classRating, Vector2 position, int lane)
    {
        var wave = _shootout!.waves[CurrentWaveIndex];
        var opFor = wave.overrideOpFor ?? _shootout.opFor;
        var enemy = enemyManager.SpawnEnemy(classRating, wave.hpMultiplier, opFor, position, lane, CurrentWaveIndex);
        OnEnemySpawned?.Invoke(wave, enemy);
        return enemy;
    }

    protected override void OnFrame()
    {
        if (gameState == GameState.Playing && !IsOnHold)
            Play();
        else if (gameState == GameState.GameOverCooldown)
            CoolDown();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        StopMusic();
    }

    private void Play()
    {
        SecondsRemaining -= Time.Delta;
        if (SecondsRemaining <= 0)
        {
            EndPlay();
            return;
        }

        // The shots come first, while the enemies still stand where the player last saw them.
        foreach (var press in Input.Presses)
        {
            if (gameState == GameState.Playing && press.Time - _timeOfLastShot > playerInputFloodRate)
                Shoot(press);
        }
        waveManager.UpdateWave(Time.Delta);
        enemyManager.UpdateEnemies(Time.Delta);
    }

    private void Shoot(PointerPress press)
    {
        _timeOfLastShot = press.Time;
        player.Shoot();
        if (enemyManager.RaycastEnemy(press.Position) is { } enemy)
            enemy.OnHit(player.damage);
        else
            player.RelayEvent(FXEventType.OnBossFightShotRicochet, press.Position);
    }

    private void CompleteWave()
    {
        AwardPoints(waveManager.currentWaveConfig!.pointsReward);
        CurrentWaveIndex++;
        StartNextWave();
    }

    private void StartNextWave()
    {
        var wave = _shootout!.waves.ElementAtOrDefault(CurrentWaveIndex);
        waveManager.SetWave(wave?.config);
        if (wave is null)
        {
            EndPlay();
            return;
        }

        foreach (var enemy in enemyManager.activeEnemies)
        {
            if (enemy.WaveIndex < CurrentWaveIndex)
                enemy.JumpToDespawnMove();
        }

        if (wave.overrideMusic is { } music)
        {
            StopMusic();
            _activeMusic = music.PlayOnce();
        }
    }

    private void EndPlay()
    {
        gameState = GameState.GameOverCooldown;
        SecondsRemaining = 0;
        _gameOverCooldown = _shootout!.gameOverCooldown;
        _shootout.shootoutCompleteMusic?.PlayOnce();
        foreach (var enemy in enemyManager.activeEnemies)
            enemy.LeaveForGood();
        Guard.Raise(OnGameOverCooldownBegan, this);
    }

    private void CoolDown()
    {
        _gameOverCooldown -= Time.Delta;
        if (_gameOverCooldown > 0)
        {
            enemyManager.UpdateEnemies(Time.Delta);
            return;
        }

        gameState = GameState.GameOver;
        StopMusic();
        Guard.Raise(OnGameOver, Score, this);
    }

    private void StopMusic()
    {
        if (Once.Take(ref _activeMusic) is { } music && music.IsAlive())
            music.Stop();
    }
}
