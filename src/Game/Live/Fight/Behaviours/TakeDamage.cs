namespace Game.Live;

/// <summary>Shows the hit sprite after each hit, and despawns a dead enemy when that sprite's time is over.</summary>
public sealed class TakeDamage : SpriteSwapper
{
    public override void Initialize(BehaviourConfig config, Enemy enemy)
    {
        base.Initialize(config, enemy);
        enemy.OnDamaged += ActivateSwap;
    }

    public override void Cleanup(Enemy enemy)
    {
        base.Cleanup(enemy);
        enemy.OnDamaged -= ActivateSwap;
    }

    protected override void DeactivateSwap(Enemy enemy)
    {
        base.DeactivateSwap(enemy);
        if (enemy.IsDead)
            enemy.Despawn();
    }
}
