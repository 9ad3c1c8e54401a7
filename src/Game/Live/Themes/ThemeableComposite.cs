namespace Game.Live;

/// <summary>Passes a theme on to several parts, in order.</summary>
public sealed class ThemeableComposite : ThemeableComponent
{
    [Authored] public ThemeableComponent[] themeables = [];

    public override void Apply(Theme theme)
    {
        foreach (var themeable in themeables)
            themeable.Apply(theme);
    }
}
