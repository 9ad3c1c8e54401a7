namespace Game.Live;

[Authored]
public sealed class DespawnConfig : BehaviourConfig
{
    /// <summary>If false, the enemy stays until it is killed or its wave ends.</summary>
    public bool despawnAfterTime = true;

    public float timeTillDespawn = 1;
}

/// <summary>Waits out the time for which an enemy stays. Its completion starts the despawn move.</summary>
public sealed class Despawn : CharacterBehaviour
{
    private DespawnConfig _config = new();
    private float? _deadline;

    public override void Initialize(BehaviourConfig config, Enemy enemy)
    {
        _config = config as DespawnConfig ?? _config;
        _deadline = null;
        enemy.OnDamaged += DisableIfDead;
    }

    public override void Cleanup(Enemy enemy)
    {
        base.Cleanup(enemy);
        enemy.OnDamaged -= DisableIfDead;
    }

    public override void EvaluateBehaviour(Enemy enemy)
    {
        _deadline ??= enemy.TimeSinceSpawn + _config.timeTillDespawn;
        if (!_config.despawnAfterTime)
            Disable();
        else if (enemy.TimeSinceSpawn >= _deadline)
            Finish();
    }
}
