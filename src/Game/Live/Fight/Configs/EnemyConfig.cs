using Engine.Drawing;
using Game.Audio;

namespace Game.Live;

/// <summary>One kind of enemy. Its lengths are in the units of a lane, measured from its feet with y up.</summary>
public sealed class EnemyConfig : DataAsset
{
    /// <summary>The number by which spawn weights select it.</summary>
    [Authored] public int classRating = 1;

    [Authored] public int maxHealth = 1;

    [Authored] public MoveConfig spawnMoveConfig = new();
    [Authored] public AttackConfig attackConfig = new();
    [Authored] public SpriteSwapperConfig damageConfig = new();
    [Authored] public MoveConfig lifeMoveConfig = new();
    [Authored] public DespawnConfig despawnConfig = new();
    [Authored] public MoveConfig despawnMoveConfig = new();

    [Authored(Required = true)] public Picture defaultSprite = null!;

    /// <summary>The size of the box around what the sprite shows, which stands on the enemy's feet.</summary>
    [Authored(Required = true)] public Vector2 bodySize;

    /// <summary>Added to the height of the spawn point. Below zero, the enemy starts behind its cover.</summary>
    [Authored] public float yOffset = 1.6f;

    /// <summary>
    /// Whether it flies past its cover: then it is hidden only where there is some, and not everywhere below the upper edge.
    /// </summary>
    [Authored] public bool flies;

    [Authored] public Vector2 muzzlePos;
    [Authored] public FXEventConfig[] fxEventConfigs = [];

    /// <summary>The behaviours of an enemy, in the order in which a frame evaluates them.</summary>
    public enum BehaviourConfigType { SpawnMove, Attack, TakeDamage, LifeMove, Despawn, DespawnMove }

    public BehaviourConfig ConfigOf(BehaviourConfigType type) => type switch
    {
        BehaviourConfigType.SpawnMove => spawnMoveConfig,
        BehaviourConfigType.Attack => attackConfig,
        BehaviourConfigType.TakeDamage => damageConfig,
        BehaviourConfigType.LifeMove => lifeMoveConfig,
        BehaviourConfigType.Despawn => despawnConfig,
        _ => despawnMoveConfig,
    };
}
