using Engine.Animation;

namespace Game.Live;

/// <summary>Where a move leads: by an offset, to a point of the lane, anywhere across the view, or to any cover.</summary>
public enum MoveDestination { Relative, Absolute, RandomPoint, RandomCoverPoint }

public enum MoveMode
{
    /// <summary>There is no move: it completes at once.</summary>
    None,

    /// <summary>The curve maps the share of the move's time to the share of the way.</summary>
    Duration,

    /// <summary>The curve maps the seconds since the start to the share of the remaining way that one frame covers.</summary>
    Rate,
}

[Authored]
public sealed class MoveConfig : BehaviourConfig
{
    public MoveDestination moveDestinationType = MoveDestination.RandomCoverPoint;
    public Vector2 destination;
    public MoveMode moveMode;
    public float moveTime = 1;
    public Curve moveCurve = Curve.Linear;
}

/// <summary>Moves an enemy within its lane. The first evaluation only chooses the destination.</summary>
public sealed class Move : CharacterBehaviour
{
    private const float ArrivalDistanceSquared = 0.1f;

    private MoveConfig _config = new();
    private Vector2? _destination;
    private Vector2 _start;
    private float _startTime;

    public float Seconds => _config.moveTime;

    public override void Initialize(BehaviourConfig config, Enemy enemy)
    {
        _config = config as MoveConfig ?? _config;
        _destination = null;
    }

    public override void EvaluateBehaviour(Enemy enemy)
    {
        if (_config.moveMode == MoveMode.None)
            Finish();
        else if (_destination is not { } destination)
            Begin(enemy);
        else if (_config.moveMode == MoveMode.Duration)
            MoveByDuration(enemy, destination);
        else
            MoveByRate(enemy, destination);
    }

    private void Begin(Enemy enemy)
    {
        _start = enemy.Position;
        _startTime = enemy.TimeSinceSpawn;
        _destination = _config.moveDestinationType switch
        {
            MoveDestination.Relative => _start + _config.destination,
            MoveDestination.Absolute => _config.destination,
            MoveDestination.RandomPoint => enemy.Fight.waveManager.GetRandomPointInLane(enemy.currentLane),
            _ => enemy.Fight.waveManager.GetRandomPointBehindColliderInLane(enemy.currentLane),
        };
    }

    private void MoveByDuration(Enemy enemy, Vector2 destination)
    {
        var progress = _config.moveTime > 0 ? Math.Min((enemy.TimeSinceSpawn - _startTime) / _config.moveTime, 1) : 1;
        enemy.Position = Vector2.Lerp(_start, destination, ShareAt(progress));
        if (progress >= 1)
            Finish();
    }

    private void MoveByRate(Enemy enemy, Vector2 destination)
    {
        if (Vector2.DistanceSquared(enemy.Position, destination) <= ArrivalDistanceSquared)
            Finish();
        else
            enemy.Position = Vector2.Lerp(enemy.Position, destination, ShareAt(enemy.TimeSinceSpawn - _startTime));
    }

    private float ShareAt(float progress) => Math.Clamp(_config.moveCurve.Evaluate(progress), 0, 1);
}
