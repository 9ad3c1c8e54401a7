namespace Game.Ui;

/// <summary>The state of one badge: on or off.</summary>
public class NotificationAtom
{
    /// <summary>Raised for real changes only, so that listeners may count them.</summary>
    public event Action<bool>? OnUpdate;

    public bool IsOn { get; private set; }

    public void Set(bool value)
    {
        if (value == IsOn)
            return;
        IsOn = value;
        OnUpdate?.Invoke(value);
    }
}
