using Engine.Animation;
using Engine.Drawing;
using Engine.Tweening;
using Game.Audio;
using Slot = Game.Live.EnemyConfig.BehaviourConfigType;

namespace Game.Live;

/// <summary>A pooled enemy. Each spawn gives it a configuration, and chains its behaviours from the spawn move on.</summary>
public sealed class Enemy : FXEventRelay
{
    private const float LongestFadeSeconds = 1;

    private static readonly Vector2 Squashed = new(1.07f, 0.94f);

    [Authored(Required = true)] private Image _spriteDisplay = null!;
    [Authored(Required = true)] public Transform muzzle = null!;
    [Authored(Required = true)] public BossFightCollider myCollider = null!;

    private readonly CharacterBehaviour[] _behaviours =
        [new Move(), new Attack(), new TakeDamage(), new Move(), new Despawn(), new Move()];

    private GalleryLane _lane = null!;
    private bool _flies;

    /// <summary>By how many degrees the next hit tilts it. With much more, its edges would flash under quick clicks.</summary>
    private float _recoil = 4;

    public event Action<Enemy>? OnDamaged;

    public BossFight Fight { get; private set; } = null!;
    public int currHP { get; private set; } = 1;
    public int maxHP { get; private set; } = 1;
    public int currentLane { get; private set; }
    public float TimeSinceSpawn { get; private set; }

    /// <summary>The wave that spawned it; -1 while it is in the pool.</summary>
    public int WaveIndex { get; private set; } = -1;

    public Picture? DefaultSprite { get; private set; }

    public bool IsDead => currHP <= 0;

    /// <summary>Where its feet are in its lane.</summary>
    public Vector2 Position
    {
        get => Transform.LocalPosition;
        set => Transform.LocalPosition = value;
    }

    public Picture? Sprite
    {
        get => _spriteDisplay.Picture;
        set
        {
            _spriteDisplay.Picture = value;
            _spriteDisplay.SetNativeSize();
        }
    }

    /// <summary>While it comes up, its cover hides it like any other enemy.</summary>
    private bool IsFlying => _flies && !this[Slot.SpawnMove].enabled;

    private CharacterBehaviour this[Slot slot] => _behaviours[(int)slot];

    public void Spawn(EnemyConfig config, BossFight fight, Vector2 position, float hpMultiplier, int lane, int wave)
    {
        if (Fight is null)
            AddBroadcaster(fight.bossFightBroadcaster);

        Fight = fight;
        _flies = config.flies;
        EnterLane(lane);
        eventConfigs = config.fxEventConfigs;
        InitializeArray();

        Sprite = DefaultSprite = config.defaultSprite;
        muzzle.LocalPosition = config.muzzlePos;
        myCollider.size = config.bodySize;
        myCollider.center = new Vector2(0, config.bodySize.Y / 2);

        TimeSinceSpawn = 0;
        WaveIndex = wave;
        currHP = maxHP = (int)(config.maxHealth * hpMultiplier);
        Position = position + new Vector2(0, config.yOffset);
        InitBehaviours(config);
    }

    /// <summary>
    /// Whether the point is on its body, or within the margin of it. Below the edge of its cover it can only be hit in flight.
    /// </summary>
    public bool IsAt(Vector2 worldPoint, float margin) =>
        myCollider.Contains(worldPoint, margin) && (IsFlying || _lane.lanePivot.ToLocal(worldPoint).Y >= -margin);

    /// <returns>The hit points that it has really lost.</returns>
    public int OnHit(int damage)
    {
        if (IsDead)
            return 0;

        var taken = Math.Min(damage, currHP);
        currHP -= damage;
        _spriteDisplay.Transform.Jolt(Squashed, _recoil);
        _recoil = -_recoil;
        RelayEvent(FXEventType.OnBossFightCharacterDamaged, myCollider.WorldCenter);
        Guard.Raise(OnDamaged, this, this);
        if (IsDead)
        {
            Fight.OnEnemyKilled(this);
            RelayEvent(FXEventType.OnBossFightCharacterDead, myCollider.WorldCenter);
        }

        return taken;
    }

    public void Shoot() => RelayEvent(FXEventType.OnBossFightCharacterShoot, muzzle.WorldPosition);

    public void UpdateEnemy(float frameTime)
    {
        TimeSinceSpawn += frameTime;
        foreach (var behaviour in _behaviours)
        {
            if (behaviour.enabled)
                behaviour.EvaluateBehaviour(this);
        }
    }

    /// <summary>Stops whatever it is doing, and leaves.</summary>
    public void JumpToDespawnMove()
    {
        foreach (var behaviour in _behaviours)
            behaviour.Disable();

        this[Slot.DespawnMove].Enable();
    }

    /// <summary>
    /// Leaves because the fight is over. It also fades, since one that flies would still be in view behind the result.
    /// </summary>
    public void LeaveForGood()
    {
        // A dead one is on its way already.
        if (!IsDead)
            JumpToDespawnMove();

        var move = (Move)this[Slot.DespawnMove];
        _spriteDisplay.FadeTo(0, Math.Min(move.Seconds, LongestFadeSeconds)).Eased(Ease.InQuad);
    }

    /// <summary>Returns it to the pool.</summary>
    public void Despawn()
    {
        Sprite = null;
        currHP = 0;
        WaveIndex = -1;
        RelayEvent(FXEventType.OnBossFightCharacterDespawn, myCollider.WorldCenter);
        eventConfigs = [];
        InitializeArray();

        Fight.enemyManager.DespawnEnemy(this);
        foreach (var behaviour in _behaviours)
        {
            behaviour.Disable();
            behaviour.Cleanup(this);
        }

        // A health bar must not follow the next enemy that this object becomes.
        OnDamaged = null;
    }

    private void EnterLane(int lane)
    {
        currentLane = lane;
        _lane = Fight.waveManager.gallery.lanes[lane];
        Owner.SetParent((_flies ? _lane.air : _lane.aboveCover).Owner);

        // Within a lane the earlier enemy takes a shot that hits both, so it must also be the one in front.
        Owner.SiblingIndex = 0;

        // Particles are placed beside this transform, which puts them outside the lane's mask.
        myTransform = _lane.aboveCover;
    }

    private void InitBehaviours(EnemyConfig config)
    {
        for (var slot = Slot.SpawnMove; slot <= Slot.DespawnMove; slot++)
            this[slot].Initialize(config.ConfigOf(slot), this);

        // A life move without a mode completes in the pass that enables it.
        this[Slot.SpawnMove].OnBehaviourCompleted += this[Slot.Attack].Enable;
        this[Slot.SpawnMove].OnBehaviourCompleted += this[Slot.LifeMove].Enable;
        this[Slot.LifeMove].OnBehaviourCompleted += this[Slot.Despawn].Enable;
        this[Slot.Despawn].OnBehaviourCompleted += this[Slot.DespawnMove].Enable;
        this[Slot.DespawnMove].OnBehaviourCompleted += Despawn;

        this[Slot.SpawnMove].Enable();
        this[Slot.TakeDamage].Enable();
    }
}
