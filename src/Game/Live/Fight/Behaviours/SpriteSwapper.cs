using Engine.Drawing;

namespace Game.Live;

[Authored]
public sealed class SpriteSwapperConfig : BehaviourConfig
{
    public float swapDuration;
    public Picture? swapSprite;
}

/// <summary>Shows another sprite for a moment, and then the enemy's own again.</summary>
public class SpriteSwapper : CharacterBehaviour
{
    private SpriteSwapperConfig _config = new() { swapDuration = 0.2f };
    private float _revertTime;

    public bool isActive { get; private set; }

    public override void Initialize(BehaviourConfig config, Enemy enemy)
    {
        _config = config as SpriteSwapperConfig ?? _config;
        isActive = false;
    }

    public override void EvaluateBehaviour(Enemy enemy)
    {
        if (isActive && enemy.TimeSinceSpawn >= _revertTime)
            DeactivateSwap(enemy);
    }

    protected void ActivateSwap(Enemy enemy)
    {
        isActive = true;
        enemy.Sprite = _config.swapSprite ?? enemy.DefaultSprite;

        // A dead one takes no more clicks, and leaves as soon as it has its own sprite again.
        _revertTime = enemy.TimeSinceSpawn
            + (enemy.IsDead ? _config.swapDuration : Math.Max(_config.swapDuration, ClickResponse.HoldSeconds));
    }

    protected virtual void DeactivateSwap(Enemy enemy)
    {
        isActive = false;
        enemy.Sprite = enemy.DefaultSprite;
        RaiseCompleted();
    }
}
