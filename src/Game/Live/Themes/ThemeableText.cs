namespace Game.Live;

/// <summary>Colours the label of its object.</summary>
public sealed class ThemeableText : ThemeableComponent
{
    [Authored] public ThemeColorKey color;

    public override void Apply(Theme theme) => Owner.Get<Text>()?.Color = theme.GetColor(color);
}
