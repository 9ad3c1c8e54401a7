using Engine.Authoring;

namespace Engine.Widgets;

/// <summary>A group of which at most one toggle is on: those among its children, and those that name it.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> _guests = [];

    /// <summary>Whether a click on the one that is on switches it off.</summary>
    [Authored] public bool AllowSwitchOff { get; set; }

    /// <summary>Active or not.</summary>
    public IEnumerable<Toggle> Members =>
        Owner.Children.Select(child => child.Get<Toggle>()).OfType<Toggle>().Union(_guests)
            .Where(toggle => !toggle.IsDestroyed && toggle.ActualGroup == this);

    internal void Admit(Toggle toggle)
    {
        _guests.RemoveAll(guest => guest.IsDestroyed || guest == toggle);
        _guests.Add(toggle);
    }
}
