namespace Game.Collection;

/// <summary>Scales a character in proportion to the height of a rectangle, and keeps it in its place.</summary>
public sealed class ScaleWithParentHeight : MoveWithSpineOffset
{
    [Authored(Required = true)] private Transform _parent = null!;
    [Authored] public float referenceHeight = 1;
    [Authored] public float referenceScale = 1;

    protected override void OnFrame()
    {
        var scale = new Vector2(referenceScale * _parent.Size.Y / referenceHeight);
        if (scale == Transform.Scale)
            return;

        Transform.Scale = scale;
        Place();
    }
}
