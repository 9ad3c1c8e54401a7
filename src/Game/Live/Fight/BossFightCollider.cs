namespace Game.Live;

/// <summary>An upright box around its object: the body of an enemy, or the stretch of cover that enemies spawn along.</summary>
public sealed class BossFightCollider : Component
{
    [Authored] public Vector2 center;
    [Authored] public Vector2 size;

    public Vector2 WorldCenter => Transform.ToWorld(center);

    /// <param name="margin">Enlarges the box on every side, in the object's units.</param>
    public bool Contains(Vector2 worldPoint, float margin = 0) =>
        new Rect(center - size / 2, size).Inflate(margin).Contains(Transform.ToLocal(worldPoint));
}
