namespace Game.Ui;

/// <summary>Stand-in: the panel manager. It has no panels, and its lock locks nothing.</summary>
public sealed class UIMgr(bool autoEnterSinglePanel)
{
    public bool AutoEnterSinglePanel => autoEnterSinglePanel;

    public bool IsUILocked { get; set; }
}
