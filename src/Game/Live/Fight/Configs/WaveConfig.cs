namespace Game.Live;

/// <summary>Which enemies a wave spawns and when, how many kills complete it, and its bonus.</summary>
public sealed class WaveConfig : DataAsset
{
    [Authored(Required = true)] public int enemiesToComplete;
    [Authored] public int pointsReward;

    /// <summary>Its enemies spawn in the nearest lane and drive the boss health bar.</summary>
    [Authored] public bool isBoss;

    [Authored] public EnemySpawnWeight[] enemySpawnWeights = [];

    /// <summary>Restarts <see cref="enemySpawns"/> after its last entry, which replaces enemies that got away.</summary>
    [Authored] public bool loopSpawning;

    [Authored] public EnemySpawnSequence[] enemySpawns = [];

    /// <summary>Draws the rating of the next enemy. Null if the wave has no weights.</summary>
    public int? DrawRating()
    {
        var total = 0f;
        foreach (var entry in enemySpawnWeights)
            total += entry.weight;

        var left = Dice.Range(0, total);
        foreach (var entry in enemySpawnWeights)
        {
            left -= entry.weight;
            if (left < 0 || entry == enemySpawnWeights[^1])
                return Dice.Range(entry.minEnemyRating, entry.maxEnemyRating);
        }

        return null;
    }
}

/// <summary>The relative chance of a range of enemy ratings. The maximum is drawn only if it equals the minimum.</summary>
[Authored]
public sealed class EnemySpawnWeight
{
    public float weight = 1;
    public int minEnemyRating = 1;
    public int maxEnemyRating = 1;
}

/// <summary>A number of enemies that spawn together, so many seconds into the wave.</summary>
[Authored]
public sealed class EnemySpawnSequence
{
    public int enemiesToSpawn;
    public float timeSinceWaveStart;
}
