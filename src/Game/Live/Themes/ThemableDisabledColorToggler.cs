using Engine.Drawing;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// Gives a graphic a colour of the theme, or a grey while the animator of its widget is in the state "disabled".
/// </summary>
public sealed class ThemableDisabledColorToggler : ThemeableComponent
{
    private const string DisabledState = "disabled";

    [Authored] public ThemeColorKey normalKey;
    [Authored] public Color normal = Color.FromVector(new Vector4(208, 255, 62, 255) / 255);
    [Authored] public Color disabled = Color.FromVector(new Vector4(70, 70, 70, 255) / 255);
    [Authored(Required = true)] public Graphic graphic = null!;
    [Authored(Required = true)] public UIAnimator relay = null!;

    public override void Apply(Theme theme)
    {
        normal = theme.GetColor(normalKey);
        Paint(relay.StateMachine?.CurrentState?.stateName, instant: true);
    }

    protected override void OnCreated() => relay.OnStateBegin += Paint;

    private void Paint(string? stateName, bool instant) => graphic.Color = stateName == DisabledState ? disabled : normal;
}
