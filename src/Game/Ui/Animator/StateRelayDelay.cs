namespace Game.Ui;

/// <summary>By how many seconds an animator follows another into one state.</summary>
[Authored]
public sealed class StateRelayDelay
{
    public string state = "";
    public float delay;
}
