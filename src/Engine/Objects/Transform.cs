using Engine.Authoring;

namespace Engine;

public enum Axis { Horizontal, Vertical }

/// <summary>
/// Where an object's rectangle is. The anchors mark a point or an area of the parent's rectangle, from (0, 0) at its lower left
/// to (1, 1); position and size are measured from them. Y points up. The world is the screen, in pixels from its lower left.
/// </summary>
public sealed class Transform
{
    private static readonly Vector2 Middle = new(0.5f);

    private Matrix3x2 _localToWorld;

    // When this is set, it is set in everything below as well.
    private bool _isStale = true;

    internal Transform(SceneObject owner) => Owner = owner;

    public SceneObject Owner { get; }

    public Transform? Parent => Owner.Parent?.Transform;

    [Authored] public Vector2 AnchorMin { get; set => Change(ref field, value); } = Middle;

    [Authored] public Vector2 AnchorMax { get; set => Change(ref field, value); } = Middle;

    /// <summary>The point of its own rectangle that it is placed by, and turns and scales about.</summary>
    [Authored] public Vector2 Pivot { get; set => Change(ref field, value); } = Middle;

    /// <summary>The way from the anchors to the pivot.</summary>
    [Authored] public Vector2 Position { get; set => Change(ref field, value); }

    /// <summary>How much larger it is than the area between its anchors: simply its size, where they coincide.</summary>
    [Authored] public Vector2 SizeOffset { get; set => Change(ref field, value); }

    [Authored] public Vector2 Scale { get; set => Change(ref field, value); } = Vector2.One;

    /// <summary>The turn in degrees, against the clock.</summary>
    [Authored] public float Rotation { get; set => Change(ref field, value); }

    public Vector2 Size { get; private set; }

    /// <summary>Its rectangle in its own space, whose origin is the pivot.</summary>
    public Rect Rect => new(-Pivot * Size, Size);

    /// <summary>The way from the parent's pivot to its own.</summary>
    public Vector2 LocalPosition
    {
        get => AnchorPoint + Position;
        set => Position = value - AnchorPoint;
    }

    public Vector2 WorldPosition
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    /// <summary>
    /// The way from the lower left anchor to its lower left corner. Setting it leaves the opposite corner where it is.
    /// </summary>
    public Vector2 OffsetMin
    {
        get => Position - SizeOffset * Pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The way from the upper right anchor to its upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => OffsetMin + SizeOffset;
        set => SetOffsets(OffsetMin, value);
    }

    public Matrix3x2 LocalToWorld
    {
        get
        {
            if (!_isStale)
                return _localToWorld;

            var local = Matrix3x2.CreateScale(Scale);
            if (Rotation != 0)
                local *= Matrix3x2.CreateRotation(float.DegreesToRadians(Rotation));
            local.Translation = LocalPosition;
            _isStale = false;
            return _localToWorld = Parent is { } parent ? local * parent.LocalToWorld : local;
        }
    }

    /// <summary>The upright rectangle on the screen that holds it.</summary>
    public Rect WorldRect => Rect.Transformed(LocalToWorld);

    private Rect ParentRect => Parent?.Rect ?? default;

    private Vector2 AnchorPoint => ParentRect.Min + ParentRect.Size * Vector2.Lerp(AnchorMin, AnchorMax, Pivot);

    private Vector2 AnchorSpan => ParentRect.Size * (AnchorMax - AnchorMin);

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, LocalToWorld);

    /// <summary>
    /// Translates a place in the world into its own units; to the origin if its scale is zero, as there is no way back.
    /// </summary>
    public Vector2 ToLocal(Vector2 world) =>
        Matrix3x2.Invert(LocalToWorld, out var inverse) ? Vector2.Transform(world, inverse) : Vector2.Zero;

    public bool Contains(Vector2 world) => LocalToWorld.GetDeterminant() != 0 && Rect.Contains(ToLocal(world));

    /// <summary>Gives it this size with the anchors it has.</summary>
    public void Resize(Vector2 size) => SizeOffset = size - AnchorSpan;

    public void Resize(Axis axis, float size) => SizeOffset = SizeOffset.WithElement((int)axis, size - AnchorSpan[(int)axis]);

    public void SetAnchors(Vector2 min, Vector2 max) => (AnchorMin, AnchorMax) = (min, max);

    public void SetOffsets(Vector2 min, Vector2 max) => (SizeOffset, Position) = (max - min, Vector2.Lerp(min, max, Pivot));

    /// <summary>Makes it fill its parent, now and whenever that changes.</summary>
    public void Stretch(Edges inset = default)
    {
        SetAnchors(Vector2.Zero, Vector2.One);
        SetOffsets(new(inset.Left, inset.Bottom), new(-inset.Right, -inset.Top));
    }

    /// <summary>
    /// Anchors it on one axis to the parent's left or upper edge, <paramref name="inset"/> away from it, with this size.
    /// </summary>
    public void PlaceFromStart(Axis axis, float inset, float size)
    {
        var index = (int)axis;
        var (edge, position) = axis == Axis.Horizontal
            ? (0, inset + size * Pivot.X)
            : (1, -inset - size * (1 - Pivot.Y));
        SetAnchors(AnchorMin.WithElement(index, edge), AnchorMax.WithElement(index, edge));
        SizeOffset = SizeOffset.WithElement(index, size);
        Position = Position.WithElement(index, position);
    }

    public override string ToString() => Owner.Path;

    internal void PlaceInWorld(Matrix3x2 world, Vector2 size)
    {
        if (Parent is { } parent && Matrix3x2.Invert(parent.LocalToWorld, out var inverse))
            world *= inverse;

        Resize(size);
        var width = new Vector2(world.M11, world.M12).Length();
        if (width > 0)
            Scale = new(width, world.GetDeterminant() / width);
        Rotation = float.RadiansToDegrees(MathF.Atan2(world.M12, world.M11));
        LocalPosition = world.Translation;
    }

    internal void Refresh()
    {
        MarkStale();
        if (Owner.IsActive)
            Runtime.Renderer.RequestFrame();

        var size = AnchorSpan + SizeOffset;
        if (size.Equals(Size))
            return;

        Size = size;
        RefreshChildren();
        if (Owner.IsActive)
            Runtime.Layout.Invalidate(Owner);
        Owner.Notify(Hook.Resized);
    }

    private void RefreshChildren()
    {
        var children = Owner.Children;
        for (var index = 0; index < children.Count;)
        {
            var child = children[index];
            child.Transform.Refresh();

            // If its callback has moved the children about, none may be passed over; a second refresh does nothing.
            index = index < children.Count && children[index] == child ? index + 1 : 0;
        }
    }

    private void Change(ref Vector2 stored, Vector2 value)
    {
        if (stored == value || !Accepts(value.X + value.Y))
            return;

        stored = value;
        Refresh();
    }

    private void Change(ref float stored, float value)
    {
        if (stored == value || !Accepts(value))
            return;

        stored = value;
        Refresh();
    }

    // Tweens, layouts and scroll views all go on from the value that they find: after one NaN, the object
    // would be gone for good.
    private bool Accepts(float number)
    {
        if (!float.IsFinite(number))
            Log.Warning("A placement that is not finite is ignored.", Owner);
        return float.IsFinite(number);
    }

    private void MarkStale()
    {
        if (_isStale)
            return;

        _isStale = true;
        foreach (var child in Owner.ChildSpan)
            child.Transform.MarkStale();
    }
}
