/*
 * Keeps a whole number within limits and mirrors it in a label and two buttons. Clicks, code and
 * changed limits all go through the Value setter, which clamps, refreshes the display, then raises
 * the signal if the number differs.
 */
using System.Globalization;
using Engine.Authoring;
using Engine.Typography;

namespace Engine.Widgets;

/// <summary>A whole number between two buttons. At either end, the button that leads further is disabled.</summary>
public sealed class Stepper : Component
{
    public Stepper() => ValueChanged = new Signal<int>(this);

    /// <summary>Raised for a change by the player or by code.</summary>
    public Signal<int> ValueChanged { get; }

    [Authored(Required = true)] public Button Less { get; set; } = null!;

    [Authored(Required = true)] public Button More { get; set; } = null!;

    [Authored(Required = true)] public Text Label { get; set; } = null!;

    [Authored] public int Step { get; set; } = 1;

    [Authored] public int Min { get; set => Limit(ref field, value); }

    [Authored] public int Max { get; set => Limit(ref field, value); } = 99;

    [Authored]
    public int Value
    {
        get;
        // Min is applied last, so it wins over a smaller Max: with Min 5 and Max 3, any value
        // becomes 5.
        set
        {
            (var before, field) = (field, Math.Max(Min, Math.Min(value, Max)));
            // A change made while not running is shown later, by OnEnabled.
            if (IsRunning)
                Show();
            if (field != before)
                ValueChanged.Raise(field);
        }
    }

    protected override void OnCreated()
    {
        Less.Clicked.Add(() => Value -= Step);
        More.Clicked.Add(() => Value += Step);
    }

    protected override void OnEnabled() => Show();

    private void Limit(ref int stored, int limit)
    {
        stored = limit;
        // Runs the setter against the new limit: at 50, a Max of 10 gives 10 and raises
        // ValueChanged. An unchanged number still needs it, as the buttons depend on the limits.
        Value = Value;
    }

    private void Show()
    {
        Label.Value = Value.ToString(CultureInfo.InvariantCulture);
        (Less.Interactable, More.Interactable) = (Value > Min, Value < Max);
    }
}
