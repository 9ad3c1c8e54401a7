namespace Game.Collection;

/// <summary>Scales its object as the base class does, and raises it by an offset that grows with the scale.</summary>
public sealed class InterpolateScaleAndOffsetWithParentHeight : InterpolateScaleWithParentHeight
{
    [Authored] public float verticalOffset;

    protected override void Apply(float scale)
    {
        base.Apply(scale);
        Transform.LocalPosition = Transform.LocalPosition with { Y = scale * verticalOffset };
    }
}
