namespace Engine.Layout;

/// <summary>A component that the layout depends on. It asks for a new one when it changes, starts or stops.</summary>
public abstract class LayoutComponent : Component
{
    /// <summary>The setter of every property that the layout reads.</summary>
    protected void Change<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;

        stored = value;
        if (IsRunning)
            Invalidate();
    }

    private protected override void OnRunningChanged() => Invalidate();

    private protected virtual void Invalidate() => this.InvalidateLayout();

    protected override void OnParentChanged() => Invalidate();
}
