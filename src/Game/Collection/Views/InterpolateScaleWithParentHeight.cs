namespace Game.Collection;

/// <summary>Scales its object between two sizes, as the height of a rectangle lies between two heights.</summary>
public class InterpolateScaleWithParentHeight : Component
{
    [Authored(Required = true)] private Transform _parent = null!;
    [Authored] public float largeHeight;
    [Authored] public float largeScale = 1;
    [Authored] public float smallHeight;
    [Authored] public float smallScale = 1;

    protected override void OnFrame()
    {
        var span = largeHeight - smallHeight;
        var share = span == 0 ? 0 : Math.Clamp((_parent.Size.Y - smallHeight) / span, 0, 1);
        Apply(float.Lerp(smallScale, largeScale, share));
    }

    protected virtual void Apply(float scale) => Transform.Scale = new Vector2(scale);
}
