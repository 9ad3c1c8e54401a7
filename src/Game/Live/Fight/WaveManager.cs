namespace Game.Live;

/// <summary>Runs the current wave: spawns its enemies on schedule, chooses their places, and counts their deaths.</summary>
public sealed class WaveManager(BossFight bossFight)
{
    /// <summary>The share of the screen at each edge in which nothing spawns.</summary>
    private const float SpawnMargin = 0.1f;

    private const int MaxSpawnAttempts = 32;

    private int _waveSequenceProgress;
    private float _waveTimeElapsed;

    public event Action? OnWaveCompleted;

    public ShootingGallery gallery { get; set; } = null!;

    /// <summary>Null between waves.</summary>
    public WaveConfig? currentWaveConfig { get; private set; }

    /// <summary>How many kills the wave still needs.</summary>
    public int enemiesRemaining { get; private set; }

    public static bool IsPointVisible(Vector2 worldPoint, float epsilon) =>
        new Rect(Vector2.Zero, Vector2.One).Inflate(-epsilon).Contains(BossFightCamera.ToViewport(worldPoint));

    public void SetWave(WaveConfig? wave)
    {
        currentWaveConfig = wave;
        enemiesRemaining = wave?.enemiesToComplete ?? 0;
        RestartSequence();
    }

    public void CountKill()
    {
        if (currentWaveConfig is not null && --enemiesRemaining <= 0)
            OnWaveCompleted?.Invoke();
    }

    /// <summary>Fires at most one entry of the spawn sequence.</summary>
    public void UpdateWave(float deltaTime)
    {
        if (currentWaveConfig is not { } wave || _waveSequenceProgress >= wave.enemySpawns.Length)
            return;

        _waveTimeElapsed += deltaTime;
        var entry = wave.enemySpawns[_waveSequenceProgress];
        if (_waveTimeElapsed < entry.timeSinceWaveStart)
            return;

        for (var spawned = 0; spawned < entry.enemiesToSpawn; spawned++)
            SpawnOne(wave);

        if (++_waveSequenceProgress == wave.enemySpawns.Length && wave.loopSpawning)
            RestartSequence();
    }

    /// <summary>A point of the lane anywhere across the screen.</summary>
    public Vector2 GetRandomPointInLane(int lane)
    {
        var onScreen = new Vector2(Dice.Range(0, Runtime.Host.ScreenSize.X), 0);
        return gallery.lanes[lane].lanePivot.ToLocal(onScreen) with { Y = 0 };
    }

    /// <summary>A point along one of the lane's spawners.</summary>
    public Vector2 GetRandomPointBehindColliderInLane(int lane)
    {
        var spawner = Dice.Pick(gallery.lanes[lane].spawners);
        return new Vector2(spawner.Transform.LocalPosition.X + Dice.Range(-0.5f, 0.5f) * spawner.size.X, 0);
    }

    /// <summary>A point along one of the lane's spawners that is well on screen; if none is found, the last one tried.</summary>
    public Vector2 GetSpawnLocation(int lane)
    {
        for (var attempt = 1; ; attempt++)
        {
            var point = GetRandomPointBehindColliderInLane(lane);
            if (attempt == MaxSpawnAttempts || IsPointVisible(gallery.lanes[lane].lanePivot.ToWorld(point), SpawnMargin))
                return point;
        }
    }

    private void RestartSequence()
    {
        _waveSequenceProgress = 0;
        _waveTimeElapsed = 0;
    }

    private void SpawnOne(WaveConfig wave)
    {
        if (wave.DrawRating() is not { } rating)
            return;

        var lane = wave.isBoss ? gallery.SpawnableLanes[^1] : Dice.Pick(gallery.SpawnableLanes);
        bossFight.SpawnEnemy(rating, GetSpawnLocation(lane), lane);
    }
}
