using Engine.Animation;
using Engine.Authoring;

namespace Engine.Widgets;

/// <summary>What may be true of a widget. Where several are, a later one counts for more than an earlier one.</summary>
[Flags]
public enum Conditions
{
    None = 0,
    Highlighted = 1,
    Pressed = 2,
    Focused = 4,
    On = 8,
    Invalid = 16,
    Disabled = 32,
}

/// <summary>
/// Changes one property of its object with the state of the nearest widget, on that object or above it. In a condition that it
/// says nothing of, the property is as it was authored.
/// </summary>
public sealed class Look : Component, IChecked
{
    private LookBlend? _blend;
    private string? _shown;

    /// <summary>The property to set, named as <see cref="AnimatedProperty"/> reads it.</summary>
    [Authored(Required = true)] public string Property { get; set; } = "";

    [Authored] public string? Highlighted { get; set; }
    [Authored] public string? Pressed { get; set; }
    [Authored] public string? Focused { get; set; }
    [Authored] public string? On { get; set; }
    [Authored] public string? Invalid { get; set; }
    [Authored] public string? Disabled { get; set; }

    /// <summary>How long a change takes. A press shows in a third of that, so that the briefest click is seen.</summary>
    [Authored] public float Seconds { get; set; } = 0.12f;

    [Authored] public Ease Ease { get; set; } = Ease.OutQuad;

    // Found when first needed: most widgets never leave their normal state.
    private LookBlend Blend => _blend ??= LookBlend.For(AnimatedProperty.Bind(Owner, "", Property));

    void IChecked.Check()
    {
        foreach (var condition in Enum.GetValues<Conditions>())
        {
            if (ValueIn(condition) is { } value)
                Blend.Prepare(value);
        }
    }

    /// <returns>Whether it is on its way, and needs <see cref="Advance"/>.</returns>
    internal bool Show(Conditions conditions, bool instant)
    {
        var value = Enabled ? ValueIn(conditions) : null;
        if (value != _shown)
            Blend.Start(_shown = value, value is not null && value == Pressed ? Seconds / 3 : Seconds);
        return Advance(instant ? float.PositiveInfinity : 0);
    }

    /// <inheritdoc cref="Show"/>
    internal bool Advance(float seconds) => !IsDestroyed && _blend is not null && _blend.Advance(seconds, Ease);

    private string? ValueIn(Conditions conditions)
    {
        return If(Conditions.Disabled, Disabled) ?? If(Conditions.Invalid, Invalid) ?? If(Conditions.On, On)
            ?? If(Conditions.Focused, Focused) ?? If(Conditions.Pressed, Pressed) ?? If(Conditions.Highlighted, Highlighted);

        string? If(Conditions condition, string? value) => (conditions & condition) != 0 && value != "" ? value : null;
    }
}
