using Engine.Authoring;

namespace Engine.Drawing;

/// <summary>
/// Only what is on a canvas is drawn and can be pointed at. The outermost canvas fills the screen and scales its content from
/// a reference size. Disabled, a canvas hides all that is on it, and that goes on running.
/// </summary>
public sealed class Canvas : Component
{
    public static readonly Vector2 ReferenceScreen = new(2208, 1242);

    /// <summary>Higher is in front. Within a canvas, a later object is in front of an earlier one.</summary>
    [Authored] public int SortOrder { get; set => Reorder(ref field, value); }

    /// <summary>Gives a canvas inside another its own sort order, and frees it of the masks around it.</summary>
    [Authored] public bool OverrideSorting { get; set => Reorder(ref field, value); }

    [Authored] public Vector2 ReferenceSize { get; set => Refit(ref field, value); } = ReferenceScreen;

    /// <summary>
    /// 0 keeps the reference width on every screen, 1 the height. Without a value, whichever shows all of the reference.
    /// </summary>
    [Authored] public float? Match { get; set => Refit(ref field, value); }

    public Canvas Root => Owner.Parent?.GetInParents<Canvas>()?.Root ?? this;

    public bool IsRoot => Root == this;

    /// <summary>Pixels to one unit of this canvas.</summary>
    public float ScaleFactor
    {
        get
        {
            var root = Root;
            var ratio = Runtime.Host.ScreenSize / root.ReferenceSize;
            return root.Match is { } match
                ? MathF.Pow(ratio.X, 1 - match) * MathF.Pow(ratio.Y, match)
                : MathF.Min(ratio.X, ratio.Y);
        }
    }

    // Also when it starts disabled: what is on it is laid out all the same.
    protected override void OnCreated() => Fit();

    protected override void OnParentChanged() => Fit();

    private protected override void OnRunningChanged()
    {
        Runtime.Renderer.InvalidateOrder();
        Fit();
    }

    internal void Fit()
    {
        if (Owner is not { IsActive: true } || !IsRoot)
            return;

        var (screen, scale) = (Runtime.Host.ScreenSize, ScaleFactor);
        Transform.Scale = new Vector2(scale);
        Transform.Resize(screen / scale);
        Transform.WorldPosition = screen * Transform.Pivot;
    }

    private void Reorder<T>(ref T stored, T value)
    {
        stored = value;
        if (IsRunning)
            Runtime.Renderer.InvalidateOrder();
    }

    private void Refit<T>(ref T stored, T value)
    {
        stored = value;
        Fit();
    }
}
