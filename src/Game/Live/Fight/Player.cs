using System.Collections;
using Engine.Drawing;
using Game.Audio;
using Game.Idle;

namespace Game.Live;

/// <summary>The player's side of a fight: the lantern that flares at each shot, and the damage that a shot does.</summary>
public class Player : FXEventRelay
{
    private static readonly Vector2 Flared = new(1.1f);

    [Authored(Required = true)] private Image _spriteDisplay = null!;
    [Authored(Required = true)] public Transform muzzle = null!;

    private PlayerConfig _playerConfig = null!;
    private Routine? _fireAnimation;

    /// <summary>The damage of a hit, with the ascension-power bonuses of the current stage.</summary>
    public int damage { get; private set; }

    public virtual void Spawn(PlayerConfig config, FXEventBroadcaster broadcaster)
    {
        _playerConfig = config;
        AddBroadcaster(broadcaster);
        eventConfigs = config.fxEventConfigs;
        InitializeArray();
        _spriteDisplay.Picture = config.defaultSprite;
        damage = (int)StageBonuses.DamageWithBonuses(config.damage);
    }

    public void Shoot()
    {
        _fireAnimation?.Stop();
        _fireAnimation = StartRoutine(Fire());
    }

    private IEnumerator Fire()
    {
        _spriteDisplay.Picture = _playerConfig.onShootSprite;
        _spriteDisplay.Transform.Jolt(Flared);
        RelayEvent(FXEventType.OnBossFightCharacterShoot, muzzle.WorldPosition);
        yield return Yielders.Seconds(ClickResponse.HoldSeconds);
        _spriteDisplay.Picture = _playerConfig.defaultSprite;
    }
}
