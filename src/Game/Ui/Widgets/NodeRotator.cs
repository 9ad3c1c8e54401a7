namespace Game.Ui;

/// <summary>Turns its object against the clock for as long as it runs, and then puts it back.</summary>
public sealed class NodeRotator : Component
{
    private const float DegreesPerSecond = 3;

    /// <summary>The speed: at 1, a turn takes two minutes.</summary>
    [Authored] public float _Speed = 1;

    private float _rest;

    protected override void OnEnabled() => _rest = Transform.Rotation;

    protected override void OnFrame() =>
        Transform.Rotation = (Transform.Rotation + DegreesPerSecond * _Speed * Time.Delta) % 360;

    protected override void OnDisabled() => Transform.Rotation = _rest;
}
