using Engine.Authoring;

namespace Engine.Widgets;

/// <summary>A button that is on or off: a switch, a check box, a tab, one of several choices.</summary>
public class Toggle : Clickable
{
    private bool _isOn;

    public Toggle() => ValueChanged = new Signal<bool>(this);

    /// <summary>Raised for a change by the player or by code. In a group, the one that goes off is heard first.</summary>
    public Signal<bool> ValueChanged { get; }

    [Authored]
    public bool IsOn
    {
        get => _isOn;
        set => Set(value, notify: true);
    }

    /// <summary>The group to which it belongs. If unset, that on its parent, if there is one.</summary>
    [Authored]
    public ToggleGroup? Group
    {
        get;
        set
        {
            field = value;
            value?.Admit(this);
        }
    }

    internal ToggleGroup? ActualGroup => Group ?? Owner?.Parent?.Get<ToggleGroup>();

    protected override Conditions Conditions => base.Conditions | (IsOn ? Conditions.On : Conditions.None);

    /// <summary>Nor are the others of its group heard going off.</summary>
    public void SetIsOnWithoutNotify(bool isOn) => Set(isOn, notify: false);

    protected override void Activate()
    {
        if (!IsOn || ActualGroup is null or { AllowSwitchOff: true })
            IsOn = !IsOn;
    }

    private void Set(bool isOn, bool notify)
    {
        if (isOn == _isOn)
            return;

        _isOn = isOn;
        foreach (var other in isOn && ActualGroup is { } group ? group.Members.ToArray() : [])
        {
            if (other != this && _isOn)
                other.Set(false, notify);
        }

        // Whoever heard another one go off may have chosen anew, and that choice has been told already.
        if (isOn != _isOn)
            return;

        ShowStateAgain();
        if (notify)
            ValueChanged.Raise(isOn);
    }
}
