namespace Game.Live;

/// <summary>Stand-in: a widget that takes on the colours of a live event. There is no kind of it yet.</summary>
public abstract class ThemeableComponent : Component
{
    public abstract void Apply(Theme theme);
}
