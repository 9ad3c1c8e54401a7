namespace Engine.Drawing;

/// <summary>
/// A component that the picture depends on. It tells the renderer when it changes, so that an unchanged frame need not be drawn.
/// </summary>
public abstract class Visual : Component
{
    /// <summary>Asks for what it shows to be drawn again.</summary>
    public void Invalidate()
    {
        if (IsRunning)
            OnInvalidated();
    }

    /// <summary>The setter of every property that shows.</summary>
    /// <returns>Whether the value is another one.</returns>
    protected bool Change<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return false;

        stored = value;
        Invalidate();
        return true;
    }

    private protected virtual void OnInvalidated() => Runtime.Renderer.Invalidate();

    private protected override void OnRunningChanged() => Runtime.Renderer.InvalidateOrder();
}
