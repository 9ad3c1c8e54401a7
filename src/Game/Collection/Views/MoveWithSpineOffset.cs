namespace Game.Collection;

/// <summary>Raises a character by the offset that its skeleton asks for, so that the short and the tall fit one frame.</summary>
public class MoveWithSpineOffset : Component
{
    /// <summary>Grows with the object's scale, which the fixed part does not.</summary>
    [Authored] public float verticalOffset;
    [Authored] public float fixedVertical;
    [Authored] public float skeletonOffsetCoefficient = 10;

    private float _skeletonOffset;

    protected override void OnCreated()
    {
        if (skeletonOffsetCoefficient != 0 && Owner.Get<WebSpine>() is { } character)
            character.OffsetChanged += OnOffsetChanged;
        Place();
    }

    protected void Place() => Transform.LocalPosition = Transform.LocalPosition with
    {
        Y = fixedVertical + Transform.Scale.X * (verticalOffset + skeletonOffsetCoefficient * _skeletonOffset),
    };

    private void OnOffsetChanged(float offset)
    {
        _skeletonOffset = offset;
        Place();
    }
}
