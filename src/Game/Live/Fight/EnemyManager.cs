namespace Game.Live;

/// <summary>Keeps the enemies of a fight: the active ones in the order of their spawning, and a pool of the others.</summary>
public sealed class EnemyManager(BossFight bossFight)
{
    /// <summary>How far beside a body a shot still counts, in the units of its lane.</summary>
    private const float NearMiss = 36;

    private static readonly Vector2 HidePosition = new(-1000, -1000);

    private readonly List<Enemy> _activeEnemies = [];
    private readonly List<Enemy> _inactiveEnemies = [];

    public IReadOnlyList<Enemy> activeEnemies => _activeEnemies;
    public IReadOnlyList<Enemy> inactiveEnemies => _inactiveEnemies;

    public Enemy SpawnEnemy(int classRating, float hpMultiplier, OpForConfig opFor, Vector2 position, int lane, int wave)
    {
        var enemy = _inactiveEnemies is [var pooled, ..] ? pooled : bossFight.enemyTemplate.Instantiate(bossFight.Owner);
        MakeActive(enemy, true);
        enemy.Spawn(opFor.Find(classRating), bossFight, position, hpMultiplier, lane, wave);
        return enemy;
    }

    /// <summary>
    /// The enemy that a shot at this point of the screen hits. A body under the pointer wins over a near miss, also over
    /// that of a nearer enemy. Dead enemies still take shots for as long as they show.
    /// </summary>
    public Enemy? RaycastEnemy(Vector2 point) => NearestAt(point, margin: 0) ?? NearestAt(point, NearMiss);

    /// <summary>An enemy that despawns ends the pass: those after it go on in the next frame.</summary>
    public void UpdateEnemies(float frameTime)
    {
        var count = _activeEnemies.Count;
        for (var index = 0; index < count && _activeEnemies.Count == count; index++)
            _activeEnemies[index].UpdateEnemy(frameTime);
    }

    public void MakeActive(Enemy enemy, bool active)
    {
        _activeEnemies.Remove(enemy);
        _inactiveEnemies.Remove(enemy);
        (active ? _activeEnemies : _inactiveEnemies).Add(enemy);
        if (!active)
            enemy.Position = HidePosition;
    }

    public void DespawnEnemy(Enemy enemy) => MakeActive(enemy, false);

    private Enemy? NearestAt(Vector2 point, float margin)
    {
        Enemy? nearest = null;
        foreach (var enemy in _activeEnemies)
        {
            if ((nearest is null || enemy.currentLane > nearest.currentLane) && enemy.IsAt(point, margin))
                nearest = enemy;
        }

        return nearest;
    }
}
