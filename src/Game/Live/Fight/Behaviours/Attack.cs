namespace Game.Live;

[Authored]
public sealed class AttackConfig : BehaviourConfig
{
    /// <summary>Seconds from the spawn to the first shot.</summary>
    public float attackStartDelay;

    /// <summary>The least and the most seconds between two shots.</summary>
    public Vector2 timeBetweenAttacks = new(0.3f, 1.2f);
}

/// <summary>Lets an enemy shoot at random intervals. A shot is only an effect: the player cannot be hurt.</summary>
public sealed class Attack : CharacterBehaviour
{
    private AttackConfig _config = new() { attackStartDelay = 0.3f };
    private float _timeToFire;

    public override void Initialize(BehaviourConfig config, Enemy enemy)
    {
        _config = config as AttackConfig ?? _config;
        _timeToFire = _config.attackStartDelay;
        enemy.OnDamaged += DisableIfDead;
    }

    public override void Cleanup(Enemy enemy)
    {
        base.Cleanup(enemy);
        enemy.OnDamaged -= DisableIfDead;
    }

    public override void EvaluateBehaviour(Enemy enemy)
    {
        if (enemy.TimeSinceSpawn < _timeToFire)
            return;

        enemy.Shoot();
        _timeToFire = enemy.TimeSinceSpawn + Dice.Range(_config.timeBetweenAttacks.X, _config.timeBetweenAttacks.Y);
    }
}
