namespace Game.Live;

/// <summary>A part of a widget that takes on the look of a live event.</summary>
public abstract class ThemeableComponent : Component
{
    public abstract void Apply(Theme theme);
}
